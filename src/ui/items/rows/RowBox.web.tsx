import { View, type ViewProps } from 'react-native';

/** Groups a row's controls under the item's name: their own labels are the same in every row. */
export const RowBox = ({ name, ...others }: ViewProps & { name: string }) => (
  <View {...others} role="group" aria-label={name} />
);
