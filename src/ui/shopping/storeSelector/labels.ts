/** Builds the accessibility labels of the selectors' cards. */
import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import type { PlaceDetails } from './placeDetails';

/** The labels of the app's selector and those of shopping tabs differ slightly. */
export type LabelFormat = {
  readonly texts: ShoppingTexts;
  /** Separates the parts of a label: a period, and enough spaces to make the screen reader pause. */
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

/** The card's position in its row, starting at 0, and whether it is chosen. */
export type CardPosition = { readonly index: number; readonly count: number; readonly isChosen: boolean };

const positionLabel = ({ texts, pause, chosen, notChosen }: LabelFormat, { index, count, isChosen }: CardPosition) =>
  `${index + 1} ${texts.of} ${count}${pause}${isChosen ? chosen : notChosen}`;

/** The label of a brand, or of a shopping mode with its description. */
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
