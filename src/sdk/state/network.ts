export const DEVICE_GOES_ONLINE = 'DEVICE_GOES_ONLINE';
export const DEVICE_GOES_OFFLINE = 'DEVICE_GOES_OFFLINE';
export const INCREMENT_CUR_ITEM_REQ = 'INCREMENT_CUR_ITEM_REQ';
/** Keep the misspelled value: it is the action's type. */
export const DECREMENT_CUR_ITEM_REQ = 'DECREMENET_CUR_ITEM_REQ';
export const DEVICE_CONNECTION_CHANGE = 'DEVICE_CONNECTION_CHANGE';
export const INIT_NETWORK_LISTENER = 'INIT_NETWORK_LISTENER';
export const TERMINATE_NETWORK_LISTENER = 'TERMINATE_NETWORK_LISTENER';
export const NETWORK_FAILURE = 'NETWORK_FAILURE';

export type INetworkState = {
  readonly isOnline: boolean;
  /** Time of the last switch between online and offline. 0: none since the app started. */
  readonly networkStateChangeTime: number;
  /** Number of forced list fetches in flight. Until they end, the poller skips its turn. */
  readonly pendingItemReqCount: number;
};

export const deviceGoesOnline = (time: number) => ({ type: DEVICE_GOES_ONLINE, payload: time }) as const;
export const deviceGoesOffline = (time: number) => ({ type: DEVICE_GOES_OFFLINE, payload: time }) as const;
export const incrementCurItemRequests = () => ({ type: INCREMENT_CUR_ITEM_REQ }) as const;
export const decrementCurItemRequests = () => ({ type: DECREMENT_CUR_ITEM_REQ }) as const;

export type NetworkAction = ReturnType<
  typeof deviceGoesOnline | typeof deviceGoesOffline | typeof incrementCurItemRequests | typeof decrementCurItemRequests
>;

const initialState: INetworkState = { isOnline: true, networkStateChangeTime: 0, pendingItemReqCount: 0 };

export function networkReducer(state = initialState, action: NetworkAction): INetworkState {
  switch (action.type) {
    case DEVICE_GOES_ONLINE:
      return { ...state, isOnline: true, networkStateChangeTime: action.payload };
    case DEVICE_GOES_OFFLINE:
      return { ...state, isOnline: false, networkStateChangeTime: action.payload };
    case INCREMENT_CUR_ITEM_REQ:
      return { ...state, pendingItemReqCount: state.pendingItemReqCount + 1 };
    case DECREMENT_CUR_ITEM_REQ:
      return { ...state, pendingItemReqCount: state.pendingItemReqCount - 1 };
    default:
      return state;
  }
}

export const isOnlineSelector = (state: { readonly network: INetworkState }) => state.network.isOnline;
