import { Dimensions } from 'react-native';
import * as icons from './icons';
import type { ImageSize, ImageTable } from './imageTypes';
import type { SupportedLocale } from './locales';

const mediaFolder = 'https://media.corvane.example/shopping-list/';
const remote = (file: string) => `${mediaFolder}${file}`;

/** The locales left out show the inline picture. */
function localized(name: string): Partial<Record<SupportedLocale, string>> {
  const shared = remote(`${name}.jpg`);
  return {
    de_DE: remote(`${name}-de.jpg`),
    en_IN: remote(`${name}-en-in.jpg`),
    hi_IN: remote(`${name}-hi.jpg`),
    ja_JP: remote(`${name}-ja.jpg`),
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

/** An empty pixel, for pictures of features that are still to come. */
const standIn =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==';

/** All pictures with the sizes at which they are drawn; pictures as wide as the window keep the width of this moment. */
export function createImages(): ImageTable {
  const { width } = Dimensions.get('window');
  const fullWidth: ImageSize = { width, height: 0.8 * width, resizeMode: 'cover' };

  return {
    ADD_ITEM_EMPTY_PAGE_ICON: {
      imbraUri: remote('add-item-empty-page-icon.png'),
      uri: icons.ADD_ITEM_EMPTY_PAGE_ICON,
      style: { width: 21, height: 21 },
    },
    ADD_ITEM_ICON: {
      imbraUri: remote('add-item-icon.png'),
      uri: icons.ADD_ITEM_ICON,
      style: { width: 21, height: 21 },
    },
    ADD_ITEM_RECOMMENDATION_ICON: {
      imbraUri: remote('add-item-recommendation-icon.png'),
      uri: icons.ADD_ITEM_RECOMMENDATION_ICON,
      style: { width: 13, height: 13 },
    },
    ARROW: { imbraUri: remote('arrow.png'), uri: icons.ARROW, style: { width: 10, height: 14 } },
    BACK_BUTTON_ICON: { uri: icons.BACK_BUTTON_ICON, style: { width: 32, height: 32 } },
    BRIZO_LOGO: {
      imbraUri: remote('brizo-logo.png'),
      uri: standIn,
      style: { width: 60, height: 25, resizeMode: 'contain' },
    },
    CARET_DOWN: { imbraUri: remote('caret-down.png'), uri: icons.CARET_DOWN, style: { width: 16, height: 16 } },
    CARET_LEFT: { imbraUri: remote('caret-left.png'), uri: icons.CARET_LEFT, style: { width: 16, height: 16 } },
    CARET_RIGHT: { uri: icons.CARET_RIGHT, style: { width: 16, height: 16 } },
    CARET_UP: { imbraUri: remote('caret-up.png'), uri: icons.CARET_UP, style: { width: 16, height: 16 } },
    CHECK_BOX_CHECKED: {
      imbraUri: remote('check-box-checked.png'),
      uri: icons.CHECK_BOX_CHECKED,
      style: { width: 22, height: 22 },
    },
    CHECK_BOX_ICON_SELECTED: {
      imbraUri: remote('check-box-icon-selected.png'),
      uri: icons.CHECK_BOX_ICON_SELECTED,
      style: { width: 21, height: 21 },
    },
    CHECK_BOX_ICON_UNSELECTED: {
      imbraUri: remote('check-box-icon-unselected.png'),
      uri: icons.CHECK_BOX_ICON_UNSELECTED,
      style: { width: 21, height: 21 },
    },
    CHECK_BOX_UNCHECKED: {
      imbraUri: remote('check-box-unchecked.png'),
      uri: icons.CHECK_BOX_UNCHECKED,
      style: { width: 22, height: 22 },
    },
    CHECK_ICON_BLACK: {
      imbraUri: remote('check-icon-black.png'),
      uri: icons.CHECK_ICON_BLACK,
      style: { width: 16, height: 16 },
    },
    CHECK_ICON_BLUE: {
      imbraUri: remote('check-icon-blue.png'),
      uri: icons.CHECK_ICON_BLUE,
      style: { width: 16, height: 16 },
    },
    CHECK_ICON_GRAY: {
      imbraUri: remote('check-icon-gray.png'),
      uri: icons.CHECK_ICON_GRAY,
      style: { width: 16, height: 16 },
    },
    CHECK_MARK: { imbraUri: remote('check-mark.png'), uri: icons.CHECK_MARK, style: { width: 22, height: 22 } },
    CHEVRON_DOWN_ICON: { uri: icons.CHEVRON_DOWN_ICON, style: { width: 14, height: 8 } },
    CHEVRON_UP_ICON: { uri: icons.CHEVRON_UP_ICON, style: { width: 14, height: 8 } },
    DELETE_ICON: { imbraUri: remote('delete-icon.png'), uri: icons.DELETE_ICON, style: { width: 21, height: 21 } },
    DELETE_ICON_V2: {
      imbraUri: remote('delete-icon-v2.png'),
      uri: icons.DELETE_ICON_V2,
      style: { width: 22, height: 22 },
    },
    DROPDOWN_CARET: { uri: icons.DROPDOWN_CARET, style: { width: 9, height: 4 } },
    EDIT_LIST_NAME_ICON: {
      imbraUri: remote('edit-list-name-icon.png'),
      uri: icons.EDIT_LIST_NAME_ICON,
      style: { width: 21, height: 21 },
    },
    EMPTY_LIST_ICON: { uri: icons.EMPTY_LIST_ICON, style: { width: 150, height: 150, resizeMode: 'contain' } },
    EMPTY_LIST_ICON_V2: { uri: standIn, style: { width: 150, height: 150, resizeMode: 'contain' } },
    EXPANDER_ARROW_ICON: {
      imbraUri: remote('expander-arrow-icon.png'),
      uri: icons.EXPANDER_ARROW_ICON,
      style: { width: 9, height: 8, resizeMode: 'contain' },
    },
    FTUX_BACK_IMAGE: {
      imbraUri: remote('ftux-back-image.png'),
      uri: '',
      style: { width: 16, height: 16, resizeMode: 'contain' },
    },
    FTUX_DISMISS_IMAGE: {
      imbraUri: remote('ftux-dismiss-image.png'),
      uri: '',
      style: { width: 16, height: 16, resizeMode: 'contain' },
    },
    FTUX_SCREEN_ICON_1: { uri: standIn, style: { width: 50, height: 50, resizeMode: 'contain' } },
    FTUX_SCREEN_ICON_2: { uri: standIn, style: { width: 50, height: 50, resizeMode: 'contain' } },
    FTUX_SCREEN_ICON_3: { uri: standIn, style: { width: 50, height: 50, resizeMode: 'contain' } },
    FTUX_SCREEN_NONTFDO: { imbraUri: localized('ftux-screen-nontfdo'), uri: standIn, style: fullWidth },
    FTUX_SCREEN_TFDO: { imbraUri: localized('ftux-screen-tfdo'), uri: standIn, style: fullWidth },
    FTUX_V2_FIRST_IMAGE: { imbraUri: remote('ftux-v2-first-image.png'), uri: '', style: fullWidth },
    FTUX_V2_ICON_1: {
      imbraUri: remote('ftux-v2-icon-1.png'),
      uri: '',
      style: { width: 23, height: 23, resizeMode: 'contain' },
    },
    FTUX_V2_ICON_2: {
      imbraUri: remote('ftux-v2-icon-2.png'),
      uri: '',
      style: { width: 23, height: 23, resizeMode: 'contain' },
    },
    FTUX_V2_ICON_3: {
      imbraUri: remote('ftux-v2-icon-3.png'),
      uri: '',
      style: { width: 23, height: 23, resizeMode: 'contain' },
    },
    FTUX_V2_SECOND_IMAGE: { imbraUri: remote('ftux-v2-second-image.png'), uri: '', style: fullWidth },
    GEOFENCE_INGRESS: {
      imbraUri: remote('geofence-ingress.png'),
      uri: remote('geofence-ingress.png'),
      style: { width, height: 65, resizeMode: 'stretch' },
    },
    GVM_LOGO: {
      imbraUri: remote('gvm-logo.png'),
      uri: standIn,
      style: { width: 80, height: 25, resizeMode: 'contain' },
    },
    HEART_BW_ICON: { imbraUri: '', uri: icons.HEART_BW_ICON, style: { width: 20, height: 20 } },
    HEART_RED_ICON: { imbraUri: '', uri: icons.HEART_RED_ICON, style: { width: 20, height: 20 } },
    ICON_LOCATION: {
      imbraUri: remote('icon-location.png'),
      uri: icons.ICON_LOCATION,
      style: { width: 24, height: 24 },
    },
    LOCATION_ICON: {
      imbraUri: remote('location-icon.png'),
      uri: icons.LOCATION_ICON,
      style: { width: 14, height: 17 },
    },
    MAP_PIN_ICON: { imbraUri: '', uri: icons.MAP_PIN_ICON, style: { width: 11, height: 11 } },
    NORRA_ICON_IMAGE: { imbraUri: remote('norra-icon-image.png'), uri: standIn, style: { width: 26, height: 26 } },
    ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON: {
      uri: icons.ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON,
      style: { width: 24, height: 24 },
    },
    ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON: {
      uri: icons.ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON,
      style: { width: 8, height: 8 },
    },
    PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON: {
      uri: icons.PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON,
      style: { width: 15, height: 15 },
    },
    RADIO_BUTTON_OFF: { uri: icons.RADIO_BUTTON_OFF, style: { width: 23, height: 23 } },
    RADIO_BUTTON_ON: { uri: icons.RADIO_BUTTON_ON, style: { width: 23, height: 23 } },
    SHARE_ICON: { imbraUri: '', uri: icons.SHARE_ICON, style: { width: 17, height: 23 } },
    SHARE_INVITATION_ICON: {
      imbraUri: remote('share-invitation-icon.png'),
      uri: icons.SHARE_INVITATION_ICON,
      style: { width: 24, height: 24 },
    },
    SHOW_MORE_ICON: { uri: icons.SHOW_MORE_ICON },
    STORE_ICON: {
      imbraUri: remote('store-icon.png'),
      uri: icons.STORE_ICON,
      style: { width: 21, height: 13.81, resizeMode: 'contain' },
    },
    SWIPE_CHECK_OFF_ICON: { imbraUri: '', uri: icons.SWIPE_CHECK_OFF_ICON, style: { width: 21, height: 21 } },
    THUMBS_DOWN_DISABLED_ICON: {
      imbraUri: remote('thumbs-down-disabled-icon.png'),
      uri: icons.THUMBS_DOWN_DISABLED_ICON,
      style: { width: 70, height: 70 },
    },
    THUMBS_DOWN_ENABLED_ICON: {
      imbraUri: remote('thumbs-down-enabled-icon.png'),
      uri: icons.THUMBS_DOWN_ENABLED_ICON,
      style: { width: 70, height: 70 },
    },
    THUMBS_UP_DISABLED_ICON: {
      imbraUri: remote('thumbs-up-disabled-icon.png'),
      uri: icons.THUMBS_UP_DISABLED_ICON,
      style: { width: 70, height: 70 },
    },
    THUMBS_UP_ENABLED_ICON: {
      imbraUri: remote('thumbs-up-enabled-icon.png'),
      uri: icons.THUMBS_UP_ENABLED_ICON,
      style: { width: 70, height: 70 },
    },
    TOGGLE_BUTTON_OFF: { uri: icons.TOGGLE_BUTTON_OFF, style: { width: 40, height: 30 } },
    TOGGLE_BUTTON_ON: { uri: icons.TOGGLE_BUTTON_ON, style: { width: 40, height: 30 } },
    TURN_OFF_SHARING_DISABLED_ICON: {
      imbraUri: remote('turn-off-sharing-disabled-icon.png'),
      uri: icons.TURN_OFF_SHARING_DISABLED_ICON,
      style: { width: 24, height: 24 },
    },
    TURN_OFF_SHARING_ICON: {
      imbraUri: remote('turn-off-sharing-icon.png'),
      uri: icons.TURN_OFF_SHARING_ICON,
      style: { width: 24, height: 24 },
    },
  };
}
