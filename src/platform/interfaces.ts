/**
 * One small interface for each capability of the device. The other files in this folder implement them: `name.ts` for
 * phones and, if browsers differ, `name.web.ts`.
 */
import type { ReactNode } from 'react';

/** Stores strings by key. Each call is atomic, and once it has resolved, its effect survives a kill of the app. */
export type KeyValueStorage = {
  get(key: string): Promise<string | undefined>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<readonly string[]>;
};

/** The storage that all pages of the app share. Earlier versions of the screen stored their data there. */
export type LegacyStorage = Pick<KeyValueStorage, 'get'>;

/** The device's time in milliseconds since 1970. It can jump, also backwards. */
export type Clock = { now(): number };

export type TimerHandle = unknown;
export type Timers = {
  set(callback: () => void, milliseconds: number): TimerHandle;
  clear(handle: TimerHandle): void;
};

/** Returns cryptographically secure random bytes. */
export type RandomBytes = (count: number) => Uint8Array;

export type Unsubscribe = () => void;

export type Connectivity = {
  isConnected(): Promise<boolean>;
  /** Calls the listener with the current state, and then with each change. */
  subscribe(listener: (isConnected: boolean) => void): Unsubscribe;
};

export type AppStatus = 'active' | 'inactive' | 'background';
export type AppLifecycle = {
  current(): AppStatus;
  subscribe(listener: (status: AppStatus) => void): Unsubscribe;
};

export type ErrorHandler = (error: unknown, isFatal?: boolean) => void;
/** The handler of uncaught errors. A new handler must call the previous one. */
export type GlobalErrors = { getHandler(): ErrorHandler; setHandler(handler: ErrorHandler): void };

export type Insets = { top: number; right: number; bottom: number; left: number };

/** In density-independent pixels; `fontScale` is the customer's choice of text size. */
export type ScreenSize = { width: number; height: number; scale: number; fontScale: number };

export type Device = {
  /** "ios", "android" or "web". */
  readonly os: string;
  /** Android only. */
  readonly apiLevel?: number | undefined;
  /** iOS only. */
  readonly isPad?: boolean | undefined;
  /** The whole screen. The window can be smaller. */
  screen(): ScreenSize;
  window(): ScreenSize;
};

/** The permission to show notifications. Both methods resolve to whether it is granted. */
export type NotificationPermission = {
  check(): Promise<boolean>;
  /** Asks the customer, if the system still allows that. */
  request(): Promise<boolean>;
};

export type LocationPermission = {
  /** Resolves to `true` if the customer has denied it: only the device's settings can change that. */
  isDenied(): Promise<boolean>;
};

export type SharedText = {
  /** The title of the share sheet. */
  readonly title: string;
  readonly message: string;
  /** The subject, for apps that use one, such as mail. */
  readonly subject?: string | undefined;
};
/** `target` is the app that received the text. Android doesn't report the outcome: it is always "unreported" there. */
export type ShareResult =
  | { readonly outcome: 'shared'; readonly target?: string | undefined }
  | { readonly outcome: 'dismissed' | 'unreported' | 'copied' | 'unknown' };
/** Opens the system's share sheet. */
export type ShareSheet = (text: SharedText) => Promise<ShareResult>;

export type ConfirmDialogOptions = {
  /** Can be empty. */
  readonly title: string;
  readonly message: string;
  /** Captions of the two buttons. */
  readonly confirm: string;
  readonly cancel: string;
};
/** Opens a dialog of the system. Resolves to `false` if the customer closes it without a choice. */
export type ShowConfirmDialog = (options: ConfirmDialogOptions) => Promise<boolean>;

export type WebPageProps = {
  /** A URL, or HTML that runs as if loaded from `baseUrl`. */
  readonly source: { readonly uri: string } | { readonly html: string; readonly baseUrl: string };
  /** The sites that the page may open, such as "https://*.greyvale.example". "*" allows all. */
  readonly originWhitelist: readonly string[];
  /** Runs inside the page after it has loaded. */
  readonly injectedScript?: string | undefined;
  readonly isScrollable?: boolean | undefined;
  /** Shown until the page has loaded. */
  readonly placeholder?: ReactNode;
  /** Called with each message of the page and the page's URL at that time. */
  readonly onMessage?: ((message: string, url: string) => void) | undefined;
  readonly testID?: string | undefined;
};
