import { expect, test } from 'vitest';
import { getImageUris, getLocalizedConstants, getLocalizedString } from './constants';
import { currentTheme, getImageManager, getThemeManager, initLocalizedResources } from './current';
import { themed } from './themed';
import { DefaultTheme } from './themes';

test('texts and pictures can be asked for once the host has set up, and not before', () => {
  const tooEarly = 'Resources can not be used before injecting native modules';
  for (const ask of [getLocalizedConstants, getImageUris, () => getLocalizedString('DONE')]) {
    expect(ask).toThrow(tooEarly);
  }
  initLocalizedResources('en_US');
  expect(getLocalizedConstants().DONE).toBe('DONE');
  expect(getLocalizedConstants()).toBe(getLocalizedConstants());
});

test('the values of a list organisation find their labels', () => {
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

test('styles are built at the first drawing and see the theme that the host has set by then', () => {
  const styles = themed((theme) => ({ title: { color: theme.headerColor, backgroundColor: theme.backgroundColor } }));
  getThemeManager().setCurrentTheme({ headerColor: '#183b55' });
  expect(styles().title).toEqual({ color: '#183b55', backgroundColor: 'white' });
  expect(styles()).toBe(styles());

  getThemeManager().setCurrentTheme({ headerColor: 'green' });
  expect(currentTheme().headerColor).toBe('#183b55');
  expect(getThemeManager().getCurrentTheme().headerColor).toBe('green');
  expect(DefaultTheme.headerColor).toBe('red');
});

test('the pictures that the host has put in stay when it sets up again', () => {
  initLocalizedResources('en_US');
  const own = { uri: 'data:image/png;base64,', style: { width: 0, height: 0 } };
  getImageManager().overrideImage('NORRA_ICON_IMAGE', own);
  initLocalizedResources('en_GB');
  expect(getImageManager().ImageLookUpMap.NORRA_ICON_IMAGE).toMatchObject({ ...own, imbraUri: expect.any(String) });
});
