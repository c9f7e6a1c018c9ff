/** The scopes of list links, and their names in analytics events. */

export const LIST_READ_SCOPE = 'LIST_READ';
/** Anyone with the link can read the list and add items. */
export const LIST_ANONYMOUS_READ_ADD_SCOPE = 'LIST_ANONYMOUS_READ_ADD';
/** Customers who accept the invitation keep the list among their own. */
export const LIST_PERMANENT_SHARING_SCOPE = 'LIST_PERMANENT_SHARING';

export const EVENT_TYPE = {
  PERMANENT_SHARE: 'Permanent_Share',
  ANONYMOUS_SHARE: 'Anonymous_Share',
  READONLY_SHARE: 'Read_Only_Share',
  SEND_LIST_SHARE: 'Send_List_Share',
} as const;

const eventTypes: ReadonlyMap<unknown, string> = new Map([
  [LIST_READ_SCOPE, EVENT_TYPE.READONLY_SHARE],
  [LIST_ANONYMOUS_READ_ADD_SCOPE, EVENT_TYPE.ANONYMOUS_SHARE],
  [LIST_PERMANENT_SHARING_SCOPE, EVENT_TYPE.PERMANENT_SHARE],
]);
/** Returns an empty string for an unknown scope: scopes come from the service. */
export const eventTypeOf = (scope: unknown): string => eventTypes.get(scope) ?? '';

/** The part of the screen, in analytics events. */
export const PAGE_NAME = { LIST_TAB: 'LIST_TAB', NAVIGATION_HEADER: 'NavigationHeader' } as const;
