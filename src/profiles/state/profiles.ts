import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';

/** The household's profiles and the one chosen. */
export type ProfilesState = {
  readonly personName?: string;
  readonly profileWithMetadata?: {
    readonly selectedPersonID: string;
    readonly profiles: readonly { readonly personId: string; readonly firstName: string }[];
  };
  readonly cohortsForTooltip?: { readonly availableCohorts?: unknown };
};

const initialState: ProfilesState = {};

export const profilesReducer = (state = initialState, action: ReturnType<typeof forgetCustomer>): ProfilesState =>
  action.type === FORGET_CUSTOMER ? initialState : state;

export const ingressNameSelector = (state: IAppState) => state.profiles.personName || undefined;
export const profileWithMetadataSelector = (state: IAppState) => state.profiles.profileWithMetadata;
