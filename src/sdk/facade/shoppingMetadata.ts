import type { SdkTools } from '../config/tools';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '../http/networkClient';
import { messageOf } from '../http/requestError';
import { PUBLISH_SINK_CONFIG } from '../metrics/metricsConstants';
import { fieldsOf, readEach, textOr } from '../model/reading';
import { isNumber, isRecord, isText } from '../model/shapes';
import type { ShoppingBrand, ShoppingMetadata } from '../model/shopping';
import { type ShoppingMetadataState, storeShoppingMetadata } from '../state/shoppingMetadata';
import { measuredFetch } from './measuredFetch';

type Dispatch = (action: ReturnType<typeof storeShoppingMetadata>) => unknown;
type GetState = () => { readonly shoppingMetadata: ShoppingMetadataState };

/** Asks the marketplace's own site, which knows the customer by the site's cookies. */
export class BaseKorrinRestService {
  constructor(
    private readonly tools: SdkTools,
    private readonly siteUrl: string,
  ) {}

  get(path: string, metricName: string): Promise<unknown> {
    const headers = { Accept: CONTENT_TYPE.APP_JSON, [CONTENT_TYPE_HEADER]: CONTENT_TYPE.APP_JSON };
    return measuredFetch(this.tools, {
      label: 'KorrinClient',
      url: `${this.siteUrl}/rodidireraz${path}`,
      prepare: async () => ({ headers, credentials: 'include' }),
      counterName: metricName,
      recorder: this.tools.metrics.start(metricName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL),
    });
  }
}

/** The grocery brands of the marketplace. The state keeps them until they run out. */
export class KorrinRestService {
  private readonly baseService: BaseKorrinRestService;

  constructor(
    private readonly tools: SdkTools,
    siteUrl: string,
  ) {
    this.baseService = new BaseKorrinRestService(tools, siteUrl);
  }

  async getShoppingMetadata(
    dispatch: Dispatch,
    getState: GetState,
    brandTypes: readonly string[] = [],
  ): Promise<readonly ShoppingMetadata[]> {
    const { shoppingMetadataList: held } = getState().shoppingMetadata;
    if (held[0] && held[0].expireTime > this.tools.clock.now()) return held;

    const recorder = this.tools.metrics.start('getShoppingMetadata', PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    const types = brandTypes.join(',');
    try {
      const path = `/sp/get-shopping-metadata${types && `?brandTypes=${types}`}`;
      const answer = await this.baseService.get(path, 'BaseKorrinRestService_getShoppingMetadata');
      const list = readEach(answer, readShoppingMetadata);
      recorder.recordSuccess().catch(() => undefined);
      dispatch(storeShoppingMetadata(list));
      return list;
    } catch (error) {
      recorder.recordFailure(messageOf(error)).catch(() => undefined);
      throw new Error(`KorrinRestService#getShoppingMetadata failure when calling brandTypes ${types}`);
    }
  }
}

function readShoppingMetadata(value: unknown): ShoppingMetadata | undefined {
  if (!isRecord(value) || !isText(value.brandType)) return undefined;
  const { brandType, brandList, expireTime } = value;
  return { brandType, brandList: readEach(brandList, readBrand), expireTime: readTime(expireTime) };
}

function readBrand(value: unknown): ShoppingBrand | undefined {
  const { brandId, logoUrl, navStoreName, roles } = fieldsOf(value);
  if (!isText(brandId)) return undefined;
  return {
    id: brandId,
    image: textOr(logoUrl, ''),
    contextName: textOr(navStoreName, ''),
    brandRoles: readEach(roles, (role) => textOr(role, undefined)),
  };
}

/** Entries with a time that cannot be read have run out already: the next call asks again. */
const readTime = (value: unknown): number => (isNumber(value) ? value : Date.parse(textOr(value, '')) || 0);
