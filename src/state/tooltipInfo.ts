/** Static ids of the controls that a coach mark can point at. */
export const TOOLTIP_TARGET_ID = {
  ADD_ITEM_BUTTON: 'AddItemButton',
  ADD_ITEM_VIEW_HEADER: 'AddItemViewHeader',
  SHARE_ICON: 'ShareIcon',
  LIST_MENU: 'ListMenu',
  CHECKBOX: 'Checkbox',
} as const;

/** Coach marks in force, and the controls that can show one. */
export type TooltipInfoState = {
  readonly availableTooltips?: readonly unknown[];
  readonly tooltipableComponents?: Readonly<Record<string, { readonly staticId: string }>>;
};

const initialState: TooltipInfoState = {};

export const tooltipReducer = (state = initialState): TooltipInfoState => state;
