/** The core's own icons: outlines on a grid of 24 units, 3 of them clear, in the colour of the text they belong to. */
const brand = '#387d88';
/**
 * Only `DROPDOWN_CARET` is drawn in it.
 */
const navy = '#183b55';
const dark = '#373d3e';
/**
 * `SHOW_MORE_ICON` uses it twice, as the stroke of the ring and as the fill of the dot, so both
 * must change together.
 */
const section = '#8b8b8b';
const quiet = '#6c7778';

/** Sizes and strokes in points, as on the screen; three pixels to each. */
function icon(size: number, colour: string, drawing: string, stroke = size < 14 ? 1.5 : 1.75): string {
  // Converts the stroke from points to units of the grid, because the viewBox scales it along with
  // the drawing. At 21 points a stroke of 1.75 becomes 1.75 * 24 / 21 = 2 units, which the scale
  // of 21 / 24 brings back to 1.75 points.
  return outline(size, size, colour, (stroke * 24) / size, drawing, 24, 24);
}

/**
 * Sizes come in points and are tripled to pixels, while `stroke` and `drawing` are in units of the
 * viewBox. Without a box of its own a drawing has one unit to the point, so its stroke needs no
 * conversion. A box of another size must keep the proportions of width and height, or the drawing
 * gets margins on two sides. `icon` calls this constant, so no icon can be made above this line.
 */
const outline = (
  width: number,
  height: number,
  colour: string,
  stroke: number,
  drawing: string,
  boxWidth = width,
  boxHeight = height,
) => `
  <svg width="${3 * width}" height="${3 * height}" viewBox="0 0 ${boxWidth} ${boxHeight}" fill="none" stroke="${colour}"
    stroke-width="${stroke}" stroke-linecap="round" stroke-linejoin="round">${drawing}</svg>`;

/**
 * Like the other shapes below, a bare fragment without colour or width: it inherits both from the
 * `svg` element around it.
 */
const tick = '<path d="M4 12.5l5.5 5.5L20 7" />';
const cross = '<path d="M4 4l16 16M20 4L4 20" />';
const down = '<path d="M3 8l9 9 9-9" />';
/**
 * `down` mirrored at the middle of the grid, y = 12: the ends move from 8 to 16 and the tip from
 * 17 to 7.
 */
const up = '<path d="M3 16l9-9 9 9" />';
const pin = '<path d="M12 21.5s7-6.3 7-11.8a7 7 0 0 0-14 0c0 5.5 7 11.8 7 11.8z" /><circle cx="12" cy="9.7" r="2.5" />';
/**
 * Attributes only, not an element, so that the red heart can add a `fill`, which overrides the
 * `none` it would inherit.
 */
const heart = 'd="M12 20.5C5.5 15.8 3 12.4 3 8.9a4.7 4.7 0 0 1 9-2 4.7 4.7 0 0 1 9 2c0 3.5-2.5 6.9-9 11.6z"';
const bin = `<path d="M4 6.5h16M9 6.5V4.5c0-.6.4-1 1-1h4c.6 0 1 .4 1 1v2M6 6.5l.9 13c.1.8.6 1.3 1.4 1.3h7.4c.8 0 1.3-.5
  1.4-1.3l.9-13M10 10.5l.3 6.5M14 10.5l-.3 6.5" />`;
/**
 * Three pixels to each of the 22 units. The rectangle runs from 1.5 to 20.5, and half its stroke,
 * 0.875, still fits on each side. `mark` comes last so that it lies above the filled rectangle.
 */
const box = (fill: string, stroke: string, mark = '') => `
  <svg width="66" height="66" viewBox="0 0 22 22" fill="${fill}" stroke="${stroke}" stroke-width="1.75" stroke-linecap="round"
    stroke-linejoin="round"><rect x="1.5" y="1.5" width="19" height="19" rx="4" />${mark}</svg>`;
/**
 * The tick needs `fill="none"` of its own: it would inherit the pale fill of the box, which closes
 * an open path into a triangle.
 */
const tickedBox = box(
  '#dceaec',
  '#8fb6bc',
  `<path d="M6.5 11.5l3 3 6-6.5" fill="none" stroke="${brand}" stroke-width="2" />`,
);
const emptyBox = box('#fff', '#7b8788');
/**
 * The white disc hides what lies behind the ring, and `dot` comes after it so as not to be
 * covered. The ring reaches 9.5 + 0.875 = 10.375 from the centre, within the 11.5 there are.
 */
const radio = (colour: string, dot = '') =>
  outline(23, 23, colour, 1.75, `<circle cx="11.5" cy="11.5" r="9.5" fill="#fff" />${dot}`);
/**
 * `knob` is the x of its centre. With a radius of 10, the positions 12 and 28 leave 2 units free
 * at the left or the right end of the track.
 */
const toggle = (colour: string, knob: number) => `
  <svg width="120" height="90" viewBox="0 0 40 30">
    <rect y="3" width="40" height="24" rx="12" fill="${colour}" /><circle cx="${knob}" cy="15" r="10" fill="#fff" />
  </svg>`;
/**
 * Path data alone, so that both thumbs share it and one can add a `transform`.
 */
const thumb =
  'M9 10.5V20H5.5A1.5 1.5 0 0 1 4 18.5V12a1.5 1.5 0 0 1 1.5-1.5zm0 0l3.8-7c1.5 0 2.4 1 2.2 2.5L14.5 9h4a2 2 0 0 1 2 2.4l-1.3 7a2 2 0 0 1-2 1.6H9';
const thumbUp = (colour: string) => icon(70, colour, `<path d="${thumb}" />`);
/**
 * Half a turn about the centre of the grid, not a mirror image: the cuff changes from the left
 * side to the right as well.
 */
const thumbDown = (colour: string) => icon(70, colour, `<path d="${thumb}" transform="rotate(180 12 12)" />`);
/**
 * Several elements in one text. The icons for turning off sharing append a slash, which is drawn
 * over them.
 */
const people =
  '<circle cx="9" cy="8" r="3.5" /><path d="M3 20c0-4 2.5-6.5 6-6.5s6 2.5 6 6.5M15.5 5a3.5 3.5 0 0 1 0 6.5M18 14.5c2 .8 3 2.8 3 5.5" />';
/**
 * The disc switches off the stroke it would inherit, or it would get a ring in the brand's colour.
 * The order matters too: the white body covers the disc, and the rim, handles and pale slats lie
 * on top.
 */
const basket = (disc: string) => `
  <svg width="450" height="450" viewBox="0 0 150 150" fill="none" stroke="${brand}" stroke-width="4" stroke-linecap="round"
    stroke-linejoin="round">
    <circle cx="75" cy="75" r="70" fill="${disc}" stroke="none" />
    <path d="M34 65l7.5 39.5A5 5 0 0 0 46.5 109h57a5 5 0 0 0 5-4.5L116 65z" fill="#fff" />
    <path d="M30 65h90M46.5 63.5L62 37.5M103.5 63.5L88 37.5" />
    <path d="M58 79l2 17M75 79v17M92 79l-2 17" stroke="#a9c9ce" />
  </svg>`;

/**
 * The keys become names of exported constants in the module that `draw.ts` writes, so each must be
 * a valid identifier, and renaming one breaks its importers. Keys may share a drawing, as the
 * check boxes do, but each gets a picture of its own.
 */
export const coreIcons = {
  ADD_ITEM_EMPTY_PAGE_ICON: icon(21, brand, '<path d="M12 3v18M3 12h18" />'),
  ADD_ITEM_ICON: icon(21, brand, '<path d="M12 3v18M3 12h18" />'),
  ADD_ITEM_RECOMMENDATION_ICON: icon(13, brand, '<path d="M12 3v18M3 12h18" />'),
  ARROW: outline(10, 14, quiet, 1.5, '<path d="M2 2l5 5-5 5" />'),
  BACK_BUTTON_ICON: outline(32, 32, dark, 1.75, '<path d="M19 8l-8 8 8 8" />'),
  CARET_DOWN: icon(16, section, down),
  CARET_LEFT: icon(16, dark, '<path d="M16 3l-9 9 9 9" />'),
  CARET_RIGHT: icon(16, dark, '<path d="M8 3l9 9-9 9" />'),
  CARET_UP: icon(16, section, up),
  CHECK_BOX_CHECKED: tickedBox,
  CHECK_BOX_ICON_SELECTED: tickedBox,
  CHECK_BOX_ICON_UNSELECTED: emptyBox,
  CHECK_BOX_UNCHECKED: emptyBox,
  CHECK_ICON_BLACK: icon(16, '#000', tick, 2),
  CHECK_ICON_BLUE: icon(16, '#3c7fd6', tick, 2),
  CHECK_ICON_GRAY: icon(16, '#999', tick, 2),
  CHECK_MARK: icon(22, brand, tick, 2),
  CHEVRON_DOWN_ICON: outline(14, 8, dark, 1.75, '<path d="M1.5 1.3L7 6.7l5.5-5.4" />'),
  CHEVRON_UP_ICON: outline(14, 8, dark, 1.75, '<path d="M1.5 6.7L7 1.3l5.5 5.4" />'),
  DELETE_ICON: icon(21, '#fff', bin),
  DELETE_ICON_V2: icon(22, '#fff', bin),
  DROPDOWN_CARET: outline(9, 4, navy, 1.5, '<path d="M.9.8l3.6 2.5L8.1.8" />'),
  EDIT_LIST_NAME_ICON: icon(21, dark, '<path d="M4 20l1-4.5L16.5 4l3.5 3.5L8.5 19zM14 6.5l3.5 3.5" />'),
  EMPTY_LIST_ICON: basket('#e9f2f3'),
  EXPANDER_ARROW_ICON: outline(9, 8, quiet, 1.5, '<path d="M1 2.2L4.5 5.8 8 2.2" />'),
  HEART_BW_ICON: icon(20, quiet, `<path ${heart} />`),
  HEART_RED_ICON: icon(20, '#d13b3b', `<path ${heart} fill="#d13b3b" />`),
  ICON_LOCATION: icon(24, dark, pin),
  LOCATION_ICON: outline(14, 17, quiet, 2.4, pin, 19.76, 24),
  MAP_PIN_ICON: icon(11, quiet, pin),
  ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON: icon(
    24,
    dark,
    '<path d="M3 8h9M18 8h3M3 16h3M12 16h9" /><circle cx="15" cy="8" r="3" /><circle cx="9" cy="16" r="3" />',
  ),
  ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON: icon(8, '#007185', cross),
  PERMANENT_SHARING_REMOVE_COLLABORATOR_ICON: icon(15, quiet, cross),
  RADIO_BUTTON_OFF: radio('#7b8788'),
  RADIO_BUTTON_ON: radio(brand, `<circle cx="11.5" cy="11.5" r="5" fill="${brand}" stroke="none" />`),
  SHARE_ICON: outline(
    17,
    23,
    brand,
    1.75,
    '<path d="M5 8.5H3A1.5 1.5 0 0 0 1.5 10v10.5A1.5 1.5 0 0 0 3 22h11a1.5 1.5 0 0 0 1.5-1.5V10A1.5 1.5 0 0 0 14 8.5h-2M8.5 14.5V1.5M5 5l3.5-3.5L12 5" />',
  ),
  SHARE_INVITATION_ICON: icon(24, dark, people),
  SHOW_MORE_ICON: icon(
    16,
    section,
    `<circle cx="12" cy="12" r="10" /><path d="M12 11v6" /><circle cx="12" cy="7.5" r="1.3" fill="${section}" stroke="none" />`,
    1.25,
  ),
  STORE_ICON: outline(
    21,
    13.81,
    dark,
    1.5,
    '<path d="M3.5 6v6.8h14V6M2 4l1.5-3h14L19 4c0 1.3-1 2-2.1 2s-2.1-.7-2.1-2c0 1.3-1 2-2.2 2s-2.1-.7-2.1-2c0 1.3-1 2-2.1 2s-2.2-.7-2.2-2c0 1.3-1 2-2.1 2S2 5.3 2 4z" />',
  ),
  SWIPE_CHECK_OFF_ICON: icon(21, '#fff', tick, 2),
  THUMBS_DOWN_DISABLED_ICON: thumbDown('#b6b6b6'),
  THUMBS_DOWN_ENABLED_ICON: thumbDown(brand),
  THUMBS_UP_DISABLED_ICON: thumbUp('#b6b6b6'),
  THUMBS_UP_ENABLED_ICON: thumbUp(brand),
  TOGGLE_BUTTON_OFF: toggle('#b8bfc0', 12),
  TOGGLE_BUTTON_ON: toggle(brand, 28),
  TURN_OFF_SHARING_DISABLED_ICON: icon(24, '#b6b6b6', `${people}<path d="M3 3l18 18" />`),
  TURN_OFF_SHARING_ICON: icon(24, dark, `${people}<path d="M3 3l18 18" />`),
};
