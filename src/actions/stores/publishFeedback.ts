import type { AppThunk } from '~/actions/thunk';
import { FeedbackType } from './feedbackService';

/** Sends the customer's feedback on a notification near a store. */
export const publishFeedback =
  (feedbackProperties: object): AppThunk<Promise<unknown>> =>
  (_, __, { feedbackService }) =>
    feedbackService.publishFeedback(FeedbackType.GEOFENCING, feedbackProperties);
