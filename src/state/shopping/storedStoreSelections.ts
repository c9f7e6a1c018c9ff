import { type Fields, isRecord, isText } from '~/sdk/model/shapes';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { initialInStoreState } from './storeSelections';

/** Searches and choices that were under way ended with the app: kept, they would never end. */
export const storedStoreSelections: StoredSliceRules = {
  keep: 'own',
  key: 'storeSelections',
  fields: ['storeSelections'],
  read: ({ storeSelections }): Fields =>
    isRecord(storeSelections)
      ? { storeSelections: Object.fromEntries(Object.entries(storeSelections).flatMap(readSelection)) }
      : {},
};

function readSelection([brandId, selection]: [string, unknown]): [string, Fields][] {
  if (!isRecord(selection) || !isText(selection.shoppingMode)) return [];
  const { inStoreState } = selection;
  return [
    [brandId, isRecord(inStoreState) ? { ...selection, inStoreState: readInStoreState(inStoreState) } : selection],
  ];
}

const readInStoreState = ({ lastKnownOrbelId, ingresses, savedPostalCode }: Fields): Fields => ({
  ...initialInStoreState,
  ...(Array.isArray(ingresses) && { ingresses }),
  ...(isText(lastKnownOrbelId) && { lastKnownOrbelId }),
  ...(isText(savedPostalCode) && { savedPostalCode }),
});
