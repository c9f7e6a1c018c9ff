import { Dimensions } from 'react-native';
import type { Image, ImageSize, ImageTable } from './imageTypes';
import type { SupportedLocale } from './locales';
import { EMPTY_LIST_ICON_V2 } from './pictures/emptyListPicture';
import * as icons from './pictures/icons';
import * as illustrations from './pictures/illustrations';

/** Where the pictures lie that the app does not carry: whoever ships the screen puts the real address here. */
const mediaFolder = 'https://media.corvane.example/shopping-list/';

const pictures = { ...icons, ...illustrations, EMPTY_LIST_ICON_V2 };
type PictureKey = keyof typeof pictures;

const addressOf = (key: string) => `${mediaFolder}${key.toLowerCase().replaceAll('_', '-')}.png`;

const carried = (key: PictureKey, width: number, height = width, mode?: Pick<ImageSize, 'resizeMode'>): Image => ({
  uri: pictures[key],
  style: { width, height, ...mode },
});

/** In the app and on the media service. */
const both = (...[key, ...size]: Parameters<typeof carried>): Image => ({
  imbraUri: addressOf(key),
  ...carried(key, ...size),
});

/** Only on the media service. */
const served = (key: string, style: ImageSize): Image => ({ imbraUri: addressOf(key), uri: '', style });

/** The locales left out show the picture that the app carries. */
function localized(key: string): Partial<Record<SupportedLocale, string>> {
  const shared = addressOf(key);
  return {
    de_DE: addressOf(`${key}_de`),
    en_IN: addressOf(`${key}_en_in`),
    hi_IN: addressOf(`${key}_hi`),
    ja_JP: addressOf(`${key}_ja`),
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

/** All pictures with the sizes at which they are drawn; pictures as wide as the window keep the width of this moment. */
export function createImages(): ImageTable {
  const { width } = Dimensions.get('window');
  const fullWidth: ImageSize = { width, height: 0.8 * width, resizeMode: 'cover' };

  return {
    ADD_ITEM_EMPTY_PAGE_ICON: both('ADD_ITEM_EMPTY_PAGE_ICON', 21),
    ADD_ITEM_ICON: both('ADD_ITEM_ICON', 21),
    ADD_ITEM_RECOMMENDATION_ICON: both('ADD_ITEM_RECOMMENDATION_ICON', 13),
    ARROW: both('ARROW', 10, 14),
    BACK_BUTTON_ICON: carried('BACK_BUTTON_ICON', 32),
    BRIZO_LOGO: both('BRIZO_LOGO', 60, 25, contain),
    CARET_DOWN: both('CARET_DOWN', 16),
    CARET_LEFT: both('CARET_LEFT', 16),
    CARET_RIGHT: carried('CARET_RIGHT', 16),
    CARET_UP: both('CARET_UP', 16),
    CHECK_BOX_CHECKED: both('CHECK_BOX_CHECKED', 22),
    CHECK_BOX_ICON_SELECTED: both('CHECK_BOX_ICON_SELECTED', 21),
    CHECK_BOX_ICON_UNSELECTED: both('CHECK_BOX_ICON_UNSELECTED', 21),
    CHECK_BOX_UNCHECKED: both('CHECK_BOX_UNCHECKED', 22),
    CHECK_ICON_BLACK: both('CHECK_ICON_BLACK', 16),
    CHECK_ICON_BLUE: both('CHECK_ICON_BLUE', 16),
    CHECK_ICON_GRAY: both('CHECK_ICON_GRAY', 16),
    CHECK_MARK: both('CHECK_MARK', 22),
    CHEVRON_DOWN_ICON: carried('CHEVRON_DOWN_ICON', 14, 8),
    CHEVRON_UP_ICON: carried('CHEVRON_UP_ICON', 14, 8),
    DELETE_ICON: both('DELETE_ICON', 21),
    DELETE_ICON_V2: both('DELETE_ICON_V2', 22),
    DROPDOWN_CARET: carried('DROPDOWN_CARET', 9, 4),
    EDIT_LIST_NAME_ICON: both('EDIT_LIST_NAME_ICON', 21),
    EMPTY_LIST_ICON: carried('EMPTY_LIST_ICON', 150, 150, contain),
    EMPTY_LIST_ICON_V2: carried('EMPTY_LIST_ICON_V2', 150, 150, contain),
    EXPANDER_ARROW_ICON: both('EXPANDER_ARROW_ICON', 9, 8, contain),
    FTUX_BACK_IMAGE: served('FTUX_BACK_IMAGE', square(16)),
    FTUX_DISMISS_IMAGE: served('FTUX_DISMISS_IMAGE', square(16)),
    FTUX_SCREEN_ICON_1: carried('FTUX_SCREEN_ICON_1', 50, 50, contain),
    FTUX_SCREEN_ICON_2: carried('FTUX_SCREEN_ICON_2', 50, 50, contain),
    FTUX_SCREEN_ICON_3: carried('FTUX_SCREEN_ICON_3', 50, 50, contain),
    FTUX_SCREEN_NONTFDO: {
      imbraUri: localized('FTUX_SCREEN_NONTFDO'),
      uri: pictures.FTUX_SCREEN_NONTFDO,
      style: fullWidth,
    },
    FTUX_SCREEN_TFDO: { imbraUri: localized('FTUX_SCREEN_TFDO'), uri: pictures.FTUX_SCREEN_TFDO, style: fullWidth },
    FTUX_V2_FIRST_IMAGE: served('FTUX_V2_FIRST_IMAGE', fullWidth),
    FTUX_V2_ICON_1: served('FTUX_V2_ICON_1', square(23)),
    FTUX_V2_ICON_2: served('FTUX_V2_ICON_2', square(23)),
    FTUX_V2_ICON_3: served('FTUX_V2_ICON_3', square(23)),
    FTUX_V2_SECOND_IMAGE: served('FTUX_V2_SECOND_IMAGE', fullWidth),
    GEOFENCE_INGRESS: {
      ...served('GEOFENCE_INGRESS', { width, height: 65, resizeMode: 'stretch' }),
      uri: addressOf('GEOFENCE_INGRESS'),
    },
    GVM_LOGO: both('GVM_LOGO', 80, 25, contain),
    HEART_BW_ICON: { imbraUri: '', ...carried('HEART_BW_ICON', 20) },
    HEART_RED_ICON: { imbraUri: '', ...carried('HEART_RED_ICON', 20) },
    ICON_LOCATION: both('ICON_LOCATION', 24),
    LOCATION_ICON: both('LOCATION_ICON', 14, 17),
    MAP_PIN_ICON: { imbraUri: '', ...carried('MAP_PIN_ICON', 11) },
    NORRA_ICON_IMAGE: both('NORRA_ICON_IMAGE', 26),
    ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON: carried('ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON', 24),
    ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON: carried('ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON', 8),
    PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON: carried('PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON', 15),
    RADIO_BUTTON_OFF: carried('RADIO_BUTTON_OFF', 23),
    RADIO_BUTTON_ON: carried('RADIO_BUTTON_ON', 23),
    SHARE_ICON: { imbraUri: '', ...carried('SHARE_ICON', 17, 23) },
    SHARE_INVITATION_ICON: both('SHARE_INVITATION_ICON', 24),
    SHOW_MORE_ICON: { uri: pictures.SHOW_MORE_ICON },
    STORE_ICON: both('STORE_ICON', 21, 13.81, contain),
    SWIPE_CHECK_OFF_ICON: { imbraUri: '', ...carried('SWIPE_CHECK_OFF_ICON', 21) },
    THUMBS_DOWN_DISABLED_ICON: both('THUMBS_DOWN_DISABLED_ICON', 70),
    THUMBS_DOWN_ENABLED_ICON: both('THUMBS_DOWN_ENABLED_ICON', 70),
    THUMBS_UP_DISABLED_ICON: both('THUMBS_UP_DISABLED_ICON', 70),
    THUMBS_UP_ENABLED_ICON: both('THUMBS_UP_ENABLED_ICON', 70),
    TOGGLE_BUTTON_OFF: carried('TOGGLE_BUTTON_OFF', 40, 30),
    TOGGLE_BUTTON_ON: carried('TOGGLE_BUTTON_ON', 40, 30),
    TURN_OFF_SHARING_DISABLED_ICON: both('TURN_OFF_SHARING_DISABLED_ICON', 24),
    TURN_OFF_SHARING_ICON: both('TURN_OFF_SHARING_ICON', 24),
  };
}
