import { MetadataType } from '~/sdk/model/metadata';
import type { Grocery } from '../../images/groceries';
import { productImageUrl } from '../../images/productImages';
import type { PublicCall, ServiceRequest } from '../http';
import { productsNamed } from '../products';
import { type Fields, isRecord } from '../reading';
import type { Metadata, Place, StoredItem, StoredList } from '../world';
import { categoryName } from './categories';

/** What stores offer for the items of a category. */
type CategoryOffer = {
  /** A department, or aisle numbers. These shift from store to store. */
  location: string | readonly number[];
  image?: Grocery;
  cents: number;
  unit: string;
  percentOff?: number;
};

/** Without "Other": no store has products for such items. */
const categoryOffers: Readonly<Record<string, CategoryOffer>> = {
  Produce: { location: 'Produce', image: 'spinach', cents: 249, unit: 'lb' },
  Bakery: { location: [2], image: 'bread', cents: 399, unit: 'oz' },
  Dairy: { location: [11], image: 'milk', cents: 329, unit: 'fl oz' },
  Deli: { location: 'Deli', image: 'cheese', cents: 549, unit: 'oz' },
  'Meat & Seafood': { location: 'Meat', image: 'steak', cents: 899, unit: 'lb' },
  Frozen: { location: [14], image: 'iceCream', cents: 459, unit: 'oz' },
  'Pasta & Noodles': { location: [5], image: 'pasta', cents: 189, unit: 'oz' },
  'Beans & Grains': { location: [5, 7], image: 'tin', cents: 159, unit: 'oz' },
  'Breakfast & Cereal': { location: [7], image: 'cereal', cents: 429, unit: 'oz' },
  'Baking & Cooking': { location: [6, 9], image: 'oil', cents: 699, unit: 'fl oz', percentOff: 15 },
  Condiments: { location: [6], image: 'sauce', cents: 319, unit: 'oz' },
  'Snacks (Chips, Crackers, Cookies)': { location: [8], image: 'crisps', cents: 349, unit: 'oz' },
  Beverages: { location: [10], image: 'juice', cents: 799, unit: 'oz', percentOff: 20 },
  Household: { location: [12], image: 'dishSoap', cents: 599, unit: 'ct' },
  'Personal Care': { location: [13], cents: 449, unit: 'ct' },
  Pharmacy: { location: [13], cents: 749, unit: 'ct' },
};

const variants = ['', ', organic', ', family size'] as const;

/** Returns the store from the request's context header, if any. */
export function storeOfContext({ request, world }: Pick<PublicCall, 'request' | 'world'>): Place | undefined {
  const { storeId, storeIdType } = fieldsOf(readContext(request).storeInformation);
  return Object.values(world.places).find(
    ({ sourceData }) => sourceData.id === storeId && sourceData.idType === storeIdType,
  );
}

function readContext({ headers }: ServiceRequest): Fields {
  try {
    return fieldsOf(JSON.parse(headers['x-crvn-ns-context'] ?? '{}'));
  } catch {
    return {};
  }
}

const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

/** Returns the ETag of the products that the client already has for a list. */
export function getClientETag({ request }: Pick<PublicCall, 'request'>, listId: string): unknown {
  const { lists } = fieldsOf(readContext(request).eTagContext);
  const entry = Array.isArray(lists) ? lists.map(fieldsOf).find((list) => list.listId === listId) : undefined;
  const eTags = Array.isArray(entry?.eTags) ? entry.eTags.map(fieldsOf) : [];
  return eTags.find(({ name }) => name === MetadataType.PRODUCT_RECOMMENDATION_ETAG)?.value;
}

/** Hashes the ids and names of the items. Completing an item doesn't change the hash, as it needs no other products. */
export function getProductETag({ items }: StoredList, { id }: Place): string {
  const content = JSON.stringify(Object.values(items).map(({ itemId, name }) => [itemId, name]));
  let hash = 0;
  for (let index = 0; index < content.length; index++) hash = (Math.imul(hash, 31) + content.charCodeAt(index)) | 0;
  return `${id}-${hash >>> 0}`;
}

/** Returns the store's products for an item. Prices and aisles differ between stores. */
export function productsInStore({ name, categoryId, createdAt }: StoredItem, store: Place): readonly Metadata[] {
  const categoryOffer = categoryOffers[categoryName(categoryId)];
  if (!categoryOffer) return [];
  const offer = { ...categoryOffer, image: productsNamed(name)[0]?.image ?? categoryOffer.image };
  return [
    {
      type: MetadataType.PRODUCT_RECOMMENDATIONS_METADATA,
      createTime: createdAt,
      createClientIdentity: 'NORRA_LIST_SERVICE',
      brandId: store.brandId,
      productRecommendationList: variants.map((variant, index) => product(name + variant, index, offer, store)),
    },
  ];
}

function product(title: string, index: number, offer: CategoryOffer, { id, sourceData }: Place) {
  const { location, image, cents, unit, percentOff = 0 } = offer;
  const storeNumber = Number(sourceData.id) % 100;
  const regular = cents + 5 * storeNumber + 120 * index;
  const isOnOffer = percentOff > 0 && index === 0;
  const price = isOnOffer ? regular * (1 - percentOff / 100) : regular;
  // The largest size is sold out in every third store.
  const isInStock = index < 2 || storeNumber % 3 !== 0;
  const aisle =
    typeof location === 'string' ? location : `AISLE ${(location[index % location.length] ?? 0) + storeNumber - 1}`;
  return {
    csin: `${id}-${title}`,
    catalogInformation: { title, imageList: image ? [{ url: productImageUrl(image) }] : [] },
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
