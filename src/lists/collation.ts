import { getLocalizationManager } from '~/resources/current';
import { derived } from '~/resources/derived';

type CompareStrings = (one: string, other: string) => number;

// Cache it: on phones, creating a collator takes far longer than comparing with it.
const collator = (options?: Intl.CollatorOptions): (() => CompareStrings) =>
  derived(
    getLocalizationManager,
    (manager) => new Intl.Collator(manager.getCurrentLocale().replace('_', '-'), options).compare,
  );

/** Compares alphabetically in the customer's language. */
export const getStringComparator = collator();

/** Also compares numbers inside the strings by value: 9 comes before 10. */
export const getNumericStringComparator = collator({ numeric: true });
