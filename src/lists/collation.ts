import { getLocalizationManager } from '~/resources/current';
import { derived } from '~/resources/derived';

type CompareTexts = (one: string, other: string) => number;

// Kept, because on phones making a collator costs far more than comparing with it.
const collator = (options?: Intl.CollatorOptions): (() => CompareTexts) =>
  derived(
    getLocalizationManager,
    (manager) => new Intl.Collator(manager.getCurrentLocale().replace('_', '-'), options).compare,
  );

/** Alphabetical order in the customer's language. */
export const alphabetical = collator();

/** The same, with numbers inside a text in order of their value: 9 comes before 10. */
export const alphabeticalByNumber = collator({ numeric: true });
