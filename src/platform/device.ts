import { Dimensions, Platform } from 'react-native';
import type { Device } from './interfaces';

export const device: Device = {
  os: Platform.OS,
  apiLevel: Platform.OS === 'android' ? Platform.Version : undefined,
  isPad: Platform.OS === 'ios' ? Platform.isPad : undefined,
  screen: () => Dimensions.get('screen'),
  window: () => Dimensions.get('window'),
};
