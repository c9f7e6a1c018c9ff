import { memo, useState } from 'react';
import type { PressableProps } from 'react-native';
import { useSelector } from 'react-redux';
import type { DisplayItem } from '~/lists/displayItem';
import { useItemMenu } from '~/ui/items/itemMenu/itemMenu';
import { CardBasedRow, type DragState } from './CardBasedRow';
import { RowItem } from './RowItem';
import { rowConfigSelector } from './rowConfig';
import { createRowMotion } from './rowMotion';
import { SwipeableListRow } from './SwipeableListRow';
import { type CheckOff, useCheckOff } from './useCheckOff';

type Props = {
  item: DisplayItem;
  /** Set if the list's rows can be dragged. */
  onDragStart?: PressableProps['onLongPress'];
  dragState?: DragState;
};

/** A row of the list. To re-render only when its own item changes, it reads everything else on a tap. */
export const ListItemsRow = memo(function ListItemsRow(props: Props) {
  // Remount the row when its item is completed or restored: it is still faded or swiped out.
  return <Row key={props.item.completed ? 'completed' : 'open'} {...props} />;
});

function Row({ item, onDragStart, dragState }: Props) {
  const config = useSelector(rowConfigSelector);
  const [motion] = useState(createRowMotion);
  const [isLeaving, setIsLeaving] = useState(false);
  const completeOrRestore = useCheckOff(item);
  const menu = useItemMenu();

  const checkOff: CheckOff = (clickEventType, hideRow, showRow) => {
    setIsLeaving(true);
    completeOrRestore(clickEventType, hideRow, () => {
      setIsLeaving(false);
      showRow();
    });
  };

  const Frame = config.isListItemCardDesignEnabled ? CardBasedRow : SwipeableListRow;
  return (
    <Frame
      item={item}
      config={config}
      motion={motion}
      checkOff={checkOff}
      openMenu={() => menu.open(item)}
      dragState={dragState}
      isLeaving={isLeaving}
    >
      <RowItem
        item={item}
        config={config}
        openMenu={() => menu.open(item, 'item')}
        onLongPress={onDragStart}
        isLeaving={isLeaving}
        onCheckboxPress={() =>
          checkOff(
            'checkbox',
            (onHidden) => motion.fade(0, onHidden),
            () => motion.fade(1),
          )
        }
      />
    </Frame>
  );
}
