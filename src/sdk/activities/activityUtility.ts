import type { SdkTools } from '~/sdk/config/tools';
import { numberOr, readEach } from '~/sdk/model/reading';
import { readStoredItem } from '~/sdk/model/readLists';
import { readMetadataEntry } from '~/sdk/model/readMetadata';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import { createCachedStringify } from '~/sdk/state/persistence/cachedStringify';
import type { AbstractActivity } from './activity';
import { type FieldList, getParamValueForField, getParamValueForFieldOrDefault } from './fields';
import { ActivityLifeCycleStatus } from './lifeCycle';
import { SyncListV2Activity } from './syncList';

/** Activity classes by the name under which they are stored. */
export type ActivityClasses = Readonly<Record<string, ActivityClass>>;
export type ActivityClass = {
  // `never`, because `deserialize` checks stored values against the field list before it calls the constructor.
  new (tools: SdkTools, ...values: never): AbstractActivity;
  getFields(): FieldList;
};

/** Serializes activities as {"class", "data"}, and restores them. */
export function createActivityUtility(tools: SdkTools, classes: ActivityClasses) {
  const toJson = createCachedStringify();
  return {
    toJson,
    serialize,
    deserialize,
    restore,
    transformToParams,
    getParamValueForField,
    getParamValueForFieldOrDefault,
  };

  function serialize(activity: AbstractActivity): string {
    let data = '';
    for (const [name] of fieldsOf(activity)) {
      const json = toJson(Reflect.get(activity, name));
      if (json !== undefined) data += `${data ? ',' : ''}"${name}":${json}`;
    }
    if (activity.getStatus() >= ActivityLifeCycleStatus.COMMITTED)
      data += `,"outcome":${toJson(activity.serializeOutcome())}`;
    if (activity.serviceFailures > 0) data += `,"serviceFailures":${activity.serviceFailures}`;
    return `{"class":"${activity.className}","data":{${data}}}`;
  }

  function fieldsOf(activity: AbstractActivity): FieldList {
    // The class may be stored under another class's name. It then has that class's fields.
    const fields = classOf(activity.className)?.getFields();
    if (!fields) throw new Error(`${activity.className} is missing in registerActivities`);
    return fields;
  }

  function classOf(name: string): ActivityClass | undefined {
    return Object.hasOwn(classes, name) ? classes[name] : undefined;
  }

  /** Restores one stored entry. Older versions stored a running replay as one entry that contains its changes. */
  function restore(json: string): readonly AbstractActivity[] {
    const activity = deserialize(json);
    if (!(activity instanceof SyncListV2Activity)) return [activity];
    return activity.combinedActivities.map((data) => {
      const change = deserialize(JSON.stringify({ class: data.className, data }));
      // A settled change has only its event left. Sent again, it could add an item twice.
      if (change.getStatus() < ActivityLifeCycleStatus.COMMITTED)
        change.setStatus(ActivityLifeCycleStatus.REMOTE_EFFECT_ERROR);
      return change;
    });
  }

  /** Throws "Cannot deserialize" if the class is unknown or a field is invalid. */
  function deserialize(json: string): AbstractActivity {
    const stored: unknown = readStoredValue('', JSON.parse(json));
    const Class = isRecord(stored) && isString(stored.class) ? classOf(stored.class) : undefined;
    if (!Class || !isRecord(stored) || !isRecord(stored.data)) throw new Error('Cannot deserialize');
    const fields = Class.getFields();
    const values = transformToParams(stored.data, fields);
    if (!areValid(values, fields)) throw new Error('Cannot deserialize');
    const activity = new Class(tools, ...values);
    if (isRecord(stored.data.outcome)) activity.restoreOutcome(stored.data.outcome);
    activity.serviceFailures = numberOr(stored.data.serviceFailures, 0);
    return activity;
  }
}

/** Reads items and metadata as leniently as service data: one odd field must not invalidate the whole change. */
function readStoredValue(name: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (name === 'listMetadata' || name === 'listItemMetadata') return readEach(value, readMetadataEntry);
  const item = 'mergedListId' in value ? readStoredItem(value) : undefined;
  if (item) return item;
  // Safe to mutate: the object has just been parsed, and nothing else refers to it.
  for (const [field, part] of Object.entries(value)) Reflect.set(value, field, readStoredValue(field, part));
  return value;
}

/** The values in the order of the field list, `null` for missing ones. */
function transformToParams(data: { readonly [name: string]: unknown }, fields: FieldList): unknown[] {
  return fields.map(([name]) => (Object.hasOwn(data, name) ? data[name] : null));
}

const areValid = (values: unknown[], fields: FieldList): values is never =>
  fields.every(([, isValid], position) => isValid(values[position]));
