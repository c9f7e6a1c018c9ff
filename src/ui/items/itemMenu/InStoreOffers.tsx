import { useAppStore } from '~/ui/kit/appStore';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { itemIndex } from '../rows/rowActions';
import type { MenuRowProps } from './menuRowViews';
import { openFeedbackSheet } from './subSheets';

/** The selected store's products for an item, and the question whether the customer found the item there. */
export function InStoreOffers({ item, context, negativeFeedbackSelected, onRenderItemMenu }: MenuRowProps) {
  const index = itemIndex(useAppStore().getState(), item);
  const { brandId } = context;
  const recommendedCSINItemList = item.productRecommendationList ?? [];
  const onPressGiveFeedback = () => openFeedbackSheet(item, brandId, onRenderItemMenu);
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
