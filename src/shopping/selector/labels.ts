/** What screen readers say of the selectors' cards. */
import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import type { PlaceFacts } from './placeFacts';

/** The app's selector and those of shopping tabs speak in slightly different ways. */
export type Voice = {
  readonly texts: ShoppingTexts;
  /** Between what is said of a card: full stops, and so many blanks that the reader pauses. */
  readonly pause: string;
  readonly beforeUnavailable: string;
  readonly chosen: string;
  readonly notChosen: string;
};

export function appVoice(texts: ShoppingTexts): Voice {
  const pause = `.${' '.repeat(12)}`;
  return { texts, pause, beforeUnavailable: pause, chosen: texts.selected, notChosen: texts.notSelected };
}

export const tabVoice = (texts: ShoppingTexts): Voice => ({
  texts,
  pause: '. ',
  beforeUnavailable: ' ',
  chosen: texts.selected,
  notChosen: `${texts.unSelected}. ${texts.doubleTapToSelect}`,
});

/** Where a card stands in its row, counted from 0, and whether it is the chosen one. */
export type Standing = { readonly index: number; readonly count: number; readonly isChosen: boolean };

const standing = ({ texts, pause, chosen, notChosen }: Voice, { index, count, isChosen }: Standing) =>
  `${index + 1} ${texts.of} ${count}${pause}${isChosen ? chosen : notChosen}`;

/** Of a brand, or of a way to shop with its description. */
export const cardLabel = (voice: Voice, parts: readonly string[], at: Standing): string =>
  [...parts, voice.texts.button].join('. ') + voice.pause + standing(voice, at);

export function addressLabel(voice: Voice, { name, street, town, isOffered }: PlaceFacts, at: Standing): string {
  const { texts, pause, beforeUnavailable } = voice;
  const unavailable = isOffered ? '' : texts.storeSelectorCardAddressUnavailable;
  return `${name}. ${street} ${town}${beforeUnavailable}${unavailable}. ${texts.button}${pause}${standing(voice, at)}`;
}

export function storeLabel(voice: Voice, facts: PlaceFacts, at: Standing): string {
  const { texts, pause } = voice;
  const { name, distance = '', street, town } = facts;
  if (!facts.isOffered) {
    return `${name} ${texts.storeSelectorCardStoreNorraSupport} ${texts.storeSelectorCardStoreComingSoon}`;
  }
  return `${name}. ${distance}${pause}${street} ${town}${pause}${texts.button}. ${standing(voice, at)}.`;
}
