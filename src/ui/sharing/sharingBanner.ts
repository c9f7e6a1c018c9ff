import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme, getLocalizationManager } from '~/resources/current';
import { bannerManager } from '~/resources/notices';

const DEFAULT_PADDING_TOP = 21;

/** Shows an outcome of sharing in a light-blue banner. `extraPaddingTop` is the height of the page's top bar. */
export function showSharingBanner(message: string, extraPaddingTop = 0): void {
  const { pitchBlackColor: color, fontFamilyRegular: fontFamily } = currentTheme();
  bannerManager.renderBanner({
    message,
    timeout: 6000,
    viewStyle: { backgroundColor: '#EBF8FA', paddingTop: DEFAULT_PADDING_TOP + extraPaddingTop, paddingBottom: 15 },
    textStyle: { color, fontFamily },
  });
}

export const getLeftShoppingListBannerText = (customerName: string | undefined): string =>
  customerName
    ? getLocalizationManager().getLocalizedStrings('NSL_permanentSharingLeftShoppingList', { customerName })
    : getLocalizedConstants().PERMANENT_SHARING_GENERIC_LEFT_SHOPPING_LIST;
