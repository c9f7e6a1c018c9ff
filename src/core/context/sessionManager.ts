import type { Clock, RandomBytes } from '~/platform/interfaces';
import { uuidV4 } from '~/platform/uuid';

/** The session of the list SDK, ads and completions. The application's state has its own id: see `AppSessionData`. */
export type SessionInfo = { readonly sessionId: string; readonly sessionStartTime: number };

export class SessionManager {
  private session: SessionInfo = { sessionId: '', sessionStartTime: 0 };

  constructor(private readonly device: { clock: Clock; randomBytes: RandomBytes }) {}

  startSession(): void {
    const { clock, randomBytes } = this.device;
    this.session = { sessionId: uuidV4(randomBytes), sessionStartTime: clock.now() };
  }

  getSessionInfo = () => this.session;
}
