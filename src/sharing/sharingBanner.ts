import { currentTheme } from '~/resources/current';
import { bannerManager } from '~/resources/notices';

const usualTop = 21;

/** The light-blue banner in which sharing tells how it went. `lower` leaves room for what the page shows at its top. */
export function showSharingBanner(message: string, lower = 0, paddingBottom?: number): void {
  const { pitchBlackColor: color, fontFamilyRegular: fontFamily } = currentTheme();
  bannerManager.renderBanner({
    message,
    timeout: 6000,
    viewStyle: { backgroundColor: '#EBF8FA', paddingTop: usualTop + lower, paddingBottom },
    textStyle: { color, fontFamily },
  });
}
