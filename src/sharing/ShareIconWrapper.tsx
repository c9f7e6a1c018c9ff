import { TouchableOpacity } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { openShareSheet } from '~/platform/shareSheet';
import { getLocalizedConstants } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import { headerIconTop, mainPageHeaderStyles } from '~/ui/main/header/mainPageHeaderStyles';
import { buttonLabel } from '~/uikit/accessibilityLabels';
import { useAppDispatch } from '~/uikit/appStore';
import { ImageIcon } from '~/uikit/ImageIcon';
import { TESTID } from '~/uikit/testIds';
import { shareList } from './shareList';

/** The share button of the header, where sharing is offered. */
export function ShareIconWrapper() {
  const dispatch = useAppDispatch();
  const isShareEnabled = useSelector((state: IAppState) => featureStore().isShareEnabled(state));
  const top = useSelector(headerIconTop);
  if (!isShareEnabled) return null;
  const styles = mainPageHeaderStyles();
  return (
    <TouchableOpacity
      style={[styles.share, styles[top]]}
      accessibilityRole="button"
      accessibilityLabel={buttonLabel(getLocalizedConstants().SHARE)}
      testID={TESTID.SHARE_LIST_BUTTON}
      onPress={() => void dispatch(shareList(openShareSheet))}
    >
      <ImageIcon image="SHARE_ICON" />
    </TouchableOpacity>
  );
}
