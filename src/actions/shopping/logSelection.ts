import type { AppThunk } from '~/actions/thunk';
import type { OnlineShoppingSelectionState } from '~/state/shopping/onlineShoppingSelection';
import { type LoggablePlace, loggablePlace } from '~/state/shopping/places';
import { fetchCsrfTokens } from './csrfTokens';

/** Tells the marketplace's books of a choice. Its record is complete: what is not known is an empty text. */
export const logSelection =
  (eventName: string, { brandId = '', role, ...chosen }: OnlineShoppingSelectionState): AppThunk =>
  (dispatch, _, { biMetricLoggingService }) => {
    const event = {
      eventName,
      customerId: '',
      brandId,
      marketPlaceId: '',
      role: role ?? '',
      place: complete(loggablePlace(chosen)),
    };
    dispatch(fetchCsrfTokens())
      .then(() => biMetricLoggingService.logStoreSelectorBIMetrics(event))
      .catch(() => undefined);
  };

/** Without gaps. */
export const complete = (place: LoggablePlace): LoggablePlace =>
  Object.fromEntries(Object.entries(place).map(([name, value]) => [name, value ?? '']));
