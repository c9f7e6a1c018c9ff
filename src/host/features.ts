import type { AbstractFeatureStore, FeatureSelector } from '~/core/features/featureStore';
import { trivexTreatmentSelector } from '~/state/remoteConfig';

const trivexsList = { PILLS_CX_RECOMMENDATIONS: 'GVM_NORRA_SHOPPING_LIST_RECS_PILLS_CX_273140' } as const;

const hasPillsTreatment =
  (...treatments: readonly string[]): FeatureSelector =>
  (state) =>
    treatments.includes(trivexTreatmentSelector(state)?.[trivexsList.PILLS_CX_RECOMMENDATIONS] ?? '');

const on = () => true;
const off = () => false;

/** Features for which the chain overrides the core's defaults. */
export const GVMFeatures = {
  getTrivexList: () => trivexsList,
  isSwipeToDeleteEnabled: on,
  isTreskEnabled: off,
  isTreskIntegrationEnabledSelector: off,
  isFastPathFeatureSupported: off,
  shouldShowTwoColumnsPillsCXForRecommendationsSelector: hasPillsTreatment('T1', 'T2', 'T3', 'T4'),
  shouldShowImagesPillsCXForRecommendationsSelector: hasPillsTreatment('T2', 'T4'),
  shouldShowEndlessScrollCXForRecommendationsSelector: hasPillsTreatment('T3', 'T4'),
  isListItemCardDesignEnabled: off,
  isAddItemButtonRedesignEnabled: off,
  isShopForSectionEnabled: off,
} satisfies Partial<AbstractFeatureStore>;
