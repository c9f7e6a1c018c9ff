/** When the first-use tour was last shown. */
export type FtuxState = { readonly startTime?: number; readonly endTime?: number };

const initialState: FtuxState = {};

export const ftuxReducer = (state = initialState): FtuxState => state;
