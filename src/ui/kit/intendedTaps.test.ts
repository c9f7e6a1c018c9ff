import { expect, test } from 'vitest';
import { createIntendedTaps } from './intendedTaps';

const ROW_HEIGHT = 60;

/**
 * A list in which each tap adds the name of the pressed row to `pressed`. Rows in `leaving` are fading out. "Delete" is
 * final.
 */
function createTestList(names: readonly string[]) {
  let now = 10_000;
  let rows = names;
  const leaving = new Set<string>();
  const pressed: string[] = [];
  const taps = createIntendedTaps({ now: () => now });
  const controls = names.map((name) => {
    const control = {
      getBox: () => (rows.includes(name) ? new DOMRect(0, rows.indexOf(name) * ROW_HEIGHT, 50, ROW_HEIGHT) : undefined),
      getAction: () => () => pressed.push(name),
      isLeaving: () => leaving.has(name),
      isFinal: name === 'Delete',
    };
    return { name, control, unregister: taps.register(control) };
  });
  const controlIn = (index: number) => controls.find(({ name }) => name === rows[index])?.control ?? expect.fail();

  return {
    leaving,
    pressed,
    pass(milliseconds: number) {
      now += milliseconds;
    },
    remove(name: string) {
      taps.recordPositions();
      rows = rows.filter((other) => other !== name);
      controls.find((control) => control.name === name)?.unregister();
    },
    /** The finger touches the row at this index. `press` also says which row gets the click. */
    touch: (index: number) => taps.touch(controlIn(index), { x: 25, y: (index + 0.5) * ROW_HEIGHT }),
    press: (index: number) => taps.press(controlIn(index)),
  };
}

test.each<[string, (list: ReturnType<typeof createTestList>) => void, string[]]>([
  ['the row that was under the finger before the rows moved', (list) => list.remove('Milk'), ['Eggs']],
  [
    'the touched row, 300 ms after the rows have moved',
    (list) => {
      list.remove('Milk');
      list.pass(300);
    },
    ['Bread'],
  ],
  ['the touched row, if those above it have stayed in place', (list) => list.remove('Tea'), ['Eggs']],
  ['no row, if another device has just removed the intended one', (list) => list.remove('Eggs'), []],
  [
    'the next row, if the one before was already leaving',
    (list) => {
      list.leaving.add('Eggs');
      list.remove('Eggs');
    },
    ['Bread'],
  ],
  [
    'the row that was there before the first of two moves',
    (list) => {
      list.remove('Milk');
      list.pass(200);
      list.remove('Eggs');
    },
    [],
  ],
])('a tap presses %s', (_, change, expected) => {
  const list = createTestList(['Milk', 'Eggs', 'Bread', 'Rice', 'Tea']);
  change(list);
  list.touch(1);
  list.press(1);
  expect(list.pressed).toEqual(expected);
});

test('a tap on a final control counts only if the control has been there for 300 ms', () => {
  const list = createTestList(['Milk', 'Eggs', 'Delete', 'Tea', 'Rice']);
  const tap = (index: number) => {
    list.touch(index);
    list.press(index);
    return list.pressed.splice(0);
  };
  list.remove('Rice');
  expect(tap(2)).toEqual(['Delete']);
  list.remove('Milk');
  expect([tap(1), tap(2)]).toEqual([[], []]);
  list.pass(300);
  expect(tap(1)).toEqual(['Delete']);
});

test('a press belongs to the touched row, even if the rows move before the finger lifts', () => {
  const list = createTestList(['Milk', 'Eggs', 'Bread']);
  list.touch(1);
  list.remove('Milk');
  list.press(1);
  expect(list.pressed).toEqual(['Eggs']);
});

test('keys and screen readers press the control itself, also after a scroll', () => {
  const list = createTestList(['Milk', 'Eggs', 'Bread']);
  list.remove('Milk');
  list.press(1);
  list.touch(1);
  list.pass(1_000);
  list.press(0);
  expect(list.pressed).toEqual(['Bread', 'Eggs']);
});
