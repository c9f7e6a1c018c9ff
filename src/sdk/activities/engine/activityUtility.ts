import type { SdkTools } from '~/sdk/config/tools';
import { readEach } from '~/sdk/model/reading';
import { readStoredItem } from '~/sdk/model/readLists';
import { readMetadataEntry } from '~/sdk/model/readMetadata';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import { createCachedStringify } from '~/sdk/state/persistence/cachedStringify';
import type { AbstractActivity } from './activity';
import { type FieldList, getParamValueForField, getParamValueForFieldOrDefault } from './fields';
import { ActivityLifeCycleStatus } from './lifeCycle';
import { SyncListV2Activity } from './syncList';

/** The stored names of activities and the class that each comes back as. */
export type ActivityClasses = Readonly<Record<string, ActivityClass>>;
export type ActivityClass = {
  // Values from storage are held against the field list before a class sees them.
  new (tools: SdkTools, ...values: never): AbstractActivity;
  getFields(): FieldList;
};

export type ActivityUtility = ReturnType<typeof createActivityUtility>;

/** Turns an activity into its stored text {"class", "data"} and back. */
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
      const text = toJson(Reflect.get(activity, name));
      if (text !== undefined) data += `${data ? ',' : ''}"${name}":${text}`;
    }
    if (activity.getStatus() >= ActivityLifeCycleStatus.COMMITTED)
      data += `,"outcome":${toJson(activity.serializeOutcome())}`;
    return `{"class":"${activity.className}","data":{${data}}}`;
  }

  function fieldsOf(activity: AbstractActivity): FieldList {
    // A class may be stored under the name of another one and then has that one's fields.
    const fields = classOf(activity.className)?.getFields();
    if (!fields) throw new Error(`${activity.className} is not among the activities that can be stored`);
    return fields;
  }

  function classOf(name: string): ActivityClass | undefined {
    return Object.hasOwn(classes, name) ? classes[name] : undefined;
  }

  /** What one stored text stands for. Older versions kept a running replay as one entry, with its changes inside. */
  function restore(text: string): readonly AbstractActivity[] {
    const activity = deserialize(text);
    if (!(activity instanceof SyncListV2Activity)) return [activity];
    return activity.combinedActivities.map((data) => {
      const change = deserialize(JSON.stringify({ class: data.className, data }));
      change.setStatus(ActivityLifeCycleStatus.REMOTE_EFFECT_ERROR);
      return change;
    });
  }

  /** Fails with "Cannot deserialize" where the text is no activity that we know. */
  function deserialize(text: string): AbstractActivity {
    const stored: unknown = readStoredValue('', JSON.parse(text));
    const Class = isRecord(stored) && isString(stored.class) ? classOf(stored.class) : undefined;
    if (!Class || !isRecord(stored) || !isRecord(stored.data)) throw new Error('Cannot deserialize');
    const fields = Class.getFields();
    const values = transformToParams(stored.data, fields);
    if (!areValid(values, fields)) throw new Error('Cannot deserialize');
    const activity = new Class(tools, ...values);
    if (isRecord(stored.data.outcome)) activity.restoreOutcome(stored.data.outcome);
    return activity;
  }
}

/** Items and metadata are read as those of the service are: an odd one must not cost the change that holds it. */
function readStoredValue(name: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (name === 'listMetadata' || name === 'listItemMetadata') return readEach(value, readMetadataEntry);
  const item = 'mergedListId' in value ? readStoredItem(value) : undefined;
  if (item) return item;
  // The record has just been parsed, and nobody else holds it.
  for (const [field, part] of Object.entries(value)) Reflect.set(value, field, readStoredValue(field, part));
  return value;
}

/** One value for each name of the field list, in its order; null for those that the data lacks. */
function transformToParams(data: { readonly [name: string]: unknown }, fields: FieldList): unknown[] {
  return fields.map(([name]) => (Object.hasOwn(data, name) ? data[name] : null));
}

const areValid = (values: unknown[], fields: FieldList): values is never =>
  fields.every(([, isValid], position) => isValid(values[position]));
