import { POPULAR_ITEMS } from '~/state/suggestions/popular/enUS';
import { json, type PublicCall } from '../http';
import { groceryWords } from '../lists/groceryWords';
import type { Routes } from '../route';

/** Unknown to the app, and without a category. They let developers try completions that only the service has. */
const newWords = ['milk kefir grains', 'mitarashi dumplings', 'yuzu kosho', 'chili crisp', 'oat barista drink'];

/** Categories by word. The most popular words come first. */
const words = new Map<string, string | undefined>([
  ...POPULAR_ITEMS.map(({ keyword, category }) => [keyword.toLowerCase(), category] as const),
  ...Object.entries(groceryWords).flatMap(([category, phrases]) =>
    phrases.split(/,\s*/).flatMap((value) => (value ? [[value, category] as const] : [])),
  ),
  ...newWords.map((value) => [value, undefined] as const),
]);

/** The marketplace's completions for what a customer types. */
export const completionRoutes: Routes<PublicCall> = {
  'GET suggestions': ({ request }) => {
    const { prefix = '', limit = '10' } = request.query;
    const typed = prefix.trim().toLowerCase();
    const found = completionsOf(typed);
    const suggestions = (found.length > 0 ? found : corrected(typed)).slice(0, Number(limit));
    return json({ prefix, suggestions });
  },
};

const completionsOf = (typed: string, spellCorrected = false) =>
  [...words]
    .filter(([value]) => value.startsWith(typed))
    .map(([value, category]) => ({ value, category, spellCorrected }));

/** Returns completions for a common typo on phones: two neighboring letters are swapped. */
const corrected = (typed: string) =>
  [...typed].flatMap((letter, index) => {
    const next = typed.charAt(index + 1);
    const swapped = typed.slice(0, index) + next + letter + typed.slice(index + 2);
    return next ? completionsOf(swapped, true) : [];
  });
