import { useAppStore } from '~/ui/kit/appStore';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { itemIndex } from '../rows/rowActions';
import type { MenuRowProps } from './menuRowViews';
import { openFeedbackSheet } from './subSheets';

/** What the chosen store has for the item, and whether the customer found it there. */
export function InStoreOffers({ item, context, negativeFeedbackSelected, onRenderItemMenu }: MenuRowProps) {
  const index = itemIndex(useAppStore().getState(), item);
  const { brandId } = context;
  const recommendedCSINItemList = item.productRecommendationList ?? [];
  const onPressGiveFeedback = () => openFeedbackSheet(item, onRenderItemMenu);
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
