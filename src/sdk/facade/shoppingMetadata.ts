import { isNumber, isRecord, isString } from '~/sdk/model/typeGuards';
import type { SdkTools } from '../config/tools';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '../http/networkClient';
import { messageOf } from '../http/requestError';
import { PUBLISH_SINK_CONFIG } from '../metrics/metricsConstants';
import { fieldsOf, readEach, stringOr } from '../model/reading';
import type { ShoppingBrand, ShoppingMetadata } from '../model/shopping';
import { type ShoppingMetadataState, storeShoppingMetadata } from '../state/shoppingMetadata';
import { fetchJsonWithMetrics } from './fetchJsonWithMetrics';

type Dispatch = (action: ReturnType<typeof storeShoppingMetadata>) => unknown;
type GetState = () => { readonly shoppingMetadata: ShoppingMetadataState };

/** Sends requests to the marketplace's own site, which identifies the customer by cookies. */
export class BaseKorrinRestService {
  constructor(
    private readonly tools: SdkTools,
    private readonly siteUrl: string,
  ) {}

  get(path: string, metricName: string): Promise<unknown> {
    const headers = { Accept: CONTENT_TYPE.APP_JSON, [CONTENT_TYPE_HEADER]: CONTENT_TYPE.APP_JSON };
    return fetchJsonWithMetrics(this.tools, {
      label: 'KorrinClient',
      url: `${this.siteUrl}/rodidireraz${path}`,
      prepare: async () => ({ headers, credentials: 'include' }),
      counterName: metricName,
      recorder: this.tools.metrics.start(metricName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL),
    });
  }
}

/** Supplies the grocery brands of the marketplace, cached in the state until they expire or the marketplace changes. */
export class KorrinRestService {
  private readonly baseService: BaseKorrinRestService;

  constructor(
    private readonly tools: SdkTools,
    private readonly siteUrl: string,
  ) {
    this.baseService = new BaseKorrinRestService(tools, siteUrl);
  }

  async getShoppingMetadata(
    dispatch: Dispatch,
    getState: GetState,
    brandTypes: readonly string[] = [],
  ): Promise<readonly ShoppingMetadata[]> {
    const { shoppingMetadataList: cached, siteUrl } = getState().shoppingMetadata;
    if (siteUrl === this.siteUrl && cached[0] && cached[0].expireTime > this.tools.clock.now()) return cached;

    const recorder = this.tools.metrics.start('getShoppingMetadata', PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    const types = brandTypes.join(',');
    try {
      const path = `/sp/get-shopping-metadata${types && `?brandTypes=${types}`}`;
      const response = await this.baseService.get(path, 'BaseKorrinRestService_getShoppingMetadata');
      const list = readEach(response, readShoppingMetadata);
      recorder.recordSuccess().catch(() => undefined);
      dispatch(storeShoppingMetadata(list, this.siteUrl));
      return list;
    } catch (error) {
      recorder.recordFailure(messageOf(error)).catch(() => undefined);
      throw new Error(`KorrinRestService#getShoppingMetadata failure when calling brandTypes ${types}`);
    }
  }
}

function readShoppingMetadata(value: unknown): ShoppingMetadata | undefined {
  if (!isRecord(value) || !isString(value.brandType)) return undefined;
  const { brandType, brandList, expireTime } = value;
  return { brandType, brandList: readEach(brandList, readBrand), expireTime: readTime(expireTime) };
}

function readBrand(value: unknown): ShoppingBrand | undefined {
  const { brandId, logoUrl, navStoreName, roles } = fieldsOf(value);
  if (!isString(brandId)) return undefined;
  return {
    id: brandId,
    image: stringOr(logoUrl, ''),
    contextName: stringOr(navStoreName, ''),
    brandRoles: readEach(roles, (role) => stringOr(role, undefined)),
  };
}

/** An unreadable time becomes 0: the entry has expired, and the next call fetches again. */
const readTime = (value: unknown): number => (isNumber(value) ? value : Date.parse(stringOr(value, '')) || 0);
