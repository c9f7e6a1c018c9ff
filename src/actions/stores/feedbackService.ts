import { API } from '~/actions/listService/api';
import { type RestDependencies, RestService } from '~/actions/listService/restService';
import type { Clock, RandomBytes } from '~/platform/interfaces';
import { uuidV4 } from '~/platform/uuid';
import { isOnlineSelector } from '~/sdk/state/network';
import { sessionIdSelector } from '~/state/appState';
import { directedIdSelector } from '~/state/auth';
import type { IAppState } from '~/state/state';

export const FeedbackType = { GEOFENCING: 0 } as const;
export type FeedbackType = (typeof FeedbackType)[keyof typeof FeedbackType];

type Dependencies = RestDependencies & {
  readonly clock: Clock;
  readonly randomBytes: RandomBytes;
  getState(): IAppState;
};

/** Sends the customer's feedback on notifications. */
export class FeedbackService extends RestService {
  constructor(private readonly host: Dependencies) {
    super(host);
  }

  publishFeedback(feedbackType: FeedbackType, feedbackProperties: object): Promise<unknown> {
    const { clock, randomBytes, getState } = this.host;
    const state = getState();
    const body = {
      directedUserId: directedIdSelector(state),
      feedbackTime: clock.now(),
      isOnline: isOnlineSelector(state),
      sessionId: sessionIdSelector(state),
      feedbackUUID: uuidV4(randomBytes),
      feedbackType,
      feedbackProperties,
    };
    return this.callTarvin(API.PUBLISH_FEEDBACK, { body });
  }
}
