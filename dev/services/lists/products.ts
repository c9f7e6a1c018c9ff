import { MetadataType } from '~/sdk/model/metadata';
import type { Grocery } from '../../images/groceries';
import { productImageUrl } from '../../images/productImages';
import type { PublicCall } from '../http';
import { type Fields, isRecord } from '../reading';
import type { Metadata, Place, StoredItem, StoredList } from '../world';
import { categoryName } from './categories';

/** Where a category stands, what is drawn of it and what its goods cost: in cents, by which unit, and how much less today. */
type CategoryOffer = {
  place: string | readonly number[];
  picture?: Grocery;
  cents: number;
  unit: string;
  percentOff?: number;
};

/** What is in no category is in no store. */
const categoryOffers: Readonly<Record<string, CategoryOffer>> = {
  Produce: { place: 'Produce', picture: 'tomatoes', cents: 249, unit: 'lb' },
  Bakery: { place: [2], picture: 'bread', cents: 399, unit: 'oz' },
  Dairy: { place: [11], picture: 'milk', cents: 329, unit: 'fl oz' },
  Deli: { place: 'Deli', picture: 'cheese', cents: 549, unit: 'oz' },
  'Meat & Seafood': { place: 'Meat', picture: 'steak', cents: 899, unit: 'lb' },
  Frozen: { place: [14], picture: 'iceCream', cents: 459, unit: 'oz' },
  'Pasta & Noodles': { place: [5], picture: 'pasta', cents: 189, unit: 'oz' },
  'Beans & Grains': { place: [5, 7], picture: 'tin', cents: 159, unit: 'oz' },
  'Breakfast & Cereal': { place: [7], picture: 'cereal', cents: 429, unit: 'oz' },
  'Baking & Cooking': { place: [6, 9], picture: 'oil', cents: 699, unit: 'fl oz', percentOff: 15 },
  Condiments: { place: [6], picture: 'sauce', cents: 319, unit: 'oz' },
  'Snacks (Chips, Crackers, Cookies)': { place: [8], picture: 'crisps', cents: 349, unit: 'oz' },
  Beverages: { place: [10], picture: 'coffee', cents: 799, unit: 'oz', percentOff: 20 },
  Household: { place: [12], picture: 'dishSoap', cents: 599, unit: 'ct' },
  'Personal Care': { place: [13], cents: 449, unit: 'ct' },
  Pharmacy: { place: [13], cents: 749, unit: 'ct' },
};

const kinds = ['', ', organic', ', family size'] as const;

/** The store that a request names in its context, as far as there is one. */
export function storeOfContext({ request, world }: Pick<PublicCall, 'request' | 'world'>): Place | undefined {
  const { storeId, storeIdType } = readContext(request.headers['x-crvn-ns-context']);
  return Object.values(world.places).find(
    ({ sourceData }) => sourceData.id === storeId && sourceData.idType === storeIdType,
  );
}

const readContext = (header: string | undefined) => fieldsOf(readHeader(header).storeInformation);

function readHeader(header = '{}'): Fields {
  try {
    return fieldsOf(JSON.parse(header));
  } catch {
    return {};
  }
}

const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

/** The ETag of the products that the client has for a list. */
export function getClientETag({ request }: Pick<PublicCall, 'request'>, listId: string): unknown {
  const { lists } = fieldsOf(readHeader(request.headers['x-crvn-ns-context']).eTagContext);
  const known = Array.isArray(lists) ? lists.map(fieldsOf).find((list) => list.listId === listId) : undefined;
  const eTags = Array.isArray(known?.eTags) ? known.eTags.map(fieldsOf) : [];
  return eTags.find(({ name }) => name === MetadataType.PRODUCT_RECOMMENDATION_ETAG)?.value;
}

/** Changes whenever the store has other products for the list: with the items and their names, not with their status. */
export function getProductETag({ items }: StoredList, { id }: Place): string {
  const content = JSON.stringify(Object.values(items).map(({ itemId, name }) => [itemId, name]));
  let hash = 0;
  for (let index = 0; index < content.length; index++) hash = (Math.imul(hash, 31) + content.charCodeAt(index)) | 0;
  return `${id}-${hash >>> 0}`;
}

/** What the store has for an item, at its own prices and in its own aisles. */
export function productsInStore({ name, categoryId, createdAt }: StoredItem, store: Place): readonly Metadata[] {
  const offer = categoryOffers[categoryName(categoryId)];
  if (!offer) return [];
  return [
    {
      type: MetadataType.PRODUCT_RECOMMENDATIONS_METADATA,
      createTime: createdAt,
      createClientIdentity: 'NORRA_LIST_SERVICE',
      brandId: store.brandId,
      productRecommendationList: kinds.map((kind, at) => product(name + kind, at, offer, store)),
    },
  ];
}

function product(title: string, at: number, offer: CategoryOffer, { id, sourceData }: Place) {
  const { place, picture, cents, unit, percentOff = 0 } = offer;
  const storeNumber = Number(sourceData.id) % 100;
  const regular = cents + 5 * storeNumber + 120 * at;
  const isOnOffer = percentOff > 0 && at === 0;
  const price = isOnOffer ? regular * (1 - percentOff / 100) : regular;
  // The largest size is sold out in every third store.
  const isInStock = at < 2 || storeNumber % 3 !== 0;
  const aisle = typeof place === 'string' ? place : `AISLE ${(place[at % place.length] ?? 0) + storeNumber - 1}`;
  return {
    csin: `${id}-${title}`,
    catalogInformation: { title, imageList: picture ? [{ url: productImageUrl(picture) }] : [] },
    selectedOffer: {
      prices: {
        buyingPrice: {
          value: { displayString: dollars(price) },
          valuePerUnit: { displayString: dollars(price / 16), unit: { displayString: unit } },
        },
        basisPrice: { value: { displayString: dollars(regular) } },
        ...(isOnOffer && { savings: { percentage: { displayString: `${percentOff}%` } } }),
      },
      availability: { status: isInStock ? 'IN_STOCK' : 'OUT_OF_STOCK' },
    },
    inStoreLocationList: [{ customerFriendlyString: aisle }],
    badgeList: isOnOffer
      ? [{ type: 'SOLVO_DEAL', imageList: [{ url: 'https://media.corvane.example/stores/deal.png' }] }]
      : [],
  };
}

const dollars = (cents: number) => `$${(cents / 100).toFixed(2)}`;
