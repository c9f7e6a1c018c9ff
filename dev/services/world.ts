import type { PickupPoint, Shopper } from './marketplace/shoppers';

/**
 * All data of the mock services, as plain JSON. Items are replaced, never changed in place, so a response that contains
 * one doesn't change later.
 */
export type World = {
  customers: Record<string, Customer>;
  /** Customer ids by access token. Delete a token to make it expire. */
  tokens: Record<string, string>;
  /** First names by person id, to show who added an item. */
  people: Record<string, string>;
  /** The members of each customer's household, by customer id. */
  profiles: Record<string, readonly Profile[]>;
  /** Who uses the app on a device: person ids by the app's installation id. */
  deviceUsers: Record<string, string>;
  lists: Record<string, StoredList>;
  places: Record<string, Place>;
  /** By customer id. */
  shoppers: Record<string, Shopper>;
  pickupPoints: Record<string, PickupPoint>;
  /** Customer ids by CSRF token. */
  csrfTokens: Record<string, string>;
  /** Treatments by experiment. All others have "C". */
  treatments: Record<string, string>;
  remoteSettings: Record<string, string>;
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
  /** Whether the voice assistant knows the person. */
  enrolledInNorra: boolean;
};

export type WishList = { listId: string; listName: string; items: string[] };

export type StoredList = {
  listId: string;
  /** Ids of former lists that are now part of this one. Their items keep them as `listId`. */
  mergedListIds?: readonly string[];
  customerId: string;
  listName: string;
  isDefault: boolean;
  listStatus: string;
  version: number;
  createdAt: number;
  updatedAt: number;
  collaboratorIds: string[];
  categoryOverrides: CategoryOverride[];
  /** One link for each scope. */
  shareables: Shareable[];
  /** Suggested item names, by the model that suggests them. */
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
  /** Increases with each item added to the list. Page tokens refer to it. */
  sequence: number;
  name: string;
  itemType: 'KEYWORD' | 'CSIN' | 'DEAL';
  completed: boolean;
  quantity?: number | undefined;
  note?: string | undefined;
  csinInfo?: { csin: string; imageUrl: string } | undefined;
  dealInfo?: Readonly<Record<string, unknown>> | undefined;
  categoryId: number;
  /** Attached by clients, such as who added the item. The category isn't stored here: each response adds it. */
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

/** Finds own properties only. Ids are untrusted: "constructor" must not find the inherited one. */
export function find<Value>(values: Readonly<Record<string, Value>>, key: string): Value | undefined {
  return Object.hasOwn(values, key) ? values[key] : undefined;
}
