import type { PickupPoint, Shopper } from './marketplace/shoppers';

/**
 * All that the stand-in services know, as plain JSON. Items are replaced, never changed in place,
 * so an answer that holds one stays as it was when it was given.
 */
export type World = {
  customers: Record<string, Customer>;
  /** Access token → customer id. Take a token out and it has expired. */
  tokens: Record<string, string>;
  /** Names of the people in the household, by person id: who may have added an item. */
  people: Record<string, string>;
  /** Household members by the customer whose household it is. */
  profiles: Record<string, readonly Profile[]>;
  /** Who in the household uses an installation of the app, by its id. */
  deviceUsers: Record<string, string>;
  lists: Record<string, StoredList>;
  places: Record<string, Place>;
  /** By customer id. */
  shoppers: Record<string, Shopper>;
  pickupPoints: Record<string, PickupPoint>;
  /** Anti-forgery token → customer id. */
  csrfTokens: Record<string, string>;
  /** Experiment → treatment, for those that are not "C". */
  treatments: Record<string, string>;
  remoteSettings: Record<string, string>;
  /** How often each route was called. */
  requests: Record<string, number>;
};

export type Customer = {
  customerId: string;
  name: string;
  postalCode: string;
  subscribedPlaceIds: string[];
  wishLists: WishList[];
};

export type Profile = {
  personId: string;
  firstName: string;
  commsPersonId?: string;
  defaultActor: boolean;
  /** Known to the voice assistant. */
  enrolledInNorra: boolean;
};

export type WishList = { listId: string; listName: string; items: string[] };

export type StoredList = {
  listId: string;
  customerId: string;
  listName: string;
  isDefault: boolean;
  listStatus: string;
  version: number;
  createdAt: number;
  updatedAt: number;
  collaboratorIds: string[];
  categoryOverrides: CategoryOverride[];
  /** One link for each way of sharing. */
  shareables: Shareable[];
  /** What the service proposes to add, by the model that it comes from. */
  proposals?: Record<string, string[]>;
  /** In the order in which they were added. */
  items: Record<string, StoredItem>;
  nextSequence: number;
};

export type StoredItem = {
  itemId: string;
  listId: string;
  /** The owner of the list. */
  customerId: string;
  /** Grows from item to item of a list; pages are cut by it. */
  sequence: number;
  name: string;
  itemType: 'KEYWORD' | 'CSIN' | 'DEAL';
  completed: boolean;
  quantity?: number | undefined;
  note?: string | undefined;
  csinInfo?: { csin: string; imageUrl: string } | undefined;
  dealInfo?: Readonly<Record<string, unknown>> | undefined;
  categoryId: number;
  /** What clients attached, the person who added the item included; the category is added when an answer is written. */
  metadata: readonly Metadata[];
  version: number;
  createdAt: number;
  updatedAt: number;
};

export type Metadata = { type: string; readonly [field: string]: unknown };

export type CategoryOverride = {
  id: string;
  version: number;
  keyword: string;
  categoryId: number;
  createTime: number;
};

export type Shareable = {
  shareId: string;
  shareUrl: string;
  shareStatus: 'NEW' | 'SHARED';
  lastSharedAt: number | null;
  effectiveStatus: 'ACTIVE' | 'EXPIRED';
  scope: string;
  ownerListId: string;
  ownerCustomerId: string;
};

export type Geolocation = { latitude: number; longitude: number };

export type Place = {
  id: string;
  name: string;
  brandId: string;
  address: { streetAddress: string; city: string; stateCode: string; postalCode: string; countryCode: string };
  geolocation: Geolocation;
  openingHours: number[];
  closingHours: number[];
  capabilities: string[];
  sourceData: { id: string; idType: string; source: string };
  logo?: { uri: string } | undefined;
};

/** Ids come from outside: "constructor" must not find what every record inherits. */
export function find<Value>(values: Readonly<Record<string, Value>>, key: string): Value | undefined {
  return Object.hasOwn(values, key) ? values[key] : undefined;
}
