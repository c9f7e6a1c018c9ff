import { EVENT } from '~/state/metrics/events';

/** What one card of a suggestion widget offers. */
export type WidgetItem = {
  readonly name: string;
  readonly category?: string | undefined;
  readonly imageUrl: string;
  readonly keywordRecommendationMetadata?: { readonly modelType: string; readonly modelVersion: string } | undefined;
  readonly isInActiveList?: boolean | undefined;
};

/** What an addition from each widget is told as. */
export const widgetClickEventTypeMap = {
  july_fourth_event: EVENT.EVENTS_ITEM_ADD,
  shopping_history: EVENT.RECOMMENDATIONS_ADD,
  popular_list_items: EVENT.RECOMMENDATIONS_ADD,
} as const;
export type WidgetId = keyof typeof widgetClickEventTypeMap;
