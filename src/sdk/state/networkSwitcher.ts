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
  /** Sends any request past the queue. Whoever hears its answer switches to online. */
  probe(): Promise<unknown>;
  /** Lets the waiting changes go; completes when all have been sent that can be. */
  replay(): Promise<void>;
  onOffline(): void;
};

const FIRST_PROBE_DELAY_MS = 5_000;
const MAX_PROBE_DELAY_MS = 60_000;

/**
 * Decides whether requests go out. Offline after a request that stayed unanswered, or when the device says so; online
 * again when the device says so or any request is answered. Since nothing is sent while offline, it asks by itself.
 */
export class NetworkSwitcher {
  private networkState: SDK_NETWORK_STATE = SDK_NETWORK_STATE.ONLINE;
  private probeDelay = FIRST_PROBE_DELAY_MS;
  private timer: TimerHandle;

  constructor(private readonly options: NetworkSwitcherOptions) {}

  getNetworkState(): SDK_NETWORK_STATE {
    return this.networkState;
  }

  isOnline(): boolean {
    return this.networkState === SDK_NETWORK_STATE.ONLINE;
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
      // Told again that we are online, something may have been held back all the same.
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

  /** The customer has come back to the app: no use in waiting for the next turn. */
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
