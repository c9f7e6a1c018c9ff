import type { DisplayItem } from './displayItem';

export const SECTION = { COMPLETE_SECTION: 'COMPLETED', OTHER_SECTION: 'OTHER' } as const;

export type Section<Item = DisplayItem> = {
  /** Absent for the open items of a list without categories. */
  readonly title?: string;
  readonly data: readonly Item[];
};
