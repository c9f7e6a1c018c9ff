import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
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
/** Written by earlier versions of the app. */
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
const emit = (...events: string[]) =>
  act(async () => {
    for (const event of events) appEvents.emit(event);
    await new Promise((resolve) => setTimeout(resolve, 1));
  });
const shown = () => screen.getAllByTestId(/View$/)[0]?.dataset.testid;
const counted = () => log.calls('MetricLogger').flatMap(({ args }) => Object.keys(Object(args[0]).counters));

type Customer = { isSeen?: boolean; isSignedOut?: boolean };

test.each<[string, Customer, string[][], string]>([
  ['shows the list to a signed-in customer, and loads it before the app shows the page', {}, [], 'NSLView'],
  ['starts the first visit with the onboarding', {}, [['OnNavigateIn']], 'OnboardingView'],
  ['skips the onboarding if the customer leaves at once', {}, [['OnNavigateIn', 'OnNavigateOut']], 'NSLView'],
  ['ends the onboarding when the customer leaves the page', {}, [['OnNavigateIn'], ['OnNavigateOut']], 'NSLView'],
  ['starts later visits with the list', { isSeen: true }, [['OnNavigateIn']], 'NSLView'],
  ['invites a signed-out customer', { isSignedOut: true }, [['OnNavigateIn']], 'UnAuthView'],
  [
    'shows the list after a sign-in',
    { isSignedOut: true, isSeen: true },
    [['OnNavigateIn'], ['UserSignedIn']],
    'NSLView',
  ],
  ['hides the list after a sign-out', {}, [['UserSignedOut']], 'UnAuthView'],
  ['shows the error page instead of any other', { isSignedOut: true }, [['Global_exception']], 'ErrorView'],
])('%s', async (_, { isSeen = false, isSignedOut = false }, events, expected) => {
  if (isSeen) storage.texts.set(SEEN, 'true');
  if (isSignedOut) settings = {};
  open();
  expect(shown()).toBe('LoadingView');
  await emit();
  for (const atOnce of events) await emit(...atOnce);
  expect(shown()).toBe(expected);
});

test('ends the onboarding even if that cannot be stored, and counts the failure', async () => {
  storage.isFull = true;
  const shell = createShell(createServices(), { isNavigateIn: true });
  shell.onOnboardingDone();
  expect(shell.getState().isOnboardingDone).toBe(true);
  await emit();
  expect(counted()).toEqual(['Save_shopping_list_status_error']);
  storage.isFull = false;
  shell.onOnboardingDone();
  await emit();
  expect(storage.texts.get(SEEN)).toBe('true');
});

test('does not repeat the onboarding after an update of the app', async () => {
  legacyStorage.texts.set(SEEN, 'true');
  open({ isNavigateIn: true });
  await emit();
  expect(shown()).toBe('NSLView');
  expect(storage.texts.get(SEEN)).toBe('true');
});

test("an event takes precedence over the app's older response", async () => {
  let respond = (_: boolean) => {};
  app.Auth.isRecognizedAsync = () =>
    new Promise((resolve) => {
      respond = resolve;
    });
  open();
  await emit('UserSignedIn');
  await act(async () => respond(false));
  expect(shown()).toBe('NSLView');
});

test('offers another try if the app fails at the start', async () => {
  vi.spyOn(app.Auth, 'isRecognizedAsync').mockRejectedValueOnce(new Error('no response'));
  open();
  await emit();
  expect(shown()).toBe('ErrorView');
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await emit();
  expect(shown()).toBe('NSLView');
});

test('asks the app again if it has not responded after 30 seconds', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(app.Auth, 'isRecognizedAsync').mockReturnValueOnce(new Promise(() => {}));
  open();
  await act(() => vi.advanceTimersByTimeAsync(29_000));
  expect(shown()).toBe('LoadingView');
  await act(() => vi.advanceTimersByTimeAsync(2_000));
  expect(shown()).toBe('NSLView');
});

test('replaces a failing page by the error page, and mounts it again after "Try again"', async () => {
  List.mockImplementation(() => {
    throw new Error('no list');
  });
  open();
  await emit();
  expect(shown()).toBe('ErrorView');
  expect(counted()).toEqual(['Component_exception']);
  List.mockImplementation(() => <Text>Milk</Text>);
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  screen.getByText('Milk');
});

test('shows the error page even if the app has no method for the version', async () => {
  app.Environment.getPackageVersionAsync = () => {
    throw new TypeError('no such operation');
  };
  open({ hasError: true });
  await emit();
  screen.getByText('Oh snap!');
  screen.getByText('unknown');
});

test('shows and counts an unknown version', async () => {
  settings = {};
  app.Environment.getPackageVersionAsync = async () => {
    throw new Error('no version');
  };
  open();
  await screen.findByText('unknown');
  expect(counted()).toEqual(['Get_package_version_error']);
});

test('takes the initial state from launch properties, and ignores invalid ones', async () => {
  app.AppInfo.isAppInForegroundAsync = () => new Promise(() => {});
  open({ isStateInitialized: true, isAuthenticated: true, isOnboardingDone: 'yes', rootTag: 1 });
  expect(shown()).toBe('NSLView');
});
