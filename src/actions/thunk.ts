/** Types of thunks. They reach device, host and services only through `AppServices`, so that tests can replace them. */
import type { UnknownAction } from 'redux';
import type { ThunkAction, ThunkDispatch } from 'redux-thunk';
import type { ApplicationContext } from '~/core/context/applicationContext';
import type { AppSessionData } from '~/core/context/appSessionData';
import type { AppLifecycle, Connectivity, KeyValueStorage, ShareSheet, Unsubscribe } from '~/platform/interfaces';
import type { SdkTools } from '~/sdk/config/tools';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { IAppState } from '~/state/state';
import type { DisplayAdService } from './ads/displayAdService';
import type { Connection } from './connectivity/connection';
import type { ListService } from './listService/listService';
import type { AppMetrics } from './metrics/appMetrics';
import type { ProfilesService } from './profiles/profilesService';
import type { ShoppingServices } from './shopping/shoppingServices';
import type { StoreSelectors } from './shopping/storeSelector/storeSelectors';
import type { AuthenticationHandler } from './signIn/authenticationHandler';
import type { FeedbackService } from './stores/feedbackService';
import type { LocationService } from './stores/locationService';
import type { StoreService } from './stores/storeService';
import type { AutoCompleteService } from './suggestions/autoComplete';

export type AppThunk<Result = void> = ThunkAction<Result, IAppState, AppServices, UnknownAction>;
export type AppDispatch = ThunkDispatch<IAppState, AppServices, UnknownAction>;

export type AppStore = { getState(): IAppState; subscribe(listener: () => void): Unsubscribe; dispatch: AppDispatch };

export type AppServices = Pick<SdkTools, 'clock' | 'timers' | 'randomBytes' | 'modules' | 'kova' | 'getQueueOwner'> &
  ShoppingServices & {
    readonly applicationContext: ApplicationContext;
    readonly listApi: ListSdk;
    /** Sends requests to the list service that bypass the activity queue. */
    readonly listService: ListService;
    readonly displayAdService: DisplayAdService;
    readonly lorunService: LorunService;
    readonly storeSelectors: StoreSelectors;
    readonly storeService: StoreService;
    readonly locationService: LocationService;
    readonly feedbackService: FeedbackService;
    readonly authenticationHandler: AuthenticationHandler;
    readonly viroModule: VIROModule;
    readonly profilesService: ProfilesService;
    readonly appSession: AppSessionData;
    /**
     * Records analytics events, and queues them while offline:
     * `metrics.startLogQuarn(EVENT.SWITCH_LIST).addClickEventType('Tap').recordSuccess()`.
     */
    readonly metrics: AppMetrics;
    /** Completions for the item that the customer is typing. */
    readonly autoCompleteService: AutoCompleteService;
    readonly connection: Connection;
    readonly connectivity: Connectivity;
    readonly lifecycle: AppLifecycle;
    /** For data outside of the state. */
    readonly storage: KeyValueStorage;
    readonly openShareSheet: ShareSheet;
  };

/** Monitors the regions around stores. */
export type LorunService = {
  /** Resolves to an empty string if the host doesn't monitor regions. */
  getLORUNApplicationId(): Promise<string>;
  refreshRegionMonitors(): Promise<boolean>;
};

/** Knows which member of the household uses the device's active account. */
export type VIROModule = {
  /** Resolves to the person's id. Empty or missing if no person is selected. */
  getActorWithActiveAccount(): Promise<string | null | undefined>;
  /** Pass an empty string to select no person. */
  setActorWithActiveAccount(personId: string): Promise<unknown>;
};
