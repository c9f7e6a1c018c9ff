/** What screen readers say of the selectors' cards. */
import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import type { PlaceDetails } from './placeDetails';

/** The app's selector and those of shopping tabs speak in slightly different ways. */
export type LabelFormat = {
  readonly texts: ShoppingTexts;
  /** Between what is said of a card: full stops, and so many blanks that the reader pauses. */
  readonly pause: string;
  readonly unavailableSeparator: string;
  readonly chosen: string;
  readonly notChosen: string;
};

export function appLabelFormat(texts: ShoppingTexts): LabelFormat {
  const pause = `.${' '.repeat(12)}`;
  return { texts, pause, unavailableSeparator: pause, chosen: texts.selected, notChosen: texts.notSelected };
}

export const tabLabelFormat = (texts: ShoppingTexts): LabelFormat => ({
  texts,
  pause: '. ',
  unavailableSeparator: ' ',
  chosen: texts.selected,
  notChosen: `${texts.unSelected}. ${texts.doubleTapToSelect}`,
});

/** Where a card stands in its row, counted from 0, and whether it is the chosen one. */
export type CardPosition = { readonly index: number; readonly count: number; readonly isChosen: boolean };

const positionLabel = ({ texts, pause, chosen, notChosen }: LabelFormat, { index, count, isChosen }: CardPosition) =>
  `${index + 1} ${texts.of} ${count}${pause}${isChosen ? chosen : notChosen}`;

/** Of a brand, or of a way to shop with its description. */
export const cardLabel = (labelFormat: LabelFormat, parts: readonly string[], position: CardPosition): string =>
  [...parts, labelFormat.texts.button].join('. ') + labelFormat.pause + positionLabel(labelFormat, position);

export function addressLabel(
  labelFormat: LabelFormat,
  { name, street, cityLine, isOffered }: PlaceDetails,
  position: CardPosition,
): string {
  const { texts, pause, unavailableSeparator } = labelFormat;
  const unavailable = isOffered ? '' : texts.storeSelectorCardAddressUnavailable;
  return `${name}. ${street} ${cityLine}${unavailableSeparator}${unavailable}. ${texts.button}${pause}${positionLabel(labelFormat, position)}`;
}

export function storeLabel(labelFormat: LabelFormat, details: PlaceDetails, position: CardPosition): string {
  const { texts, pause } = labelFormat;
  const { name, distance = '', street, cityLine } = details;
  if (!details.isOffered) {
    return `${name} ${texts.storeSelectorCardStoreNorraSupport} ${texts.storeSelectorCardStoreComingSoon}`;
  }
  return `${name}. ${distance}${pause}${street} ${cityLine}${pause}${texts.button}. ${positionLabel(labelFormat, position)}.`;
}
