import { describe, expect, test } from 'vitest';
import { buildListItemWithItemAttributes } from './itemAttributes';
import type { ItemInfoV2, ListInfoV2 } from './itemsV2';
import { transformItemV2ResponseToListItem } from './itemTransform';
import type { ListItem } from './lists';
import { transformListInfoV2ResponseToV1 } from './listTransform';
import { type ListMetadata, MetadataType } from './metadata';
import { buildImpetusIdMetadataWithIdentifier as speaker } from './speaker';

const response: ItemInfoV2 = {
  itemId: 'i1',
  listId: 'L1',
  customerId: 'A1',
  itemName: 'Milk',
  encryptedItemName: 'xyz',
  version: 2,
  createAt: 1,
  updateAt: 2,
  itemStatus: 'COMPLETE',
  itemType: 'KEYWORD',
};
const person = {
  type: MetadataType.ITEM_PERSON_INFO_V2_METADATA,
  createTime: 0,
  createClientIdentity: '',
  personIdentifier: 'ann',
  formattedName: 'Ann',
} as const;
const deal = { type: MetadataType.DEAL_METADATA, createTime: 0, createClientIdentity: '' } as const;
const category = (categoryValue: string) => ({
  type: MetadataType.ITEM_CATEGORY_METADATA,
  createTime: 1,
  createClientIdentity: 'P',
  categoryId: 4,
  categoryValue,
  categoryType: 'T',
});
const categorization = JSON.stringify({
  createTime: 1,
  createClientIdentity: 'P',
  categoryId: 4,
  categoryValue: 'Dairy',
  categoryType: 'T',
});
const storedItem = (listItemMetadata?: readonly ListMetadata[]): ListItem => ({
  ...transformItemV2ResponseToListItem(response),
  localId: 'u1',
  note: 'old',
  categoryValue: 'Other',
  listItemMetadata,
});

describe('an item of the v2 API', () => {
  test('keeps local id and category, and drops fields that the response lacks', () => {
    const item = transformItemV2ResponseToListItem(response, storedItem());
    expect(item).toMatchObject({
      id: 'i1',
      localId: 'u1',
      completed: true,
      mergedListId: 'L1',
      categoryValue: 'Other',
    });
    expect(item.note).toBeUndefined();
  });

  test.each<[string, Partial<ItemInfoV2>, readonly ListMetadata[] | undefined, readonly ListMetadata[] | undefined]>([
    [
      'keeps all entries if the speaker is the same',
      { speakerId: { speakerId: 'ann', speakerIdType: '' }, aggregatedAttributes: { categorization } },
      [speaker('ann'), person],
      [speaker('ann'), person],
    ],
    [
      'replaces the entry and the name of another speaker',
      { speakerId: { speakerId: 'sam', speakerIdType: '' } },
      [speaker('ann'), deal, person],
      [deal, speaker('sam')],
    ],
    [
      'replaces the previous category',
      { aggregatedAttributes: { categorization } },
      [category('Other'), deal],
      [deal, category('Dairy')],
    ],
    [
      'ignores an unreadable attribute',
      { aggregatedAttributes: { categorization: '{', speakerInfo: '7' } },
      [deal],
      [deal],
    ],
  ])('%s', (_, changes, before, after) => {
    expect(transformItemV2ResponseToListItem({ ...response, ...changes }, storedItem(before)).listItemMetadata).toEqual(
      after,
    );
  });
});

test('applies the changes of a request to a copy of the item', () => {
  const item = { ...storedItem([speaker('ann'), person]), quantity: 2 };
  const changed = buildListItemWithItemAttributes(item, {
    itemAttributesToUpdate: [
      { type: 'itemName', value: 'Oat milk' },
      { type: 'itemStatus', value: 'ACTIVE' },
      { type: 'quantity', value: 3 },
    ],
    itemAttributesToRemove: ['note', 'speakerId'],
  });
  expect(changed).toMatchObject({
    value: 'Oat milk',
    completed: false,
    quantity: 3,
    note: undefined,
    listItemMetadata: [],
  });
  expect(item).toMatchObject({ value: 'Milk', completed: true, quantity: 2, note: 'old' });
});

test('a list of the v2 API keeps its items, local id and sharing links, but not its category overrides', () => {
  const override = (keyword: string) => ({
    ...category(''),
    type: MetadataType.CATEGORY_OVERRIDE_METADATA,
    keyword,
    version: 1,
  });
  const share = {
    type: MetadataType.SHAREABLE_METADATA,
    createTime: 0,
    createClientIdentity: '',
    shareableInfoList: [],
  };
  const list: ListInfoV2 = {
    listId: 'L1',
    id: ['L1'],
    listType: 'SHOP',
    listStatus: 'ACTIVE',
    customerId: 'A1',
    version: 2,
  };
  const before = {
    ...transformListInfoV2ResponseToV1(list),
    listItems: [storedItem()],
    localId: 'u2',
    listMetadata: [override('tea'), share],
  };

  const after = transformListInfoV2ResponseToV1(list, before);
  expect(after).toMatchObject({ localId: 'u2', listItems: before.listItems, listMetadata: [share] });
  expect(after.listInfo).toMatchObject({
    listName: '',
    defaultList: true,
    listType: 'SHOPPING_LIST',
    archivedList: false,
  });

  const categoryOverride = JSON.stringify([{ encryptedKeyword: 'milk', categoryId: 4 }, { categoryId: 5 }]);
  const aggregatedAttributes = { categoryOverride, totalActiveItemsCount: '12' };
  const party = transformListInfoV2ResponseToV1({ ...list, listType: 'LIST', aggregatedAttributes }, before);
  expect(party.listInfo).toMatchObject({ defaultList: false, listType: 'LIST', totalActiveItemsCount: 12 });
  expect(party.listMetadata).toMatchObject([share, { keyword: 'milk', categoryId: 4 }]);
});
