/**
 * What the rest of the house needs of a phone, one small interface each.
 * The files beside this one hold the phone's side and, where a browser differs, its `.web` twin.
 */
import type { ReactNode } from 'react';

/** Texts by key. A call that has completed survives a kill of the app; each call is carried out whole or not at all. */
export type KeyValueStorage = {
  get(key: string): Promise<string | undefined>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<readonly string[]>;
};

/** Where earlier versions of the screen kept their texts: in the place that all pages of the app share. */
export type LegacyStorage = Pick<KeyValueStorage, 'get'>;

/** Milliseconds since 1970, as the device believes them: they may jump, also backwards. */
export type Clock = { now(): number };

export type TimerHandle = unknown;
export type Timers = {
  set(callback: () => void, milliseconds: number): TimerHandle;
  clear(handle: TimerHandle): void;
};

/** Bytes that nobody can guess and that no two phones share. */
export type RandomBytes = (count: number) => Uint8Array;

export type Unsubscribe = () => void;

export type Connectivity = {
  isConnected(): Promise<boolean>;
  /** Called with every change, and once with the present state. */
  subscribe(listener: (isConnected: boolean) => void): Unsubscribe;
};

export type AppStatus = 'active' | 'inactive' | 'background';
export type AppLifecycle = {
  current(): AppStatus;
  subscribe(listener: (status: AppStatus) => void): Unsubscribe;
};

export type ErrorHandler = (error: unknown, isFatal?: boolean) => void;
/** Where errors end up that nothing has caught. A new handler hands them on to the one that it found. */
export type GlobalErrors = { getHandler(): ErrorHandler; setHandler(handler: ErrorHandler): void };

export type Insets = { top: number; right: number; bottom: number; left: number };

/** In density-independent pixels; `fontScale` is the customer's choice of text size. */
export type ScreenSize = { width: number; height: number; scale: number; fontScale: number };

/** What the device is. */
export type Device = {
  /** "ios" or "android"; other systems have names of their own. */
  readonly os: string;
  /** Of Android only. */
  readonly apiLevel?: number | undefined;
  /** Of iOS only: what the system itself says. */
  readonly isPad?: boolean | undefined;
  /** The whole screen; a window may be smaller. */
  screen(): ScreenSize;
  window(): ScreenSize;
};

/** Whether the app may show notifications. */
export type NotificationPermission = {
  check(): Promise<boolean>;
  /** Asks the customer, where the system still allows that; returns what holds then. */
  request(): Promise<boolean>;
};

/** What the system says of the app's wish to know where the device is. */
export type LocationPermission = {
  /** The customer has refused it: only the device's settings help. */
  isDenied(): Promise<boolean>;
};

export type SharedText = {
  /** Stands over the choice of apps. */
  readonly title: string;
  readonly message: string;
  /** For apps that send it on under a heading, as mail. */
  readonly subject?: string | undefined;
};
/** What became of it, as far as the system tells: Android does not. `target` is the app that took the text. */
export type ShareResult =
  | { readonly outcome: 'shared'; readonly target?: string | undefined }
  | { readonly outcome: 'dismissed' | 'untold' | 'copied' | 'unknown' };
/** Offers a text to the other apps on the device. */
export type ShareSheet = (text: SharedText) => Promise<ShareResult>;

export type ConfirmDialogOptions = {
  /** May be empty. */
  readonly title: string;
  readonly message: string;
  /** Captions of the two buttons. */
  readonly confirm: string;
  readonly cancel: string;
};
/** Asks in a dialog of the system's own. False when the customer closes it without a choice. */
export type ShowConfirmDialog = (question: ConfirmDialogOptions) => Promise<boolean>;

/** A page of the web inside the screen. */
export type WebPageProps = {
  /** An address, or markup that counts as coming from one. */
  readonly source: { readonly uri: string } | { readonly html: string; readonly baseUrl: string };
  /** Where the page may lead, such as "https://*.greyvale.example"; "*" is everywhere. */
  readonly originWhitelist: readonly string[];
  /** Runs inside the page once it has loaded. */
  readonly injectedScript?: string | undefined;
  readonly isScrollable?: boolean | undefined;
  /** Shown until the page has loaded. */
  readonly placeholder?: ReactNode;
  /** What the page says, and the address that it had then. */
  readonly onMessage?: ((text: string, address: string) => void) | undefined;
  readonly testID?: string | undefined;
};
