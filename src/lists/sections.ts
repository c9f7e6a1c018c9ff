import type { DisplayItem } from './displayItem';

export const SECTION = { COMPLETE_SECTION: 'COMPLETED', OTHER_SECTION: 'OTHER' } as const;

export type Section<Item = DisplayItem> = {
  /** `undefined` for the open items of a list that isn't grouped. */
  readonly title?: string;
  readonly data: readonly Item[];
};
