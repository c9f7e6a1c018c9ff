import type { ViewProps } from 'react-native';
import type { ListItem } from '~/sdk/model/lists';

/** Every row has the same controls: in a browser, their group says whose they are. */
export const rowGroup = ({ value }: ListItem): ViewProps => ({ role: 'group', 'aria-label': value });
