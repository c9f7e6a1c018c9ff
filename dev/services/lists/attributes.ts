import type { CategoryOverride, Shareable, StoredItem, StoredList } from '../world';
import { categories, categoryName } from './categories';

/** Data that the service attaches to lists and items. The v1 API sends it as typed entries, v2 as JSON strings. */

export const CATEGORY_TYPE = 'CORVANE_GROCERY_TYPE_LIST_CATEGORIES';
const CATEGORY_PROVIDER = 'CORVANE_CATEGORIZATION_PROVIDER';
const LIST_SERVICE = 'NORRA_LIST_SERVICE';

export const listCategories = ({ createdAt }: StoredList) => ({
  id: CATEGORY_TYPE,
  version: 1,
  categoryType: CATEGORY_TYPE,
  categories,
  createTime: createdAt,
  createClientIdentity: CATEGORY_PROVIDER,
});

export const categoryOverride = ({ id, version, categoryId, createTime }: CategoryOverride) => ({
  id,
  version,
  categoryType: CATEGORY_TYPE,
  categoryId,
  createTime,
  createClientIdentity: LIST_SERVICE,
});

export const shareableInfo = (shareable: Shareable, { createdAt }: StoredList) => ({
  createTime: createdAt,
  createClientIdentity: LIST_SERVICE,
  shareableInfoList: [shareable],
});

export const itemCategory = ({ categoryId, createdAt }: StoredItem) => ({
  categoryId,
  categoryValue: categoryName(categoryId),
  categoryType: CATEGORY_TYPE,
  createTime: createdAt,
  createClientIdentity: CATEGORY_PROVIDER,
});

/** The service also sends each name encrypted. Clients only pass it on, so the mock doesn't need real encryption. */
export const encrypted = (name: string): string => `encrypted:${name}`;
export const decrypted = (value: string): string => value.replace(/^encrypted:/, '');
