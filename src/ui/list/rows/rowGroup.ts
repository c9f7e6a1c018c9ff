import type { ViewProps } from 'react-native';
import type { ListItem } from '~/sdk/model/lists';

/** On phones, screen readers go from control to control and read the name on their way. */
export const rowGroup = (_item: ListItem): ViewProps => ({});
