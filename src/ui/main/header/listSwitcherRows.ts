import { countActiveItems } from '~/lists/items';
import { type AllLists, type IFullList, isDefaultList, type ListInfo } from '~/sdk/model/lists';

export type ListSwitcherRow = {
  readonly listInfo: ListInfo;
  /** Position in the service's order, from 1. Screen readers say it, although the default list is shown first. */
  readonly position: number;
  /** `undefined` until the items have been read. */
  readonly openItemCount: number | undefined;
  /** 0 if unknown. */
  readonly updatedAt: number;
};

export function listSwitcherRows(allLists: AllLists): readonly ListSwitcherRow[] {
  const rows = [...allLists.values()].map((list, index) => ({
    listInfo: list.listInfo,
    position: index + 1,
    openItemCount: list.isHeaderOnly ? undefined : countActiveItems(list.listItems),
    updatedAt: list.isHeaderOnly ? 0 : lastUpdate(list),
  }));
  const isOwnDefault = ({ listInfo }: ListSwitcherRow) => isDefaultList(listInfo);
  return [...rows.filter(isOwnDefault), ...rows.filter((row) => !isOwnDefault(row))];
}

const lastUpdate = ({ listItems, listMetadata }: IFullList): number =>
  listItems.length === 0
    ? (listMetadata[0]?.createTime ?? 0)
    : listItems.reduce((latest, { updatedDateTime }) => Math.max(latest, updatedDateTime), 0);
