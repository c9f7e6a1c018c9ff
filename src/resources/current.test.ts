import { expect, test } from 'vitest';
import { getImageUris, getLocalizedConstants, getLocalizedString } from './constants';
import { currentTheme, getImageManager, getThemeManager, initLocalizedResources } from './current';
import { themed } from './themed';
import { DefaultTheme } from './themes';

test('messages and images throw until the host has set up', () => {
  const tooEarly = 'Resources can not be used before injecting native modules';
  for (const read of [getLocalizedConstants, getImageUris, () => getLocalizedString('DONE')]) {
    expect(read).toThrow(tooEarly);
  }
  initLocalizedResources('en_US');
  expect(getLocalizedConstants().DONE).toBe('DONE');
  expect(getLocalizedConstants()).toBe(getLocalizedConstants());
});

test('finds the labels of stored list organization values', () => {
  initLocalizedResources('en_US');
  const values = ['NEWEST_TO_OLDEST', 'A_TO_Z', 'IN_STORE', 'categories', 'FILTER_OPTION_LAST_DAY', 'toString'];
  expect(values.map(getLocalizedString)).toEqual([
    'Newest to oldest',
    'A to Z',
    'In-Store',
    'Categories',
    'Last 24 hours',
    '',
  ]);
});

test('builds styles at the first render, with the theme that the host has set by then', () => {
  const styles = themed((theme) => ({ title: { color: theme.headerColor, backgroundColor: theme.backgroundColor } }));
  getThemeManager().setCurrentTheme({ headerColor: '#183b55' });
  expect(styles().title).toEqual({ color: '#183b55', backgroundColor: 'white' });
  expect(styles()).toBe(styles());

  getThemeManager().setCurrentTheme({ headerColor: 'green' });
  expect(currentTheme().headerColor).toBe('#183b55');
  expect(getThemeManager().getCurrentTheme().headerColor).toBe('green');
  expect(DefaultTheme.headerColor).toBe('red');
});

test("keeps the host's images when it sets up again", () => {
  initLocalizedResources('en_US');
  const own = { uri: 'data:image/png;base64,', style: { width: 0, height: 0 } };
  getImageManager().overrideImage('NORRA_ICON_IMAGE', own);
  initLocalizedResources('en_GB');
  expect(getImageManager().ImageLookUpMap.NORRA_ICON_IMAGE).toMatchObject({ ...own, imbraUri: expect.any(String) });
});
