import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp } from '../../../dev/testing/testApp';
import { LatencyMetricCollector } from './LatencyMetricCollector';
import { Text } from './text/Text';
import { withErrorBoundary } from './withErrorBoundary';

test('reports a failing view once and keeps the rest of the page usable', () => {
  const onError = vi.fn();
  const failure = new Error('no list');
  const Header = withErrorBoundary(({ list }: { list?: string }) => {
    if (!list) throw failure;
    return <h1>{list}</h1>;
  }, onError);
  const page = (list?: string) => (
    <>
      <Header list={list} />
      <Text>Milk</Text>
    </>
  );
  const { rerender } = render(page('Groceries'), { onCaughtError: () => {} });
  expect(screen.getByRole('heading').textContent).toBe('Groceries');
  rerender(page());
  rerender(page());
  expect(screen.getByText('Milk')).toBeTruthy();
  expect(onError.mock.calls).toEqual([[failure]]);
});

function Slow({ takes }: { takes: () => void }) {
  takes();
  return null;
}

test('measures how long a named view takes to appear and to disappear', async () => {
  const app = await createTestApp();
  const now = vi.spyOn(Date, 'now').mockReturnValue(1000);
  for (const componentName of ['ShareListBottomSheet', undefined]) {
    const { leave } = showScreen(
      app,
      <LatencyMetricCollector componentName={componentName} getTimestampToHideBottomsheet={() => 1010}>
        <Slow takes={() => now.mockReturnValue(1030)} />
      </LatencyMetricCollector>,
    );
    leave();
  }
  now.mockRestore();
  await app.time.pass(1_000);
  expect(app.sent('logevents')).toMatchObject([
    { eventName: 'ShareListBottomSheet_load_latency', delay: 30 },
    { eventName: 'ShareListBottomSheet_unload_latency', delay: 20 },
  ]);
});
