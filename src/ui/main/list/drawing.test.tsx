import { act, render } from '@testing-library/react';
import { Profiler, type ReactElement } from 'react';
import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { ComponentRegistry } from '~/start/componentRegistry';
import { AppProvider } from '~/uikit/AppProvider';
import { anApp, type TestApp } from '../../../../dev/simulation/anApp';
import { MainPageContent } from '../MainPageContent';
import { ComponentRegistryContext } from '../registry/ComponentInjector';
import { ListItemsSectionList, renderRow } from './ListItemsSectionList';
import { keyExtractor } from './listRows';

const done = Array.from({ length: 1_000 }, (_, index) => `(Thing ${index})`);

type Note = (id: string, part: ReactElement) => ReactElement;

/** Shows a view, and returns which of its parts have drawn since it stood. */
async function watch(app: TestApp, view: (note: Note) => ReactElement) {
  const drawn = new Set<string>();
  const note: Note = (id, part) => (
    <Profiler id={id} onRender={(name) => drawn.add(name)}>
      {part}
    </Profiler>
  );
  render(
    <AppProvider services={app.services}>
      <ComponentRegistryContext value={ComponentRegistry}>{view(note)}</ComponentRegistryContext>
    </AppProvider>,
  );
  await act(() => app.time.pass(1_000));
  drawn.clear();
  return drawn;
}

test('when one of a thousand items is ticked, only the bars of the two sections draw', async () => {
  const app = await anApp({ items: ['Milk', 'Butter', 'Cheese', 'Yoghurt', ...done] });
  const drawn = await watch(app, (note) => (
    <ListItemsSectionList renderItem={(cell) => note(keyExtractor(cell.item), renderRow(cell))} />
  ));
  await act(() => app.do(onCompleteOrRestore(app.item('Butter'), 0)));
  expect([...drawn]).toEqual(['section Dairy', 'section COMPLETED']);
});

test('a look for news that finds none draws nothing', async () => {
  const app = await anApp({ items: ['Milk', ...done] });
  const drawn = await watch(app, (note) => note('page', <MainPageContent isLoadApp />));
  await act(() => app.do(onFetchAllItems('Foreground_poller_refresh')));
  expect([...drawn]).toEqual([]);
});
