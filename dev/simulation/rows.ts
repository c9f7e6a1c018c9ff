/** Lists as tests write and read them: the names of the items, ticked ones in brackets. */
import type { IFullList, ListItem } from '~/sdk/model/lists';
import { currentListSelector } from '~/sdk/state/list';
import type { RootState } from '~/sdk/state/rootState';
import { ANNS_LIST } from '../services/household';
import { addItem } from '../services/lists/items';
import type { SimulatedServices } from './services';

/** Puts items on Ann's list at the service. */
export function fillAnnsList({ world, surroundings, time }: SimulatedServices, rows: readonly string[]) {
  const list = world.lists[ANNS_LIST];
  if (!list) throw new Error('Ann has no list');
  for (const row of rows) {
    const name = row.replace(/^\((.*)\)$/, '$1');
    const at = { now: time.now, newId: surroundings.newId };
    addItem(at, list, { name, itemType: 'KEYWORD', completed: name !== row });
  }
}

/** The list on the screen. */
export function shownList(getState: () => RootState) {
  const list = (): IFullList => {
    const held = currentListSelector(getState());
    if (!held) throw new Error('No list is shown');
    return held;
  };
  return {
    list,
    rows: () => list().listItems.map(({ value, completed }) => (completed ? `(${value})` : value)),
    item(name: string): ListItem {
      const found = list().listItems.find(({ value }) => value === name);
      if (!found) throw new Error(`${name} is not on the list`);
      return found;
    },
  };
}
