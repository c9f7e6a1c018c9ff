/** Coach marks in force, and the controls that can show one. */
export type TooltipInfoState = {
  readonly availableTooltips?: readonly unknown[];
  readonly tooltipableComponents?: Readonly<Record<string, { readonly staticId: string }>>;
};

const initialState: TooltipInfoState = {};

export const tooltipReducer = (state = initialState): TooltipInfoState => state;
