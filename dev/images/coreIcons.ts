import { checkBox, colors, icon, outline, shapes, shareSign } from './outlines';

const { brand, navy, dark, quiet, section, chip, action, warning, unavailable, box, tint } = colors;
const { plus, cross, tick, up, down, toStart, toEnd, bin, pin, heart, basketWithPlus, microphone, friends, shop } =
  shapes;

const radioButton = (color: string, dot = '') =>
  outline(`<circle cx="11.5" cy="11.5" r="9.6" fill="#fff" />${dot}`, { width: 23, color });

const toggle = (color: string, knob: number) => `
  <svg width="120" height="90" viewBox="0 0 40 30">
    <rect y="3" width="40" height="24" rx="12" fill="${color}" /><circle cx="${knob}" cy="15" r="10" fill="#fff" />
  </svg>`;

/** Shown at 70 and at 30 points. The small size needs the thick stroke. */
const thumb = (color: string, turn: number, fill?: string) =>
  icon(
    70,
    color,
    `<path transform="rotate(${turn} 12 12)" d="M7.6 11.2l3.3-6.6c.2-.4.5-.6.9-.6 1.4 0 2.4 1.1 2.4 2.5v3.3h4.1a2 2 0 0 1
      2 2.3l-1 6a2 2 0 0 1-2 1.7H7.6zM7.6 10.6H5a1 1 0 0 0-1 1v7.2a1 1 0 0 0 1 1h2.6" />`,
    { stroke: 3.5, fill },
  );

/** A person with a plus sign for joining, or a cross for leaving. */
const guest = (color: string, sign: string) =>
  icon(24, color, `<circle cx="10" cy="7.6" r="3.7" /><path d="M3.9 20.1c0-3.7 2.5-6 6.1-6 1 0 1.9.2 2.7.5" />${sign}`);
const joiningSign = '<path d="M17.3 14.3v5.8M14.4 17.2h5.8" />';
const leavingSign = '<path d="M15.6 15.5l4.5 4.5M20.1 15.5l-4.5 4.5" />';

const onDisc = (drawing: string) => `
  <svg width="150" height="150" viewBox="0 0 50 50" fill="none" stroke="${brand}" stroke-width="1.75" stroke-linecap="round"
    stroke-linejoin="round"><circle cx="25" cy="25" r="25" fill="#e9f2f3" stroke="none" />
    <g transform="translate(13 13)">${drawing}</g></svg>`;

export const coreIcons = {
  ADD_ITEM_EMPTY_PAGE_ICON: icon(21, brand, basketWithPlus),
  ADD_ITEM_ICON: icon(21, brand, plus),
  ADD_ITEM_RECOMMENDATION_ICON: icon(13, brand, plus),
  ARROW: outline('<path d="M2.6 1.8L7.8 7l-5.2 5.2" />', { width: 10, height: 14, color: dark }),
  BACK_BUTTON_ICON: outline('<path d="M24 16H8.2M14.8 9.2L8 16l6.8 6.8" />', { width: 32, color: dark }),
  CARET_DOWN: icon(16, section, down),
  CARET_LEFT: icon(16, dark, toStart),
  CARET_RIGHT: icon(16, dark, toEnd),
  CARET_UP: icon(16, section, up),
  CHECK_BOX_CHECKED: checkBox(true, 66, 22),
  CHECK_BOX_ICON_SELECTED: checkBox(true),
  CHECK_BOX_ICON_UNSELECTED: checkBox(false),
  CHECK_BOX_UNCHECKED: checkBox(false, 66, 22),
  CHECK_ICON_BLACK: icon(16, '#000', tick, { stroke: 2 }),
  CHECK_ICON_BLUE: icon(16, action, tick, { stroke: 2 }),
  CHECK_ICON_GRAY: icon(16, section, tick, { stroke: 2 }),
  CHECK_MARK: icon(26, brand, tick, { stroke: 2 }),
  CHEVRON_DOWN_ICON: outline('<path d="M.9 1L7 7l6.1-6" />', { width: 14, height: 8, color: dark }),
  CHEVRON_UP_ICON: outline('<path d="M.9 7L7 1l6.1 6" />', { width: 14, height: 8, color: dark }),
  DELETE_ICON: icon(24, '#fff', bin),
  DELETE_ICON_V2: icon(26, warning, bin),
  DROPDOWN_CARET: outline('<path d="M1.4.75l3.1 2.5 3.1-2.5" />', { width: 9, height: 4, color: navy }),
  EDIT_LIST_NAME_ICON: icon(
    21,
    dark,
    '<path d="M4 20l1-4.5L15.6 4.9a1.7 1.7 0 0 1 2.4 0l1.1 1.1a1.7 1.7 0 0 1 0 2.4L8.5 19zM13.5 7l3.5 3.5" />',
  ),
  EXPANDER_ARROW_ICON: outline('<path d="M.9 2.2l3.6 3.6 3.6-3.6" />', { width: 9, height: 8, color: dark }),
  FTUX_SCREEN_ICON_1: onDisc(microphone),
  FTUX_SCREEN_ICON_2: onDisc(friends),
  FTUX_SCREEN_ICON_3: onDisc(shop),
  HEART_BW_ICON: icon(20, quiet, heart),
  HEART_RED_ICON: icon(20, warning, heart, { fill: warning }),
  ICON_LOCATION: icon(24, brand, pin),
  LOCATION_ICON: outline(pin, { width: 14, height: 17, color: dark, part: { x: 4.6, y: 3, width: 14.8, height: 18 } }),
  MAP_PIN_ICON: outline(pin, { width: 11, color: brand, part: { x: 3, y: 3, width: 18, height: 18 } }),
  ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON: icon(
    24,
    dark,
    `<path d="M3.9 7.5h6.8M16.3 7.5h3.8M3.9 16.5h3.8M13.3 16.5h6.8" />
    <circle cx="13.5" cy="7.5" r="2.8" /><circle cx="10.5" cy="16.5" r="2.8" />`,
  ),
  ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON: outline('<path d="M1 1l6 6M7 1L1 7" />', { width: 8, color: chip }),
  PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON: icon(15, quiet, cross),
  RADIO_BUTTON_OFF: radioButton(box),
  RADIO_BUTTON_ON: radioButton(brand, `<circle cx="11.5" cy="11.5" r="5" fill="${brand}" stroke="none" />`),
  SHARE_ICON: outline(shareSign, { width: 17, height: 23, color: brand }),
  SHARE_INVITATION_ICON: guest(dark, joiningSign),
  SHOW_MORE_ICON: outline(
    `<circle cx="8" cy="8" r="6.35" /><path d="M8 7.5v3.4" />
    <circle cx="8" cy="4.9" r=".9" fill="${section}" stroke="none" />`,
    { width: 16, color: section, stroke: 1.25 },
  ),
  STORE_ICON: outline(
    `<path d="M3.2 7.6v3.9a1.5 1.5 0 0 0 1.5 1.5h11.6a1.5 1.5 0 0 0 1.5-1.5V7.6" />
    <path d="M.8 5L4.2.8h12.6L20.2 5a3.2 2.5 0 0 1-6.5 0 3.2 2.5 0 0 1-6.4 0A3.2 2.5 0 0 1 .8 5z" />`,
    { width: 21, height: 13.81, color: dark, stroke: 1.5 },
  ),
  SWIPE_CHECK_OFF_ICON: icon(24, '#fff', tick, { stroke: 2 }),
  THUMBS_DOWN_DISABLED_ICON: thumb(quiet, 180),
  THUMBS_DOWN_ENABLED_ICON: thumb(brand, 180, tint),
  THUMBS_UP_DISABLED_ICON: thumb(quiet, 0),
  THUMBS_UP_ENABLED_ICON: thumb(brand, 0, tint),
  TOGGLE_BUTTON_OFF: toggle(box, 12),
  TOGGLE_BUTTON_ON: toggle(brand, 28),
  TURN_OFF_SHARING_DISABLED_ICON: guest(unavailable, leavingSign),
  TURN_OFF_SHARING_ICON: guest(dark, leavingSign),
};
