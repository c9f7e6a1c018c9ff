import { EVENT } from './events';

/** What an event is declared to carry. Nothing is rejected against it: it documents the events for their readers. */
export type FieldDescriptor = { fieldName: string; description: string };

const NO_DESCRIPTION = 'No description';
const field = (fieldName: string, description = NO_DESCRIPTION): FieldDescriptor => ({ fieldName, description });

export const Fields = {
  directedUserId: field('directedUserId'),
  eventName: field('eventName'),
  eventVersion: field('eventVersion'),
  eventStartTime: field('eventStartTime', 'When the event began, in milliseconds'),
  delay: field('delay', 'How long it took, in milliseconds'),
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
const declarations: readonly [event: string, required: readonly FieldDescriptor[], description: string][] = [
  [EVENT.GET_LIST_ITEMS, [numListItems, numLists], NO_DESCRIPTION],
  [EVENT.FORCE_GET_LIST_ITEMS_IN_STORE, [numListItems, numLists], 'Lists fetched over the data already there'],
  [EVENT.ADD_ITEM, [item, isOutboundChange], 'What the list service made of an added item'],
  [EVENT.DELETE_ITEM, [item], 'What the list service made of a deletion'],
  [EVENT.MARK_COMPLETE, [item], 'What the list service made of a check-off'],
  [EVENT.MARK_INCOMPLETE, [item], 'What the list service made of an item put back'],
  [EVENT.EDIT_ITEM_START, [item, isOutboundChange], ''],
  [EVENT.EDIT_ITEM, [item], 'What the list service made of an edit'],
  [EVENT.LIST_PAGE_RENDERED, [listId], 'The list page appeared with no first-use tour before it'],
  [EVENT.END_OFFLINE_SESSION, [], 'How long the customer was offline'],
  [EVENT.SYNC_ACTION_QUEUE, [], 'The list service answered a replay'],
  [EVENT.CLEAR_LOCAL_STATE, [], 'Another account signed in'],
];

export const SCHEMA_MAP: ReadonlyMap<string, readonly FieldDescriptor[]> = new Map(
  declarations.map(([event, required]) => [event, required]),
);
export const DESCRIPTION_MAP: ReadonlyMap<string, string> = new Map(
  declarations.map(([event, , description]) => [event, description]),
);
