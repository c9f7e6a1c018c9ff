import { act, fireEvent, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Pager } from './Pager';

test('a pager reports a page once, even if it scrolls on before the next render', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const onPageChange = vi.fn();
  const { container } = render(<Pager ref={null} pages={[null, null]} onPageChange={onPageChange} />);
  const pager = container.firstElementChild;
  const scroller = pager?.firstElementChild;
  if (!pager || !scroller) throw new Error('The pager is empty');
  // There is no layout here, so set the width, and call the pager's `onLayout` as React Native for Web does.
  Object.defineProperty(scroller, 'offsetWidth', { value: 390 });
  act(() => Reflect.get(pager, '__reactLayoutHandler')({ nativeEvent: { layout: { width: 390 } } }));

  act(() => {
    for (const scrollLeft of [200, 390]) {
      vi.setSystemTime(Date.now() + 20);
      fireEvent.scroll(scroller, { target: { scrollLeft } });
    }
  });
  expect(onPageChange.mock.calls).toEqual([[1]]);
});
