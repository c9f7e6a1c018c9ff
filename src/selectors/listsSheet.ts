/** The rows for lists in the list menu. */
import { featureStore } from '~/core/features/current';
import { countActiveItems } from '~/lists/items';
import { getLocalizedConstants } from '~/resources/constants';
import { type IFullList, isDefaultList } from '~/sdk/model/lists';
import { allListsSelector } from '~/sdk/state/list';
import { createSelector } from '~/state/createSelector';
import type { IAppState } from '~/state/state';

/**
 * `kind` tells the rows apart: the registry row has no list id to open and no item count.
 */
export type ListLevelRow =
  | { readonly kind: 'registry'; readonly listName: string; readonly listId: '' }
  | { readonly kind: 'list'; readonly listName: string; readonly listId: string; readonly numberOfListItems: number };

/**
 * Puts the registry row first, then default lists, then the others, each group in the order of the
 * map. The texts are an input too, so that a change of language rebuilds the rows.
 */
export const listLevelBottomSheetDataSelector = createSelector(
  [
    allListsSelector,
    (state: IAppState) => featureStore().isListAndRegistryEnabled(state),
    // The new header has its own list switcher.
    (state: IAppState) => featureStore().isMainPageHeaderRefactorEnabled(state),
    getLocalizedConstants,
  ],
  (allLists, hasRegistry, hasSwitcher, texts): readonly ListLevelRow[] => {
    // The second parameter replaces the stored name. Callers wrap `rowOf` in an arrow function,
    // since `map` would otherwise pass the index as the name.
    const rowOf = ({ listInfo, listItems }: IFullList, listName = listInfo.listName): ListLevelRow => ({
      kind: 'list',
      listName,
      listId: listInfo.listId,
      numberOfListItems: countActiveItems(listItems),
    });
    // This removes only the rows for lists; the registry row depends on its own feature.
    const lists = hasSwitcher ? [] : [...allLists.values()];
    return [
      ...(hasRegistry ? [{ kind: 'registry', listName: texts.LISTS_AND_REGISTRY, listId: '' } as const] : []),
      ...lists.filter(({ listInfo }) => isDefaultList(listInfo)).map((list) => rowOf(list, texts.DEFAULT_LIST_NAME)),
      ...lists.filter(({ listInfo }) => !isDefaultList(listInfo)).map((list) => rowOf(list)),
    ];
  },
);
