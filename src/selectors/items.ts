/** The items of the current list with their display fields. */
import { getListItemCategory } from '~/lists/categories';
import { createDisplayItemMapper, type DisplayItem } from '~/lists/displayItem';
import { createItemCounter } from '~/lists/itemCounter';
import { ANONYMOUS_ID, GUEST_PROFILE, type ProfileOption } from '~/lists/organization';
import { locationSeparator } from '~/lists/recommendations';
import { getLocalizationManager } from '~/resources/current';
import { derived } from '~/resources/derived';
import type { ListItem } from '~/sdk/model/lists';
import { allListsSelector, currentListItemsSelector, isListRefreshedSelector } from '~/sdk/state/list';
import { createSelector } from '~/state/createSelector';
import type { IAppState } from '~/state/state';
import { categoriesSelector } from './listMetadata';

const displayItemMapper = derived(getLocalizationManager, () => createDisplayItemMapper(locationSeparator()));

/**
 * Returns a function that adds the display fields to an item. It returns the same object while the item is unchanged.
 */
export const toDisplayItemSelector = createSelector(
  [categoriesSelector, displayItemMapper],
  (categories, mapItem) =>
    (item: ListItem): DisplayItem =>
      mapItem(item, getListItemCategory(categories, item)),
);

export const currentListItemsWithProcessedMetadataByPersonInfoV2Selector = createSelector(
  [currentListItemsSelector, toDisplayItemSelector],
  (items, toDisplayItem) => items.map(toDisplayItem),
);

export const activeListItemsSelector = createSelector(
  [currentListItemsWithProcessedMetadataByPersonInfoV2Selector],
  (items) => items.filter(({ completed }) => !completed),
);
export const activeListItemIdsSelector = createSelector([currentListItemsSelector], (items) =>
  items.filter(({ completed }) => !completed).map(({ id }) => id),
);

const countByCompletion = createItemCounter<boolean>();
const isCompleted = ({ completed }: ListItem) => completed;
const completionCountsSelector = (state: IAppState) => countByCompletion(currentListItemsSelector(state), isCompleted);

export const activeListLengthSelector = (state: IAppState) => completionCountsSelector(state).get(false) ?? 0;
export const isActiveItemsInCurrentListSelector = (state: IAppState) => completionCountsSelector(state).has(false);
export const isCompletedItemsInCurrentListSelector = (state: IAppState) => completionCountsSelector(state).has(true);

/** -1 until the items have arrived: the list isn't known to be empty yet. */
export const sectionListActiveListDataLengthSelector = (state: IAppState) =>
  allListsSelector(state).size === 0 || !isListRefreshedSelector(state) ? -1 : activeListLengthSelector(state);

/** The people who added open items, in list order, under their current names. For a filter by person. */
export const orgFeatureProfilesOptionsSelector = createSelector(
  [activeListItemsSelector],
  (items): readonly ProfileOption[] => {
    const names = new Map<string, string>();
    let hasGuest = false;
    for (const { personIdentifier, formattedName } of items) {
      const isKnown = personIdentifier && personIdentifier !== ANONYMOUS_ID && formattedName !== undefined;
      if (isKnown) names.set(personIdentifier, formattedName);
      else hasGuest = true;
    }
    const people = [...names].map(([personId, personName]) => ({ personId, personName }));
    return hasGuest ? [...people, GUEST_PROFILE] : people;
  },
);
