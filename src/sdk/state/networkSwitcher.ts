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

const FIRST_PROBE_DELAY_MS = 5_000;
const MAX_PROBE_DELAY_MS = 60_000;
/**
 * How many responses a minute can switch to online. Without a limit, a read that always fails would switch to offline,
 * and the response to its analytics event back to online, many times a second.
 */
const MAX_RESPONSES_PER_MINUTE = 10;

/**
 * Decides whether requests are sent. Goes offline after a request without a response, or if the device reports it;
 * online after any response, or if the device reports it. As nothing else is sent offline, it sends probes.
 */
export class NetworkSwitcher {
  private networkState: SDK_NETWORK_STATE = SDK_NETWORK_STATE.ONLINE;
  private probeDelay = FIRST_PROBE_DELAY_MS;
  private timer: TimerHandle;
  /** Number of responses that have switched to online in the last minute. */
  private recentResponses = 0;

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
      timers.clear(this.timer);
      if (hasChanged) {
        dispatch(deviceGoesOnline(clock.now()));
        kova.start(EVENT.DEVICE_WENT_ONLINE).record();
      }
      // Replay even if nothing has changed: sending may be paused.
      await replay();
    } else if (hasChanged) {
      dispatch(deviceGoesOffline(clock.now()));
      kova.start(EVENT.DEVICE_WENT_OFFLINE).record();
      kova.start(EVENT.HTTP_REQUEST_NETWORK_FAILURE).record();
      onOffline();
      this.probeDelay = FIRST_PROBE_DELAY_MS;
      this.scheduleProbe();
    }
  }

  /** Call it if a response arrives while offline, also a rejection. */
  reportResponse(dispatch: Dispatch): void {
    if (this.recentResponses >= MAX_RESPONSES_PER_MINUTE) return;
    this.recentResponses += 1;
    this.options.timers.set(() => {
      this.recentResponses -= 1;
    }, 60_000);
    this.switchNetworkStateTo(SDK_NETWORK_STATE.ONLINE, dispatch).catch(() => undefined);
  }

  /** Probes without waiting for the next turn. Call it when the customer returns to the app. */
  probeNow() {
    if (this.isOnline()) return;
    this.options.timers.clear(this.timer);
    this.probeDelay = FIRST_PROBE_DELAY_MS;
    this.sendProbe();
  }

  private scheduleProbe() {
    this.timer = this.options.timers.set(() => this.sendProbe(), this.probeDelay);
    this.probeDelay = Math.min(this.probeDelay * 2, MAX_PROBE_DELAY_MS);
  }

  private sendProbe() {
    this.options.probe().catch(() => undefined);
    this.scheduleProbe();
  }
}
