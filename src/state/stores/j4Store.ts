import { fieldsOf, textOr } from '~/sdk/model/reading';
import { isText } from '~/sdk/model/shapes';
import { type IStore, Source, StoreIdType } from '~/sdk/model/stores';

/** A store as the host's own selector hands it over. */
export type J4StoreSelectorData = {
  readonly name: string;
  readonly city: string;
  readonly postalCode: string;
  readonly countryCode: string;
  readonly store: { readonly storeRegion: string; readonly brandId: string };
};

/** `undefined` where it does not name a store. */
export function readJ4StoreSelectorData(answer: unknown): J4StoreSelectorData | undefined {
  const { name, city, postalCode, countryCode, store } = fieldsOf(answer);
  const { storeRegion, brandId } = fieldsOf(store);
  if (!isText(storeRegion) || !isText(brandId)) return undefined;
  return {
    // The host's own selector gets the data back, with whatever else it has put in.
    ...fieldsOf(answer),
    name: textOr(name, ''),
    city: textOr(city, ''),
    postalCode: textOr(postalCode, ''),
    countryCode: textOr(countryCode, ''),
    store: { ...fieldsOf(store), storeRegion, brandId },
  };
}

/** The list service knows no such place, so it has no id; its region stands for it in requests. */
export const getIStoreFromJ4StoreSelectorData = ({
  name,
  city,
  postalCode,
  countryCode,
  store,
}: J4StoreSelectorData): IStore => ({
  id: '',
  name,
  brandId: store.brandId,
  address: { streetAddress: '', city, stateCode: '', postalCode, countryCode },
  geolocation: null,
  distance: null,
  openingHours: [],
  closingHours: [],
  capabilities: [],
  subscribedForGeofencing: false,
  sourceData: { id: store.storeRegion, idType: StoreIdType.CLM, source: Source.CorvaneLocalMarkets },
});
