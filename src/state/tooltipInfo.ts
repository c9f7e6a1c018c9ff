/** Tips: short hints that point at one control of the page, for certain customers and a few times only. */
import type { MessageKey } from '~/resources/messageKeys';
import type { ListItem } from '~/sdk/model/lists';
import { isNumber, isRecord, isString } from '~/sdk/model/typeGuards';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import type { appExit } from './appState';
import type { IAppState } from './state';

/** Static ids of the controls that a tip can point at. */
export const TOOLTIP_TARGET_ID = {
  ADD_ITEM_BUTTON: 'AddItemButton',
  ADD_ITEM_VIEW_HEADER: 'AddItemViewHeader',
  SHARE_ICON: 'ShareIcon',
  LIST_MENU: 'ListMenu',
  CHECKBOX: 'Checkbox',
} as const;
export type TooltipTarget = (typeof TOOLTIP_TARGET_ID)[keyof typeof TOOLTIP_TARGET_ID];

/** The control comes and goes with what the page shows. */
export const TooltipTargetType = { DYNAMIC: 'DYNAMIC' } as const;

/** Kinds of customers. */
export const TooltipPrecondition = {
  /** Nothing is open on the list. */
  EMPTY_LIST: 'EMPTY_LIST',
  /** Nothing has changed on the list for so many days. */
  INACTIVE: 'INACTIVE',
  /** So many items are open. */
  NUM_ACTIVE_LIST_ITEMS: 'NUM_ACTIVE_LIST_ITEMS',
} as const;

/** `count` is the least that a tip asks for, or what holds for the customer. */
export type CustomerType = { readonly precondition: string; readonly count: number };

/** How often a tip has been shown, and how often it may be. */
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
  /** Of the tips that could show, the one with the lowest number does. */
  readonly priority: number;
  /** Moves the tip away from its control; less than nothing puts it above. */
  readonly customizedYOffset?: number;
};

export type TooltipableComponent = {
  readonly staticId: TooltipTarget;
  readonly shouldDisplayTooltip: boolean;
  readonly tooltipContent?: TooltipConfig;
};

export type TooltipInfoState = {
  readonly availableTooltips: readonly TooltipConfig[];
  /** The controls on screen that can show a tip, by their ids. */
  readonly tooltipableComponents: Readonly<Record<string, TooltipableComponent>>;
  /** What the kinds of customers need to know of the list as it was when the page opened. */
  readonly listWhenLoading?: { readonly openItems: number; readonly lastChange: number };
  /** One tip is enough until the customer has left the page and comes back. */
  readonly hasShownTooltip: boolean;
};

const initialState: TooltipInfoState = { availableTooltips: [], tooltipableComponents: {}, hasShownTooltip: false };

/** The controls are new with each start. One that was kept as showing its tip would hold back all others for good. */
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

/** Without records there are no tips. */
export const parseTooltipConfig = (availableTooltips: readonly TooltipConfig[] = []) =>
  ({ type: ActionType.PARSE_TOOLTIP_CONFIG, availableTooltips }) as const;
export const recordInitialListItemsWhenLoading = (items: readonly ListItem[]) =>
  ({ type: ActionType.RECORD_ACTIVE_ITEMS_WHEN_LOADING, payload: items }) as const;
export const onResetAllTooltips = () => ({ type: ActionType.RESET_ALL_TOOLTIPS }) as const;
export const registerTooltipableComponent = (payload: { readonly id: string; readonly staticId: TooltipTarget }) =>
  ({ type: ActionType.REGISTER_TOOLTIPABLE_COMPONENT, payload }) as const;
export const unregisterTooltip = (id: string) => ({ type: ActionType.UNREGISTER_TOOLTIP, payload: id }) as const;
/** `tooltipContent` counts this display already. */
export const showTooltip = (payload: { readonly id: string; readonly tooltipContent: TooltipConfig }) =>
  ({ type: ActionType.LOAD_TOOLTIP, payload }) as const;

/** Why a tip goes. */
export type TooltipDismissal =
  /** The customer has used the control. */
  | typeof ActionType.COMPLETE_TOOLTIP_ACTION
  | typeof ActionType.DISMISS_TOOLTIP
  | typeof ActionType.TIMED_DISMISS_TOOLTIP
  /** Something else needs the screen. */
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
      // The records come anew each time that the page is shown. How often each was seen stays.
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
