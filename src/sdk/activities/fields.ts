import type { TypeGuard } from '~/sdk/model/typeGuards';

/**
 * The field list of an activity class. It sets the order of the constructor's arguments, what is stored, and what a
 * stored value must look like to be restored.
 */
export type FieldList = readonly Field[];
export type Field = readonly [name: string, isValid: (value: unknown) => boolean];

type ValueOf<F> = F extends readonly [string, TypeGuard<infer T>] ? T : never;

/** The constructor's arguments, in order. Optional ones at the end can be left out. */
export type ValuesOf<F extends FieldList> = OptionalEnd<{ -readonly [I in keyof F]: ValueOf<F[I]> }>;
type OptionalEnd<T extends readonly unknown[]> = T extends readonly [...infer Rest, infer Last]
  ? undefined extends Last
    ? [...OptionalEnd<Rest>, Last?]
    : T
  : [];

/** The same arguments by name. */
export type FieldsOf<F extends FieldList> = { readonly [Entry in F[number] as Entry[0]]: ValueOf<Entry> };

/** Returns the arguments by name. Every constructor starts with `const given = toNamedFields(values, fields)`. */
export function toNamedFields<F extends FieldList>(values: readonly unknown[], fields: F): FieldsOf<F>;
export function toNamedFields(values: readonly unknown[], fields: FieldList): object {
  const given: Record<string, unknown> = {};
  for (const [name] of fields) given[name] = getParamValueForField(values, name, fields);
  return given;
}

/** Returns the argument in the position of this name. */
export function getParamValueForField(values: readonly unknown[], name: string, fields: FieldList): unknown {
  const position = fields.findIndex(([field]) => field === name);
  if (position < 0) throw new Error(`Field ${name} is not in the field list for the activity`);
  return values[position];
}

/**
 * Returns the default only for a missing argument. `null`, which stands for a field that storage lacks, stays `null`.
 */
export function getParamValueForFieldOrDefault<T>(
  values: readonly unknown[],
  name: string,
  fields: FieldList,
  defaultValue: T,
): unknown {
  const value = getParamValueForField(values, name, fields);
  return value === undefined ? defaultValue : value;
}
