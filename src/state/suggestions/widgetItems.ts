import { EVENT } from '~/state/metrics/events';

/** The item on a card of a suggestion widget. */
export type WidgetItem = {
  readonly name: string;
  readonly category?: string | undefined;
  readonly imageUrl: string;
  readonly keywordRecommendationMetadata?: { readonly modelType: string; readonly modelVersion: string } | undefined;
  readonly isInActiveList?: boolean | undefined;
};

/** The click type of the analytics event for an item added from each widget. */
export const widgetClickEventTypeMap = {
  july_fourth_event: EVENT.EVENTS_ITEM_ADD,
  shopping_history: EVENT.RECOMMENDATIONS_ADD,
  popular_list_items: EVENT.RECOMMENDATIONS_ADD,
} as const;
export type WidgetId = keyof typeof widgetClickEventTypeMap;
