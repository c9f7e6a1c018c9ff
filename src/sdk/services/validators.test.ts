import { expect, test } from 'vitest';
import { validateCreateListItemsResponse, validateItemInfoV2 } from './validators';

const categorization = {
  categoryValue: 'Dairy',
  categoryType: 'CORVANE_GROCERY_TYPE_LIST_CATEGORIES',
  categoryId: 4,
  createTime: 1,
  createClientIdentity: 'CORVANE_CATEGORIZATION_PROVIDER',
};
const item = {
  itemName: 'Milk',
  itemId: 'i1',
  listId: 'L1',
  customerId: 'A1',
  encryptedItemName: 'xyz',
  version: 1,
  createAt: 1,
  updateAt: 1,
  itemStatus: 'ACTIVE',
  entityType: 'ITEM',
  itemType: 'KEYWORD',
  aggregatedAttributes: { categorization: JSON.stringify(categorization) },
};
const categorized = (changes: object) => ({
  aggregatedAttributes: { categorization: JSON.stringify({ ...categorization, ...changes }) },
});
const wrongType = JSON.stringify({ ...categorization, categoryType: 'X' });

test.each<[string, object, string | undefined]>([
  ['accepts a valid item', {}, undefined],
  ['rejects version 0 as missing', { version: 0 }, 'required fields are missing'],
  ['rejects an unknown status', { itemStatus: 'GONE' }, 'itemStatus format is incorrect: GONE'],
  ['rejects an unknown type', { itemType: 'GIFT' }, 'itemType format is incorrect: GIFT'],
  [
    'rejects an incomplete speaker',
    { speakerId: { speakerId: 'p' } },
    'required speakerId fields are missing: {"speakerId":"p"}',
  ],
  [
    'rejects a product without an image',
    { csinInfo: { csin: 'B1' } },
    'required csinInfo fields are missing: {"csin":"B1"}',
  ],
  [
    'rejects attributes that are not strings',
    { aggregatedAttributes: { speakerInfo: 1 } },
    'aggregatedAttributes format is incorrect: {"speakerInfo":1}',
  ],
  [
    'rejects a category of another type',
    categorized({ categoryType: 'X' }),
    `required categoryType field value should be: CORVANE_GROCERY_TYPE_LIST_CATEGORIES,\n         but is missing or wrong: ${wrongType}`,
  ],
])('%s', (_, changes, fault) => {
  const check = () => validateItemInfoV2({ ...item, ...changes });
  if (fault) expect(check).toThrow(new Error(fault));
  else expect(check).not.toThrow();
});

test('a batch response needs both arrays, and all their entries must be valid', () => {
  expect(() => validateCreateListItemsResponse({ itemInfoList: [], failures: [] })).not.toThrow();
  const missing = 'createListItemsResponse is missing itemInfoList field or failures field: {"itemInfoList":[]}';
  expect(() => validateCreateListItemsResponse({ itemInfoList: [] })).toThrow(new Error(missing));
  const failures = [{ reason: 5 }];
  expect(() => validateCreateListItemsResponse({ itemInfoList: [item], failures })).toThrow(
    new Error('itemFailure format is incorrect: {"reason":5}'),
  );
});
