import { NativeModules } from 'react-native';

/** How far the bars of the Bazro app cover the page. Each of its versions has only some of these methods. */
export type ChromeInfo = {
  getBottomPadding?(): Promise<unknown>;
  bottomPadding?(): Promise<unknown>;
  getTopPadding?(): Promise<unknown>;
};

/** Returns `undefined` in other apps. */
export const chromeInfo = (): ChromeInfo | undefined => NativeModules.ChromeInfo;
