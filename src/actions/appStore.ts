import type { ListSdk } from '~/sdk/facade/listSdk';
import type { AppStore } from './thunk';

/** The list SDK knows its own part of the state only. */
export const getAppStore = (listApi: ListSdk) => listApi.getStateStore() as unknown as AppStore;
