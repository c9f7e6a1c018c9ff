import type { ErrorHandler, GlobalErrors } from './interfaces';

// The browser reports each error by itself; nothing is left to do after the last handler.
let current: ErrorHandler = () => {};

function listen({ error }: ErrorEvent) {
  // Complaints of the browser itself, as about layouts that take two rounds, come without an error.
  if (error) current(error, true);
}

export const globalErrors: GlobalErrors = {
  getHandler: () => current,
  setHandler(handler) {
    current = handler;
    window.addEventListener('error', listen); // the same listener twice is one
  },
};
