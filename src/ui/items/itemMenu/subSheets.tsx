import type { DisplayItem } from '~/lists/displayItem';
import { EVENT } from '~/state/metrics/events';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { InStoreNegativeFeedbackBottomSheet } from './InStoreNegativeFeedbackBottomSheet';
import { MoveItemCategoryBottomSheet } from './MoveItemCategoryBottomSheet';
import { MoveToAnotherListBottomSheet } from './MoveToAnotherListBottomSheet';

/** Reopens the menu, with the customer's choice in the sheet that replaced it. */
export type OnRenderItemMenu = (next?: { negativeFeedbackSelected: boolean }) => void;

const initialPosition = 0.5;

export const openCategorySheet = (item: DisplayItem, onRenderItemMenu: OnRenderItemMenu) =>
  bottomSheetManager.renderBottomSheet(
    <MoveItemCategoryBottomSheet item={item} onRenderItemMenu={onRenderItemMenu} />,
    { ingressType: 'moveCategory', initialPosition },
  );

export const openMoveToListSheet = (item: DisplayItem, onRenderItemMenu: OnRenderItemMenu) =>
  bottomSheetManager.renderBottomSheet(
    <MoveToAnotherListBottomSheet item={item} onRenderItemMenu={onRenderItemMenu} />,
    { ingressType: EVENT.MOVE_TO_ANOTHER_LIST, initialPosition },
  );

export const openFeedbackSheet = (item: DisplayItem, brandId: string | undefined, onRenderItemMenu: OnRenderItemMenu) =>
  bottomSheetManager.renderBottomSheet(
    <InStoreNegativeFeedbackBottomSheet item={item} brandId={brandId} onRenderItemMenu={onRenderItemMenu} />,
    { ingressType: 'giveFeedback', initialPosition },
  );
