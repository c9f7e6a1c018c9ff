import type { ReactNode } from 'react';
import { Pressable, useWindowDimensions, View } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { useAppDispatch } from '~/ui/kit/appStore';
import { clipped } from '~/ui/kit/crossPlatform/clipped';
import { Ellipse } from '~/ui/kit/Ellipse';
import { RowSwipeContext, useIntendedPress } from '~/ui/kit/intendedTaps';
import { TESTID } from '~/ui/kit/testIds';
import { DealBadge } from './DealBadge';
import { RowBox } from './RowBox';
import { deleteItem } from './rowActions';
import type { RowConfig } from './rowConfig';
import { type createRowMotion, MovingRow } from './rowMotion';
import { SwipeButton } from './SwipeButton';
import type { CheckOff } from './useCheckOff';
import { useSwipe } from './useSwipe';

export type RowFrameProps = {
  item: DisplayItem;
  config: RowConfig;
  motion: ReturnType<typeof createRowMotion>;
  checkOff: CheckOff;
  openMenu: () => void;
  /** Whether the row is about to disappear, because its item was completed or restored. */
  isLeaving: boolean;
  children: ReactNode;
};

const deleteWidth = 80;

/** A plain row with a "•••" button for its menu. A swipe completes the item, or uncovers "Delete". */
export function SwipeableListRow({ item, config, motion, checkOff, openMenu, isLeaving, children }: RowFrameProps) {
  const { width } = useWindowDimensions();
  const { gestures, rowSwipe, areActionsVisible } = useSwipe(motion, {
    range: { min: -deleteWidth, max: item.completed ? 0 : width },
    buttonWidth: deleteWidth,
    exitDistance: width,
    onCheckOff: (hideRow, showRow) => checkOff('swipe', hideRow, showRow),
  });
  return (
    <RowBox name={item.value} style={styles().row} testID={item.value + TESTID.ROW}>
      <MovingRow
        motion={motion}
        gestures={config.isSwipeToDeleteEnabled ? gestures : undefined}
        style={styles().content}
      >
        <RowSwipeContext value={rowSwipe}>
          {children}
          <DealBadge item={item} config={config} />
          <ItemMenuButton item={item} isLeaving={isLeaving} onPress={openMenu} />
        </RowSwipeContext>
        {areActionsVisible && <SwipeActions item={item} />}
      </MovingRow>
    </RowBox>
  );
}

type ItemMenuButtonProps = { item: DisplayItem; isLeaving: boolean; onPress: () => void };

function ItemMenuButton({ item, isLeaving, onPress }: ItemMenuButtonProps) {
  return (
    <Pressable
      style={styles().menuButton}
      role="button"
      accessibilityLabel={buttonLabel(getLocalizedConstants().THREE_BULLETS)}
      accessibilityValue={{ text: item.value }}
      testID={item.value + TESTID.ITEM_MENU}
      {...useIntendedPress(onPress, { isLeaving })}
    >
      <Ellipse />
    </Pressable>
  );
}

/** Placed outside the row, one at each end. They move with it. */
function SwipeActions({ item }: { item: DisplayItem }) {
  const dispatch = useAppDispatch();
  return (
    <>
      {!item.completed && (
        <SwipeButton icon="SWIPE_CHECK_OFF_ICON" testID={item.id + TESTID.ROW_SWIPE_RIGHT} style={styles().checkOff} />
      )}
      <View style={styles().delete}>
        <SwipeButton
          icon="DELETE_ICON"
          text={getLocalizedConstants().DELETE}
          testID={item.id + TESTID.ROW_SWIPE_LEFT}
          style={styles().deleteButton}
          textStyle={styles().deleteText}
          onButtonPress={() => {
            dispatch(deleteItem(item, 'swipe')).catch(() => undefined);
          }}
        />
      </View>
    </>
  );
}

const nextToRow = { position: 'absolute', top: 0, bottom: 0, width: '100%' } as const;

const styles = themed((theme) => ({
  row: { ...clipped, backgroundColor: theme.backgroundColor },
  content: { flexDirection: 'row', alignItems: 'center', backgroundColor: theme.backgroundColor },
  menuButton: { alignSelf: 'stretch', width: 50, alignItems: 'center', justifyContent: 'center' },
  checkOff: {
    ...nextToRow,
    end: '100%',
    justifyContent: 'flex-end',
    paddingEnd: 24,
    backgroundColor: theme.leftSwipeBackgroundColor,
  },
  // As wide as the row, which can be pulled further than the button's width.
  delete: {
    ...nextToRow,
    start: '100%',
    backgroundColor: theme.rightSwipeBackgroundColor,
  },
  deleteButton: { flex: 1, width: deleteWidth, justifyContent: 'center' },
  deleteText: { color: theme.rightSwipeTextColor },
}));
