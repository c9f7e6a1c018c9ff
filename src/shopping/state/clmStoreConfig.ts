import type { IAppState } from '~/state/state';

/** The local-markets brand and address for which the screen was opened. */
export type ClmStoreConfigState = {
  readonly clmBrandId: string;
  readonly addressId: string;
  readonly j4Ingress: boolean;
  readonly shouldBringUpStoreSelector: boolean;
  readonly isJ4InstoreModeEnabled: boolean;
};

const initialState: ClmStoreConfigState = {
  clmBrandId: '',
  addressId: '',
  j4Ingress: false,
  shouldBringUpStoreSelector: false,
  isJ4InstoreModeEnabled: false,
};

export const clmStoreConfigReducer = (state = initialState): ClmStoreConfigState => state;

export const clmStoreConfigSelector = (state: IAppState) => state.clmStoreConfig;
export const getIsJ4InstoreModeEnabled = (state: IAppState) => state.clmStoreConfig.isJ4InstoreModeEnabled;
