/**
 * Tests the list page without rendering it: the real reducers and selectors, with a list that the test provides.
 *
 *     const page = createTestListPage({ items: [createTestItem('Milk', { categoryId: 1 })], categories: ['Dairy'] });
 *     page.dispatch(updateListItem({ ...page.item('Milk'), completed: true }));
 *     expect(page.shown()).toEqual([['DAIRY'], ['OTHER'], ['COMPLETED', 'Milk']]);
 */
import { createStore } from 'redux';
import { setHost } from '~/core/context/currentHost';
import { NativeModuleManager } from '~/core/context/hostModules';
import { setFeatureStore } from '~/core/features/current';
import { AbstractFeatureStore, type FeatureSelectorName } from '~/core/features/featureStore';
import { initLocalizedResources } from '~/resources/current';
import { CategoryType } from '~/sdk/model/enumerations';
import type { LocalizationModule } from '~/sdk/model/hostModules';
import type { IFullList, ListItem } from '~/sdk/model/lists';
import { type CategoryOverrideMetadata, type ListMetadata, MetadataType } from '~/sdk/model/metadata';
import { currentListItemsSelector } from '~/sdk/state/list';
import { fetchAllListItemsByListIdV2Complete } from '~/sdk/state/listActions';
import { listDataSelector } from '~/selectors/listPage';
import { reducers } from '~/start/reducers';

export const LIST_ID = 'list-1';

type ItemContent = Partial<Omit<ListItem, 'value'>> & { categoryId?: number };

const entry = { createTime: 0, createClientIdentity: 'test' };

/** The name is also the item's id. */
export function createTestItem(
  value: string,
  { categoryId, listItemMetadata = [], ...content }: ItemContent = {},
): ListItem {
  const category = {
    ...entry,
    type: MetadataType.ITEM_CATEGORY_METADATA,
    categoryType: CategoryType.GROCERY_CATEGORY_TYPE,
    categoryId: categoryId ?? 0,
  };
  return {
    id: value,
    value,
    listId: LIST_ID,
    mergedListId: LIST_ID,
    encryptedValue: '',
    createdDateTime: 0,
    updatedDateTime: 0,
    categoryValue: '',
    customerId: '',
    itemType: 'KEYWORD',
    completed: false,
    version: 1,
    listItemMetadata: categoryId === undefined ? listItemMetadata : [...listItemMetadata, category],
    ...content,
  };
}

export const createTestOverride = (keyword: string, categoryId: number): CategoryOverrideMetadata => ({
  ...entry,
  type: MetadataType.CATEGORY_OVERRIDE_METADATA,
  categoryType: CategoryType.GROCERY_CATEGORY_TYPE,
  version: 0,
  keyword,
  categoryId,
});

type Options = {
  items: readonly ListItem[];
  /** Names of the categories. Their ids count from 1. */
  categories?: readonly string[];
  listMetadata?: readonly ListMetadata[];
  listInfo?: Partial<IFullList['listInfo']>;
  features?: Partial<Record<FeatureSelectorName, boolean>>;
  locale?: string;
};

export const createTestList = ({ items, categories = [], listMetadata = [], listInfo = {} }: Options): IFullList => ({
  listInfo: {
    listId: LIST_ID,
    listOfListIds: [LIST_ID],
    listName: 'Weekend',
    defaultList: true,
    listType: 'SHOPPING_LIST',
    archivedList: false,
    customerId: 'customer-1',
    version: 1,
    ...listInfo,
  },
  listItems: items,
  listMetadata: [
    {
      ...entry,
      type: MetadataType.LIST_CATEGORY_METADATA,
      categories: categories.map((value, index) => ({ id: index + 1, value })),
    },
    ...listMetadata,
  ],
});

export function createTestListPage({ features = {}, locale = 'en_US', ...list }: Options) {
  initLocalizedResources(locale);
  const modules = new NativeModuleManager();
  const localization = { currentMarketplaceId: 'US', currentLocale: locale } as LocalizationModule;
  modules.setModule({ type: 'LOCALIZATION', module: localization });
  setHost(modules, { os: 'android' });
  const featureStore = new AbstractFeatureStore();
  featureStore.isFastPathFeatureSupported = () => true;
  for (const [name, isOn] of Object.entries(features)) featureStore[name as FeatureSelectorName] = () => isOn;
  setFeatureStore(featureStore);

  const store = createStore(reducers);
  store.dispatch(fetchAllListItemsByListIdV2Complete(true, createTestList(list)));
  const item = (value: string) => {
    const found = currentListItemsSelector(store.getState()).find((one) => one.value === value);
    if (!found) throw new Error(`There is no ${value} on the list`);
    return found;
  };
  return {
    store,
    dispatch: store.dispatch,
    get state() {
      return store.getState();
    },
    item,
    /** Returns each section of the page as an array: its title, which may be empty, and the names of its items. */
    shown: () =>
      listDataSelector(store.getState()).map(({ title = '', data }) => [title, ...data.map(({ value }) => value)]),
  };
}
