import { Platform, type ViewStyle } from 'react-native';

/** Stacks a view above siblings of lower order, with a soft shadow. */
export const elevated = (order: number): ViewStyle => ({
  zIndex: order,
  ...Platform.select<ViewStyle>({
    android: { elevation: order },
    default: { boxShadow: '0 1px 5px rgba(0, 0, 0, 0.2)' },
  }),
});
