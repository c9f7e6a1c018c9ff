import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { getTreatment, treatmentContext } from '~/actions/metrics/treatments';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentListItemsOrUndefinedSelector } from '~/selectors/currentList';
import { highPriorityTooltipSelector } from '~/selectors/tooltips';
import { ActionType } from '~/state/actionTypes';
import { EVENT } from '~/state/metrics/events';
import {
  getTooltipableComponents,
  hideTooltip,
  parseTooltipConfig,
  recordInitialListItemsWhenLoading,
  showTooltip,
  type TooltipConfig,
  type TooltipDismissal,
  type TooltipTarget,
} from '~/state/tooltipInfo';
import { defaultTooltipConfig } from './defaultTooltipConfig';

const TOOLTIP_CONFIG = 'TAMU_BAZRO_TOOLTIP_CONFIG_304852';
const DEFAULT_MAX_DISPLAY_COUNT = 3;
const DEFAULT_DAYS_IN_BETWEEN_DISPLAY = 14;

/** Runs each time the page is shown. */
export const onParseTooltipConfig = (): AppThunk => (dispatch, getState) => {
  const hasTooltips = featureStore().isTooltipConfigT1Selector(getState());
  dispatch(parseTooltipConfig(hasTooltips ? defaultTooltipConfig : undefined));
  dispatch(recordInitialList());
};

/** Also runs when the list arrives: at the first start, it arrives after the page is shown. */
export const recordInitialList = (): AppThunk => (dispatch, getState) => {
  if (!featureStore().isTooltipEnabledSelector(getState())) return;
  const items = currentListItemsOrUndefinedSelector(getState());
  if (items) dispatch(recordInitialListItemsWhenLoading(items));
};

/** Shows the tip that is due on a control with this static id, if any. */
export const loadTooltip =
  (staticId: TooltipTarget): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const now = services.clock.now();
    const tooltip = highPriorityTooltipSelector(getState(), staticId, now);
    const treatment = tooltip && (await getTreatment(services, TOOLTIP_CONFIG));
    if (!treatment) return;
    // In the meantime, the control may have unmounted, or another control may show its tip.
    const components = Object.entries(getTooltipableComponents(getState()));
    const id = components.find(([, component]) => component.staticId === staticId)?.[0];
    if (id === undefined || components.some(([, { shouldDisplayTooltip }]) => shouldDisplayTooltip)) return;
    const tooltipContent = {
      maxDisplayCount: DEFAULT_MAX_DISPLAY_COUNT,
      daysInBetweenDisplay: DEFAULT_DAYS_IN_BETWEEN_DISPLAY,
      ...tooltip,
      tooltipDisplayCount: (tooltip.tooltipDisplayCount ?? 0) + 1,
      lastSeenTimeStamp: now,
    };
    dispatch(recordTooltipEvent(EVENT.LOAD_TOOLTIP, tooltip, treatment));
    dispatch(showTooltip({ id, tooltipContent }));
  };

/** Hides the control's tip, if it shows one. Hides it before recording the event, which may take a while. */
export const dismissTooltip =
  (id: string, type: TooltipDismissal): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const tooltip = getTooltipableComponents(getState())[id]?.tooltipContent;
    if (!tooltip) return;
    dispatch(hideTooltip(type, id));
    const treatment = await getTreatment(services, TOOLTIP_CONFIG);
    if (treatment) dispatch(recordTooltipEvent(eventOf[type], tooltip, treatment));
  };

const eventOf: Readonly<Record<TooltipDismissal, string>> = {
  [ActionType.COMPLETE_TOOLTIP_ACTION]: EVENT.COMPLETE_TOOLTIP_ACTION,
  [ActionType.DISMISS_TOOLTIP]: EVENT.DISMISS_TOOLTIP,
  [ActionType.TIMED_DISMISS_TOOLTIP]: EVENT.TIMED_DISMISS_TOOLTIP,
  [ActionType.DISMISS_TOOLTIP_PASSIVELY]: EVENT.DISMISS_TOOLTIP_PASSIVELY,
};

const recordTooltipEvent = (eventName: string, { id }: TooltipConfig, treatment: string) =>
  recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) =>
    event.addTooltipId(id).addTrivexTreatment(treatment).addContextList(treatmentContext(TOOLTIP_CONFIG, treatment)),
  );
