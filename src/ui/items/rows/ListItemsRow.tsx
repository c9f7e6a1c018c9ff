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
import { useCheckOff } from './useCheckOff';

type Props = {
  item: DisplayItem;
  /** Of a list whose rows can be dragged. */
  onDragStart?: PressableProps['onLongPress'];
  dragState?: DragState;
};

/** An item of the list. It draws again only when its own item has changed: the rest it asks for when it is pressed. */
export const ListItemsRow = memo(function ListItemsRow(props: Props) {
  // A row that has gone to the completed ones, or come back, begins anew in its place.
  return <Row key={props.item.completed ? 'completed' : 'open'} {...props} />;
});

function Row({ item, onDragStart, dragState }: Props) {
  const config = useSelector(rowConfigSelector);
  const [motion] = useState(createRowMotion);
  const checkOff = useCheckOff(item);
  const menu = useItemMenu();

  const Frame = config.isListItemCardDesignEnabled ? CardBasedRow : SwipeableListRow;
  return (
    <Frame
      item={item}
      config={config}
      motion={motion}
      checkOff={checkOff}
      openMenu={() => menu.open(item)}
      dragState={dragState}
    >
      <RowItem
        item={item}
        config={config}
        openMenu={() => menu.open(item, 'item')}
        onLongPress={onDragStart}
        onCheckboxPress={(enable) => {
          checkOff(
            'checkbox',
            (onHidden) => motion.fade(0, onHidden),
            () => {
              motion.fade(1);
              enable();
            },
          );
        }}
      />
    </Frame>
  );
}
