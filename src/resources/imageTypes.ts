import type { SupportedLocale } from './locales';

/** In points. */
export type ImageSize = { width: number; height: number; resizeMode?: 'contain' | 'cover' | 'stretch' };

export type Image = {
  /** Bundled data or a URL. Empty if the image exists only at `imbraUri`. */
  uri: string;
  /** The same image on the media service, or the URLs of the locales that have their own. */
  imbraUri?: string | Partial<Record<SupportedLocale, string>>;
  style?: ImageSize;
};

export type ImageKey =
  | 'ADD_ITEM_EMPTY_PAGE_ICON'
  | 'ADD_ITEM_ICON'
  | 'ADD_ITEM_RECOMMENDATION_ICON'
  | 'NORRA_ICON_IMAGE'
  | 'ARROW'
  | 'BACK_BUTTON_ICON'
  | 'CARET_DOWN'
  | 'CARET_LEFT'
  | 'CARET_RIGHT'
  | 'CARET_UP'
  | 'CHEVRON_DOWN_ICON'
  | 'CHEVRON_UP_ICON'
  | 'CHECK_BOX_CHECKED'
  | 'CHECK_BOX_ICON_SELECTED'
  | 'CHECK_BOX_ICON_UNSELECTED'
  | 'CHECK_BOX_UNCHECKED'
  | 'CHECK_ICON_BLACK'
  | 'CHECK_ICON_BLUE'
  | 'CHECK_ICON_GRAY'
  | 'CHECK_MARK'
  | 'DELETE_ICON'
  | 'DELETE_ICON_V2'
  | 'DROPDOWN_CARET'
  | 'EMPTY_LIST_ICON'
  | 'EMPTY_LIST_ICON_V2'
  | 'EXPANDER_ARROW_ICON'
  | 'BRIZO_LOGO'
  | 'FTUX_SCREEN_TFDO'
  | 'FTUX_SCREEN_ICON_1'
  | 'FTUX_SCREEN_ICON_2'
  | 'FTUX_SCREEN_ICON_3'
  | 'FTUX_SCREEN_NONTFDO'
  | 'GEOFENCE_INGRESS'
  | 'HEART_BW_ICON'
  | 'HEART_RED_ICON'
  | 'ICON_LOCATION'
  | 'LOCATION_ICON'
  | 'MAP_PIN_ICON'
  | 'ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON'
  | 'ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON'
  | 'RADIO_BUTTON_OFF'
  | 'RADIO_BUTTON_ON'
  | 'SHARE_ICON'
  | 'SHARE_INVITATION_ICON'
  | 'SHOW_MORE_ICON'
  | 'STORE_ICON'
  | 'SWIPE_CHECK_OFF_ICON'
  | 'THUMBS_DOWN_DISABLED_ICON'
  | 'THUMBS_DOWN_ENABLED_ICON'
  | 'THUMBS_UP_DISABLED_ICON'
  | 'THUMBS_UP_ENABLED_ICON'
  | 'TOGGLE_BUTTON_OFF'
  | 'TOGGLE_BUTTON_ON'
  | 'TURN_OFF_SHARING_DISABLED_ICON'
  | 'TURN_OFF_SHARING_ICON'
  | 'GVM_LOGO'
  | 'FTUX_V2_FIRST_IMAGE'
  | 'FTUX_V2_SECOND_IMAGE'
  | 'FTUX_V2_ICON_1'
  | 'FTUX_V2_ICON_2'
  | 'FTUX_V2_ICON_3'
  | 'FTUX_BACK_IMAGE'
  | 'FTUX_DISMISS_IMAGE'
  | 'PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON';

/** All images. The image manager doesn't offer `EDIT_LIST_NAME_ICON`. */
export type ImageTable = Record<ImageKey | 'EDIT_LIST_NAME_ICON', Image>;
