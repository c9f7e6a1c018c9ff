/** Tips: hints that point at one control of the page. Each shows to certain customers, a limited number of times. */
import type { MessageKey } from '~/resources/messageKeys';
import type { ListItem } from '~/sdk/model/lists';
import { isNumber, isRecord, isString } from '~/sdk/model/typeGuards';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import type { appExit } from './appState';
import type { IAppState } from './state';

/** The controls at which a tip can point. */
export const TOOLTIP_TARGET_ID = {
  ADD_ITEM_BUTTON: 'AddItemButton',
  ADD_ITEM_VIEW_HEADER: 'AddItemViewHeader',
  SHARE_ICON: 'ShareIcon',
  LIST_MENU: 'ListMenu',
  CHECKBOX: 'Checkbox',
} as const;
export type TooltipTarget = (typeof TOOLTIP_TARGET_ID)[keyof typeof TOOLTIP_TARGET_ID];

/** `DYNAMIC`: the control is not always on the page. */
export const TooltipTargetType = { DYNAMIC: 'DYNAMIC' } as const;

/** Conditions for showing a tip, checked when the page opens. */
export const TooltipPrecondition = {
  /** The list has no open items. */
  EMPTY_LIST: 'EMPTY_LIST',
  /** The list has not changed for at least `count` days. */
  INACTIVE: 'INACTIVE',
  /** The list has at least `count` open items. */
  NUM_ACTIVE_LIST_ITEMS: 'NUM_ACTIVE_LIST_ITEMS',
} as const;

/** `count` is the minimum that a tip requires, or the customer's actual number. */
export type CustomerType = { readonly precondition: string; readonly count: number };

type TooltipDisplayHistory = {
  readonly tooltipDisplayCount?: number;
  readonly lastSeenTimeStamp?: number;
  readonly maxDisplayCount?: number;
  readonly daysInBetweenDisplay?: number;
};

export type TooltipConfig = TooltipDisplayHistory & {
  readonly id: string;
  readonly targetId: TooltipTarget;
  readonly targetType: keyof typeof TooltipTargetType;
  readonly contentId: MessageKey;
  readonly customerType: readonly CustomerType[];
  /** If several tips could show, the one with the lowest number does. */
  readonly priority: number;
  /** The vertical offset from the control, in points. Negative to place the tip above it. */
  readonly customizedYOffset?: number;
};

export type TooltipableComponent = {
  readonly staticId: TooltipTarget;
  readonly shouldDisplayTooltip: boolean;
  readonly tooltipContent?: TooltipConfig;
};

export type TooltipInfoState = {
  readonly availableTooltips: readonly TooltipConfig[];
  /** By id: the mounted controls that can show a tip. */
  readonly tooltipableComponents: Readonly<Record<string, TooltipableComponent>>;
  /** The state of the list when the page opened, for `TooltipPrecondition`. */
  readonly listWhenLoading?: { readonly openItems: number; readonly lastChange: number };
  /** Allows one tip per visit: reset when the customer leaves the page. */
  readonly hasShownTooltip: boolean;
};

const initialState: TooltipInfoState = { availableTooltips: [], tooltipableComponents: {}, hasShownTooltip: false };

/** The controls are not stored: one stored with an open tip would block all other tips permanently. */
export const storedTooltipInfo: StoredSliceRules<TooltipInfoState> = {
  keep: 'own',
  key: 'tooltipInfo',
  fields: ['availableTooltips'],
  read: ({ availableTooltips }) => ({
    availableTooltips: Array.isArray(availableTooltips) ? availableTooltips.filter(isTooltipConfig) : [],
  }),
};

const isTooltipConfig = (value: unknown): value is TooltipConfig =>
  isRecord(value) &&
  isString(value.id) &&
  isString(value.targetId) &&
  isString(value.contentId) &&
  isNumber(value.priority) &&
  Array.isArray(value.customerType) &&
  value.customerType.every((kind) => isRecord(kind) && isString(kind.precondition) && isNumber(kind.count));

export const parseTooltipConfig = (availableTooltips: readonly TooltipConfig[] = []) =>
  ({ type: ActionType.PARSE_TOOLTIP_CONFIG, availableTooltips }) as const;
export const recordInitialListItemsWhenLoading = (items: readonly ListItem[]) =>
  ({ type: ActionType.RECORD_ACTIVE_ITEMS_WHEN_LOADING, payload: items }) as const;
export const onResetAllTooltips = () => ({ type: ActionType.RESET_ALL_TOOLTIPS }) as const;
export const registerTooltipableComponent = (payload: { readonly id: string; readonly staticId: TooltipTarget }) =>
  ({ type: ActionType.REGISTER_TOOLTIPABLE_COMPONENT, payload }) as const;
export const unregisterTooltip = (id: string) => ({ type: ActionType.UNREGISTER_TOOLTIP, payload: id }) as const;
/** The display count in `tooltipContent` must include this display. */
export const showTooltip = (payload: { readonly id: string; readonly tooltipContent: TooltipConfig }) =>
  ({ type: ActionType.LOAD_TOOLTIP, payload }) as const;

/** Why a tip closes. */
export type TooltipDismissal =
  /** The customer has used the control. */
  | typeof ActionType.COMPLETE_TOOLTIP_ACTION
  | typeof ActionType.DISMISS_TOOLTIP
  | typeof ActionType.TIMED_DISMISS_TOOLTIP
  /** Something else needs the space. */
  | typeof ActionType.DISMISS_TOOLTIP_PASSIVELY;
export const hideTooltip = (type: TooltipDismissal, id: string) => ({ type, payload: id });

type TooltipAction = ReturnType<
  | typeof parseTooltipConfig
  | typeof recordInitialListItemsWhenLoading
  | typeof onResetAllTooltips
  | typeof registerTooltipableComponent
  | typeof unregisterTooltip
  | typeof showTooltip
  | typeof hideTooltip
  | typeof appExit
>;

export function tooltipReducer(state = initialState, action: TooltipAction): TooltipInfoState {
  const { availableTooltips, tooltipableComponents } = state;
  switch (action.type) {
    case ActionType.PARSE_TOOLTIP_CONFIG: {
      // Runs each time the page opens: keep how often each tip has been shown.
      const next = action.availableTooltips.map((tooltip) => ({
        ...getDisplayHistory(availableTooltips.find(({ id }) => id === tooltip.id)),
        ...tooltip,
      }));
      return { ...state, availableTooltips: next };
    }
    case ActionType.APP_EXIT:
      return state.hasShownTooltip ? { ...state, hasShownTooltip: false } : state;
    case ActionType.RECORD_ACTIVE_ITEMS_WHEN_LOADING: {
      const openItems = action.payload.filter(({ completed }) => !completed).length;
      const lastChange = action.payload.reduce((last, item) => Math.max(last, item.updatedDateTime), 0);
      return { ...state, listWhenLoading: { openItems, lastChange } };
    }
    case ActionType.REGISTER_TOOLTIPABLE_COMPONENT: {
      const { id, staticId } = action.payload;
      return withComponent(state, id, { staticId, shouldDisplayTooltip: false });
    }
    case ActionType.UNREGISTER_TOOLTIP: {
      const { [action.payload]: _, ...others } = tooltipableComponents;
      return { ...state, tooltipableComponents: others };
    }
    case ActionType.LOAD_TOOLTIP: {
      const { id, tooltipContent } = action.payload;
      const component = tooltipableComponents[id];
      if (!component) return state;
      return {
        ...withComponent(state, id, { ...component, shouldDisplayTooltip: true, tooltipContent }),
        availableTooltips: availableTooltips.map((tooltip) =>
          tooltip.id === tooltipContent.id ? tooltipContent : tooltip,
        ),
        hasShownTooltip: true,
      };
    }
    case ActionType.DISMISS_TOOLTIP:
    case ActionType.DISMISS_TOOLTIP_PASSIVELY:
    case ActionType.COMPLETE_TOOLTIP_ACTION:
    case ActionType.TIMED_DISMISS_TOOLTIP: {
      const component = tooltipableComponents[action.payload];
      return component ? withComponent(state, action.payload, withoutTooltip(component)) : state;
    }
    case ActionType.RESET_ALL_TOOLTIPS: {
      const components = Object.entries(tooltipableComponents).map(([id, component]) => [
        id,
        withoutTooltip(component),
      ]);
      return {
        ...state,
        availableTooltips: availableTooltips.map((tooltip) => ({
          ...tooltip,
          tooltipDisplayCount: 0,
          lastSeenTimeStamp: 0,
        })),
        tooltipableComponents: Object.fromEntries(components),
        hasShownTooltip: false,
      };
    }
    default:
      return state;
  }
}

const getDisplayHistory = (shown: TooltipConfig | undefined): TooltipDisplayHistory =>
  shown?.tooltipDisplayCount
    ? {
        tooltipDisplayCount: shown.tooltipDisplayCount,
        lastSeenTimeStamp: shown.lastSeenTimeStamp,
        maxDisplayCount: shown.maxDisplayCount,
        daysInBetweenDisplay: shown.daysInBetweenDisplay,
      }
    : {};

const withComponent = (state: TooltipInfoState, id: string, component: TooltipableComponent): TooltipInfoState => ({
  ...state,
  tooltipableComponents: { ...state.tooltipableComponents, [id]: component },
});

const withoutTooltip = ({ staticId }: TooltipableComponent): TooltipableComponent => ({
  staticId,
  shouldDisplayTooltip: false,
});

export const getTooltipableComponents = (state: IAppState) => state.tooltipInfo.tooltipableComponents;
