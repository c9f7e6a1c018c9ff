/** Searching and choosing a store. The app has one such choice, and each shopping tab has its own. */
import {
  type fetchStoresListFailure,
  type fetchStoresListStart,
  type fetchStoresListSuccess,
  type setCustomerLocation,
  type setPostalCode,
  StoreActionType as Type,
  type unsetPostalCode,
} from '~/sdk/activities/places/storeActions';
import { type CustomerLocation, IngressType, type IStore, type StoreIngress } from '~/sdk/model/stores';
import { reduceIngresses } from './ingresses';

/** The store that list requests send, so that the response contains its aisles. */
export type InStoreRequestMetadata = {
  readonly storeId: string;
  readonly storeIdType: string;
  readonly postalCode?: string | null | undefined;
  readonly geolocation?: IStore['geolocation'] | undefined;
};

export type StoreChoice = {
  /** How the store was chosen, oldest first: see `ingresses.ts`. */
  readonly ingresses: readonly StoreIngress[];
  /** If set, searches use it instead of the position. */
  readonly savedPostalCode?: string | undefined;
  readonly storeList?: readonly IStore[] | undefined;
  readonly waitingForStoreList: boolean;
  readonly fetchStoresError?: Error | undefined;
  readonly fetchStoresErrorAllowRetry: boolean;
  readonly setStoreError?: Error | undefined;
  /** The stores of pending choices. Contains a store twice if it was chosen twice. */
  readonly storeIdsWaitingForSelection: readonly string[];
  readonly customerLocation?: CustomerLocation | undefined;
  /** Set while a choice is pending: the list is fetched for the new store before the choice is saved. */
  readonly inStoreRequestMetadataOverride?: InStoreRequestMetadata | undefined;
};

export const setStoreForInStoreViewStart = (selectedStore: IStore) =>
  ({ type: Type.SET_STORE_FOR_IN_STORE_VIEW_START, selectedStore }) as const;
/** The list has been fetched for the store, which ends the pending choice. Saving the store is a separate step. */
export const setStoreForInStoreViewEnd = (selectedStore: IStore) =>
  ({ type: 'SET_STORE_FOR_IN_STORE_VIEW_END', selectedStore }) as const;
export const setStoreForInStoreViewSuccess = (
  selectedStore: IStore,
  time: number,
  ingressType: IngressType = IngressType.Manual,
) => ({ type: Type.SET_STORE_FOR_IN_STORE_VIEW_SUCCESS, selectedStore, ingressType, time }) as const;
export const setStoreForInStoreViewFailure = (
  error: Error,
  selectedStore: IStore,
  ingressType: IngressType = IngressType.Manual,
) => ({ type: Type.SET_STORE_FOR_IN_STORE_VIEW_FAILURE, error, selectedStore, ingressType }) as const;
/** No reducer handles the start or the failure. */
export const unsetStoreForInStoreViewStart = () => ({ type: Type.UNSET_STORE_FOR_IN_STORE_VIEW_START }) as const;
export const unsetStoreForInStoreViewSuccess = () => ({ type: Type.UNSET_STORE_FOR_IN_STORE_VIEW_SUCCESS }) as const;
export const unsetStoreForInStoreViewFailure = (error: Error) =>
  ({ type: Type.UNSET_STORE_FOR_IN_STORE_VIEW_FAILURE, error }) as const;

export type StoreChoiceAction = ReturnType<
  | typeof fetchStoresListStart
  | typeof fetchStoresListSuccess
  | typeof fetchStoresListFailure
  | typeof setCustomerLocation
  | typeof setPostalCode
  | typeof unsetPostalCode
  | typeof setStoreForInStoreViewStart
  | typeof setStoreForInStoreViewEnd
  | typeof setStoreForInStoreViewSuccess
  | typeof setStoreForInStoreViewFailure
  | typeof unsetStoreForInStoreViewStart
  | typeof unsetStoreForInStoreViewSuccess
>;

export function reduceStoreChoice<Choice extends StoreChoice>(choice: Choice, action: StoreChoiceAction): Choice {
  switch (action.type) {
    case Type.FETCH_STORES_LIST_START:
      return {
        ...choice,
        waitingForStoreList: true,
        setStoreError: undefined,
        fetchStoresError: undefined,
        fetchStoresErrorAllowRetry: true,
      };
    case Type.FETCH_STORES_LIST_SUCCESS:
      return { ...choice, waitingForStoreList: false, storeList: action.storeList };
    case Type.FETCH_STORES_LIST_FAILURE: {
      const { error: fetchStoresError, errorAllowRetry: fetchStoresErrorAllowRetry } = action;
      return { ...choice, waitingForStoreList: false, fetchStoresError, fetchStoresErrorAllowRetry };
    }
    case Type.SET_CUSTOMER_LOCATION:
      return { ...choice, customerLocation: action.customerLocation };
    case Type.SET_POSTAL_CODE:
      return { ...choice, savedPostalCode: action.postalCode };
    case Type.UNSET_POSTAL_CODE:
      return { ...choice, savedPostalCode: undefined };

    case Type.SET_STORE_FOR_IN_STORE_VIEW_START: {
      const { selectedStore } = action;
      return {
        ...choice,
        storeIdsWaitingForSelection: [...choice.storeIdsWaitingForSelection, selectedStore.id],
        setStoreError: undefined,
        inStoreRequestMetadataOverride: inStoreRequestMetadataOf(selectedStore),
      };
    }
    case 'SET_STORE_FOR_IN_STORE_VIEW_END':
      return withoutPending(choice, action.selectedStore);
    case Type.SET_STORE_FOR_IN_STORE_VIEW_SUCCESS: {
      const { selectedStore, ingressType, time } = action;
      const ingresses = reduceIngresses(selectedStore, ingressType, choice.ingresses, time);
      return { ...withoutPending(choice, selectedStore), ingresses };
    }
    case Type.SET_STORE_FOR_IN_STORE_VIEW_FAILURE: {
      // Hide failures of automatic choices from the customer.
      const setStoreError = action.ingressType === IngressType.Manual ? action.error : undefined;
      return { ...withoutPending(choice, action.selectedStore), setStoreError };
    }
    case Type.UNSET_STORE_FOR_IN_STORE_VIEW_SUCCESS:
      return { ...choice, ingresses: [], inStoreRequestMetadataOverride: undefined };
    default:
      return choice;
  }
}

export const withoutPending = <Choice extends StoreChoice>(choice: Choice, store: IStore | undefined): Choice => ({
  ...choice,
  storeIdsWaitingForSelection: choice.storeIdsWaitingForSelection.filter((id) => id !== store?.id),
  inStoreRequestMetadataOverride: undefined,
});

export const inStoreRequestMetadataOf = ({ sourceData, address, geolocation }: IStore): InStoreRequestMetadata => ({
  storeId: sourceData.id,
  storeIdType: sourceData.idType,
  postalCode: address.postalCode,
  geolocation,
});
