/** Experiments whose treatment goes with an event. */
import type { AppServices } from '~/actions/thunk';
import { createContext } from '~/sdk/metrics/factRecorder';
import { isText } from '~/sdk/model/shapes';

/** `undefined` where the host does not know it. */
export async function askTreatment(
  { applicationContext }: Pick<AppServices, 'applicationContext'>,
  experiment: string,
): Promise<string | undefined> {
  try {
    const treatment: unknown = await applicationContext.getFeatureAccessModule().getFeatureFlag(experiment);
    return isText(treatment) && treatment ? treatment : undefined;
  } catch {
    return undefined;
  }
}

export const treatmentContext = (experiment: string, treatment = '') => [
  createContext('TRIVEX', experiment, treatment, true),
];
