import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { showPageWithTabs } from '../../../../dev/testing/shoppingTabs';

const button = (name: string | RegExp) => screen.getByRole('button', { name });

test('a tab finds stores near a postal code, and keeps its own choice', async () => {
  const app = await showPageWithTabs('tabsInStore', ['Milk']);
  await app.press(/^Shop Greyvale/);
  await app.press(/^Button. In-Store/);
  button(/^Orchard Hill.*\. Selected\.$/);
  await app.press('Search for US zip code. Button. Double tap to search');
  const field = screen.getByRole('textbox', { name: 'Text field is editing' });
  const submit = async (code: string) => {
    app.clearRequests();
    fireEvent.change(field, { target: { value: code } });
    fireEvent.keyDown(field, { key: 'Enter' });
    await app.pass(1_000);
    return app.requests.filter(({ path }) => path.endsWith('address-change.html')).length;
  };
  expect(await submit('5370')).toBe(0);
  expect(screen.queryByRole('button', { name: /^Submit/ })).toBeNull();
  expect(await submit('00100')).toBe(1);
  screen.getByText("Sorry, we couldn't find that zip code. Please try again.");
  expect(await submit(' 53562 ')).toBe(1); // as pasted

  button(/^Search result for 5 3 5 6 2 zip code. Search for new US zip code/);
  button(/^Orchard Hill.* unselected/);
  await app.press(/^Lakeview/);
  await app.press(/^Confirm/);
  expect(screen.queryByRole('dialog')).toBeNull();
  screen.getByText('Lakeview');
  expect(app.state().store.ingresses).toEqual([]);
});
