import { Platform, Share } from 'react-native';
import type { ShareSheet } from './ports';

export const openShareSheet: ShareSheet = async ({ title, message, subject }) => {
  const answer = await Share.share({ title, message }, { subject, dialogTitle: title });
  if (Platform.OS !== 'ios') return { outcome: 'untold' };
  if (answer.action === Share.sharedAction) return { outcome: 'shared', target: answer.activityType ?? undefined };
  return { outcome: answer.action === Share.dismissedAction ? 'dismissed' : 'unknown' };
};
