import type { AllLists } from '../model/lists';
import type { IStore, StoreIngress } from '../model/stores';

/**
 * The part of the application's state that services and metrics read. Slices that don't belong to the SDK may be
 * missing.
 */
export type StateView = {
  readonly list: { readonly allLists: AllLists; readonly currentListId: string };
  readonly store?: {
    readonly ingresses?: readonly StoreIngress[] | undefined;
    readonly storeList?: readonly IStore[] | undefined;
  };
  readonly profiles?: {
    readonly profileWithMetadata?: { readonly selectedPersonID?: string | undefined } | undefined;
  };
  readonly preference?: { readonly debug?: { readonly stageOverride?: string | undefined } | undefined };
};
