/** Popular items, suggested while the service has no recommendations for a list. */
import { currentHost } from '~/core/context/currentHost';
import { deDE } from './popular/deDE';
import { enGB } from './popular/enGB';
import { enIN } from './popular/enIN';
import { enJP } from './popular/enJP';
import { POPULAR_ITEMS } from './popular/enUS';
import { esUS } from './popular/esUS';
import { indianLanguages } from './popular/indianLanguages';
import { jaJP } from './popular/jaJP';

export type PopularItem = {
  readonly keyword: string;
  readonly category: string;
  /** A URL or a data URL. */
  readonly imageUri: string;
};
type Table = readonly PopularItem[];

/** Reference the tables inside functions: phones load a module when its import is first used. */
const tables: readonly (readonly [marketplace: string, locale: string, read: () => Table])[] = [
  ['UK', 'en_GB', () => enGB()],
  ['DE', 'de_DE', () => deDE()],
  ['US', 'es_US', () => esUS()],
  ['IN', 'en_IN', () => enIN()],
  ['JP', 'ja_JP', () => jaJP()],
  ['JP', 'en_US', () => enJP()],
  ...(['bn_IN', 'hi_IN', 'kn_IN', 'ml_IN', 'mr_IN', 'ta_IN', 'te_IN'] as const).map(
    (locale) => ['IN', locale, () => withoutImages(indianLanguages[locale])] as const,
  ),
];

const withoutImages = (text: string): Table =>
  text.split(/,\s+/).map((keyword) => ({ keyword, category: '', imageUri: '' }));

const cache = new Map<() => Table, Table>();

export const RECOMMENDATIONS = {
  /** The number of items shown at first. `…_PAGINATION_LIMIT` is the number added by each tap. */
  POPULAR_ITEMS_RENDER_LIMIT: 6,
  POPULAR_ITEMS_RENDER_LIMIT_TWO_PILLS: 10,
  POPULAR_ITEMS_PAGINATION_LIMIT: 6,
  /**
   * Returns the table for the customer's marketplace and locale, or that of the United States. Always the same object.
   */
  POPULAR_ITEMS(): Table {
    const { isInCurrentLocale } = currentHost().localization;
    const read = tables.find(([marketplace, locale]) => isInCurrentLocale(marketplace, locale))?.[2];
    if (!read) return POPULAR_ITEMS;
    const table = cache.get(read) ?? read();
    cache.set(read, table);
    return table;
  },
} as const;
