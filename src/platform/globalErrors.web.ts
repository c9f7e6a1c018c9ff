import type { ErrorHandler, GlobalErrors } from './interfaces';

// Does nothing by default: the browser logs each error itself.
let current: ErrorHandler = () => {};

function listen({ error }: ErrorEvent) {
  // Warnings of the browser, such as about a ResizeObserver loop, have no error object. Ignore them.
  if (error) current(error, true);
}

export const globalErrors: GlobalErrors = {
  getHandler: () => current,
  setHandler(handler) {
    current = handler;
    window.addEventListener('error', listen); // adding the same listener again has no effect
  },
};
