import type { Call } from '../http';
import type { ItemChanges, NewItem } from '../lists/items';
import { findPersonMetadata, withoutPersonMetadata } from '../lists/personMetadata';
import { type Fields, readNumber, readRecord, readRecords, readString } from '../reading';
import { ServiceError } from '../serviceError';
import type { Metadata, StoredItem } from '../world';

/** Reads the item attributes that the v2 API can set and remove. */

type Attributes = Pick<StoredItem, 'metadata'>;

const setters: Record<string, (attribute: Fields, item: Attributes, call: Call) => ItemChanges> = {
  itemName: ({ value }) => ({ name: readString(value, 'itemName') }),
  itemStatus: ({ value }) => ({ completed: value === 'COMPLETE' }),
  quantity: ({ value }) => ({ quantity: readNumber(value, 'quantity') }),
  note: ({ value }) => ({ note: readString(value, 'note') }),
  speakerId: ({ speakerId }, { metadata }, { world, now }) => ({
    // The app sends an empty id if it doesn't know who in the household uses the device.
    metadata: speakerId
      ? [...withoutPersonMetadata(metadata), ...findPersonMetadata(world, readString(speakerId, 'speakerId'), now)]
      : withoutPersonMetadata(metadata),
  }),
};

const removals: Record<string, (item: Attributes) => ItemChanges> = {
  quantity: () => ({ quantity: undefined }),
  note: () => ({ note: undefined }),
  speakerId: ({ metadata }) => ({ metadata: withoutPersonMetadata(metadata) }),
};

export function readItemChanges(call: Call, item: Attributes, body: Fields): ItemChanges {
  const { itemAttributesToUpdate: updated } = body;
  const removed = readRemovedNames(body.itemAttributesToRemove);
  const names = [...readRecords(updated, 'attributes').map(({ type }) => type), ...removed];
  if (new Set(names).size < names.length) throw new ServiceError('invalidInput', 'An attribute is named twice');
  return Object.assign(
    readAttributes(call, item, updated),
    ...removed.map((name) => getAttributeHandler(removals, name)(item)),
  );
}

function readRemovedNames(value: unknown): readonly unknown[] {
  if (value === undefined) return [];
  if (Array.isArray(value) && value.length > 0) return value;
  throw new ServiceError('invalidInput', 'itemAttributesToRemove must name at least one attribute');
}

export function readNewItem(call: Call, request: Fields): NewItem {
  const { itemType, itemName, csin, dealInfo } = request;
  const noMetadata: readonly Metadata[] = [];
  const attributes = readAttributes(call, { metadata: noMetadata }, request.itemAttributesToCreate);
  const name = typeof itemName === 'string' ? itemName : '';
  switch (itemType) {
    case 'KEYWORD':
      return { ...attributes, itemType, name };
    case 'CSIN': {
      const product = readString(csin, 'csin');
      return { ...attributes, itemType, name, csinInfo: { csin: product, imageUrl: `/products/${product}.png` } };
    }
    case 'DEAL':
      return { ...attributes, itemType, name, dealInfo: readRecord(dealInfo, 'dealInfo') };
    default:
      throw new ServiceError('invalidInput', 'itemType must be KEYWORD, CSIN or DEAL');
  }
}

const readAttributes = (call: Call, item: Attributes, attributes: unknown): ItemChanges =>
  Object.assign(
    {},
    ...readRecords(attributes, 'attributes').map((attribute) =>
      getAttributeHandler(setters, attribute.type)(attribute, item, call),
    ),
  );

function getAttributeHandler<Value>(table: Record<string, Value>, name: unknown): Value {
  const value = typeof name === 'string' && Object.hasOwn(table, name) ? table[name] : undefined;
  if (!value) throw new ServiceError('invalidInput', `Unknown item attribute: ${String(name)}`);
  return value;
}
