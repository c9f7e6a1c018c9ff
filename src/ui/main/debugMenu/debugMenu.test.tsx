import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { updateAsyncStorage } from '~/actions/tour/lastUsage';
import { finishedFtux, isFinishedFtuxSelector } from '~/state/ftux';
import { stageOverrideSelector } from '~/state/preference';
import { ann } from '../../../../dev/services/people';
import { ANNS_LIST } from '../../../../dev/services/testClients';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { type ListActionParam, listForms, onSubmitListLevelAction } from './listForms';

const flags = { isTeamMemberSelector: true };

function showMenu(app: TestApp) {
  const { pass } = showScreen(app);
  const press = async (...texts: string[]) => {
    for (const text of texts) {
      fireEvent.click(within(screen.getByRole('dialog')).getByText(text));
      await pass(1_000);
    }
  };
  const open = async (...texts: string[]) => {
    fireEvent.click(screen.getByTestId('bottom_sheet_trigger'));
    await pass(0);
    await press('Debug Menu', ...texts);
  };
  return { pass, press, open };
}

test('hides the staff menu from customers', async () => {
  showScreen(await createTestApp());
  await act(async () => fireEvent.click(screen.getByTestId('bottom_sheet_trigger')));
  within(screen.getByRole('dialog')).getByText('Group by Categories');
  expect(screen.queryByText('Debug Menu')).toBeNull();
});

test('staff can override the stage, and see which one is set', async () => {
  const app = await createTestApp({ flags });
  const { open } = showMenu(app);
  for (const [stage, message] of [
    [undefined, 'No override'],
    ['Gamma', 'Gamma'],
  ]) {
    if (stage) await open('Edit Debug Preferences', `Switch to ${stage} Stage`);
    expect(stageOverrideSelector(app.state())).toBe(stage);
    await open('Edit Debug Preferences', 'Show current stage override');
    expect(screen.getByRole('alert').textContent).toBe(message);
  }
});

test('staff can reset the tour, or see why that failed', async () => {
  const app = await createTestApp({ flags });
  const { storage } = app.services;
  const { open } = showMenu(app);
  await app.do(updateAsyncStorage());
  app.store.dispatch(finishedFtux());
  await open('Reset FTUX');
  expect(isFinishedFtuxSelector(app.state())).toBe(false);
  expect(await storage.get('last_usage_time_stamp')).toBeUndefined();
  expect(screen.queryByRole('alert')).toBeNull();
  vi.spyOn(storage, 'remove').mockRejectedValue(new Error('The disk is full'));
  await open('Reset FTUX');
  screen.getByText('Remove LAST_USAGE_TIME_STAMP failed');
});

test('the message collects all permission callbacks while the menu is open', async () => {
  const app = await createTestApp({ flags, host: { permissions: { location: true, notifications: false } } });
  const { open, press } = showMenu(app);
  await open('Geofence Debug Menu', 'Request permissions');
  await press('Request permissions');
  const callbacks = screen.getByRole('alert').textContent?.match(/on\w+(?= callback)/g);
  const round = ['onLocationGranted', 'onGranted', 'onNotificationDenied'];
  expect(callbacks).toEqual([...round, ...round]);
});

const v2 = { ...flags, isListSdkV2Enabled: true };
const namesOfLists = ({ world }: TestApp) => Object.values(world.lists).map(({ listName }) => listName);

test('creates a list only if all fields of the form are filled in', async () => {
  const app = await createTestApp({ flags: v2 });
  const { open, press } = showMenu(app);
  const type = (field: string, value: string) =>
    fireEvent.change(screen.getByRole('textbox', { name: field }), { target: { value } });
  await open('Create List');
  type('Enter list name', 'Sunday');
  await press('Submit');
  expect(namesOfLists(app)).not.toContain('Sunday');
  type('Enter Customer Id', ann.customerId);
  await press('Submit');
  expect(namesOfLists(app)).toContain('Sunday');
});

const [listId, customerId] = [ANNS_LIST, ann.customerId];
test.each<[keyof typeof listForms, ListActionParam, string[]]>([
  ['UPDATE_LIST', { listId }, []],
  ['UPDATE_LIST', { listId, listName: 'Sunday' }, ['PUT v2/lists/*']],
  ['CLEAR_LIST', { listId }, []],
  ['CLEAR_LIST', { listId, customerId }, ['DELETE v2/lists/*/clear']],
  ['DELETE_LIST', { listId: 'not-here' }, []],
  ['DELETE_LIST', { listId }, ['DELETE v2/lists/*']],
])('%s with %o', async (form, typed, writes) => {
  const app = await createTestApp({ items: ['Milk'], flags: v2 });
  await app.do(onSubmitListLevelAction(listForms[form], typed));
  expect(app.writes()).toEqual(writes);
  if (typed.listName) expect(app.world.lists[listId]).toMatchObject({ listName: 'Sunday', listStatus: 'ACTIVE' });
});
