import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';

/** Every row has the same controls: in a browser, their group says whose they are. */
export const RowBox = ({ name, style, ...others }: ViewProps & { name: string }) => (
  <View {...others} role="group" aria-label={name} style={[style, isCut(style) && clipped]} />
);

const isCut = (style: ViewProps['style']) => StyleSheet.flatten(style)?.overflow === 'hidden';
// What is merely hidden, browsers scroll into view when it is focused or looked for.
const clipped = Object.assign<ViewStyle, object>({}, { overflow: 'clip' });
