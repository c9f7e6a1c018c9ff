import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { dismissTooltip, loadTooltip, onParseTooltipConfig } from '~/actions/tips/tooltips';
import { DAY } from '~/platform/time';
import { nextTooltipTargetSelector } from '~/selectors/tooltips';
import { onAppExit, onAppLoad } from '~/start/appLifecycle';
import { getTooltipableComponents, registerTooltipableComponent, TOOLTIP_TARGET_ID } from '~/state/tooltipInfo';
import { onLoadTopBanner } from '~/state/uiState';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';

const flags = { isTooltipEnabledSelector: true, isTooltipConfigT1Selector: true, isListItemCardDesignEnabled: false };

const tip = () => screen.queryByRole('button', { name: /^Tap here/ });
const topics: Record<string, RegExp> = { checkbox: /mark complete/, share: /share your list/, menu: /more ways/ };
const topic = () => Object.keys(topics).find((name) => topics[name]?.test(tip()?.textContent ?? ''));

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));

/** Opens the page as at a new start of the app. */
async function visit(app: TestApp) {
  await app.do(onAppLoad());
  await app.do(onParseTooltipConfig());
  const { pass, leave } = showScreen(app);
  const wait = async (milliseconds: number) => {
    await pass(milliseconds);
    await act(() => vi.advanceTimersByTimeAsync(milliseconds));
  };
  await wait(100);
  return { wait, leave };
}

test('shows at most one tip per visit, and each tip three times, two weeks apart', async () => {
  const app = await createTestApp({ flags, items: ['Eggs', 'Milk', 'Rice', 'Tea'] });
  for (const id of Object.values(TOOLTIP_TARGET_ID)) {
    app.store.dispatch(registerTooltipableComponent({ id, staticId: id }));
  }
  const shown: unknown[] = [];
  for (let day = 0; day < 50; day += 5) {
    await app.do(onAppLoad());
    await app.do(onParseTooltipConfig());
    const next = nextTooltipTargetSelector(app.state(), app.time.now);
    shown.push(next);
    if (next) {
      await app.do(loadTooltip(next));
      expect(nextTooltipTargetSelector(app.state(), app.time.now)).toBeUndefined();
      await app.do(dismissTooltip(next, 'DISMISS_TOOLTIP'));
    }
    await app.do(onAppExit());
    await app.time.pass(5 * DAY);
  }
  const round = ['Checkbox', 'ShareIcon', 'ListMenu'];
  expect(shown).toEqual([...round, ...round, ...round, undefined]);
});

test('two controls that load their tips at the same time show only one', async () => {
  const app = await createTestApp({ flags, items: ['Eggs', 'Milk', 'Rice', 'Tea'] });
  const { CHECKBOX, SHARE_ICON } = TOOLTIP_TARGET_ID;
  for (const id of [CHECKBOX, SHARE_ICON]) app.store.dispatch(registerTooltipableComponent({ id, staticId: id }));
  await app.do(onAppLoad());
  await app.do(onParseTooltipConfig());
  await app.time.pass(2 * DAY);
  await Promise.all([app.do(loadTooltip(CHECKBOX)), app.do(loadTooltip(SHARE_ICON))]);
  const shown = Object.values(getTooltipableComponents(app.state())).filter((control) => control.shouldDisplayTooltip);
  expect(shown).toHaveLength(1);
});

test('a tip waits while the customer types a new item', async () => {
  const app = await createTestApp({
    flags: { ...flags, isAddItemButtonRedesignEnabled: false },
    items: ['Eggs', 'Milk', 'Rice', 'Tea'],
  });
  await app.time.pass(2 * DAY);
  await app.do(onAppLoad());
  const { pass } = showScreen(app);
  fireEvent.click(screen.getByTestId('add_item'));
  await act(() => app.do(onParseTooltipConfig()));
  await pass(1000);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(tip()).toBeNull();
  fireEvent.blur(screen.getByTestId('edit_add_item'));
  await pass(1000);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(tip()).not.toBeNull();
});

test.each<[string, boolean, (app: TestApp) => unknown]>([
  ['a tap', true, () => fireEvent.click(tip() ?? document)],
  ['a timeout', false, () => vi.advanceTimersByTime(8000)],
  ['a banner', false, (app) => app.store.dispatch(onLoadTopBanner())],
])('%s closes the tip, and activates its control: %s', async (_, acts, end) => {
  // The menu has the first tip in marketplaces without sharing.
  const app = await createTestApp({
    flags: { ...flags, isOrgFeatureSortingEnabledSelector: false },
    items: ['Milk'],
    host: { marketplace: 'UK' },
  });
  await app.time.pass(2 * DAY);
  const { wait } = await visit(app);
  expect(topic()).toBe('menu');
  await act(async () => end(app));
  await wait(100);
  expect(topic()).toBeUndefined();
  expect(screen.queryByRole('dialog') !== null).toBe(acts);
});

test("a tip that was open when the app was killed doesn't block the next one", async () => {
  const app = await createTestApp({ flags, items: ['Eggs', 'Milk', 'Rice', 'Tea'] });
  const { leave } = await visit(app);
  expect(topic()).toBe('checkbox');
  const { storage } = app;
  const killed = new Map(storage.texts);
  leave();
  storage.texts.clear();
  for (const [key, text] of killed) storage.texts.set(key, text);

  const next = await createTestApp({ flags, storage, isOpen: false });
  await next.time.pass(DAY * 2);
  await visit(next);
  expect(topic()).toBe('share');
});
