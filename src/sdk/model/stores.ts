export const Source = { CorvaneLocalMarkets: 'CorvaneLocalMarkets', NorraLocalSearch: 'NorraLocalSearch' } as const;
export type Source = (typeof Source)[keyof typeof Source];

export const UnitOfMeasurement = { MILES: 'MI', KILOMETERS: 'KM', METERS: 'M' } as const;
export type UnitOfMeasurement = (typeof UnitOfMeasurement)[keyof typeof UnitOfMeasurement];

/** Who assigned a store's id: the grocery chain or the local-markets service. */
export const StoreIdType = { GVM: 'GVMBusinessUnit', CLM: 'CLM' } as const;
export type StoreIdType = (typeof StoreIdType)[keyof typeof StoreIdType];

export const IngressType = { Manual: 'Manual', Geolocation: 'Geolocation', DeepLink: 'DeepLink' } as const;
export type IngressType = (typeof IngressType)[keyof typeof IngressType];

export type Geolocation = { latitude: number; longitude: number };
export type StoreDistance = { distance: number; unitOfMeasurement: UnitOfMeasurement };
export type StoreAddress = {
  streetAddress: string;
  city: string;
  stateCode: string;
  postalCode?: string | null | undefined;
  countryCode: string;
};

export type IStore = {
  /** The list service's id. Empty for a store from the host's own selector. */
  id: string;
  name: string;
  brandId: string;
  address: StoreAddress;
  geolocation: Geolocation | null;
  distance: StoreDistance | null;
  /** Minutes since Sunday 00:00, one entry a weekday, in any order. */
  openingHours: readonly number[];
  closingHours: readonly number[];
  capabilities: readonly string[];
  subscribedForGeofencing: boolean;
  sourceData: { id: string; idType: StoreIdType; source: Source };
  logo?: { uri: string } | undefined;
};

/** How a store was selected. `manualOverride` is a store chosen later by hand, and takes precedence over `store`. */
export type StoreIngress = {
  dateTime: number;
  type: IngressType;
  store: IStore;
  manualOverride?: { store: IStore; dateTime: number } | undefined;
};

/** Location of the customer's default address. The list service may know only part of it. */
export type CustomerLocation = { postalCode?: string | undefined; geolocation?: Geolocation | null | undefined };
