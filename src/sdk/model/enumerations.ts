export const CategoryType = { GROCERY_CATEGORY_TYPE: 'CORVANE_GROCERY_TYPE_LIST_CATEGORIES' } as const;
export const CategorizationProvider = { CORVANE_CATEGORIZATION_PROVIDER: 'CORVANE_CATEGORIZATION_PROVIDER' } as const;
/** The values of an item's `updateSource`. */
export const UpdateSources = { LOCAL: 'LOCAL', REMOTE: 'REMOTE' } as const;
export const BadgeType = { SOLVO_DEAL: 'SOLVO_DEAL' } as const;
export const AvailabilityStatus = { IN_STOCK: 'IN_STOCK', OUT_OF_STOCK: 'OUT_OF_STOCK' } as const;

/** What the list service did with a sharing link or collaborator. */
export const UpsertStatus = {
  UPDATED: 'UPDATED',
  FETCHED: 'FETCHED',
  UPDATED_AND_RENEWED: 'UPDATED_AND_RENEWED',
  CREATED: 'CREATED',
  COLLABORATOR_IS_OWNER: 'ERROR_COLLABORATOR_IS_OWNER',
  COLLABORATOR_IS_HOUSEHOLD_MEMBER: 'ERROR_COLLABORATOR_IS_HOUSEHOLD_MEMBER',
} as const;

/** Outcome of a list fetch. Only `Success` brings new data; only `Failure` and `Offline` are errors. */
export const ListStatus = {
  Success: 0,
  Failure: 1,
  Offline: 2,
  RefreshAlreadyInProgress: 3,
  ActionSkipped: 4,
} as const;
export type ListStatus = (typeof ListStatus)[keyof typeof ListStatus];
