/** Pages of the marketplace's site. The host opens them. */
import { getDomainUrl } from '~/sdk/services/stages';
import type { AppThunk } from './thunk';

export const onNavigateToCorvaneHomePage = (): AppThunk => (_, __, services) =>
  services.applicationContext.getAppNavModule().navigateToUrl(getDomainUrl(services));
