import { expect, test } from 'vitest';
import { ActionType } from '~/state/actionTypes';
import hostCalls from './hostCalls.ts?raw';
import { CoreActions } from './nslCoreRoot';

test('offers hosts exactly the actions that `hostCalls.ts` calls, and all action types', () => {
  const called = new Set(hostCalls.match(/(?<=\bActions\.)\w+/g));
  const actions = Object.entries(CoreActions).filter(([name]) => !(name in ActionType));
  expect(actions.map(([name]) => name).sort()).toEqual([...called].sort());
  expect(actions.filter(([, action]) => typeof action !== 'function')).toEqual([]);
  expect(CoreActions).toMatchObject(ActionType);
});
