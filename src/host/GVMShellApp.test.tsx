import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { appEvents } from '~/platform/appEvents';
import type { AppModules } from '~/platform/appModules';
import { provideNativeModules } from '~/platform/native.web';
import { Text } from '~/platform/Text';
import { type CallLog, createCallLog } from '../../dev/host/callLog';
import { createNativeModules } from '../../dev/host/nativeModules';
import type { HostSettings } from '../../dev/host/settings';
import { SimulatedStorage } from '../../dev/simulation/storage';
import { VirtualTime } from '../../dev/simulation/virtualTime';
import { GVMShellApp } from './GVMShellApp';
import { createHostServices } from './services/hostServices';
import { createShell } from './shell';

const SEEN = 'Has_viewed_in_shopping_list';

let app: AppModules;
let log: CallLog;
let settings: HostSettings;
let storage: SimulatedStorage;
/** Of earlier versions. */
let legacyStorage: SimulatedStorage;
const List = vi.fn();

beforeEach(() => {
  log = createCallLog();
  settings = { user: { name: 'ann', isSolvo: false } };
  app = createNativeModules(() => settings, log);
  provideNativeModules(app);
  storage = new SimulatedStorage(new VirtualTime());
  legacyStorage = new SimulatedStorage(new VirtualTime());
  List.mockImplementation(() => <Text>Milk</Text>);
});

const root = { ListSdk: { publishBIMetrics: vi.fn() } as never, MainPage: List };
const createServices = () => createHostServices(root, storage.open().storage, legacyStorage.open().storage);
const open = (launchProperties = {}) =>
  render(<GVMShellApp services={createServices()} launchProperties={launchProperties} />, {
    onCaughtError: () => {},
    onRecoverableError: () => {},
  });
const tell = (...events: string[]) =>
  act(async () => {
    for (const event of events) appEvents.emit(event);
    await new Promise((resolve) => setTimeout(resolve, 1));
  });
const shown = () => screen.getAllByTestId(/View$/)[0]?.dataset.testid;
const counted = () => log.calls('MetricLogger').flatMap(({ args }) => Object.keys(Object(args[0]).counters));

type Customer = { isSeen?: boolean; isSignedOut?: boolean };

test.each<[string, Customer, string[][], string]>([
  ['a signed-in customer sees the list, which loads before the app shows it', {}, [], 'NSLView'],
  ['the first visit begins with the onboarding', {}, [['OnNavigateIn']], 'OnboardingView'],
  ['a visit that ends as it begins does not', {}, [['OnNavigateIn', 'OnNavigateOut']], 'NSLView'],
  ['the onboarding can be left', {}, [['OnNavigateIn'], ['OnNavigateOut']], 'NSLView'],
  ['later visits begin with the list', { isSeen: true }, [['OnNavigateIn']], 'NSLView'],
  ['whoever is not signed in is invited', { isSignedOut: true }, [['OnNavigateIn']], 'UnAuthView'],
  ['a sign-in shows the list', { isSignedOut: true, isSeen: true }, [['OnNavigateIn'], ['UserSignedIn']], 'NSLView'],
  ['a sign-out takes it away', {}, [['UserSignedOut']], 'UnAuthView'],
  ['an error comes before all else', { isSignedOut: true }, [['Global_exception']], 'ErrorView'],
])('%s', async (_, { isSeen = false, isSignedOut = false }, events, expected) => {
  if (isSeen) storage.texts.set(SEEN, 'true');
  if (isSignedOut) settings = {};
  open();
  expect(shown()).toBe('LoadingView');
  await tell();
  for (const atOnce of events) await tell(...atOnce);
  expect(shown()).toBe(expected);
});

test('the onboarding is over once it was gone through; where that cannot be stored, the next start has it again', async () => {
  storage.isFull = true;
  const shell = createShell(createServices(), { isNavigateIn: true });
  shell.onOnboardingDone();
  expect(shell.getState().isOnboardingDone).toBe(true);
  await tell();
  expect(counted()).toEqual(['Save_shopping_list_status_error']);
  storage.isFull = false;
  shell.onOnboardingDone();
  await tell();
  expect(storage.texts.get(SEEN)).toBe('true');
});

test('the onboarding does not come again with a new version of the app', async () => {
  legacyStorage.texts.set(SEEN, 'true');
  open({ isNavigateIn: true });
  await tell();
  expect(shown()).toBe('NSLView');
  expect(storage.texts.get(SEEN)).toBe('true');
});

test('news from the app counts before its older answers', async () => {
  let answer = (_: boolean) => {};
  app.Auth.isRecognizedAsync = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  open();
  await tell('UserSignedIn');
  await act(async () => answer(false));
  expect(shown()).toBe('NSLView');
});

test('when the app does not answer at the start, the customer can try again', async () => {
  const { isAppInForegroundAsync } = app.AppInfo;
  app.AppInfo.isAppInForegroundAsync = async () => {
    throw new Error('no answer');
  };
  open();
  await tell();
  expect(shown()).toBe('ErrorView');
  app.AppInfo.isAppInForegroundAsync = isAppInForegroundAsync;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await tell();
  expect(shown()).toBe('NSLView');
});

test('a page that fails gives way to the error page, and is made anew on trying again', async () => {
  List.mockImplementation(() => {
    throw new Error('no list');
  });
  open();
  await tell();
  expect(shown()).toBe('ErrorView');
  expect(counted()).toEqual(['Component_exception']);
  List.mockImplementation(() => <Text>Milk</Text>);
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  screen.getByText('Milk');
});

test('the error page is there also where the app cannot be asked for the version', async () => {
  app.Environment.getPackageVersionAsync = () => {
    throw new TypeError('no such operation');
  };
  open({ hasError: true });
  await tell();
  screen.getByText('Oh snap!');
  screen.getByText('unknown');
});

test('an unknown version is shown as such and counted', async () => {
  settings = {};
  app.Environment.getPackageVersionAsync = async () => {
    throw new Error('no version');
  };
  open();
  await screen.findByText('unknown');
  expect(counted()).toEqual(['Get_package_version_error']);
});

test('the app may say at the start what it knows already; what makes no sense is passed over', async () => {
  app.AppInfo.isAppInForegroundAsync = () => new Promise(() => {});
  open({ isStateInitialized: true, isAuthenticated: true, isOnboardingDone: 'yes', rootTag: 1 });
  expect(shown()).toBe('NSLView');
});
