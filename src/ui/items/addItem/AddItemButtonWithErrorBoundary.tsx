import { withReportingBoundary } from '~/ui/kit/withReportingBoundary';
import { AddItemButton } from './AddItemButton';

/** "Add Item" above the list. When it cannot be drawn, the list stays of use. */
export const AddItemButtonWithErrorBoundary = withReportingBoundary('AddItemButton', AddItemButton);
