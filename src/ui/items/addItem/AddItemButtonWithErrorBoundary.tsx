import { withReportingBoundary } from '~/ui/kit/withReportingBoundary';
import { AddItemButton } from './AddItemButton';

/** If "Add Item" fails to render, the list below it still works. */
export const AddItemButtonWithErrorBoundary = withReportingBoundary('AddItemButton', AddItemButton);
