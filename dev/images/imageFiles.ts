import { createHash } from 'node:crypto';
import { coreIcons } from './coreIcons';
import { emptyBasket, emptyPaper } from './emptyLists';
import { hostImages } from './hostImages';
import { logos } from './logos';
import { colors, icon, shapes } from './outlines';
import { popularItemImages } from './popularItemImages';
import { askingSpeaker, typingOnPhone } from './tourImages';

export type ImageFile = { format: 'png' | 'jpeg'; drawings: Readonly<Record<string, string>> };

/** The drawings in each source file of the app that contains images as data URLs. */
export const imageFiles: Readonly<Record<string, ImageFile>> = {
  'src/resources/imageData/icons.ts': { format: 'png', drawings: { ...coreIcons, ...logos } },
  'src/resources/imageData/illustrations.ts': {
    format: 'png',
    drawings: {
      EMPTY_LIST_ICON: emptyBasket,
      FTUX_SCREEN_NONTFDO: typingOnPhone('milk'),
      FTUX_SCREEN_TFDO: askingSpeaker('milk'),
    },
  },
  'src/resources/imageData/emptyListPicture.ts': { format: 'jpeg', drawings: { EMPTY_LIST_ICON_V2: emptyPaper } },
  'src/ui/shopping/imageData.ts': {
    format: 'png',
    drawings: { HELP_ICON: icon(16, colors.quiet, shapes.question, { stroke: 1.25 }) },
  },
  'src/state/suggestions/popular/bundledImages.ts': { format: 'jpeg', drawings: popularItemImages },
  ...Object.fromEntries(
    Object.entries(hostImages).map(([name, svg]) => [
      `src/host/imageData/${name}.ts`,
      { format: 'png', drawings: { [name]: svg } },
    ]),
  ),
};

/**
 * Returns the first line of a file with images. Its checksum covers drawings and images: a test notices if only one of
 * them has changed.
 */
export function createFileHeader({ drawings }: ImageFile, source: string): string {
  const checksum = createHash('sha256').update(JSON.stringify(drawings)).update(source).digest('hex').slice(0, 16);
  return `// Drawn by dev/images, ${checksum}`;
}
