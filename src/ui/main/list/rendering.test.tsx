/*
 * Counts renders of the list page with React's Profiler while a thousand completed items are in
 * the list. The watch helper renders a view, lets it settle and empties its set, so that the set
 * then holds only the ids of parts rendered by the action under test.
 */
import { act, render } from '@testing-library/react';
import { Profiler, type ReactElement } from 'react';
import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { ComponentRegistry } from '~/start/componentRegistry';
import { AppProvider } from '~/ui/kit/AppProvider';
import { ComponentRegistryContext } from '~/ui/slots/ComponentInjector';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { MainPageContent } from '../MainPageContent';
import { ListItemsSectionList, renderRow } from './ListItemsSectionList';
import { keyExtractor } from './listRows';

const done = Array.from({ length: 1_000 }, (_, index) => `(Thing ${index})`);

type TrackRenders = (id: string, part: ReactElement) => ReactElement;

/** Renders a view and returns a set that collects the parts that re-render. */
async function watch(app: TestApp, view: (trackRenders: TrackRenders) => ReactElement) {
  const rendered = new Set<string>();
  const trackRenders: TrackRenders = (id, part) => (
    <Profiler id={id} onRender={(name) => rendered.add(name)}>
      {part}
    </Profiler>
  );
  render(
    <AppProvider services={app.services}>
      <ComponentRegistryContext value={ComponentRegistry}>{view(trackRenders)}</ComponentRegistryContext>
    </AppProvider>,
  );
  await act(() => app.time.pass(1_000));
  rendered.clear();
  return rendered;
}

test('completing one of a thousand items re-renders only the bars of the two sections', async () => {
  const app = await createTestApp({ items: ['Milk', 'Butter', 'Cheese', 'Yoghurt', ...done] });
  const rendered = await watch(app, (trackRenders) => (
    <ListItemsSectionList renderItem={(cell) => trackRenders(keyExtractor(cell.item), renderRow(cell))} />
  ));
  // Both bars change because their sections do. The other items keep their row objects, and the
  // completed section is folded, so its items aren't rendered. Completing the first item instead
  // would make another one first, which has a different row object and would re-render.
  await act(() => app.do(onCompleteOrRestore(app.item('Butter'), 0)));
  expect([...rendered]).toEqual(['section Dairy', 'section COMPLETED']);
});

test('a poll without changes re-renders nothing', async () => {
  const app = await createTestApp({ items: ['Milk', ...done] });
  // One Profiler around the whole page reports a render anywhere inside it, so an empty set means
  // that no component re-rendered.
  const rendered = await watch(app, (trackRenders) => trackRenders('page', <MainPageContent isLoadApp />));
  await act(() => app.do(onFetchAllItems('Foreground_poller_refresh')));
  expect([...rendered]).toEqual([]);
});
