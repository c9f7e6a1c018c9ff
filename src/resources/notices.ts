import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { Unsubscribe } from '~/platform/interfaces';

/** `isNew` is `false` if the notice was already visible in a view that has closed. */
type ShowNotice<T> = (notice: T, isNew: boolean) => void;

/** Passes notices to the view that registered last; after it closes, to the one before, with the one still visible. */
function createNoticeStack<T>() {
  const views: ShowNotice<T>[] = [];
  return {
    register(show: ShowNotice<T>, getVisible?: () => T | undefined): Unsubscribe {
      views.push(show);
      return () => {
        const index = views.lastIndexOf(show);
        if (index >= 0) views.splice(index, 1);
        const visible = getVisible?.();
        if (visible) views.at(-1)?.(visible, false);
      };
    },
    show: (notice: T) => views.at(-1)?.(notice, true),
  };
}

export type FlashMessage = { readonly text: string; readonly isError: boolean };

const flashMessages = createNoticeStack<FlashMessage>();

/** Shows an error in the flash banner at the top of the screen. */
export const showErrorMessage = (text: string): void => flashMessages.show({ text, isError: true });
/** Shows a confirmation in the same banner. */
export const showFlashMessage = (text: string): void => flashMessages.show({ text, isError: false });

/** For the view that renders the flash banner. */
export const onFlashMessage = flashMessages.register;

export type BannerOptions = {
  message?: string;
  /** Shown if there is no message. */
  element?: ReactNode;
  /** Milliseconds until the banner closes. 3000 if missing or 0. */
  timeout?: number;
  /** The outcome of the change that the banner confirms. `false` closes the banner early. */
  isAccepted?: Promise<boolean>;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

export type BannerInterface = {
  /** Registers the banner of an open page. Call the returned function when the page closes. */
  register(banner: { renderBanner: ShowNotice<BannerOptions>; getVisible?(): BannerOptions | undefined }): Unsubscribe;
  renderBanner(options: BannerOptions): void;
};

const banners = createNoticeStack<BannerOptions>();

/** Shows the timed banner at the top of the open page. */
export const bannerManager: BannerInterface = {
  register: (banner) =>
    banners.register(
      (options, isNew) => banner.renderBanner(options, isNew),
      () => banner.getVisible?.(),
    ),
  renderBanner: banners.show,
};
