/** Completes what the customer types: with the marketplace's service, or with the keywords on this device. */
import type { ApplicationContext } from '~/core/context/applicationContext';
import { featureStore } from '~/core/features/current';
import { getLocalizationManager } from '~/resources/current';
import type { SdkTools } from '~/sdk/config/tools';
import { DefaultListSDKDataService } from '~/sdk/http/dataService';
import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { toQueryString } from '~/sdk/services/baseService';
import { memoize } from '~/selectors/suggestions/memoize';
import { searchPrefixStringAsync } from '~/selectors/suggestions/searchKeywords';
import { createSameCustomerCheck } from '~/state/auth';
import type { IAppState } from '~/state/state';

export type KeywordSuggestion = {
  readonly keyword: string;
  /** Position in the response. */
  readonly index: number;
  readonly category?: string | undefined;
  /** Whether the service has corrected the spelling. */
  readonly spellCorrected: boolean;
};
type Suggestions = readonly KeywordSuggestion[];

type Dependencies = Pick<SdkTools, 'modules' | 'kova' | 'networkClient'> & {
  applicationContext: Pick<ApplicationContext, 'getSessionInfo'>;
  getState(): IAppState;
};

export type AutoCompleteService = ReturnType<typeof createAutoCompleteService>;

export function createAutoCompleteService({
  modules,
  kova,
  networkClient,
  applicationContext,
  getState,
}: Dependencies) {
  const dataService = new DefaultListSDKDataService(networkClient);
  const getSearchSuggestions = memoize(searchPrefixStringAsync);

  async function fetchRemoteSuggestions(text: string): Promise<Suggestions> {
    const counter = kova.start('auto_complete_v2');
    const isSameCustomer = createSameCustomerCheck(getState);
    const { obfuscatedId } = await modules.getLocalizationModuleService().getMarketplaceInfoAsync();
    const query = toQueryString({
      mid: obfuscatedId,
      alias: 'grocery',
      'client-id': `NorraShoppingList_${modules.getAppInfoService().APP_NAME}`,
      prefix: text,
      'session-id': applicationContext.getSessionInfo().sessionId,
      'site-variant': 'desktop',
      suggestionTypes: 'keyword',
      'customer-id': await modules.getAuthService().getDirectedIdAsync(),
      lop: getLocalizationManager().getCurrentLocale(),
      limit: 10,
    });
    const url = (await getQ8BaseUrl()) + query;
    if (!isSameCustomer()) return [];
    const { body } = await dataService.get(url, { headers: {} }, counter);
    return readSuggestions(fieldsOf(body).suggestions);
  }

  /** The service has a host of its own next to the marketplace's. */
  async function getQ8BaseUrl(): Promise<string> {
    const site = await modules.getSDKConfig().getCorvaneBaseUrl();
    return `${site.replace('www', 'completion')}/api/2017/suggestions`;
  }

  const searchSuggestions = async (text: string) => readSuggestions(await getSearchSuggestions(text));

  return {
    /** Falls back to the keywords on this device if the service fails. */
    getSuggestions(text: string): Promise<Suggestions> {
      const isServiceAsked = featureStore().isAutoCompleteV2EnabledForAddItemAffordance(getState());
      return isServiceAsked
        ? fetchRemoteSuggestions(text).catch(() => searchSuggestions(text))
        : searchSuggestions(text);
    },
  };
}

/**
 * The service calls the name `value`, the local search `keyword`. Skips entries without a name, which would add an item
 * without a name.
 */
function readSuggestions(response: unknown): Suggestions {
  if (!Array.isArray(response)) return [];
  return response.flatMap((element: unknown, index) => {
    const { value, keyword, category, spellCorrected } = fieldsOf(element);
    const name = stringOr(value, '') || stringOr(keyword, '');
    if (name.trim() === '') return [];
    const isCorrected = spellCorrected === true;
    return [{ keyword: name, index, category: stringOr(category, undefined), spellCorrected: isCorrected }];
  });
}
