/** What the cards of each widget offer for the current list. */
import { PixelRatio } from 'react-native';
import type { KeywordRecommendation } from '~/sdk/model/metadata';
import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { isString } from '~/sdk/model/typeGuards';
import {
  activeItemNamesSelector,
  KEYWORD_RECOMMENDATION_MODEL_TYPE_STATIC_CLIENT,
  keywordRecommendationMetadataWithoutActiveItemsSelector,
} from '~/selectors/keywordRecommendations';
import type { IAppState } from '~/state/state';
import { PRODUCT_IMAGES_URL } from '~/state/suggestions/popular/productImages';
import type { WidgetItem } from '~/state/suggestions/widgetItems';
import { eventsData } from './eventItems';

export type DataProvider = (state: IAppState) => readonly WidgetItem[];

/** Stands for a picture that is missing. */
export const defaultImageUrl = `${PRODUCT_IMAGES_URL}no-picture.png`;

/** Points along each side of a card's picture. */
export const CARD_IMAGE_SIZE = 132;

/** Recommendations of these types, without what is on the list. */
const recommendationsOf =
  (...types: readonly string[]): DataProvider =>
  (state) =>
    keywordRecommendationMetadataWithoutActiveItemsSelector(state)
      .filter(({ type }) => isString(type) && types.includes(type))
      .map(getWidgetDataFromKeywordRecommendation);

export const WidgetDataProviders = {
  popularListItems: recommendationsOf('popular', 'static', KEYWORD_RECOMMENDATION_MODEL_TYPE_STATIC_CLIENT),
  shoppingHistory: recommendationsOf('LRP_v1_1', 'LRP_v1_2'),
  /** All of them always: those on the list say so. */
  julyFourthEvent(state) {
    const onList = activeItemNamesSelector(state);
    return eventsData.map(({ keyword, category, imageUrl }) => ({
      name: keyword,
      category,
      imageUrl,
      isInActiveList: onList.has(keyword.toLowerCase()),
    }));
  },
} satisfies Record<string, DataProvider>;

function getWidgetDataFromKeywordRecommendation(recommendation: KeywordRecommendation): WidgetItem {
  const { keyword, type, version, imageDetailList, category } = recommendation;
  return {
    name: keyword,
    category: stringOr(fieldsOf(category).value, undefined),
    imageUrl: getImageUrl(imageDetailList),
    keywordRecommendationMetadata: { modelType: stringOr(type, ''), modelVersion: stringOr(version, '') },
  };
}

/** The picture in the size in which this device draws it. */
export function getImageUrl(imageDetailList: unknown): string {
  const { url } = fieldsOf(Array.isArray(imageDetailList) ? imageDetailList.at(-1) : undefined);
  if (!isString(url)) return defaultImageUrl;
  return url.replace('_SL75_', `_SL${Math.round(CARD_IMAGE_SIZE * PixelRatio.get())}_`);
}
