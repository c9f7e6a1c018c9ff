import type { TypeGuard } from '~/sdk/model/typeGuards';

/**
 * The field list of an activity class: one table fixes the order of the constructor's arguments, what is stored, and
 * what a stored value must look like to be taken back.
 */
export type FieldList = readonly Field[];
export type Field = readonly [name: string, isValid: (value: unknown) => boolean];

type ValueOf<F> = F extends readonly [string, TypeGuard<infer T>] ? T : never;

/** The constructor's arguments, in order. Those at the end that may be missing can be left out. */
export type ValuesOf<F extends FieldList> = OptionalEnd<{ -readonly [I in keyof F]: ValueOf<F[I]> }>;
type OptionalEnd<T extends readonly unknown[]> = T extends readonly [...infer Rest, infer Last]
  ? undefined extends Last
    ? [...OptionalEnd<Rest>, Last?]
    : T
  : [];

/** The same arguments by name. */
export type FieldsOf<F extends FieldList> = { readonly [Entry in F[number] as Entry[0]]: ValueOf<Entry> };

/** Every argument by name: `const given = toNamedFields(values, fields)` opens each constructor. */
export function toNamedFields<F extends FieldList>(values: readonly unknown[], fields: F): FieldsOf<F>;
export function toNamedFields(values: readonly unknown[], fields: FieldList): object {
  const given: Record<string, unknown> = {};
  for (const [name] of fields) given[name] = getParamValueForField(values, name, fields);
  return given;
}

/** What was given at the place of this name, if anything. */
export function getParamValueForField(values: readonly unknown[], name: string, fields: FieldList): unknown {
  const position = fields.findIndex(([field]) => field === name);
  if (position < 0) throw new Error(`Field ${name} is not in the field list for the activity`);
  return values[position];
}

/** A field that storage did not hold comes back as null, and stays null: only a missing argument takes the default. */
export function getParamValueForFieldOrDefault<T>(
  values: readonly unknown[],
  name: string,
  fields: FieldList,
  defaultValue: T,
): unknown {
  const value = getParamValueForField(values, name, fields);
  return value === undefined ? defaultValue : value;
}
