import { isValidElement, type ReactElement } from 'react';

/** Host modules answer what their own app draws with: here that must be an element. */
export const toElementOrNull = (answer: unknown): ReactElement | null => (isValidElement(answer) ? answer : null);
