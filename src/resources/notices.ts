import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { Unsubscribe } from '~/platform/interfaces';

/** A place on the screen for notices. Whoever took it last shows them; once that view has gone, the one before does. */
function createNoticeStack<T>() {
  const shown: ((notice: T) => void)[] = [];
  return {
    register(show: (notice: T) => void): Unsubscribe {
      shown.push(show);
      return () => {
        const index = shown.lastIndexOf(show);
        if (index >= 0) shown.splice(index, 1);
      };
    },
    show: (notice: T) => shown.at(-1)?.(notice),
  };
}

export type FlashMessage = { readonly text: string; readonly isError: boolean };

const flashMessages = createNoticeStack<FlashMessage>();

/** Tells the customer of a failure in the flash banner at the top of the screen. */
export const showErrorMessage = (text: string): void => flashMessages.show({ text, isError: true });
/** The same banner for good news. */
export const showFlashMessage = (text: string): void => flashMessages.show({ text, isError: false });

/** For the view that draws the flash banner. */
export const onFlashMessage = flashMessages.register;

export type BannerOptions = {
  message?: string;
  /** Shown in the banner when there is no message. */
  element?: ReactNode;
  /** Milliseconds until the banner goes; absent or 0 means 3000. */
  timeout?: number;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

export type BannerInterface = {
  /** A page's banner registers itself while it is on screen, and withdraws itself with the returned function. */
  register(banner: { renderBanner(options: BannerOptions): void }): Unsubscribe;
  renderBanner(options: BannerOptions): void;
};

const banners = createNoticeStack<BannerOptions>();

/** The timed banner at the top of the page that is on screen. */
export const bannerManager: BannerInterface = {
  register: (banner) => banners.register((options) => banner.renderBanner(options)),
  renderBanner: banners.show,
};
