import { expect, test } from 'vitest';
import { onSwitchList } from '~/actions/lists/switchList';
import { storeList } from '../../../dev/services/lists/lists';
import { ann } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onFetchAllItems } from './fetchAllItems';
import { listFetchers } from './listFetchers';

const v2 = { isListSdkV2Enabled: true };

function addList({ world, time }: TestApp, listId: string) {
  const at = { world, now: time.now, newId: () => listId };
  storeList(at, { listId, listName: listId, customerId: ann.customerId, isDefault: false });
}

const listIds = (app: TestApp) => [...app.state().list.allLists.keys()];

test.each([
  ['v1', {}],
  ['v2', v2],
])('opens the list into which the service has merged the current one, %s', async (_, flags) => {
  const app = await createTestApp({ flags });
  for (const listId of ['picnic', 'party']) addList(app, listId);
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList('picnic'));
  const { picnic: __, party = expect.fail(), ...others } = app.world.lists;
  app.world.lists = { ...others, party: { ...party, mergedListIds: ['picnic'] } };
  await app.do(listFetchers(app.state()).current('Foreground_poller_refresh'));
  expect(app.state().list.currentListId).toBe('party');
  expect(listIds(app)).toEqual([ANNS_LIST, 'party']);
});
