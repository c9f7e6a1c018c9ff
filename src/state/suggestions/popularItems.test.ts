/*
 * Checks which table of popular items each marketplace and locale gets, and the form of its
 * entries. Each case installs a host with that pair and then asks for the items, as the lookup
 * reads the current host on every call.
 */
import { expect, test } from 'vitest';
import { setHost } from '~/core/context/currentHost';
import { NativeModuleManager } from '~/core/context/hostModules';
import type { LocalizationModule } from '~/sdk/model/hostModules';
import { PRODUCT_IMAGES_URL } from './popular/productImages';
import { RECOMMENDATIONS } from './popularItems';

/**
 * Replaces the host for the whole process, so it must run before the lookup and its effect lasts
 * until the next call. The cast hides that the module has only these two fields.
 */
function popularIn(currentMarketplaceId: string, currentLocale: string) {
  const modules = new NativeModuleManager();
  const module = { currentMarketplaceId, currentLocale } as LocalizationModule;
  modules.setModule({ type: 'LOCALIZATION', module });
  setHost(modules, { os: 'ios' });
  return RECOMMENDATIONS.POPULAR_ITEMS();
}

/**
 * The picture codes have exactly 11 characters, as in "household+1".
 */
const thumbnail = /^[\w+-]{11}\._SL75_\.jpg$/;
/**
 * The tables in Indian languages have no pictures, so the pattern accepts only an empty text.
 */
const ofIndia = { count: 132, picture: /^$/ };

test.each([
  ['UK', 'en_GB', { first: 'Milk', count: 190, picture: thumbnail }],
  ['DE', 'de_DE', { first: 'Milch', count: 193, picture: thumbnail }],
  ['US', 'es_US', { first: 'Leche', count: 146, picture: thumbnail }],
  ['IN', 'en_IN', { first: 'Milk', count: 132, picture: thumbnail }],
  ['JP', 'ja_JP', { first: '牛乳', count: 187, picture: thumbnail }],
  ['JP', 'en_US', { first: 'Milk', count: 45, picture: thumbnail }],
  ['IN', 'hi_IN', { ...ofIndia, first: 'दूध' }],
  ['IN', 'te_IN', { ...ofIndia, first: 'పాలు' }],
  ['IN', 'ta_IN', { ...ofIndia, first: 'பால்' }],
  ['IN', 'mr_IN', { ...ofIndia, first: 'दूध' }],
  ['IN', 'ml_IN', { ...ofIndia, first: 'പാൽ' }],
  ['IN', 'kn_IN', { ...ofIndia, first: 'ಹಾಲು' }],
  ['IN', 'bn_IN', { ...ofIndia, first: 'দুধ' }],
])(
  '%s with %s has its own popular items, and returns the same array each time',
  (marketplace, locale, { first, count, picture }) => {
    const items = popularIn(marketplace, locale);
    expect([items[0]?.keyword, items.length]).toEqual([first, count]);
    // `toBe` compares identity: the second call has a new host, yet must get the cached array and
    // not an equal copy.
    expect(popularIn(marketplace, locale)).toBe(items);
    for (const { keyword, category, imageUri } of items) {
      // Allows 1 to 23 characters with no space at either end. The pattern counts UTF-16 units, so
      // vowel signs count separately: "दूध" has three.
      expect(keyword).toMatch(/^\S(.{0,21}\S)?$/);
      expect(keyword).not.toMatch(/\d/);
      expect(category).toBe('');
      expect(imageUri.replace(PRODUCT_IMAGES_URL, '')).toMatch(picture);
    }
    // In the Indian languages, two products can share a name.
    if (picture === thumbnail) expect(new Set(items.map(({ keyword }) => keyword.toLowerCase())).size).toBe(count);
  },
);

// Both parts must match a table: German with `en_US` falls back, and so does `en-GB` with a
// hyphen.
test.each([
  ['US', 'en_US'],
  ['DE', 'en_US'],
  ['JP', 'en_JP'],
  ['UK', 'en-GB'],
  ['', ''],
])('%s with %s shows the popular items of the United States', (marketplace, locale) => {
  const items = popularIn(marketplace, locale);
  // The category tells the fallback apart, since it is empty in the other tables.
  expect([items.length, items[0]?.category]).toEqual([196, 'Dairy']);
});
