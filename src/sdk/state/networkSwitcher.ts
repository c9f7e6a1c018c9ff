import type { Clock, TimerHandle, Timers } from '~/platform/interfaces';
import type { KOVARecorder } from '../config/kovaRecorder';
import { EVENT } from '../model/events';
import { deviceGoesOffline, deviceGoesOnline } from './network';

export const SDK_NETWORK_STATE = { ONLINE: 0, OFFLINE: 1 } as const;
export type SDK_NETWORK_STATE = (typeof SDK_NETWORK_STATE)[keyof typeof SDK_NETWORK_STATE];

type Dispatch = (action: { readonly type: string }) => unknown;

export type NetworkSwitcherOptions = {
  clock: Clock;
  timers: Timers;
  kova: { start(name: string): KOVARecorder };
  /** Sends any request, bypassing the activity queue. The handler of its response switches to online. */
  probe(): Promise<unknown>;
  /** Sends pending changes. Resolves when nothing more can be sent. */
  replay(): Promise<void>;
  onOffline(): void;
};

const MIN_PAUSE_MS = 5_000;
const MAX_PAUSE_MS = 60_000;
/** A connection without a failure in this time counts as stable. */
const STABLE_AFTER_MS = 10_000;

const double = (pause: number) => Math.min(pause * 2, MAX_PAUSE_MS);

/**
 * Decides whether requests are sent. Goes offline after a request without a response, or if the device reports it;
 * online after any response, or if the device reports it. As nothing else is sent offline, it sends probes.
 *
 * If a request fails soon after a response has switched to online, responses don't count before the next probe, and the
 * pause before that probe grows. Otherwise, a request that always fails would be repeated without end: the response to
 * any other one, such as an analytics event, would switch to online again at once.
 */
export class NetworkSwitcher {
  private networkState: SDK_NETWORK_STATE = SDK_NETWORK_STATE.ONLINE;
  /** The pause before the first probe, the next time offline. Longer than the minimum while the connection is unstable. */
  private firstPause = MIN_PAUSE_MS;
  private isWaitingForProbe = false;
  /** Offline: sends the next probe. Online: the connection counts as stable. */
  private timer: TimerHandle;

  constructor(private readonly options: NetworkSwitcherOptions) {}

  getNetworkState(): SDK_NETWORK_STATE {
    return this.networkState;
  }

  isOnline(): boolean {
    return this.getNetworkState() === SDK_NETWORK_STATE.ONLINE;
  }

  async switchNetworkStateTo(state: SDK_NETWORK_STATE, dispatch: Dispatch): Promise<void> {
    const { clock, timers, kova, replay, onOffline } = this.options;
    const hasChanged = state !== this.networkState;
    this.networkState = state;
    if (state === SDK_NETWORK_STATE.ONLINE) {
      if (hasChanged) {
        timers.clear(this.timer);
        this.firstPause = MIN_PAUSE_MS;
        dispatch(deviceGoesOnline(clock.now()));
        kova.start(EVENT.DEVICE_WENT_ONLINE).record();
      }
      // Replay even if nothing has changed: sending may be paused.
      await replay();
    } else if (hasChanged) {
      timers.clear(this.timer);
      dispatch(deviceGoesOffline(clock.now()));
      kova.start(EVENT.DEVICE_WENT_OFFLINE).record();
      kova.start(EVENT.HTTP_REQUEST_NETWORK_FAILURE).record();
      onOffline();
      this.isWaitingForProbe = this.firstPause > MIN_PAUSE_MS;
      this.scheduleProbe(this.firstPause);
    }
  }

  /** Call it if a response arrives while offline, also a rejection. */
  reportResponse(dispatch: Dispatch): void {
    if (this.isWaitingForProbe) return;
    const nextPause = double(this.firstPause);
    this.switchNetworkStateTo(SDK_NETWORK_STATE.ONLINE, dispatch).catch(() => undefined);
    this.firstPause = nextPause;
    this.timer = this.options.timers.set(() => {
      this.firstPause = MIN_PAUSE_MS;
    }, STABLE_AFTER_MS);
  }

  /** Probes without waiting for the next turn. Call it when the customer returns to the app. */
  probeNow() {
    if (this.isOnline()) return;
    this.options.timers.clear(this.timer);
    this.sendProbe(MIN_PAUSE_MS);
  }

  private scheduleProbe(pause: number) {
    this.timer = this.options.timers.set(() => this.sendProbe(double(pause)), pause);
  }

  private sendProbe(nextPause: number) {
    this.isWaitingForProbe = false;
    this.options.probe().catch(() => undefined);
    this.scheduleProbe(nextPause);
  }
}
