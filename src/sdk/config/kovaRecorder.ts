import type { Clock } from '~/platform/interfaces';
import type { SDKModuleInjectionManager } from './moduleInjection';

/** How the names of counters end, by how it went. */
export type OutcomeSuffixes = { readonly success: string; readonly failure: string };
const defaultSuffixes: OutcomeSuffixes = { success: '.Success', failure: '.Failure' };

export type IKOVARecorder = Pick<KOVARecorder, 'record' | 'recordStatus' | 'recordStatusWithSuffix'>;
type Status = boolean | '' | undefined;

/** Counts events and times operations through the host's metric logger; each recording is one event of its own. */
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
    // Callers record inside their own error branches: a metric logger in trouble must not become their trouble.
    try {
      const { modules } = this.host;
      const build = modules.getEnvironmentService().isMobileBetaBuild() ? '.mbp' : '';
      const logger = modules.getMetricLoggerModuleService();
      const event = logger
        .createMetricEvent()
        .addCounter(`${this.name}${this.suffixOf(status)}${suffix}${build}`, count)
        .addTimer(`${this.name}.Time${build}`, elapsed);
      Promise.resolve(logger.recordMetricEvent(event)).catch(() => undefined);
    } catch {
      // Nothing is recorded.
    }
  }

  private suffixOf(status: Status): string {
    if (typeof status !== 'boolean') return '';
    return status ? this.outcomeSuffixes.success : this.outcomeSuffixes.failure;
  }
}
