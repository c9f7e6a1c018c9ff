import { featureStore } from '~/core/features/current';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import { getLocalizedString, type LocalizedConstant } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import type { WidgetId, WidgetItem } from '~/state/suggestions/widgetItems';
import { type DataProvider, WidgetDataProviders } from './dataProviders';

type WidgetConfigEntry = {
  readonly id: WidgetId;
  readonly name: LocalizedConstant;
  readonly data: DataProvider;
  readonly maxNumOfItems: number;
  /** `undefined`: the widget is always on. */
  readonly featureSelector?: FeatureSelectorName;
  /** Category, type and item for reporting problems with this widget's data. */
  readonly cti: string;
};

/** The widgets in their order on the screen. */
const widgetConfig: readonly WidgetConfigEntry[] = [
  {
    id: 'july_fourth_event',
    name: 'JULY_FOURTH_BBQ',
    data: WidgetDataProviders.julyFourthEvent,
    maxNumOfItems: 40,
    featureSelector: 'isJulyFourthEventWidgetEnabled',
    cti: 'Norra Shopping/Replenishables/Order My Groceries',
  },
  {
    id: 'shopping_history',
    name: 'SHOPPING_HISTORY',
    data: WidgetDataProviders.shoppingHistory,
    maxNumOfItems: 40,
    cti: 'Norra/Norra Shopping List/Vimba',
  },
  {
    id: 'popular_list_items',
    name: 'POPULAR_ITEMS',
    data: WidgetDataProviders.popularListItems,
    maxNumOfItems: 40,
    cti: 'Norra/Norra Shopping List/Vimba',
  },
];

export type WidgetModel = { readonly id: WidgetId; readonly name: string; readonly data: readonly WidgetItem[] };

/** Returns the enabled widgets that have items. */
export const buildWidgetModels = (state: IAppState): readonly WidgetModel[] =>
  widgetConfig
    .filter(({ featureSelector }) => !featureSelector || featureStore()[featureSelector](state))
    .map(({ id, name, data, maxNumOfItems }) => ({
      id,
      name: getLocalizedString(name),
      data: data(state).slice(0, maxNumOfItems),
    }))
    .filter(({ data }) => data.length > 0);
