import type { AppThunk } from '~/actions/thunk';
import { createSameCustomerCheck } from '~/state/auth';
import type { OnlineShoppingSelectionState } from '~/state/shopping/onlineShoppingSelection';
import { type LoggablePlace, loggablePlace } from '~/state/shopping/places';
import { fetchCsrfTokens } from './csrfTokens';

/** Reports a choice to the marketplace's own analytics, which expect all fields: unknown ones are empty strings. */
export const logStoreSelectorBIMetricsAction =
  (eventName: string, { brandId = '', role, ...chosen }: OnlineShoppingSelectionState): AppThunk =>
  (dispatch, getState, { biMetricLoggingService }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const event = {
      eventName,
      customerId: '',
      brandId,
      marketPlaceId: '',
      role: role ?? '',
      place: withEmptyDefaults(loggablePlace(chosen)),
    };
    dispatch(fetchCsrfTokens())
      .then(() => isSameCustomer() && biMetricLoggingService.logStoreSelectorBIMetrics(event))
      .catch(() => undefined);
  };

export const withEmptyDefaults = (place: LoggablePlace): LoggablePlace =>
  Object.fromEntries(Object.entries(place).map(([name, value]) => [name, value ?? '']));
