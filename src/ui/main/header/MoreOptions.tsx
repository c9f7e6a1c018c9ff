/*
 * Renders the header's menu button with a tooltip anchored to it. The outer component reads the
 * menu's rows from the store and mounts the inner one only while there is at least one row. The
 * inner one holds the ref that ties the tooltip to the button, and gives both the same handler.
 */
import { useRef } from 'react';
import { TouchableOpacity, type View } from 'react-native';
import { useSelector } from 'react-redux';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { getLocalizedConstants } from '~/resources/constants';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID } from '~/state/tooltipInfo';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { Ellipse } from '~/ui/kit/Ellipse';
import { TESTID } from '~/ui/kit/testIds';
import { Tip } from '~/ui/kit/tips/Tip';
import { enableBottomSheet } from '../listMenu/enableBottomSheet';
import { menuRowsSelector } from '../listMenu/menuRows';
import { mainPageHeaderStyles } from './mainPageHeaderStyles';
import { useProfileFetchingHelper } from './useProfileFetchingHelper';

/** The button for the list menu. Hidden if the menu would be empty. */
export function MoreOptions() {
  // Runs before the visibility check, so the profiles are fetched even if no button is shown.
  useProfileFetchingHelper();
  const { applicationContext } = useServices();
  const isMobileBetaBuild = applicationContext.getAppBuildHelper().isMobileBetaBuild();
  // The selector yields a boolean, so changes to the rows render this again only if the menu
  // becomes empty or stops being empty.
  return useSelector((state: IAppState) => menuRowsSelector(state, isMobileBetaBuild).length > 0) && <MenuButton />;
}

function MenuButton() {
  const dispatch = useAppDispatch();
  const button = useRef<View>(null);
  // Shared by the button, a press on the tooltip and the tooltip's dismissal, so each of them
  // opens the menu and records the same click event.
  const open = () => {
    dispatch(enableBottomSheet());
    dispatch(recordSdkEvent(EVENT.CLICK_HEADER_ELLIPSE_BUTTON, PUBLISH_SINK_CONFIG.QUARN_ONLY));
  };
  return (
    <>
      <TouchableOpacity
        ref={button}
        style={mainPageHeaderStyles().moreOptions}
        accessibilityRole="button"
        accessibilityLabel={buttonLabel(getLocalizedConstants().THREE_BULLETS)}
        testID={TESTID.BOTTOM_SHEET_TRIGGER}
        onPress={open}
      >
        <Ellipse />
      </TouchableOpacity>
      <Tip staticId={TOOLTIP_TARGET_ID.LIST_MENU} anchor={button} onPress={open} tooltipDismissAction={open} />
    </>
  );
}
