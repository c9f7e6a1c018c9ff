/** Writes and reads lists as tests spell them: item names, with completed items in brackets. */
import type { IFullList, ListItem } from '~/sdk/model/lists';
import { currentListSelector } from '~/sdk/state/list';
import type { RootState } from '~/sdk/state/rootState';
import { addItem } from '../services/lists/items';
import { ANNS_LIST } from '../services/testClients';
import type { SimulatedServices } from './services';

/** Adds items to Ann's list at the service. */
export function fillAnnsList({ world, dependencies, time }: SimulatedServices, rows: readonly string[]) {
  const list = world.lists[ANNS_LIST];
  if (!list) throw new Error('Ann has no list');
  for (const row of rows) {
    const name = row.replace(/^\((.*)\)$/, '$1');
    const context = { now: time.now, newId: dependencies.newId };
    addItem(context, list, { name, itemType: 'KEYWORD', completed: name !== row });
  }
}

/** Reads the list on the screen. */
export function createListReader(getState: () => RootState) {
  const list = (): IFullList => {
    const currentList = currentListSelector(getState());
    if (!currentList) throw new Error('No list is shown');
    return currentList;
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
