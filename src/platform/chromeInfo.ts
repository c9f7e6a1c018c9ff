import { NativeModules } from 'react-native';

/** How far the bars of the Bazro app reach over the page. Its versions differ in what they offer. */
export type ChromeInfo = {
  getBottomPadding?(): Promise<unknown>;
  bottomPadding?(): Promise<unknown>;
  getTopPadding?(): Promise<unknown>;
};

/** `undefined` in other apps. */
export const chromeInfo = (): ChromeInfo | undefined => NativeModules.ChromeInfo;
