/*
 * Tells tablets from other devices.
 */
import type { Device } from '~/platform/interfaces';

const ANDROID_TABLET_DP_THRESHOLD = 600;

export const createPlatformHelper = (device: Pick<Device, 'os' | 'isPad' | 'screen'>) => ({
  /** Independent of the orientation. */
  isTabletPlatform(): boolean {
    if (device.os === 'ios') return device.isPad === true;
    const { width, height } = device.screen();
    // Uses the shorter side: 600 by 1024 is a tablet, 1024 by 599 is not.
    return Math.min(width, height) >= ANDROID_TABLET_DP_THRESHOLD;
  },
});
