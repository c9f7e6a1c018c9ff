import { View, type ViewProps } from 'react-native';

type Props = ViewProps & {
  /** The item's name. Unused on phones, where screen readers read it between the row's controls. */
  name: string;
};

/** The outermost view of a row. */
export const RowBox = ({ name: _, ...others }: Props) => <View {...others} />;
