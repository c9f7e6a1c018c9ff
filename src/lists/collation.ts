import { getLocalizationManager } from '~/resources/current';
import { derived } from '~/resources/derived';

type CompareStrings = (one: string, other: string) => number;

// Kept, because on phones making a collator costs far more than comparing with it.
const collator = (options?: Intl.CollatorOptions): (() => CompareStrings) =>
  derived(
    getLocalizationManager,
    (manager) => new Intl.Collator(manager.getCurrentLocale().replace('_', '-'), options).compare,
  );

/** Alphabetical order in the customer's language. */
export const getStringComparator = collator();

/** The same, with numbers inside a text in order of their value: 9 comes before 10. */
export const getNumericStringComparator = collator({ numeric: true });
