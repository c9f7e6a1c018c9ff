import { View, type ViewProps } from 'react-native';

type Props = ViewProps & {
  /** The item's name. On phones, screen readers pass it on their way from control to control. */
  name: string;
};

/** The place of a row in the list. */
export const RowBox = ({ name: _, ...others }: Props) => <View {...others} />;
