import { useState } from 'react';
import { useSelector } from 'react-redux';
import { FTUX_SEGMENTS_ID, getContentId, onDismissFtux, onFinishedFtux, onSkipFtux } from '~/actions/tour/ftux';
import { featureStore } from '~/core/features/current';
import type { ImageKey } from '~/resources/imageTypes';
import { isTourOnSelector, shouldShowFtuxV2PageSelector } from '~/selectors/ftux';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { onLoadAddItemView } from '~/state/uiState';
import { renderAddItemView } from '~/ui/items/addItem/renderAddItemView';
import { useAppDispatch, useAppStore, useServices } from '~/ui/kit/appStore';
import { useRunAfterClose } from '~/ui/kit/useRunAfterClose';
import { FtuxFullPage } from './FtuxFullPage';
import { usePreloadImages } from './usePreloadImages';
import { useTourDecision } from './useTourDecision';

const fullPageImageKeyList: readonly ImageKey[] = ['FTUX_V2_FIRST_IMAGE', 'FTUX_V2_SECOND_IMAGE'];
const noImages: readonly ImageKey[] = [];

/** The tour for new customers, and for those who return after a long time. Usually renders nothing. */
export function Ftux({ appMountTime }: { appMountTime?: number | undefined }) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { clock } = useServices();
  const [startTime] = useState(() => clock.now());
  const areImagesReady = usePreloadImages({
    images: useSelector(isTourOnSelector) ? fullPageImageKeyList : noImages,
    eventName: EVENT.DOWNLOAD_FTUX_V2_IMAGE,
    onFailure: () => dispatch(onSkipFtux(shouldShowFtuxV2PageSelector(getState()))),
  });
  const segment = useTourDecision({ areImagesReady, startTime, appMountTime: appMountTime ?? startTime });
  const runAfterClose = useRunAfterClose(segment !== undefined);
  if (!segment) return null;

  function finish() {
    const contentId = getContentId(FTUX_SEGMENTS_ID.ALL, 2);
    const shouldContinue = shouldContinueInAddItemView(getState());
    dispatch(onFinishedFtux({ clickEventType: EVENT.CLICK_FTUX_NEXT_BUTTON, contentId, startTime }, !shouldContinue));
    if (!shouldContinue) return;
    dispatch(onLoadAddItemView());
    runAfterClose(() => dispatch(renderAddItemView(onAddItemViewClosed)));
  }
  const onAddItemViewClosed = () => {
    const clickEventType = EVENT.CLICK_ADD_ITEM_AFFORDANCE_DONE_BUTTON;
    dispatch(onFinishedFtux({ clickEventType, contentId: ADD_ITEM_AFFORDANCE_PAGE, startTime }));
  };
  return (
    <FtuxFullPage
      onFinish={finish}
      onDismiss={(page) =>
        dispatch(onDismissFtux({ clickEventType: 'CLOSE_DISMISS', contentId: getContentId(segment, page), startTime }))
      }
    />
  );
}

const ADD_ITEM_AFFORDANCE_PAGE = 'Add_item_affordance_page';

/** Whether the tour continues in the add-item view, where the customer adds the first items. */
const shouldContinueInAddItemView = (state: IAppState) =>
  featureStore().isFTUXV2ShowingAddItemAffordanceWithoutTooltipForFullPage(state) ||
  featureStore().isFTUXV2ShowingAddItemAffordanceWithTooltip(state);
