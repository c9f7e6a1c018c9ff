import { withReportingBoundary } from '~/uikit/withReportingBoundary';
import { AddItemButton } from './AddItemButton';

/** "Add Item" above the list. When it cannot be drawn, the list stays of use. */
export const ItemEntry = withReportingBoundary('AddItemButton', AddItemButton);
