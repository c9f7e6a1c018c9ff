import { createHash } from 'node:crypto';
import { coreIcons } from './coreIcons';
import { emptyBasket, emptyPaper } from './emptyLists';
import { hostPictures } from './hostPictures';
import { marks } from './marks';
import { colours, icon, shapes } from './outlines';
import { popularItemPictures } from './popularItemPictures';
import { asking, typing } from './tourPictures';

export type PictureFile = { format: 'png' | 'jpeg'; drawings: Readonly<Record<string, string>> };

/** Modules of the app that hold pictures as texts, and what is drawn in each. */
export const pictureFiles: Readonly<Record<string, PictureFile>> = {
  'src/resources/pictures/icons.ts': { format: 'png', drawings: { ...coreIcons, ...marks } },
  'src/resources/pictures/illustrations.ts': {
    format: 'png',
    drawings: {
      EMPTY_LIST_ICON: emptyBasket,
      FTUX_SCREEN_NONTFDO: typing('milk'),
      FTUX_SCREEN_TFDO: asking('milk'),
    },
  },
  'src/resources/pictures/emptyListPicture.ts': { format: 'jpeg', drawings: { EMPTY_LIST_ICON_V2: emptyPaper } },
  'src/shopping/pictures.ts': {
    format: 'png',
    drawings: { HELP_ICON: icon(16, colours.quiet, shapes.question, { stroke: 1.25 }) },
  },
  'src/state/suggestions/popular/ownPictures.ts': { format: 'jpeg', drawings: popularItemPictures },
  ...Object.fromEntries(
    Object.entries(hostPictures).map(([name, svg]) => [
      `src/host/pictures/${name}.ts`,
      { format: 'png', drawings: { [name]: svg } },
    ]),
  ),
};

/** Stands above the pictures and fits only them and their drawings: a change to one alone is found by the tests. */
export function sealOf({ drawings }: PictureFile, pictures: string): string {
  const seal = createHash('sha256').update(JSON.stringify(drawings)).update(pictures).digest('hex').slice(0, 16);
  return `// Drawn by dev/pictures, ${seal}`;
}
