import type { GlobalErrors } from './interfaces';

export const globalErrors: GlobalErrors = {
  getHandler: () => ErrorUtils.getGlobalHandler(),
  setHandler: (handler) => ErrorUtils.setGlobalHandler(handler),
};
