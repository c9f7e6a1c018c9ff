import { type StyleProp, TouchableOpacity, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { openShareSheet } from '~/platform/shareSheet';
import { getLocalizedConstants } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import { buttonLabel } from '~/uikit/accessibilityLabels';
import { useAppDispatch } from '~/uikit/appStore';
import { ImageIcon } from '~/uikit/ImageIcon';
import { TESTID } from '~/uikit/testIds';
import { shareList } from './shareList';

/** The share button of the header, where sharing is offered. */
export function ShareIconWrapper({ style }: { style: StyleProp<ViewStyle> }) {
  const dispatch = useAppDispatch();
  const isShareEnabled = useSelector((state: IAppState) => featureStore().isShareEnabled(state));
  if (!isShareEnabled) return null;
  return (
    <TouchableOpacity
      style={style}
      accessibilityRole="button"
      accessibilityLabel={buttonLabel(getLocalizedConstants().SHARE)}
      testID={TESTID.SHARE_LIST_BUTTON}
      onPress={() => void dispatch(shareList(openShareSheet))}
    >
      <ImageIcon image="SHARE_ICON" />
    </TouchableOpacity>
  );
}
