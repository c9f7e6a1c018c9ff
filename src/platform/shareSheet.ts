import { Platform, Share } from 'react-native';
import type { ShareSheet } from './interfaces';

export const openShareSheet: ShareSheet = async ({ title, message, subject }) => {
  const result = await Share.share({ title, message }, { subject, dialogTitle: title });
  if (Platform.OS !== 'ios') return { outcome: 'unreported' };
  if (result.action === Share.sharedAction) return { outcome: 'shared', target: result.activityType ?? undefined };
  return { outcome: result.action === Share.dismissedAction ? 'dismissed' : 'unknown' };
};
