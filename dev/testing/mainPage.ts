/** Opens the main page of a test app without rendering it, and signs customers in and out. */
import { onTestFinished } from 'vitest';
import { appEvents } from '~/platform/appEvents';
import { createMainPageSession } from '~/start/mainPageSession';
import type { TestApp } from './testApp';

export function openPage({ core }: TestApp, onDone = () => {}, url = 'www.greyvale.example') {
  const page = createMainPageSession(core, () => ({ url, initDoneCallBack: onDone }));
  page.open();
  onTestFinished(page.close);
  const isReady = () => {
    const { isStateInitialized, isAuthenticated, isInitializationComplete } = page.getState();
    return isStateInitialized && isAuthenticated && isInitializationComplete;
  };
  return { ...page, isReady };
}

/** The host sends no event for it. */
export function changeCustomerSilently(app: TestApp, name?: 'ann' | 'sam', isSolvo = false) {
  app.settings.user = name && { name, isSolvo };
}

export function signIn(app: TestApp, name: 'ann' | 'sam', isSolvo?: boolean) {
  changeCustomerSilently(app, name, isSolvo);
  appEvents.emit('UserSignedIn');
}

export function signOut(app: TestApp) {
  changeCustomerSilently(app);
  appEvents.emit('UserSignedOut');
}
