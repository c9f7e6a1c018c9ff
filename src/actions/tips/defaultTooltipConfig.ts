import { TOOLTIP_TARGET_ID, type TooltipConfig, TooltipPrecondition, TooltipTargetType } from '~/state/tooltipInfo';

const { ADD_ITEM_BUTTON, ADD_ITEM_VIEW_HEADER, SHARE_ICON, LIST_MENU, CHECKBOX } = TOOLTIP_TARGET_ID;
const { EMPTY_LIST, INACTIVE, NUM_ACTIVE_LIST_ITEMS } = TooltipPrecondition;
const targetType = TooltipTargetType.DYNAMIC;

export const defaultTooltipConfig: readonly TooltipConfig[] = [
  {
    id: 'addItemTooltip',
    targetId: ADD_ITEM_BUTTON,
    targetType,
    contentId: 'nsl_tooltip_addItem',
    customerType: [{ precondition: EMPTY_LIST, count: 0 }],
    priority: 0,
  },
  {
    id: 'addItemViewHeaderTooltip',
    targetId: ADD_ITEM_VIEW_HEADER,
    targetType,
    contentId: 'nsl_tooltip_addItemViewHeader',
    customerType: [{ precondition: EMPTY_LIST, count: 0 }],
    priority: 0,
    customizedYOffset: -80,
  },
  {
    id: 'shareIconTooltip',
    targetId: SHARE_ICON,
    targetType,
    contentId: 'nsl_shareIconTooltip',
    customerType: [{ precondition: INACTIVE, count: 1 }],
    priority: 3,
  },
  {
    id: 'listMenuTooltip',
    targetId: LIST_MENU,
    targetType,
    contentId: 'nsl_listMenuTooltip',
    customerType: [{ precondition: INACTIVE, count: 1 }],
    priority: 4,
  },
  {
    id: 'checkboxTooltip',
    targetId: CHECKBOX,
    targetType,
    contentId: 'nsl_checkboxTooltip',
    customerType: [{ precondition: NUM_ACTIVE_LIST_ITEMS, count: 4 }],
    priority: 2,
    customizedYOffset: 8,
  },
];
