/** Asynchronous actions. All that they need of the outside comes with `services`, so a test builds a whole phone. */
import type { UnknownAction } from 'redux';
import type { ThunkAction, ThunkDispatch } from 'redux-thunk';
import type { ApplicationContext } from '~/core/context/applicationContext';
import type { AppSessionData } from '~/core/context/appSessionData';
import type { Clock, Connectivity, RandomBytes, Timers } from '~/platform/ports';
import type { SdkTools } from '~/sdk/config/tools';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { AppMetrics } from './metrics/appMetrics';
import type { ListService } from './services/listService';
import type { AuthenticationHandler } from './signIn/authenticationHandler';
import type { IAppState } from './state';

export type AppThunk<Result = void> = ThunkAction<Result, IAppState, AppServices, UnknownAction>;
export type AppDispatch = ThunkDispatch<IAppState, AppServices, UnknownAction>;

export type AppServices = {
  readonly listApi: ListSdk;
  readonly applicationContext: ApplicationContext;
  /** The list-service requests that do not go through the queue of changes. */
  readonly listService: ListService;
  readonly lorunService: LorunService;
  readonly authenticationHandler: AuthenticationHandler;

  /** Business events: `metrics.start(EVENT.SWITCH_LIST).addClickEventType('Tap').recordSuccess()`. */
  readonly metrics: AppMetrics;
  /** Operational counters and timers: `kova.start('callOstrel').recordStatus(true)`. */
  readonly kova: SdkTools['kova'];
  readonly appSession: AppSessionData;

  readonly connectivity: Connectivity;
  readonly clock: Clock;
  readonly timers: Timers;
  readonly randomBytes: RandomBytes;
};

/** Watches the regions around stores. */
export type LorunService = {
  /** The empty text where the host has no such thing. */
  getLORUNApplicationId(): Promise<string>;
  refreshRegionMonitors(): Promise<boolean>;
};
