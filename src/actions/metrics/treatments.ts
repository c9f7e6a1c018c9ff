/** Adds the treatment of an experiment to an event. */
import type { AppServices } from '~/actions/thunk';
import { createContext } from '~/sdk/metrics/metricDataRecorder';
import { isString } from '~/sdk/model/typeGuards';

/** `undefined` if the host doesn't know the treatment. */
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
