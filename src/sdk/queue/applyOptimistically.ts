import type { IFullList, ListItem } from '~/sdk/model/lists';
import { placeholderListInfo } from '~/sdk/model/temporaryRecords';
import { createList } from '~/sdk/state/listActions';
import { findItemIndex } from '~/sdk/state/listChanges';
import { type AbstractActivity, type ItemWriteActivity, ListWriteActivity } from '../activities/activity';
import { ActivityLifeCycleStatus as Status } from '../activities/lifeCycle';
import { isInPlaceholderList } from './conflicts';
import type { Engine } from './engine';
import { isItemCreation, isItemWrite } from './queue';

/** Shows a new change at once. Resolves to what its caller gets offline. */
export function applyOptimistically(engine: Engine, activity: AbstractActivity): Promise<unknown> {
  const { dispatch, getState } = engine;
  const hasTarget = rebaseOntoState(engine, activity);
  const result = activity.optimisticCommit(hasTarget ? dispatch : () => undefined, getState);
  activity.setStatus(Status.OPTIMISTIC_COMMIT);
  activity.optimisticMetric().catch(() => undefined);
  return result;
}

/**
 * Reapplies the change to the cached item or list: the screen may pass an outdated item, or one that still has its
 * temporary id. Returns `false` if the item is gone: changing it must not bring it back.
 */
function rebaseOntoState(engine: Engine, activity: AbstractActivity): boolean {
  if (isInPlaceholderList(activity)) engine.dispatch(createList(placeholderListInfo));
  const { allLists } = engine.getState().list;
  if (isItemWrite(activity) && !isItemCreation(activity)) {
    const items = allLists.get(activity.getMergedListId())?.listItems;
    const item = items && findItem(items, activity);
    if (item) activity.rebaseOnto(item);
    return Boolean(item) || !items;
  }
  if (activity instanceof ListWriteActivity) {
    const list = allLists.get(activity.getListId());
    if (list) activity.rebaseOntoList(withLatestVersion(engine, list));
  }
  return true;
}

function withLatestVersion({ listVersions }: Engine, list: IFullList): IFullList {
  const { listId, version } = list.listInfo;
  return { ...list, listInfo: { ...list.listInfo, version: Math.max(version, listVersions.get(listId) ?? 0) } };
}

function findItem(items: readonly ListItem[], activity: ItemWriteActivity): ListItem | undefined {
  const [itemId] = activity.getItemIds();
  return items[findItemIndex(items, itemId)] ?? items.find(({ localId }) => localId && `offline${localId}` === itemId);
}
