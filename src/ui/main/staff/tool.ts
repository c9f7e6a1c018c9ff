import type { AppThunk } from '~/actions/thunk';
import { type BannerOptions, bannerManager } from '~/resources/notices';

export type DebugMenuType =
  'DEFAULT' | 'GEOFENCE' | 'DEBUG_PREFERENCES' | 'CREATE_LIST' | 'UPDATE_LIST' | 'DELETE_LIST' | 'CLEAR_LIST';

/** A row of the staff menu. */
export type Tool = {
  readonly text: string;
  readonly opens?: DebugMenuType;
  /** Tells what has come of it by itself; other failures are not shown. */
  readonly run?: AppThunk<unknown>;
  /** Before the work or when it has ended. Otherwise the menu stays. */
  readonly closes?: 'before' | 'after';
};

/** Milliseconds, for what takes time to read. */
export const LONG = 10_000;

export const tell = (message: string, timeout?: number, look?: Pick<BannerOptions, 'viewStyle' | 'textStyle'>): void =>
  bannerManager.renderBanner({ message, ...(timeout && { timeout }), ...look });

/** From edge to edge. */
export const tellAtLength = (message: string, timeout = LONG, paddingHorizontal = 0): void =>
  tell(message, timeout, { viewStyle: { paddingHorizontal }, textStyle: { textAlign: 'justify' } });
