import { expect, test } from 'vitest';
import { createTestItem } from '../../../../dev/testing/listPage';
import { createDragController } from './dragController';
import { getListRows } from './listRows';

test('before the first movement, a drag ignores scrolling, and ends when the finger lifts', () => {
  const rows = getListRows([{ data: [createTestItem('Milk'), createTestItem('Bread')] }], false);
  const [milk] = rows;
  if (!milk) throw new Error('The list is empty');
  const dragController = createDragController({
    canStart: () => true,
    layoutOf: (_, index) => ({ offset: 60 * index, length: 60 }),
    scrollTo() {},
    onDrop: async () => undefined,
  });
  dragController.getDisplayedRows(rows);
  dragController.onTouch(400);
  dragController.start(milk);
  dragController.onScroll(10);
  expect(dragController.stateOf(milk)).toBe('DRAG_START');
  dragController.endIfNotMoved();
  expect(dragController.isActive()).toBe(false);
});
