import { expect, test } from 'vitest';
import { anItem } from '../../../../dev/listPage';
import { createDragging } from './dragging';
import { getListRows } from './listRows';

test('a held row stays where it is when the list scrolls by itself, and lifting the finger lets go of it', () => {
  const rows = getListRows([{ data: [anItem('Milk'), anItem('Bread')] }], false);
  const [milk] = rows;
  if (!milk) throw new Error('The list is empty');
  const dragging = createDragging({
    canStart: () => true,
    layoutOf: (_, index) => ({ offset: 60 * index, length: 60 }),
    scrollTo() {},
    onDrop: async () => undefined,
  });
  dragging.rowsFor(rows);
  dragging.onTouch(400);
  dragging.start(milk);
  dragging.onScroll(10);
  expect(dragging.stateOf(milk)).toBe('DRAG_START');
  dragging.endUnmoved();
  expect(dragging.isActive()).toBe(false);
});
