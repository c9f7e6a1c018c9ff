import { View, type ViewProps } from 'react-native';

/** Every row has the same controls: in a browser, their group says whose they are. */
export const RowBox = ({ name, ...others }: ViewProps & { name: string }) => (
  <View {...others} role="group" aria-label={name} />
);
