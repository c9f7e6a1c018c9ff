/** What a link to a list allows, and how events name that. */

export const LIST_READ_SCOPE = 'LIST_READ';
/** Anyone may see the list and add to it. */
export const LIST_ANONYMOUS_READ_ADD_SCOPE = 'LIST_ANONYMOUS_READ_ADD';
/** Whoever accepts the invitation has the list among their own, for good. */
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
/** Scopes come from the service: one that we don't know has no name. */
export const eventTypeOf = (scope: unknown): string => eventTypes.get(scope) ?? '';

/** Where on the screen it happened. */
export const PAGE_NAME = { LIST_TAB: 'LIST_TAB', NAVIGATION_HEADER: 'NavigationHeader' } as const;
