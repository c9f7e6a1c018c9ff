import { TouchableOpacity } from 'react-native';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { getLocalizedConstants } from '~/resources/constants';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import { buttonLabel } from '~/uikit/accessibilityLabels';
import { useAppDispatch } from '~/uikit/appStore';
import { Ellipse } from '~/uikit/Ellipse';
import { TESTID } from '~/uikit/testIds';
import { enableBottomSheet } from '../menu/enableBottomSheet';
import { mainPageHeaderStyles } from './mainPageHeaderStyles';

/** Opens the list menu. */
export function MoreOptions() {
  const dispatch = useAppDispatch();
  return (
    <TouchableOpacity
      style={mainPageHeaderStyles().moreOptions}
      accessibilityRole="button"
      accessibilityLabel={buttonLabel(getLocalizedConstants().THREE_BULLETS)}
      testID={TESTID.BOTTOM_SHEET_TRIGGER}
      onPress={() => {
        dispatch(enableBottomSheet());
        dispatch(recordSdkEvent(EVENT.CLICK_HEADER_ELLIPSE_BUTTON, PUBLISH_SINK_CONFIG.QUARN_ONLY));
      }}
    >
      <Ellipse />
    </TouchableOpacity>
  );
}
