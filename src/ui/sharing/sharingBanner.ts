import { currentTheme } from '~/resources/current';
import { bannerManager } from '~/resources/notices';

const DEFAULT_PADDING_TOP = 21;

/** The light-blue banner in which sharing tells how it went. `extraPaddingTop` leaves room for what the page shows at its top. */
export function showSharingBanner(message: string, extraPaddingTop = 0, paddingBottom?: number): void {
  const { pitchBlackColor: color, fontFamilyRegular: fontFamily } = currentTheme();
  bannerManager.renderBanner({
    message,
    timeout: 6000,
    viewStyle: { backgroundColor: '#EBF8FA', paddingTop: DEFAULT_PADDING_TOP + extraPaddingTop, paddingBottom },
    textStyle: { color, fontFamily },
  });
}
