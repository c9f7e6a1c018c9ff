import { featureStore } from '~/core/features/current';
import { type ListLevelRow, listLevelBottomSheetDataSelector } from '~/selectors/listsSheet';
import { isCategoryViewEnabledSelector } from '~/selectors/preferences';
import type { IAppState } from '~/state/state';

type OwnRow = 'debugMenu' | 'grouping' | 'sorting' | 'storePreferences' | 'notificationFeedback';
export type MenuRow = { readonly kind: OwnRow } | ListLevelRow;

/** The current rows of the list menu. Grouping and sorting are left out if the organization sheet has them. */
export function menuRowsSelector(state: IAppState, isMobileBetaBuild: boolean): readonly MenuRow[] {
  const features = featureStore();
  const hasNotifications = features.isGeofenceFeatureSupported(state);
  const ownRows = {
    debugMenu: features.isTeamMemberSelector(state),
    grouping: isCategoryViewEnabledSelector(state) && !features.isOrgFeatureGroupingEnabledSelector(state),
    sorting: !features.isOrgFeatureSortingEnabledSelector(state),
    storePreferences: hasNotifications && features.isGeofenceSubnavIngressEnabledLaunchSelector(state),
    notificationFeedback:
      hasNotifications && isMobileBetaBuild && features.shouldShowGeofenceFeedbackEnabledSelector(state),
  } satisfies Record<OwnRow, boolean>;
  const kinds = Object.keys(ownRows) as OwnRow[];
  return [
    ...kinds.filter((kind) => ownRows[kind]).map((kind) => ({ kind })),
    ...listLevelBottomSheetDataSelector(state),
  ];
}

/** Long menus open at half the window's height and can be pulled up. */
export function menuPositions(rowCount: number): { initialPosition: number; finalPosition: number } {
  const fullHeight = 0.1 * (rowCount + 1);
  return { initialPosition: rowCount > 5 ? 0.5 : fullHeight, finalPosition: fullHeight };
}
