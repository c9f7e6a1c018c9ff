import { countActiveItems } from '~/lists/items';
import { type AllLists, type IFullList, isDefaultList, type ListInfo } from '~/sdk/model/lists';

/** One list in the sheet. */
export type ListSwitcherRow = {
  readonly listInfo: ListInfo;
  /** Its place among the lists as they came, from 1. Screen readers say it, though the default list stands on top. */
  readonly position: number;
  readonly openItemCount: number;
  /** 0 where nothing has happened yet. */
  readonly updatedAt: number;
};

export function listSwitcherRows(allLists: AllLists): readonly ListSwitcherRow[] {
  const rows = [...allLists.values()].map((list, index) => ({
    listInfo: list.listInfo,
    position: index + 1,
    openItemCount: countActiveItems(list.listItems),
    updatedAt: lastUpdate(list),
  }));
  const isOwnDefault = ({ listInfo }: ListSwitcherRow) => isDefaultList(listInfo);
  return [...rows.filter(isOwnDefault), ...rows.filter((row) => !isOwnDefault(row))];
}

const lastUpdate = ({ listItems, listMetadata }: IFullList): number =>
  listItems.length === 0
    ? (listMetadata[0]?.createTime ?? 0)
    : listItems.reduce((latest, { updatedDateTime }) => Math.max(latest, updatedDateTime), 0);
