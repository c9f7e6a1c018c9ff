/** The items of the current list as the screens show them. */
import { getListItemCategory } from '~/lists/categories';
import { createItemDisplay, type DisplayItem } from '~/lists/displayItem';
import { ANONYMOUS_ID, GUEST_PROFILE, type ProfileOption } from '~/lists/organisation';
import { locationSeparator } from '~/lists/recommendations';
import { createTally } from '~/lists/tally';
import { getLocalizationManager } from '~/resources/current';
import { derived } from '~/resources/derived';
import type { ListItem } from '~/sdk/model/lists';
import { allListsSelector, currentListItemsSelector } from '~/sdk/state/list';
import { createSelector } from '~/state/memo';
import type { IAppState } from '~/state/state';
import { categoriesSelector } from './listMetadata';

const itemDisplay = derived(getLocalizationManager, () => createItemDisplay(locationSeparator()));

/** Returns a function that shows an item of the current list: always the same object while nothing about it changed. */
export const showItemSelector = createSelector(
  [categoriesSelector, itemDisplay],
  (categories, display) =>
    (item: ListItem): DisplayItem =>
      display(item, getListItemCategory(categories, item)),
);

export const currentListItemsWithProcessedMetadataByPersonInfoV2Selector = createSelector(
  [currentListItemsSelector, showItemSelector],
  (items, show) => items.map(show),
);

export const activeListItemsSelector = createSelector(
  [currentListItemsWithProcessedMetadataByPersonInfoV2Selector],
  (items) => items.filter(({ completed }) => !completed),
);
export const activeListItemIdsSelector = createSelector([currentListItemsSelector], (items) =>
  items.filter(({ completed }) => !completed).map(({ id }) => id),
);

const tallyCompletion = createTally<boolean>();
const isCompleted = ({ completed }: ListItem) => completed;
const completionSelector = (state: IAppState) => tallyCompletion(currentListItemsSelector(state), isCompleted);

export const activeListLengthSelector = (state: IAppState) => completionSelector(state).get(false) ?? 0;
export const isActiveItemsInCurrentListSelector = (state: IAppState) => completionSelector(state).has(false);
export const isCompletedItemsInCurrentListSelector = (state: IAppState) => completionSelector(state).has(true);

/** -1 before the first lists have come: then nobody can say that the list is empty. */
export const sectionListActiveListDataLengthSelector = (state: IAppState) =>
  allListsSelector(state).size === 0 ? -1 : activeListLengthSelector(state);

/** The people who added open items, in the order in which they appear, by the name that they go by now. */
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
