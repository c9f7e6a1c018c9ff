import type { ListItem } from '~/sdk/model/lists';

export const SECTION = { COMPLETE_SECTION: 'COMPLETED', OTHER_SECTION: 'OTHER' } as const;

/** Says that the categories of a list have none for other items. */
export const INVALID_OTHER_CATEGORY_ID = 255;

export type Section<Item = ListItem> = {
  /** Absent for the open items of a list without categories. */
  readonly title?: string;
  readonly data: readonly Item[];
};
