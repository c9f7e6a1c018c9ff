import type { GlobalErrors } from './ports';

export const globalErrors: GlobalErrors = {
  getHandler: () => ErrorUtils.getGlobalHandler(),
  setHandler: (handler) => ErrorUtils.setGlobalHandler(handler),
};
