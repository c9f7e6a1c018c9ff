import { AppRegistry } from 'react-native';
import { provideNativeModules } from '~/platform/native.web';
import { createNativeModules } from './nativeModules';

provideNativeModules(createNativeModules());
const { registerScreen, SCREEN_NAME } = await import('~/host/entry');
registerScreen();
AppRegistry.runApplication(SCREEN_NAME, { rootTag: document.getElementById('root') });
