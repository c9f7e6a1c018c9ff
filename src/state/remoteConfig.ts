/** Experiment treatments and remote settings of the customer, as last loaded. */
import { fieldsOf, readStrings } from '~/sdk/model/reading';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import { FORGET_CUSTOMER, type forgetCustomer } from './signIn/forgetCustomer';
import type { IAppState } from './state';

export type Treatments = Readonly<Record<string, string>>;
/**
 * Open to settings that this code doesn't know. They have the type `unknown`, so a reader must
 * check them before use.
 */
export type Preferences = { readonly trivexTreatments?: Treatments | undefined; readonly [name: string]: unknown };
export type RemoteSettings = Readonly<Record<string, string>>;

/** The remote settings that decide which first-use tour a customer sees. */
export const REMOTE_SETTINGS_HEADERS = {
  IS_TOLLO_OWNER: 'isTolloOwner',
  IS_J4_ELIGIBLE: 'isJ4Eligible',
  HAS_USED_BAZRO: 'hasUsedBazro',
  HAS_LAPSED_BAZRO: 'hasLapsedBazro',
} as const;

export type RemoteConfigState = { readonly preferences: Preferences; readonly remoteSettings: RemoteSettings };

/**
 * Starts with empty records, so that readers can look up a name before anything has loaded.
 */
const initialState: RemoteConfigState = { preferences: { trivexTreatments: {} }, remoteSettings: {} };

/**
 * Copies all settings but reads the treatments again, after the spread, so that the checked
 * version replaces the raw one. The other settings pass through unchecked.
 */
export const readPreferences = (value: unknown): Preferences => ({
  ...fieldsOf(value),
  trivexTreatments: readStrings(fieldsOf(value).trivexTreatments),
});

/** Used until the next response of the service, and offline. */
export const storedRemoteConfig: StoredSliceRules<RemoteConfigState> = {
  keep: 'copy',
  // Stored data goes through the same kind of reading as `readPreferences` gives other input, so
  // damaged data results in empty records instead of an error.
  read({ preferences, remoteSettings }) {
    // Drop it: a customer who had not lapsed last time may have by now, and would miss the tour.
    const { [REMOTE_SETTINGS_HEADERS.HAS_LAPSED_BAZRO]: _, ...settings } = readStrings(remoteSettings);
    return { preferences: readPreferences(preferences), remoteSettings: settings };
  },
};

export const loadRemoteConfig = () => ({ type: ActionType.LOAD_REMOTE_CONFIG }) as const;
/**
 * The reducer needs both a true `status` and preferences. If either is missing, it keeps what was
 * loaded before.
 */
export const loadRemoteConfigComplete = (preferences: Preferences | undefined, status: boolean) =>
  ({ type: ActionType.LOAD_REMOTE_CONFIG_COMPLETE, preferences, status }) as const;
export const loadRemoteSettingsComplete = (
  remoteSettings: { remoteSettings: RemoteSettings } | undefined,
  status: boolean,
) => ({ type: ActionType.LOAD_REMOTE_SETTINGS_COMPLETE, remoteSettings, status }) as const;
export const loadNativeTrivexs = () => ({ type: ActionType.LOAD_NATIVE_TRIVEXS }) as const;
/**
 * Carries a `Map`, which the reducer converts into a plain object. The state needs the plain form
 * because its type is a record, and because JSON would turn a `Map` into an empty object.
 */
export const loadNativeTrivexsComplete = (trivexTreatments: ReadonlyMap<string, string>) =>
  ({ type: ActionType.LOAD_NATIVE_TRIVEXS_COMPLETE, trivexTreatments }) as const;

type RemoteConfigAction = ReturnType<
  | typeof loadRemoteConfigComplete
  | typeof loadRemoteSettingsComplete
  | typeof loadNativeTrivexsComplete
  | typeof forgetCustomer
>;

export function remoteConfigReducer(state = initialState, action: RemoteConfigAction): RemoteConfigState {
  switch (action.type) {
    case ActionType.LOAD_REMOTE_CONFIG_COMPLETE:
      // Replaces the preferences as a whole, including the treatments. Treatments from an earlier
      // native load survive only if the new preferences contain them, so the order of the two
      // loads matters.
      return action.status && action.preferences ? { ...state, preferences: action.preferences } : state;
    case ActionType.LOAD_REMOTE_SETTINGS_COMPLETE:
      // The settings sit one level deeper in the action than in the state, hence the repeated
      // name. A failed load keeps the last settings.
      return action.status && action.remoteSettings
        ? { ...state, remoteSettings: action.remoteSettings.remoteSettings }
        : state;
    case ActionType.LOAD_NATIVE_TRIVEXS_COMPLETE: {
      const trivexTreatments = Object.fromEntries(action.trivexTreatments);
      // Replaces the treatments without merging: if `a` and `b` were known and the map holds only
      // `c`, then only `c` remains. Other preferences are kept.
      return { ...state, preferences: { ...state.preferences, trivexTreatments } };
    }
    case FORGET_CUSTOMER:
      // Treatments and settings belong to a customer, so the next one starts without them.
      return initialState;
    default:
      return state;
  }
}

export const remoteSettingsSelector = (state: IAppState) => state.remoteConfig.remoteSettings;
export const preferencesSelector = (state: IAppState) => state.remoteConfig.preferences;
/**
 * Gives `null`, not `undefined`, if the preferences have no treatments.
 */
export const trivexTreatmentSelector = (state: IAppState) => preferencesSelector(state).trivexTreatments ?? null;
