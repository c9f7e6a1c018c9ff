/** The six most common items. The drawings are small and simple, because the app's code contains the images. */
const frame = (drawing: string) =>
  `<svg width="75" height="75" viewBox="0 0 75 75"><rect width="75" height="75" fill="#fff" />${drawing}</svg>`;

/**
 * One unit is one pixel. These become JPEGs, which can't be transparent, hence the white ground in
 * `frame`. Later shapes cover earlier ones: the front of the egg box starts at y = 40 and hides
 * the lower ends of the eggs, which reach down to 46. The header's checksum includes the names and
 * their order, so even renaming or moving an entry makes the image file outdated until it is
 * generated again.
 */
export const popularItemImages = {
  milk: frame(`
    <path d="M25 27l6-12h13l6 12v36H25z" fill="#dcebf5" />
    <path d="M31 9h13v6H31z" fill="#3c7fd6" />
    <path d="M25 36h25v17H25z" fill="#3c7fd6" />`),
  eggs: frame(`
    <path d="M15 38h45l-5 21H20z" fill="#b9a58c" />
    <g fill="#f0d9bd">
      <ellipse cx="24" cy="35" rx="8" ry="11" />
      <ellipse cx="51" cy="35" rx="8" ry="11" />
      <ellipse cx="37.5" cy="33" rx="8" ry="11" />
    </g>
    <path d="M13 40h49l-2 7H15z" fill="#cdb99f" />`),
  bread: frame(`
    <path d="M14 28c0-9 8-13 23-13s24 4 24 13c0 5-3 7-5 8v23H19V36c-2-1-5-3-5-8z" fill="#b9752f" />
    <path d="M19 28c0-6 7-8 18-8s19 2 19 8c0 4-3 5-5 6v20H24V34c-2-1-5-2-5-6z" fill="#f2d3a0" />`),
  butter: frame(`
    <path d="M10 52h55l-5 7H15z" fill="#a9c4d4" />
    <path d="M17 34h30v18H17z" fill="#f7d35e" />
    <path d="M47 34l11-8v18l-11 8z" fill="#e2b53a" />
    <path d="M17 34l11-8h30l-11 8z" fill="#fbe593" />`),
  toiletPaper: frame(`
    <path d="M18 24h33v36H18z" fill="#e3e7ea" />
    <path d="M51 24h9v40l-9-4z" fill="#cfd6db" />
    <ellipse cx="34.5" cy="24" rx="16.5" ry="8" fill="#f3f5f6" />
    <ellipse cx="34.5" cy="24" rx="6" ry="3" fill="#a58a6c" />`),
  paperTowels: frame(`
    <path d="M25 15h22v48H25z" fill="#e3e7ea" />
    <path d="M47 15h11v40H47z" fill="#cfd6db" />
    <ellipse cx="36" cy="15" rx="11" ry="5" fill="#f3f5f6" />
    <ellipse cx="36" cy="15" rx="4" ry="2" fill="#a58a6c" />
    <path d="M25 34h33M25 48h33" stroke="#9fc3d9" stroke-width="2" />`),
};
