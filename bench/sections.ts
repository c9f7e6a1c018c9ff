/**
 * Measures how long the list page waits for its sections after a change, with 5,000 items in 20 categories and a filter
 * by days. Compares the page's selector with filtering, sorting and grouping all items from scratch.
 */

import { groupIntoSections, toSectionList } from '~/lists/groupIntoSections';
import { FilterByDaysProvider } from '~/lists/providers';
import { updateListItem } from '~/sdk/state/listActions';
import { currentListItemsWithProcessedMetadataByPersonInfoV2Selector } from '~/selectors/items';
import { listDataSelector } from '~/selectors/listPage';
import { organizedLayoutSelector } from '~/selectors/sections';
import { ActionType } from '~/state/actionTypes';
import { createTestItem, createTestListPage } from '../dev/testing/listPage';

const ITEMS = 5000;
const MINUTE = 60_000;

/** Median times in milliseconds. */
export function measureSections() {
  const now = Date.now();
  const categories = Array.from({ length: 20 }, (_, at) => `Category ${String.fromCharCode(65 + at)}`);
  const items = Array.from({ length: ITEMS }, (_, at) => {
    // Changed within the last ten days, in random order. One in five is completed.
    const time = now - ((at * 7919) % ITEMS) * 3 * MINUTE;
    const times = { createdDateTime: time, updatedDateTime: time };
    return createTestItem(`Item ${at}`, { categoryId: 1 + (at % 20), completed: at % 5 === 0, ...times });
  });
  const page = createTestListPage({ items, categories });
  page.dispatch({
    type: ActionType.ORGANIZATION_FEATURE_CHANGE,
    payload: { provider: FilterByDaysProvider, profileId: 'default', additionalPayload: 'FILTER_OPTION_SEVEN_DAY' },
  });

  const shown = currentListItemsWithProcessedMetadataByPersonInfoV2Selector(page.state);
  const layout = organizedLayoutSelector(page.state);
  const fromScratch = median(400, () => () => toSectionList(groupIntoSections(shown, layout, now), layout));
  const afterOneChange = median(4000, (run) => {
    const item = items[(run * 7919) % ITEMS];
    if (item) page.dispatch(updateListItem({ ...item, note: `${run}`, updatedDateTime: now + run }));
    return () => listDataSelector(page.state);
  });
  return { afterOneChange, fromScratch };
}

/** Measures only the function that `prepare` returns. The first half of the runs warms up the engine and is dropped. */
function median(runs: number, prepare: (run: number) => () => unknown): number {
  const times = Array.from({ length: runs }, (_, run) => {
    const work = prepare(run);
    const start = performance.now();
    work();
    return performance.now() - start;
  });
  return times.slice(runs / 2).sort((one, other) => one - other)[runs / 4] ?? 0;
}
