import { Dimensions } from 'react-native';
import { EMPTY_LIST_ICON_V2 } from './imageData/emptyListPicture';
import * as icons from './imageData/icons';
import * as illustrations from './imageData/illustrations';
import type { Image, ImageSize, ImageTable } from './imageTypes';
import type { SupportedLocale } from './locales';

/** The folder of the images that are not bundled. Put the real URL here before you ship the screen. */
const mediaFolder = 'https://media.corvane.example/shopping-list/';

const pictures = { ...icons, ...illustrations, EMPTY_LIST_ICON_V2 };
type PictureKey = keyof typeof pictures;

const getImageUrl = (key: string) => `${mediaFolder}${key.toLowerCase().replaceAll('_', '-')}.png`;

const bundled = (key: PictureKey, width: number, height = width, mode?: Pick<ImageSize, 'resizeMode'>): Image => ({
  uri: pictures[key],
  style: { width, height, ...mode },
});

/** Also on the media service. */
const bundledAndRemote = (...[key, ...size]: Parameters<typeof bundled>): Image => ({
  imbraUri: getImageUrl(key),
  ...bundled(key, ...size),
});

/** Only on the media service. */
const remote = (key: string, style: ImageSize): Image => ({ imbraUri: getImageUrl(key), uri: '', style });

/** The other locales show the bundled image. */
function localized(key: string): Partial<Record<SupportedLocale, string>> {
  const shared = getImageUrl(key);
  return {
    de_DE: getImageUrl(`${key}_de`),
    en_IN: getImageUrl(`${key}_en_in`),
    hi_IN: getImageUrl(`${key}_hi`),
    ja_JP: getImageUrl(`${key}_ja`),
    en_AU: shared,
    en_CA: shared,
    en_GB: shared,
    en_SG: shared,
    es_ES: shared,
    es_MX: shared,
    es_US: shared,
    fr_CA: shared,
    fr_FR: shared,
  };
}

const contain = { resizeMode: 'contain' } as const;
const square = (side: number): ImageSize => ({ width: side, height: side, ...contain });

/** Full-width images keep the window's width at the time of this call. */
export function createImages(): ImageTable {
  const { width } = Dimensions.get('window');
  const fullWidth: ImageSize = { width, height: 0.8 * width, resizeMode: 'cover' };

  return {
    ADD_ITEM_EMPTY_PAGE_ICON: bundledAndRemote('ADD_ITEM_EMPTY_PAGE_ICON', 21),
    ADD_ITEM_ICON: bundledAndRemote('ADD_ITEM_ICON', 21),
    ADD_ITEM_RECOMMENDATION_ICON: bundledAndRemote('ADD_ITEM_RECOMMENDATION_ICON', 13),
    ARROW: bundledAndRemote('ARROW', 10, 14),
    BACK_BUTTON_ICON: bundled('BACK_BUTTON_ICON', 32),
    BRIZO_LOGO: bundledAndRemote('BRIZO_LOGO', 60, 25, contain),
    CARET_DOWN: bundledAndRemote('CARET_DOWN', 16),
    CARET_LEFT: bundledAndRemote('CARET_LEFT', 16),
    CARET_RIGHT: bundled('CARET_RIGHT', 16),
    CARET_UP: bundledAndRemote('CARET_UP', 16),
    CHECK_BOX_CHECKED: bundledAndRemote('CHECK_BOX_CHECKED', 22),
    CHECK_BOX_ICON_SELECTED: bundledAndRemote('CHECK_BOX_ICON_SELECTED', 21),
    CHECK_BOX_ICON_UNSELECTED: bundledAndRemote('CHECK_BOX_ICON_UNSELECTED', 21),
    CHECK_BOX_UNCHECKED: bundledAndRemote('CHECK_BOX_UNCHECKED', 22),
    CHECK_ICON_BLACK: bundledAndRemote('CHECK_ICON_BLACK', 16),
    CHECK_ICON_BLUE: bundledAndRemote('CHECK_ICON_BLUE', 16),
    CHECK_ICON_GRAY: bundledAndRemote('CHECK_ICON_GRAY', 16),
    CHECK_MARK: bundledAndRemote('CHECK_MARK', 22),
    CHEVRON_DOWN_ICON: bundled('CHEVRON_DOWN_ICON', 14, 8),
    CHEVRON_UP_ICON: bundled('CHEVRON_UP_ICON', 14, 8),
    DELETE_ICON: bundledAndRemote('DELETE_ICON', 21),
    DELETE_ICON_V2: bundledAndRemote('DELETE_ICON_V2', 22),
    DROPDOWN_CARET: bundled('DROPDOWN_CARET', 9, 4),
    EDIT_LIST_NAME_ICON: bundledAndRemote('EDIT_LIST_NAME_ICON', 21),
    EMPTY_LIST_ICON: bundled('EMPTY_LIST_ICON', 150, 150, contain),
    EMPTY_LIST_ICON_V2: bundled('EMPTY_LIST_ICON_V2', 150, 150, contain),
    EXPANDER_ARROW_ICON: bundledAndRemote('EXPANDER_ARROW_ICON', 9, 8, contain),
    FTUX_BACK_IMAGE: remote('FTUX_BACK_IMAGE', square(16)),
    FTUX_DISMISS_IMAGE: remote('FTUX_DISMISS_IMAGE', square(16)),
    FTUX_SCREEN_ICON_1: bundled('FTUX_SCREEN_ICON_1', 50, 50, contain),
    FTUX_SCREEN_ICON_2: bundled('FTUX_SCREEN_ICON_2', 50, 50, contain),
    FTUX_SCREEN_ICON_3: bundled('FTUX_SCREEN_ICON_3', 50, 50, contain),
    FTUX_SCREEN_NONTFDO: {
      imbraUri: localized('FTUX_SCREEN_NONTFDO'),
      uri: pictures.FTUX_SCREEN_NONTFDO,
      style: fullWidth,
    },
    FTUX_SCREEN_TFDO: { imbraUri: localized('FTUX_SCREEN_TFDO'), uri: pictures.FTUX_SCREEN_TFDO, style: fullWidth },
    FTUX_V2_FIRST_IMAGE: remote('FTUX_V2_FIRST_IMAGE', fullWidth),
    FTUX_V2_ICON_1: remote('FTUX_V2_ICON_1', square(23)),
    FTUX_V2_ICON_2: remote('FTUX_V2_ICON_2', square(23)),
    FTUX_V2_ICON_3: remote('FTUX_V2_ICON_3', square(23)),
    FTUX_V2_SECOND_IMAGE: remote('FTUX_V2_SECOND_IMAGE', fullWidth),
    GEOFENCE_INGRESS: {
      ...remote('GEOFENCE_INGRESS', { width, height: 65, resizeMode: 'stretch' }),
      uri: getImageUrl('GEOFENCE_INGRESS'),
    },
    GVM_LOGO: bundledAndRemote('GVM_LOGO', 80, 25, contain),
    HEART_BW_ICON: { imbraUri: '', ...bundled('HEART_BW_ICON', 20) },
    HEART_RED_ICON: { imbraUri: '', ...bundled('HEART_RED_ICON', 20) },
    ICON_LOCATION: bundledAndRemote('ICON_LOCATION', 24),
    LOCATION_ICON: bundledAndRemote('LOCATION_ICON', 14, 17),
    MAP_PIN_ICON: { imbraUri: '', ...bundled('MAP_PIN_ICON', 11) },
    NORRA_ICON_IMAGE: bundledAndRemote('NORRA_ICON_IMAGE', 26),
    ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON: bundled('ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON', 24),
    ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON: bundled('ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON', 8),
    PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON: bundled('PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON', 15),
    RADIO_BUTTON_OFF: bundled('RADIO_BUTTON_OFF', 23),
    RADIO_BUTTON_ON: bundled('RADIO_BUTTON_ON', 23),
    SHARE_ICON: { imbraUri: '', ...bundled('SHARE_ICON', 17, 23) },
    SHARE_INVITATION_ICON: bundledAndRemote('SHARE_INVITATION_ICON', 24),
    SHOW_MORE_ICON: { uri: pictures.SHOW_MORE_ICON },
    STORE_ICON: bundledAndRemote('STORE_ICON', 21, 13.81, contain),
    SWIPE_CHECK_OFF_ICON: { imbraUri: '', ...bundled('SWIPE_CHECK_OFF_ICON', 21) },
    THUMBS_DOWN_DISABLED_ICON: bundledAndRemote('THUMBS_DOWN_DISABLED_ICON', 70),
    THUMBS_DOWN_ENABLED_ICON: bundledAndRemote('THUMBS_DOWN_ENABLED_ICON', 70),
    THUMBS_UP_DISABLED_ICON: bundledAndRemote('THUMBS_UP_DISABLED_ICON', 70),
    THUMBS_UP_ENABLED_ICON: bundledAndRemote('THUMBS_UP_ENABLED_ICON', 70),
    TOGGLE_BUTTON_OFF: bundled('TOGGLE_BUTTON_OFF', 40, 30),
    TOGGLE_BUTTON_ON: bundled('TOGGLE_BUTTON_ON', 40, 30),
    TURN_OFF_SHARING_DISABLED_ICON: bundledAndRemote('TURN_OFF_SHARING_DISABLED_ICON', 24),
    TURN_OFF_SHARING_ICON: bundledAndRemote('TURN_OFF_SHARING_ICON', 24),
  };
}
