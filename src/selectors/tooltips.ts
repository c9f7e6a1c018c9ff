/** Selects the next tip to show. */
import { featureStore } from '~/core/features/current';
import { getDaysFromLastActiveDate } from '~/state/days';
import type { IAppState } from '~/state/state';
import { isPageShownSelector } from '~/state/subscriptions';
import {
  type CustomerType,
  getTooltipableComponents,
  type TooltipConfig,
  TooltipPrecondition,
  type TooltipTarget,
} from '~/state/tooltipInfo';
import { isNewItemsBannerShownSelector } from '~/state/uiState';
import { shouldShowFTUXSelector } from './ftux';

/** The conditions that the list met when the page opened. */
export function customerTypeSelector({ tooltipInfo }: IAppState, now: number): readonly CustomerType[] {
  if (!tooltipInfo.listWhenLoading) return [];
  const { openItems, lastChange } = tooltipInfo.listWhenLoading;
  const { EMPTY_LIST, INACTIVE, NUM_ACTIVE_LIST_ITEMS } = TooltipPrecondition;
  return [
    { precondition: NUM_ACTIVE_LIST_ITEMS, count: openItems },
    ...(openItems === 0 ? [{ precondition: EMPTY_LIST, count: 0 }] : []),
    ...(lastChange > 0 ? [{ precondition: INACTIVE, count: getDaysFromLastActiveDate(lastChange, now) }] : []),
  ];
}

/** Returns the tip with the highest priority for this control, if any. */
export function highPriorityTooltipSelector(
  state: IAppState,
  staticId: TooltipTarget,
  now: number,
): TooltipConfig | undefined {
  if (!featureStore().isTooltipEnabledSelector(state)) return undefined;
  const customer = customerTypeSelector(state, now);
  return state.tooltipInfo.availableTooltips
    .filter(
      (tooltip) => tooltip.targetId === staticId && matchesCustomer(customer, tooltip) && !isSuppressed(tooltip, now),
    )
    .reduce(higherPriority, undefined);
}

/** Returns the control that should show its tip: one per visit, and none while a banner or the tour is visible. */
export function nextTooltipTargetSelector(state: IAppState, now: number): TooltipTarget | undefined {
  if (state.tooltipInfo.hasShownTooltip || isTooltipBlockedSelector(state)) return undefined;
  return Object.values(getTooltipableComponents(state))
    .map(({ staticId }) => highPriorityTooltipSelector(state, staticId, now))
    .reduce(higherPriority, undefined)?.targetId;
}

export const isTooltipBlockedSelector = (state: IAppState): boolean =>
  isNewItemsBannerShownSelector(state) || shouldShowFTUXSelector(state) || !isPageShownSelector(state);

const higherPriority = (one: TooltipConfig | undefined, other: TooltipConfig | undefined) =>
  other && (!one || other.priority < one.priority) ? other : one;

const matchesCustomer = (customer: readonly CustomerType[], { customerType }: TooltipConfig) =>
  // The app doesn't know the customer's cohorts.
  !customerType.some(({ precondition }) => precondition.startsWith('Cohort_')) &&
  customerType.some((required) =>
    customer.some(({ precondition, count }) => precondition === required.precondition && required.count <= count),
  );

function isSuppressed(tooltip: TooltipConfig, now: number): boolean {
  const { tooltipDisplayCount, lastSeenTimeStamp, maxDisplayCount, daysInBetweenDisplay } = tooltip;
  if (!tooltipDisplayCount || !lastSeenTimeStamp || !maxDisplayCount || daysInBetweenDisplay === undefined)
    return false;
  return (
    tooltipDisplayCount >= maxDisplayCount || getDaysFromLastActiveDate(lastSeenTimeStamp, now) <= daysInBetweenDisplay
  );
}
