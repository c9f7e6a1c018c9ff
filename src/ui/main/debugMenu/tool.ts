import type { AppThunk } from '~/actions/thunk';
import { type BannerOptions, bannerManager } from '~/resources/notices';

export type DebugMenuType =
  'DEFAULT' | 'GEOFENCE' | 'DEBUG_PREFERENCES' | 'CREATE_LIST' | 'UPDATE_LIST' | 'DELETE_LIST' | 'CLEAR_LIST';

/** A row of the staff menu. */
export type Tool = {
  readonly text: string;
  readonly submenu?: DebugMenuType;
  /** Tells what has come of it by itself; other failures are not shown. */
  readonly run?: AppThunk<unknown>;
  /** Before the work or when it has ended. Otherwise the menu stays. */
  readonly closeMenu?: 'before' | 'after';
};

/** Milliseconds, for what takes time to read. */
export const LONG_TIMEOUT_MS = 10_000;

export const showMessage = (
  message: string,
  timeout?: number,
  styles?: Pick<BannerOptions, 'viewStyle' | 'textStyle'>,
): void => bannerManager.renderBanner({ message, ...(timeout && { timeout }), ...styles });

/** From edge to edge. */
export const showLongMessage = (message: string, timeout = LONG_TIMEOUT_MS, paddingHorizontal = 0): void =>
  showMessage(message, timeout, { viewStyle: { paddingHorizontal }, textStyle: { textAlign: 'justify' } });
