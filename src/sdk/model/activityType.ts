/** Kind of an activity. The numbers are stored: don't change them. */
export const ActivityType = {
  READ_LIST_DATA: 0,
  READ_LIST_DATA_SHARING: 1,
  WRITE_LIST_DATA: 2,
  METRIC: 3,
  SYNC: 4,
  LOCATION_DATA: 5,
  WRITE_LIST_METADATA: 6,
  GET_CSRF_TOKEN: 7,
} as const;
export type ActivityType = (typeof ActivityType)[keyof typeof ActivityType];
