import { useRef } from 'react';
import { type StyleProp, TouchableOpacity, type View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { shareList } from '~/actions/sharing/shareList';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID } from '~/state/tooltipInfo';
import { buttonLabel } from '~/uikit/accessibilityLabels';
import { useAppDispatch } from '~/uikit/appStore';
import { ImageIcon } from '~/uikit/ImageIcon';
import { Tip } from '~/uikit/Tip';
import { TESTID } from '~/uikit/testIds';

/** The share button of the header, where sharing is offered. */
export function ShareIconWrapper({ style }: { style: StyleProp<ViewStyle> }) {
  const dispatch = useAppDispatch();
  const button = useRef<View>(null);
  const isShareEnabled = useSelector((state: IAppState) => featureStore().isShareEnabled(state));
  if (!isShareEnabled) return null;
  const share = () => void dispatch(shareList());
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
