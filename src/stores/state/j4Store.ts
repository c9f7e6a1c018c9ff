import { type IStore, Source, StoreIdType } from '~/sdk/model/stores';

/** A store as the host's own selector hands it over. */
export type J4StoreSelectorData = {
  readonly name: string;
  readonly city: string;
  readonly postalCode: string;
  readonly countryCode: string;
  readonly store: { readonly storeRegion: string; readonly brandId: string };
};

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
