import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { onClickShopOnCorvane } from '~/actions/navigation';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { ListItem } from '~/sdk/model/lists';
import { CLICK_EVENT_TYPE } from '~/state/metrics/events';
import { itemIndex } from '../rows/rowActions';

/** Records a choice in the item menu. */
export const recordItemEvent =
  (
    eventName: string,
    item: ListItem,
    clickEventType: string = CLICK_EVENT_TYPE.BOTTOM_SHEET,
    userFeedbackType?: string,
  ): AppThunk =>
  (dispatch, getState) =>
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => {
        event.addItemProperties(item, getState()).addRawData({ clickEventType });
        if (userFeedbackType) event.addUserFeedbackType(userFeedbackType);
      }),
    );

export const shopOnCorvane =
  (item: ListItem): AppThunk =>
  (dispatch, getState) =>
    dispatch(onClickShopOnCorvane(item, itemIndex(getState(), item)));
