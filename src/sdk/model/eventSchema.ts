/** Describes the fields of the analytics events. Recorders don't check events against it. */
import { EVENT } from './events';

/**
 * `fieldName` is the name in the sent record, which can differ from the key in `Fields`.
 */
export type FieldDescriptor = { fieldName: string; description: string };

const NO_DESCRIPTION = 'No description';
/**
 * The placeholder applies only if the description is left out.
 */
const field = (fieldName: string, description = NO_DESCRIPTION): FieldDescriptor => ({ fieldName, description });

/**
 * The names follow the Quarn record, for example `ingressUri` and `failureEventReason`, which
 * Ostrel gets as `url` and `error`. The key `uuid` stands for the field `metricUUID`.
 */
export const Fields = {
  directedUserId: field('directedUserId'),
  eventName: field('eventName'),
  eventVersion: field('eventVersion'),
  eventStartTime: field('eventStartTime', 'Start time in milliseconds'),
  delay: field('delay', 'Duration in milliseconds'),
  isOnline: field('isOnline'),
  ingressUri: field('ingressUri', 'The link that opened the screen'),
  clickEventType: field('clickEventType'),
  failureEventReason: field('failureEventReason'),
  listId: field('listId'),
  listName: field('listName'),
  listType: field('listType'),
  listViewType: field('listViewType'),
  isDefaultList: field('isDefaultList'),
  sessionId: field('sessionId'),
  batchId: field('batchId'),
  isSquashed: field('isSquashed', 'Whether several changes were sent as one'),
  isOutboundChange: field('isOutboundChange', 'Whether the change was made on this device'),
  shareListMethod: field('shareListMethod'),
  isHousehold: field('isHousehold', 'Whether the lists have more than one owner'),
  numListItems: field('numListItems'),
  numLists: field('numLists'),
  item: field('item'),
  items: field('items'),
  rawData: field('rawData'),
  uuid: field('metricUUID'),
};

/**
 * `SCHEMA_MAP` doesn't include these. The full set for an event is this list plus its entry there,
 * and `listId` can then occur twice, as for `LIST_PAGE_RENDERED`.
 */
export const requiredFieldsGlobal: readonly FieldDescriptor[] = [
  Fields.directedUserId,
  Fields.eventName,
  Fields.eventVersion,
  Fields.eventStartTime,
  Fields.delay,
  Fields.isOnline,
  Fields.listId,
  Fields.listName,
  Fields.listType,
  Fields.uuid,
];

const { numListItems, numLists, item, isOutboundChange, listId } = Fields;
/**
 * Both maps below are built from this table, so they have the same events. An empty list means
 * that the event requires nothing beyond the global fields. The explicit tuple type makes the
 * compiler check the position of each part.
 */
const declarations: readonly [event: string, required: readonly FieldDescriptor[], description: string][] = [
  [EVENT.GET_LIST_ITEMS, [numListItems, numLists], NO_DESCRIPTION],
  [
    EVENT.FORCE_GET_LIST_ITEMS_IN_STORE,
    [numListItems, numLists],
    'Lists fetched again, without waiting for the poller',
  ],
  [EVENT.ADD_ITEM, [item, isOutboundChange], 'Result of adding an item'],
  [EVENT.DELETE_ITEM, [item], 'Result of deleting an item'],
  [EVENT.MARK_COMPLETE, [item], 'Result of completing an item'],
  [EVENT.MARK_INCOMPLETE, [item], 'Result of restoring an item'],
  [EVENT.EDIT_ITEM_START, [item, isOutboundChange], ''],
  [EVENT.EDIT_ITEM, [item], 'Result of editing an item'],
  [EVENT.LIST_PAGE_RENDERED, [listId], 'The list page appeared without the first-use tour'],
  [EVENT.END_OFFLINE_SESSION, [], 'How long the customer was offline'],
  [EVENT.SYNC_ACTION_QUEUE, [], 'A replay of pending changes ended'],
  [EVENT.CLEAR_LOCAL_STATE, [], 'Another account signed in'],
];

/**
 * Looking up an event that isn't in the table gives undefined, not an empty list. If an event were
 * declared twice, the later row would win.
 */
export const SCHEMA_MAP: ReadonlyMap<string, readonly FieldDescriptor[]> = new Map(
  declarations.map(([event, required]) => [event, required]),
);
/**
 * The gap in the pattern skips the required fields.
 */
export const DESCRIPTION_MAP: ReadonlyMap<string, string> = new Map(
  declarations.map(([event, , description]) => [event, description]),
);
