import type { ComponentType } from 'react';
import { createVIROModule } from '~/actions/profiles/viroModule';
import { createLorunService } from '~/actions/stores/lorunService';
import { deviceConnectivity } from '~/platform/connectivity';
import { device } from '~/platform/device';
import { globalErrors } from '~/platform/globalErrors';
import { appLifecycle } from '~/platform/lifecycle';
import { locationPermission } from '~/platform/locationPermission';
import { nativeModule } from '~/platform/native';
import { notificationPermission } from '~/platform/notificationPermission';
import { randomBytes } from '~/platform/random';
import { openShareSheet } from '~/platform/shareSheet';
import { deviceStorage } from '~/platform/storage';
import { systemClock, systemTimers } from '~/platform/time';
import { Pages } from '~/resources/pages';
import { createCore } from './createCore';
import type { ListSdkFacade } from './listSdkFacade';
import { MainPage, type MainPageProps } from './MainPage';
import { StoreSelectionPageLoader } from './StoreSelectionPageLoader';

/** The core of this process, with the device's real capabilities. */
export const core = createCore({
  clock: systemClock,
  timers: systemTimers,
  randomBytes,
  // Wrap it: browsers throw if `fetch` is called as a method of an object other than the window.
  fetch: (url, request) => fetch(url, request),
  storage: deviceStorage,
  connectivity: deviceConnectivity,
  lifecycle: appLifecycle,
  device,
  notificationPermission,
  globalErrors,
  openShareSheet,
  locationPermission,
  lorunService: createLorunService({
    os: device.os,
    timers: systemTimers,
    getLorun: () => nativeModule('LorunRegionMonitoring'),
  }),
  viroModule: createVIROModule({ os: device.os, getNative: () => nativeModule('VIRONativeModule') }),
});

export const ApplicationContext = core.applicationContext;

export type NSLCoreRoot = {
  readonly ListSdk: ListSdkFacade;
  readonly MainPage: ComponentType<MainPageProps>;
  /** Pages besides the main page. The screen passes their names to the host's `APP_NAV` module to open them. */
  getPages(): readonly { readonly name: string; readonly Component: ComponentType }[];
};

const StorePage = () => <StoreSelectionPageLoader core={core} />;

export const NSLCoreRoot: NSLCoreRoot = {
  ListSdk: core.ListSdk,
  MainPage: (properties) => <MainPage {...properties} core={core} />,
  getPages: () => [{ name: Pages.Store_Selection_Page, Component: StorePage }],
};
