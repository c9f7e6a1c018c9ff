import type { ChromeInfo } from '~/platform/chromeInfo';

export type ChromeInsets = { readonly paddingTop: number; readonly paddingBottom: number };

export const noInsets: ChromeInsets = { paddingTop: 0, paddingBottom: 0 };

const BAZRO_BOTTOM_NAV_ADJUSTMENT_THRESHOLD = 50;
const BAZRO_BOTTOM_NAV_ADJUSTMENT_VALUE = -20;

type Params = {
  readonly chromeInfo: ChromeInfo | undefined;
  readonly windowHeight: number;
  /** Whether the page was opened for a local market, where the app's bar is higher than it reports. */
  readonly isClmIngress: boolean;
};

/** Reads how much of the page the Bazro app covers. Values that it can't report are 0. */
export async function readChromeInsets({ chromeInfo, windowHeight, isClmIngress }: Params): Promise<ChromeInsets> {
  const [bottom, top] = await Promise.all([
    readNumber(() => (chromeInfo?.getBottomPadding ?? chromeInfo?.bottomPadding)?.()),
    readNumber(() => chromeInfo?.getTopPadding?.()),
  ]);
  if (bottom === undefined) return { paddingTop: top ?? 0, paddingBottom: 0 };
  const bottomBarHeight = isClmIngress ? (windowHeight > 750 ? 94 : 60) : bottom;
  const adjustment = bottomBarHeight >= BAZRO_BOTTOM_NAV_ADJUSTMENT_THRESHOLD ? BAZRO_BOTTOM_NAV_ADJUSTMENT_VALUE : 0;
  return { paddingTop: top ?? 0, paddingBottom: bottomBarHeight + adjustment };
}

async function readNumber(read: () => Promise<unknown> | undefined): Promise<number | undefined> {
  try {
    const value = await read();
    return typeof value === 'number' ? value : undefined;
  } catch {
    return undefined;
  }
}
