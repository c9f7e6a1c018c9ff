import { act, render, screen } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import { appEvents } from '~/platform/appEvents';
import type { AppModules } from '~/platform/appModules';
import { provideNativeModules } from '~/platform/native.web';
import { type CallLog, createCallLog } from '../../dev/host/calls';
import { createNativeModules } from '../../dev/host/nativeModules';
import { GVMShellApp } from './GVMShellApp';
import { createHostServices } from './services/hostServices';

const invitation = 'To use this feature, head to the account tab and sign in with your Corvane account.';

let app: AppModules;
let log: CallLog;
beforeEach(() => {
  log = createCallLog();
  app = createNativeModules(() => ({}), log);
  provideNativeModules(app);
});

const open = () => render(<GVMShellApp services={createHostServices()} />);
const tell = (event: string) => act(async () => appEvents.emit(event));

test('whoever is not signed in is shown the way to the account tab, until the app tells of a sign-in', async () => {
  open();
  screen.getByText('Loading...');
  await screen.findByText(invitation);
  await screen.findByText('v4.2.0');

  await tell('UserSignedIn');
  expect(screen.queryByText(invitation)).toBeNull();
  await tell('UserSignedOut');
  screen.getByText(invitation);
});

test('a sign-in that comes while the app still answers is not undone by the older answer', async () => {
  let answer = (_: boolean) => {};
  app.Auth.isRecognizedAsync = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  open();
  await tell('UserSignedIn');
  await act(async () => answer(false));
  expect(screen.queryByText(invitation)).toBeNull();
});

test('an unknown version is shown as such and counted', async () => {
  app.Environment.getPackageVersionAsync = async () => {
    throw new Error('no version');
  };
  open();
  await screen.findByText('unknown');
  expect(log.calls('MetricLogger')).toMatchObject([{ args: [{ counters: { Get_package_version_error: 1 } }] }]);
});
