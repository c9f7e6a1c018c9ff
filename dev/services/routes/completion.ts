import { POPULAR_ITEMS } from '~/state/suggestions/popular/enUS';
import { json, type PublicCall } from '../http';
import { groceryWords } from '../lists/groceryWords';
import type { Routes } from '../route';

/** Beyond what every phone knows. The service has not filed them yet. */
const newWords = ['milk kefir grains', 'mitarashi dumplings', 'yuzu kosho', 'chili crisp', 'oat barista drink'];

/** With their categories, the most wanted first. */
const words = new Map<string, string | undefined>([
  ...POPULAR_ITEMS.map(({ keyword, category }) => [keyword.toLowerCase(), category] as const),
  ...Object.entries(groceryWords).flatMap(([category, phrases]) =>
    phrases.split(/,\s*/).flatMap((value) => (value ? [[value, category] as const] : [])),
  ),
  ...newWords.map((value) => [value, undefined] as const),
]);

/** The marketplace completes what its customers type. */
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

/** Two letters have changed places: the commonest slip on small keys. */
const corrected = (typed: string) =>
  [...typed].flatMap((letter, at) => {
    const next = typed.charAt(at + 1);
    const swapped = typed.slice(0, at) + next + letter + typed.slice(at + 2);
    return next ? completionsOf(swapped, true) : [];
  });
