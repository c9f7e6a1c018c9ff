/** The marketplace's address service: where the customer can shop, and their current location. */
import { recordOutcome } from '~/actions/metrics/recordOutcome';
import { featureStore } from '~/core/features/current';
import type { SdkTools } from '~/sdk/config/tools';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { fieldsOf, stringOr } from '~/sdk/model/reading';
import type { ShoppingBrand } from '~/sdk/model/shopping';
import { isRecord } from '~/sdk/model/typeGuards';
import { brandsSelector } from '~/state/shopping/brands';
import {
  type BrandOrbelData,
  DestinationType,
  type IOrbelData,
  type IOrbelDestination,
} from '~/state/shopping/orbelData';
import type { IAppState } from '~/state/state';
import type { MarketplaceSite, SiteRequest } from './marketplaceSite';
import { type AddressSelections, readAddressSelections, readPlaces } from './readPlaces';

/** Name of this kind of client at the service. */
const deviceType = 'mobileApp';

/** "failed": no response. The service may have changed the location or not. */
export type DestinationResult = 'accepted' | 'rejected' | 'failed';

type Dependencies = {
  readonly site: MarketplaceSite;
  readonly tools: Pick<SdkTools, 'metrics' | 'getQueueOwner'>;
  getState(): IAppState;
};

export function createOrbelService({ site, tools, getState }: Dependencies) {
  async function getAddressSelections(storeContext: string): Promise<AddressSelections> {
    const isNewSite = featureStore().shouldCallQuellorForAddressSelection(getState());
    const path = isNewSite
      ? '/portal-migration/vq/orbel/get-address-selections-view-model'
      : '/gp/orbel/get-address-selections.html';
    const query = { storeContext, actionSource: 'orbel', deviceType };
    const response = await site.fetchJson('OrbelHttpClient.getAddressSelections', { method: 'GET', path, query });
    return readAddressSelections(response, isNewSite);
  }

  /** `undefined` for a brand without a `contextName`: the service doesn't know it. */
  async function getBrandOrbelData(brand: ShoppingBrand): Promise<BrandOrbelData | undefined> {
    if (!brand.contextName) return undefined;
    const event = tools.metrics.start('OrbelService.getBrandOrbelData', PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    event.addRawData({ brandId: brand.id });
    return recordOutcome(
      event,
      async () => readPlaces(await getAddressSelections(brand.contextName), brand.id),
      describeFailure(event, `OrbelService.getBrandOrbelData failed with brandId ${brand.id}`),
    );
  }

  /** Reads the places of all brands. Rejects if the request for one of them fails. */
  async function getOrbelData(): Promise<IOrbelData> {
    const event = tools.metrics.start('OrbelService.getOrbelData', PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    return recordOutcome(event, readAllBrands, {
      ...describeFailure(event, 'OrbelService.getOrbelData failed'),
      onSuccess: ({ destinationType }) => event.addRawData({ destinationType }),
    });
  }

  async function readAllBrands(): Promise<IOrbelData> {
    const brands = brandsSelector(getState());
    if (!brands) throw new Error('The brands of the marketplace are unknown');
    let data: IOrbelData = { deliveryAddresses: {}, pickupStores: {} };
    const add = (brandId: string, response: BrandOrbelData | undefined) => {
      if (response) data = merge(data, brandId, response);
    };
    await Promise.all(brands.map(async (brand) => add(brand.id, await getBrandOrbelData(brand))));
    return data;
  }

  /** `undefined` if the request fails. */
  async function getLocationLabel(): Promise<IOrbelDestination | undefined> {
    const path = featureStore().shouldCallQuellorForLocationLabel(getState())
      ? '/portal-migration/vq/orbel/get-location-label'
      : '/gp/orbel/get-location-label.html';
    try {
      const response = await site.fetchJson('OrbelHttpClient.getLocationLabel', { method: 'GET', path });
      const { selectedDestination } = fieldsOf(response);
      if (!isRecord(selectedDestination)) return undefined;
      const { destinationType, destinationValue } = selectedDestination;
      return { type: stringOr(destinationType, DestinationType.EMPTY), value: stringOr(destinationValue, '') };
    } catch {
      return undefined;
    }
  }

  let lastWrite: Promise<unknown> = Promise.resolve();

  /**
   * Sends one change at a time: the service keeps the location that arrives last. Drops a change if the customer has
   * changed while it waited, as it would be sent with the next customer's cookies.
   */
  function changeDestination(eventName: string, place: Readonly<Record<string, string>>): Promise<unknown> {
    const customer = tools.getQueueOwner();
    const query = { ...place, deviceType, actionSource: 'norrashoppinglistjs' };
    const request: SiteRequest = { method: 'POST', path: '/gp/delivery/ajax/address-change.html', query };
    const write = lastWrite.then(async () => {
      if (customer !== tools.getQueueOwner()) return false;
      return site.fetchJson(eventName, request).catch(() => false);
    });
    lastWrite = write;
    return write;
  }

  return {
    getBrandOrbelData,
    getOrbelData,
    getLocationLabel,
    /** Resolves once the changes of the location that have been requested so far have ended. Never rejects. */
    waitForChanges: () => lastWrite,
    /** Resolves to whether the service has accepted the address or pickup store. Never rejects. */
    setOrbelAddress: async (addressId: string): Promise<boolean> =>
      Boolean(
        await changeDestination('OrbelHttpClient.setOrbelAddress', { locationType: 'ACCOUNT_ADDRESS', addressId }),
      ),
    /** Never rejects. */
    async setOrbelZipcode(zipCode: string): Promise<DestinationResult> {
      const place = { locationType: 'LOCATION_INPUT', zipCode };
      const response = await changeDestination('OrbelHttpClient.setOrbelZipcode', place);
      if (!response) return 'failed';
      return fieldsOf(response).isValidAddress === 1 ? 'accepted' : 'rejected';
    },
  };
}

function merge(data: IOrbelData, brandId: string, response: BrandOrbelData): IOrbelData {
  const { deliveryAddresses, pickupStores, ...selected } = response;
  const defined = Object.fromEntries(Object.entries(selected).filter(([, value]) => value !== undefined));
  return {
    ...data,
    ...defined,
    destinationType: response.destinationType,
    deliveryAddresses: { ...data.deliveryAddresses, [brandId]: deliveryAddresses },
    pickupStores: { ...data.pickupStores, [brandId]: pickupStores },
  };
}

type MetricEvent = ReturnType<SdkTools['metrics']['start']>;

/** Dashboards search for this fixed message, so the original error goes into a field of its own. */
const describeFailure = (event: MetricEvent, message: string) => ({
  mapMessage(orbelRawError: string) {
    event.addRawData({ orbelRawError });
    return message;
  },
});
