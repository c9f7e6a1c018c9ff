import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { useAppDispatch } from '~/ui/kit/appStore';
import { RowSwipeContext } from '~/ui/kit/intendedTaps';
import { TESTID } from '~/ui/kit/testIds';
import { DealBadge } from './DealBadge';
import { RowBox } from './RowBox';
import { deleteItem } from './rowActions';
import { MovingRow } from './rowMotion';
import type { RowFrameProps } from './SwipeableListRow';
import { SwipeButton } from './SwipeButton';
import { useSwipe } from './useSwipe';

export type DragState = 'DRAG_START' | 'DRAGGING';

/** A row as a card. A tap opens its menu; a swipe uncovers the check mark or the delete button below it. */
export function CardBasedRow(props: RowFrameProps & { dragState?: DragState }) {
  const { item, config, motion, checkOff, dragState, children } = props;
  const { width } = useWindowDimensions();
  const { gestures, rowSwipe, areActionsVisible } = useSwipe(motion, {
    // Beyond this range, the colors of both actions would show.
    range: { min: -width / 4, max: item.completed ? 0 : width / 1.6, isStrict: true },
    buttonWidth: width / 4,
    exitDistance: width / 1.6,
    onCheckOff: (hideRow, showRow) => checkOff('swipe', hideRow, showRow),
  });
  return (
    <RowBox name={item.value} style={styles().container} testID={TESTID.CARD_BASED_ROW}>
      {areActionsVisible && <SwipeActions item={item} />}
      <MovingRow
        motion={motion}
        gestures={config.isSwipeToDeleteEnabled ? gestures : undefined}
        style={[styles().card, dragState && dragStyles[dragState]]}
        testID={item.value + TESTID.ROW}
      >
        <RowSwipeContext value={rowSwipe}>{children}</RowSwipeContext>
        <DealBadge item={item} config={config} />
      </MovingRow>
    </RowBox>
  );
}

function SwipeActions({ item }: { item: DisplayItem }) {
  const dispatch = useAppDispatch();
  const { DELETE, ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE } = getLocalizedConstants();
  const { getImageUri } = getImageManager();
  return (
    <View style={styles().actions}>
      <View style={styles().checkMark} testID={item.id + TESTID.ROW_SWIPE_RIGHT}>
        {!item.completed && <Image source={{ uri: getImageUri('CHECK_MARK') }} style={styles().mark} />}
      </View>
      <SwipeButton
        icon="DELETE_ICON_V2"
        accessibilityLabel={[DELETE, ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE].join('. ')}
        testID={item.id + TESTID.ROW_SWIPE_LEFT}
        style={styles().deleteMark}
        iconStyle={styles().mark}
        onButtonPress={() => {
          dispatch(deleteItem(item, 'swipe')).catch(() => undefined);
        }}
      />
    </View>
  );
}

const styles = themed((theme) => ({
  container: { marginTop: 5, marginHorizontal: 10 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 57,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: theme.borderColor,
    borderRadius: 8,
    backgroundColor: theme.backgroundColor,
    boxShadow: `0 1px 3px ${theme.shadowColor}`,
  },
  actions: { ...StyleSheet.absoluteFill, flexDirection: 'row', overflow: 'hidden', borderRadius: 8 },
  checkMark: { width: '70%', justifyContent: 'center', paddingStart: 20, backgroundColor: '#EFF7F9' },
  deleteMark: { width: '30%', justifyContent: 'flex-end', paddingEnd: 20, backgroundColor: '#F9EFEF' },
  mark: { width: 26, height: 26 },
}));

const dragged = { borderWidth: 1, borderColor: '#007185', backgroundColor: '#EDFDFF' };
const dragStyles = StyleSheet.create({
  DRAG_START: { ...dragged, boxShadow: '0 2px 5px rgba(0, 0, 0, 0.5)' },
  DRAGGING: { ...dragged, boxShadow: '0 4px 10px rgba(0, 0, 0, 0.8)' },
});
