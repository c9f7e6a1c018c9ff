/** The marketplace's address service: the places where a customer can shop, and the one where they do at present. */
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

/** The kind of client, as the service wants it named. */
const deviceType = 'mobileApp';

/** "lost": nobody knows whether the service has heard. */
export type DestinationResult = 'accepted' | 'rejected' | 'failed';

export type OrbelService = ReturnType<typeof createOrbelService>;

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
    const answer = await site.fetchJson('OrbelHttpClient.getAddressSelections', { method: 'GET', path, query });
    return readAddressSelections(answer, isNewSite);
  }

  /** Nothing for a brand that the service does not know. */
  async function getBrandOrbelData(brand: ShoppingBrand): Promise<BrandOrbelData | undefined> {
    if (!brand.contextName) return undefined;
    const event = tools.metrics.start('OrbelService.getBrandOrbelData', PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    event.addRawData({ brandId: brand.id });
    return recordOutcome(
      event,
      async () => readPlaces(await getAddressSelections(brand.contextName), brand.id),
      told(event, `OrbelService.getBrandOrbelData failed with brandId ${brand.id}`),
    );
  }

  /** For all brands of the marketplace. When one of them fails, all do. */
  async function getOrbelData(): Promise<IOrbelData> {
    const event = tools.metrics.start('OrbelService.getOrbelData', PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    return recordOutcome(event, readAllBrands, {
      ...told(event, 'OrbelService.getOrbelData failed'),
      onSuccess: ({ destinationType }) => event.addRawData({ destinationType }),
    });
  }

  async function readAllBrands(): Promise<IOrbelData> {
    const brands = brandsSelector(getState());
    if (!brands) throw new Error('The brands of the marketplace are not known');
    let data: IOrbelData = { deliveryAddresses: {}, pickupStores: {} };
    const add = (brandId: string, answer: BrandOrbelData | undefined) => {
      if (answer) data = merge(data, brandId, answer);
    };
    await Promise.all(brands.map(async (brand) => add(brand.id, await getBrandOrbelData(brand))));
    return data;
  }

  /** Nothing when the service does not answer. */
  async function getLocationLabel(): Promise<IOrbelDestination | undefined> {
    const path = featureStore().shouldCallQuellorForLocationLabel(getState())
      ? '/portal-migration/vq/orbel/get-location-label'
      : '/gp/orbel/get-location-label.html';
    try {
      const answer = await site.fetchJson('OrbelHttpClient.getLocationLabel', { method: 'GET', path });
      const { selectedDestination } = fieldsOf(answer);
      if (!isRecord(selectedDestination)) return undefined;
      const { destinationType, destinationValue } = selectedDestination;
      return { type: stringOr(destinationType, DestinationType.EMPTY), value: stringOr(destinationValue, '') };
    } catch {
      return undefined;
    }
  }

  let lastWrite: Promise<unknown> = Promise.resolve();

  /**
   * The service keeps the place that arrives last, so each write waits for the one before. What waited while another
   * customer signed in would go out with their cookies: it is dropped.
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
    /** Never fails. False when the service has not taken the address, or pickup store, for the customer's present place. */
    setOrbelAddress: async (addressId: string): Promise<boolean> =>
      Boolean(
        await changeDestination('OrbelHttpClient.setOrbelAddress', { locationType: 'ACCOUNT_ADDRESS', addressId }),
      ),
    /** Never fails. */
    async setOrbelZipcode(zipCode: string): Promise<DestinationResult> {
      const place = { locationType: 'LOCATION_INPUT', zipCode };
      const answer = await changeDestination('OrbelHttpClient.setOrbelZipcode', place);
      if (!answer) return 'failed';
      return fieldsOf(answer).isValidAddress === 1 ? 'accepted' : 'rejected';
    },
  };
}

function merge(data: IOrbelData, brandId: string, answer: BrandOrbelData): IOrbelData {
  const { deliveryAddresses, pickupStores, ...selected } = answer;
  const known = Object.fromEntries(Object.entries(selected).filter(([, value]) => value !== undefined));
  return {
    ...data,
    ...known,
    destinationType: answer.destinationType,
    deliveryAddresses: { ...data.deliveryAddresses, [brandId]: deliveryAddresses },
    pickupStores: { ...data.pickupStores, [brandId]: pickupStores },
  };
}

type MetricEvent = ReturnType<SdkTools['metrics']['start']>;

/** The dashboards look for this text; the error is told beside it. */
const told = (event: MetricEvent, failure: string) => ({
  mapMessage(orbelRawError: string) {
    event.addRawData({ orbelRawError });
    return failure;
  },
});
