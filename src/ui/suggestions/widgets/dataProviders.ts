/** Selects the items of each widget for the current list. */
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

/** Replaces a missing image. */
export const defaultImageUrl = `${PRODUCT_IMAGES_URL}no-picture.png`;

/** Width and height of a card's image in points. */
export const CARD_IMAGE_SIZE = 132;

/** Returns recommendations of these types that aren't open on the list. */
const recommendationsOf =
  (...types: readonly string[]): DataProvider =>
  (state) =>
    keywordRecommendationMetadataWithoutActiveItemsSelector(state)
      .filter(({ type }) => isString(type) && types.includes(type))
      .map(getWidgetDataFromKeywordRecommendation);

export const WidgetDataProviders = {
  popularListItems: recommendationsOf('popular', 'static', KEYWORD_RECOMMENDATION_MODEL_TYPE_STATIC_CLIENT),
  shoppingHistory: recommendationsOf('LRP_v1_1', 'LRP_v1_2'),
  /** Always returns all items. Those on the list are marked. */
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

/** Returns the image's URL for the card size in this device's pixels. */
export function getImageUrl(imageDetailList: unknown): string {
  const { url } = fieldsOf(Array.isArray(imageDetailList) ? imageDetailList.at(-1) : undefined);
  if (!isString(url)) return defaultImageUrl;
  return url.replace('_SL75_', `_SL${Math.round(CARD_IMAGE_SIZE * PixelRatio.get())}_`);
}
