/** The first-use tour: whether the customer has finished it. */
export type FtuxState = { readonly isFinishedFtux: boolean; readonly startTime?: number; readonly endTime?: number };

const initialState: FtuxState = { isFinishedFtux: false };

export const ftuxReducer = (state = initialState): FtuxState => state;
