/** Experiments whose treatment goes with an event. */
import type { AppServices } from '~/actions/thunk';
import { createContext } from '~/sdk/metrics/metricDataRecorder';
import { isString } from '~/sdk/model/typeGuards';

/** `undefined` where the host does not know it. */
export async function getTreatment(
  { applicationContext }: Pick<AppServices, 'applicationContext'>,
  experiment: string,
): Promise<string | undefined> {
  try {
    const treatment: unknown = await applicationContext.getFeatureAccessModule().getFeatureFlag(experiment);
    return isString(treatment) && treatment ? treatment : undefined;
  } catch {
    return undefined;
  }
}

export const treatmentContext = (experiment: string, treatment = '') => [
  createContext('TRIVEX', experiment, treatment, true),
];
