import { expect, test } from 'vitest';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { profileWithMetadataSelector } from '~/state/profiles/profiles';
import { text } from '../../../dev/services/http';
import { ann } from '../../../dev/services/people';
import type { Profile } from '../../../dev/services/world';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onFetchProfiles } from './fetchProfiles';
import { createVIROModule } from './viroModule';

const member = (personId: string, changes: Partial<Profile> = {}): Profile => ({
  personId,
  firstName: `Name of ${personId}`,
  defaultActor: false,
  enrolledInNorra: true,
  ...changes,
});
const kim = member('kim', { defaultActor: true });
const lee = member('lee');

async function startAppWithProfiles(profiles: Profile[], actor = '', flags = {}) {
  const app = await createTestApp({ flags });
  app.world.profiles[ann.customerId] = profiles;
  app.account.actor = actor;
  return app;
}

const requestsOf = ({ requests }: TestApp) =>
  requests
    .filter(({ path }) => /ravik|nsl/.test(path))
    .map(({ method, path }) => `${method} ${path.split('/').at(-1)}`);
const chosen = ({ state }: TestApp) => [
  state().profiles.profileWithMetadata?.selectedPersonID,
  state().profiles.personName,
];

test("selects the household's default profile: first in the state, then at the service and on the device", async () => {
  const app = await startAppWithProfiles([lee, kim]);
  app.actions.splice(0);
  await app.do(onFetchProfiles());
  expect(chosen(app)).toEqual(['kim', 'Name of kim']);
  expect(app.actions.filter((type) => type.endsWith('_PROFILES') || type === 'SELECT_PROFILE')).toEqual([
    'FETCH_PROFILES',
    'SELECT_PROFILE',
  ]);
  expect(requestsOf(app)).toEqual(['GET profiles', 'POST deviceMapping', 'POST biEvent']);
  expect([app.account.actor, app.world.deviceUsers]).toEqual(['kim', { 'mock-install': 'kim' }]);
  expect(app.counted('Fetch_profiles.SUCCESS')).toBe(2);
});

test.each([
  ['the person chosen on this device', [kim, lee], 'lee', ['lee', 'Name of lee'], 'lee'],
  ['no profile if two are the default', [kim, member('lou', { defaultActor: true })], '', [undefined, undefined], ''],
  ['no profile in a household without any', [], 'lee', [undefined, undefined], ''],
])('selects %s', async (_, profiles, actor, expected, finalActor) => {
  const app = await startAppWithProfiles(profiles, actor);
  await app.do(onFetchProfiles());
  expect([chosen(app), app.account.actor]).toEqual([expected, finalActor]);
});

test('creates a missing profile for the voice assistant without changing the one in the state', async () => {
  const app = await startAppWithProfiles([member('kim', { defaultActor: true, enrolledInNorra: false })]);
  await app.do(onFetchProfiles());
  expect(requestsOf(app)).toContain('POST profiles');
  expect(app.world.profiles[ann.customerId]).toMatchObject([{ enrolledInNorra: true }]);
  expect(profileWithMetadataSelector(app.state())?.profiles).toEqual([
    expect.not.objectContaining({ commsPersonId: expect.anything() }),
  ]);
});

test.each([
  ['repeats a request without a response', { requestDelayMs: 11_000 }, [kim, lee]],
  // The person chosen on this device stays selected.
  ['does not repeat a rejected request', { rejection: text('DependencyFailure', 500) }, []],
])('%s', async (_, conditions, profiles) => {
  const app = await startAppWithProfiles([kim, lee], 'lee');
  app.setConditions('ravik/profiles', conditions);
  await app.do(onFetchProfiles());
  expect([chosen(app), profileWithMetadataSelector(app.state())?.profiles]).toEqual([['lee', 'Name of lee'], profiles]);
});

test.each([
  ['the profiles', [kim], { responseDelayMs: 5_000 }],
  ['the lack of profiles', [], { responseDelayMs: 5_000 }],
  // Without the profiles, the name is requested.
  ['the name of the selected person', [lee], { rejection: text('DependencyFailure', 500) }],
])('drops %s if another customer has signed in before the response', async (_, profiles, conditions) => {
  const app = await startAppWithProfiles(profiles, 'lee');
  app.setConditions('ravik/profiles', conditions);
  app.setConditions('personName', { responseDelayMs: 5_000 });
  const fetch = app.store.dispatch(onFetchProfiles());
  await app.time.pass(1_000);
  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  await app.time.pass(10_000);
  await fetch;
  expect([profileWithMetadataSelector(app.state()), app.account.actor]).toEqual([undefined, 'lee']);
});

test("reads the household from the marketplace's site, if enabled, without changing it", async () => {
  const app = await startAppWithProfiles([lee, kim], '', { isSwitchingProfileAPIEnabledTrivexSelector: true });
  await app.do(onFetchProfiles());
  expect(requestsOf(app)).toEqual(['POST default']);
  expect(app.sent('nsl/profile')).toEqual([{ customerId: 'customerId' }]);
  expect([chosen(app), app.account.actor]).toEqual([['kim', 'Name of kim'], 'kim']);
});

test.each([
  ['android', ['getActorForMapping account NorraShopping', 'setActorMapping account kim NorraShopping']],
  ['ios', ['getCurrentActorForAccount account', 'setCurrentActor kim account']],
])("calls the host's account module on %s", async (os, calls) => {
  const actual: string[] = [];
  const record =
    (name: string) =>
    async (...values: unknown[]) =>
      void actual.push([name, ...values].join(' '));
  const module = createVIROModule({
    os,
    getNative: () => ({
      getActiveAccount: async () => 'account',
      getActorForMapping: record('getActorForMapping') as never,
      setActorMapping: record('setActorMapping'),
      getCurrentActorForAccount: record('getCurrentActorForAccount') as never,
      setCurrentActor: record('setCurrentActor'),
    }),
  });
  await module.getActorWithActiveAccount();
  await module.setActorWithActiveAccount('kim');
  expect(actual).toEqual(calls);
});
