/** Lists the optional attributes of lists and items that our requests to the v2 API ask for. */
import type { SdkTools } from '~/sdk/config/tools';
import { itemAttributesToProject } from '~/sdk/model/itemAttributes';

type Host = Pick<SdkTools, 'modules'>;

export const NORRA_SHOPPING_LIST_CLIENT_ID = 'norra_shopping_list';
const clientId = NORRA_SHOPPING_LIST_CLIENT_ID;

const FIRST_PAGE_SIZE = 50;

export async function getPaginatedItemsRequestParamsForAppInit(host: Host) {
  const { marketplaceId, locale } = await marketplaceOf(host);
  return {
    queryParameters: { limit: FIRST_PAGE_SIZE },
    requestBodyParams: {
      itemAttributesToProject,
      itemAttributesToAggregate: [
        { type: 'categorization' },
        ...(marketplaceId ? [{ type: 'speakerInfo', marketplaceId }] : []),
      ],
      listAttributesToAggregate: [
        { type: 'listCategories' },
        ...(marketplaceId ? [{ type: 'shareableInfo', clientId, marketplaceId }] : []),
        ...(marketplaceId && locale ? [{ type: 'keywordRecommendations', clientId, marketplaceId, locale }] : []),
      ],
    },
  };
}

export async function getListsRequestConfig(host: Host) {
  const { marketplaceId } = await marketplaceOf(host);
  return {
    listAttributesToAggregate: [
      { type: 'listCategories' },
      { type: 'categoryOverride' },
      ...(marketplaceId ? [{ type: 'shareableInfo', clientId, marketplaceId }] : []),
    ],
  };
}

/** The service expects the marketplace's id as the locale. */
async function marketplaceOf({ modules }: Host) {
  const { obfuscatedId, id } = await modules.getLocalizationModuleService().getMarketplaceInfoAsync();
  return { marketplaceId: obfuscatedId, locale: id };
}
