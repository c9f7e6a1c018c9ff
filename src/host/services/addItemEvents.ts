import type { appEvents } from '~/platform/appEvents';
import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { isString } from '~/sdk/model/typeGuards';
import type { ListSdkFacade } from '~/start/listSdkFacade';
import type { ShellState } from '../shell';
import { type CounterLogger, EVENT } from './counters';

const ADD_ITEM_EVENT = 'AddItem';
const ADD_PRODUCT_ITEM_EVENT = 'AddProductItem';
/** Only the app's savings tab emits "AddItem". */
const SAVINGS_TAB = 'SavingsTab';

/** Adds items that other pages of the app send as events. */
export function createAddItemEvents(
  lists: Pick<ListSdkFacade, 'addItem' | 'completeOrRestoreItem' | 'getCurrentListId' | 'getList'>,
  events: typeof appEvents,
  { logCounterToKOVA }: CounterLogger,
  getAppState: () => ShellState | undefined,
) {
  const count = (name: string) => logCounterToKOVA(name, 1);
  let subscriptions: readonly { remove(): void }[] = [];

  function addItem(name: string, clickEventType: string) {
    const root = getAppState();
    if (root?.isNavigateIn && !root.isOnboardingDone) return count(EVENT.ADD_ITEM_ERROR_NSLCoreNotLoaded);

    const listId = lists.getCurrentListId();
    if (!listId) return count(EVENT.ADD_ITEM_ERROR_NO_LIST);
    const list = lists.getList(listId);
    if (!list) {
      count(EVENT.ADD_ITEM_ERROR_NO_LIST);
      throw new Error('List does not exist');
    }

    const index = list.listItems.findIndex(({ value }) => value === name);
    const existingItem = list.listItems[index];
    if (existingItem) {
      if (existingItem.completed) lists.completeOrRestoreItem(existingItem, index, () => {}, clickEventType);
      else count(EVENT.ADD_ITEM_ERROR_DUPLICATE);
      return;
    }
    try {
      lists.addItem(name, listId, clickEventType, []);
    } catch {
      count(EVENT.ADD_ITEM_ERROR_NSLCore);
    }
  }

  /** Never throws: neither an error here nor an invalid payload may reach the app. */
  const onAdd = (clickEventTypeOf: (payload: unknown) => string) => (payload: unknown) => {
    try {
      const { name } = fieldsOf(payload);
      if (!isString(name)) throw new Error('The app named no item');
      addItem(name, clickEventTypeOf(payload));
    } catch {
      count(EVENT.ADD_ITEM_ERROR_OTHER);
    }
  };

  function stop() {
    for (const subscription of subscriptions) subscription.remove();
    subscriptions = [];
  }

  return {
    /** Called by each new main page. Replaces the previous listeners. */
    start(): void {
      stop();
      subscriptions = [
        events.subscribe(
          ADD_ITEM_EVENT,
          onAdd(() => SAVINGS_TAB),
        ),
        events.subscribe(
          ADD_PRODUCT_ITEM_EVENT,
          onAdd((payload) => stringOr(fieldsOf(payload).clickEventType, '')),
        ),
      ];
    },
    stop,
  };
}
