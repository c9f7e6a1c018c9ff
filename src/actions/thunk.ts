/** Asynchronous actions. All that they need of the outside comes with `services`, so a test builds a whole phone. */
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
import type { AppMetrics } from './metrics/appMetrics';
import type { ProfilesService } from './profiles/profilesService';
import type { ListService } from './services/listService';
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

export type AppServices = Pick<SdkTools, 'clock' | 'timers' | 'randomBytes' | 'modules' | 'kova'> &
  ShoppingServices & {
    readonly applicationContext: ApplicationContext;
    readonly listApi: ListSdk;
    /** The list-service requests that go past the queue of changes. */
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
    /** Business events: `metrics.startLogQuarn(EVENT.SWITCH_LIST).addClickEventType('Tap').recordSuccess()`. */
    readonly metrics: AppMetrics;
    /** Proposals for the item that is being typed. */
    readonly autoCompleteService: AutoCompleteService;
    readonly connection: Connection;
    readonly connectivity: Connectivity;
    readonly lifecycle: AppLifecycle;
    /** For what is no part of the state. */
    readonly storage: KeyValueStorage;
    readonly openShareSheet: ShareSheet;
  };

/** Watches the regions around stores. */
export type LorunService = {
  /** The empty text where the host has no such thing. */
  getLORUNApplicationId(): Promise<string>;
  refreshRegionMonitors(): Promise<boolean>;
};

/** The accounts on the device, and which member of the household uses each. */
export type VIROModule = {
  /** The person's id; empty or missing while nobody is chosen. */
  getActorWithActiveAccount(): Promise<string | null | undefined>;
  /** The empty text for nobody. */
  setActorWithActiveAccount(personId: string): Promise<unknown>;
};
