import { isValidElement, type ReactElement } from 'react';

/** Host modules can return anything: render it only if it is a React element. */
export const toElementOrNull = (result: unknown): ReactElement | null => (isValidElement(result) ? result : null);
