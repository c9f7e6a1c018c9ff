import { featureStore } from '~/core/features/current';
import { type ListLevelRow, listLevelBottomSheetDataSelector } from '~/selectors/listsSheet';
import { isCategoryViewEnabledSelector } from '~/selectors/preferences';
import type { IAppState } from '~/state/state';

export type MenuRow = { readonly kind: 'grouping' } | { readonly kind: 'sorting' } | ListLevelRow;

/** What the list menu offers at the moment. Grouping and sorting stand here while the organisation sheet lacks them. */
export function menuRowsSelector(state: IAppState): readonly MenuRow[] {
  const features = featureStore();
  const hasGrouping = isCategoryViewEnabledSelector(state) && !features.isOrgFeatureGroupingEnabledSelector(state);
  const hasSorting = !features.isOrgFeatureSortingEnabledSelector(state);
  return [
    ...(hasGrouping ? [{ kind: 'grouping' } as const] : []),
    ...(hasSorting ? [{ kind: 'sorting' } as const] : []),
    ...listLevelBottomSheetDataSelector(state),
  ];
}

/** Long menus begin at half the window and can be pulled up. */
export function menuPositions(rowCount: number): { initialPosition: number; finalPosition: number } {
  const whole = 0.1 * (rowCount + 1);
  return { initialPosition: rowCount > 5 ? 0.5 : whole, finalPosition: whole };
}
