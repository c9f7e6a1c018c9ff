import type { AppThunk } from '~/actions/thunk';
import { FeedbackType } from './feedbackService';

/** What the customer thinks of a notification near a store. */
export const publishFeedback =
  (feedbackProperties: object): AppThunk<Promise<unknown>> =>
  (_, __, { feedbackService }) =>
    feedbackService.publishFeedback(FeedbackType.GEOFENCING, feedbackProperties);
