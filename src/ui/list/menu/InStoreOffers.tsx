import { ComponentInjector } from '~/ui/main/registry/ComponentInjector';
import { useAppStore } from '~/uikit/appStore';
import { itemIndex } from '../rows/rowActions';
import type { MenuRowProps } from './menuRowViews';
import { showFeedback } from './subSheets';

/** What the chosen store has for the item, and whether the customer found it there. */
export function InStoreOffers({ item, context, negativeFeedbackSelected, onRenderItemMenu }: MenuRowProps) {
  const index = itemIndex(useAppStore().getState(), item);
  const { brandId } = context;
  const recommendedCSINItemList = item.productRecommendationList ?? [];
  const onPressGiveFeedback = () => showFeedback(item, onRenderItemMenu);
  return (
    <>
      <ComponentInjector
        inject={{
          name: 'InstoreRecommendationCarousel',
          passThroughProps: { item, itemIndex: index, recommendedCSINItemList, brandId },
        }}
      />
      <ComponentInjector
        inject={{
          name: 'InStoreFeedbackBottomSheetRow',
          passThroughProps: { item, itemIndex: index, onPressGiveFeedback, negativeFeedbackSelected },
        }}
      />
    </>
  );
}
