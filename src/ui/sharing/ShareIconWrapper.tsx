import { useEffect, useRef } from 'react';
import { type StyleProp, TouchableOpacity, type View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { shareList } from '~/actions/sharing/shareList';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { currentListSelector } from '~/sdk/state/list';
import { shouldShowFtuxV2PageSelector } from '~/selectors/ftux';
import { shareListBannerMessageSelector } from '~/selectors/shareListBanner';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID } from '~/state/tooltipInfo';
import { qvxMarketingIngressTypeSelector, updateQVXMarketingState, updateShareListState } from '~/state/uiState';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { useAppStore } from '~/ui/kit/appStore';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { TESTID } from '~/ui/kit/testIds';
import { Tip } from '~/ui/kit/tips/Tip';
import { useSingleTap } from '~/ui/kit/useSingleTap';
import { openSharingSheet, openSheetForMarketing } from './openSharingSheet';
import { showSharingBanner } from './sharingBanner';
import { useLostListMessage } from './useLostListMessage';

type Props = {
  style: StyleProp<ViewStyle>;
  /** The height of the page's top bar, which banners must not cover. */
  bannerPaddingTopOffset: number;
};

/** The share button of the header. Renders nothing if sharing is disabled. */
export function ShareIconWrapper({ style, bannerPaddingTopOffset }: Props) {
  const { dispatch, getState } = useAppStore();
  const button = useRef<View>(null);
  const isShareEnabled = useSelector((state: IAppState) => featureStore().isShareEnabled(state));
  useSharingDeepLinks(bannerPaddingTopOffset);
  useLostListMessage(bannerPaddingTopOffset);
  const shareAsText = useSingleTap(() => void dispatch(shareList()));
  if (!isShareEnabled) return null;
  const share = () => {
    if (featureStore().isSharingListWithLinkEnabledSelector(getState())) {
      dispatch(openSharingSheet(bannerPaddingTopOffset));
    } else shareAsText();
  };
  return (
    <>
      <TouchableOpacity
        ref={button}
        style={style}
        accessibilityRole="button"
        accessibilityLabel={buttonLabel(getLocalizedConstants().SHARE)}
        testID={TESTID.SHARE_LIST_BUTTON}
        onPress={share}
      >
        <ImageIcon image="SHARE_ICON" />
      </TouchableOpacity>
      <Tip staticId={TOOLTIP_TARGET_ID.SHARE_ICON} anchor={button} onPress={share} tooltipDismissAction={share} />
    </>
  );
}

/** Handles deep links: shows the outcome of joining a list, and opens the sharing sheet for a marketing link. */
function useSharingDeepLinks(bannerPaddingTopOffset: number): void {
  const { dispatch, getState } = useAppStore();
  const message = useSelector(shareListBannerMessageSelector);
  useEffect(() => {
    if (!message) return;
    showSharingBanner(message, 10);
    dispatch(updateShareListState(''));
  }, [dispatch, message]);

  // Wait for a list: on a new phone, the page appears before its lists, and the sheet needs the list's links.
  const hasList = useSelector((state: IAppState) => currentListSelector(state) !== undefined);
  useEffect(() => {
    const state = getState();
    const ingress = qvxMarketingIngressTypeSelector(state);
    if (message || !hasList || !ingress) return;
    if (!featureStore().isQVXMarketingEnabledSelector(state) || shouldShowFtuxV2PageSelector(state)) return;
    dispatch(openSheetForMarketing(bannerPaddingTopOffset, ingress));
    dispatch(updateQVXMarketingState());
  }, [dispatch, getState, message, hasList, bannerPaddingTopOffset]);
}
