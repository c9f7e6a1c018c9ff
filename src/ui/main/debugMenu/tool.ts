import type { AppThunk } from '~/actions/thunk';
import { type BannerOptions, bannerManager } from '~/resources/notices';

export type DebugMenuType =
  'DEFAULT' | 'GEOFENCE' | 'DEBUG_PREFERENCES' | 'CREATE_LIST' | 'UPDATE_LIST' | 'DELETE_LIST' | 'CLEAR_LIST';

/** A row of the staff menu. */
export type Tool = {
  readonly text: string;
  readonly submenu?: DebugMenuType;
  /** Shows its own result. The menu ignores a rejection. */
  readonly run?: AppThunk<unknown>;
  /** Whether the menu closes before or after `run`. `undefined`: it stays open. */
  readonly closeMenu?: 'before' | 'after';
};

/** For messages that take time to read. */
export const LONG_TIMEOUT_MS = 10_000;

export const showMessage = (
  message: string,
  timeout?: number,
  styles?: Pick<BannerOptions, 'viewStyle' | 'textStyle'>,
): void => bannerManager.renderBanner({ message, ...(timeout && { timeout }), ...styles });

/** Shows a message across the full width. */
export const showLongMessage = (message: string, timeout = LONG_TIMEOUT_MS, paddingHorizontal = 0): void =>
  showMessage(message, timeout, { viewStyle: { paddingHorizontal }, textStyle: { textAlign: 'justify' } });
