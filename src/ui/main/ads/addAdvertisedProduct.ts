import { withErrorHandling } from '~/actions/fetch/rejection';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { EVENT } from '~/sdk/model/events';
import { currentListIdSelector } from '~/sdk/state/list';
import { createSameCustomerCheck } from '~/state/auth';
import type { AdMessage } from './adPage';

export const addAdvertisedProduct =
  ({ csin, keyword }: NonNullable<AdMessage['product']>, creativeId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi, modules }) => {
    const state = getState();
    const isSameCustomer = createSameCustomerCheck(getState);
    const localization = modules.getLocalizationModuleService();
    const { obfuscatedId: marketplaceId } = await localization.getMarketplaceInfoAsync();
    if (!isSameCustomer()) return;
    const item = {
      csin,
      marketplaceId,
      locale: localization.currentLocale,
      norraListType: 'SHOP',
      itemType: 'CSIN',
      itemName: keyword,
    } as const;
    const addition = listApi.createListItemBatchV2Async(
      { requestBodyParams: { items: [item] } },
      currentListIdSelector(state),
      EVENT.ADD_ITEM,
      { clickEventType: `Ads_cta_${creativeId}` },
      false,
      featureStore().isQuantityFeatureEnabled(state),
    );
    await withErrorHandling(dispatch, addition);
  };
