import type { ListSdk } from '~/sdk/facade/listSdk';
import type { AppStore } from './thunk';

/** The cast is safe: the list SDK's store holds the app's whole state, but its type covers only the SDK's slices. */
export const getAppStore = (listApi: ListSdk) => listApi.getStateStore() as unknown as AppStore;
