import type { Clock } from '~/platform/interfaces';
import type { SDKModuleInjectionManager } from './moduleInjection';

/** Suffixes of a counter's name, by outcome. */
export type OutcomeSuffixes = { readonly success: string; readonly failure: string };
const defaultSuffixes: OutcomeSuffixes = { success: '.Success', failure: '.Failure' };

/** The part of the recorder that hosts may rely on. */
export type IKOVARecorder = Pick<KOVARecorder, 'record' | 'recordStatus' | 'recordStatusWithSuffix'>;
type Status = boolean | '' | undefined;

/** Counts and times an operation through the host's metric logger. Each call of a `record…` method logs one event. */
export class KOVARecorder {
  constructor(
    private readonly host: { clock: Clock; modules: SDKModuleInjectionManager },
    readonly name: string,
    readonly startTime: number,
    private readonly outcomeSuffixes = defaultSuffixes,
  ) {}

  record(count = 1, status?: Status, elapsed?: number) {
    this.log(count, status, '', elapsed);
  }

  recordStatus(isSuccess: boolean, elapsed?: number) {
    this.log(1, isSuccess, '', elapsed);
  }

  recordStatusWithSuffix(isSuccess: boolean | undefined, suffix: string, elapsed?: number) {
    this.log(1, isSuccess, suffix, elapsed);
  }

  private log(count: number, status: Status, suffix: string, elapsed = this.host.clock.now() - this.startTime) {
    // Never throw: callers also record while they handle an error.
    try {
      const { modules } = this.host;
      const betaSuffix = modules.getEnvironmentService().isMobileBetaBuild() ? '.mbp' : '';
      const logger = modules.getMetricLoggerModuleService();
      const event = logger
        .createMetricEvent()
        .addCounter(`${this.name}${this.suffixOf(status)}${suffix}${betaSuffix}`, count)
        .addTimer(`${this.name}.Time${betaSuffix}`, elapsed);
      Promise.resolve(logger.recordMetricEvent(event)).catch(() => undefined);
    } catch {
      // A lost metric does no harm.
    }
  }

  private suffixOf(status: Status): string {
    if (typeof status !== 'boolean') return '';
    return status ? this.outcomeSuffixes.success : this.outcomeSuffixes.failure;
  }
}
