import { useMemo } from 'react';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { CLICK_EVENT_TYPE, CLICK_EVENT_TYPE_PREFIX, EVENT } from '~/state/metrics/events';
import { onLoadTopBanner, onUnLoadTopBanner } from '~/state/uiState';
import { useAppDispatch } from '~/ui/kit/appStore';
import { BottomSheet } from '~/ui/kit/sheet/BottomSheet';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';

/** The page's only bottom sheet. Records when it opens and closes. */
export function PageBottomSheet() {
  const dispatch = useAppDispatch();
  const listeners = useMemo(() => {
    const record = (clickEventType: string) =>
      dispatch(
        recordSdkEvent(EVENT.CLICK_TOGGLE_BOTTOM_SHEET, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) =>
          event.addRawData({ clickEventType }),
        ),
      );
    return {
      onHideBottomsheet: bottomSheetManager.onHideBottomsheet,
      onOpened: (ingressType?: string) => record(ingressType ? CLICK_EVENT_TYPE_PREFIX.OPEN + ingressType : ''),
      onClosed: () => record(CLICK_EVENT_TYPE.CLOSE),
      onLoadTopBanner: () => dispatch(onLoadTopBanner()),
      onUnLoadTopBanner: () => dispatch(onUnLoadTopBanner()),
    };
  }, [dispatch]);
  return <BottomSheet ref={bottomSheetManager.setBottomSheetRef} {...listeners} />;
}
