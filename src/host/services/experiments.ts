import type { AppModules } from '~/platform/appModules';
import type { FeatureAccessModule, TrivexModule } from '~/sdk/model/hostModules';

/** The control group, also used for customers outside of the experiment. */
const defaultTreatment = 'C';

export const createTrivexService = (native: AppModules['Trivex']): TrivexModule => ({
  getTreatmentAsync: (experimentName) => native.getTreatmentAsync(experimentName, defaultTreatment),
  recordTriggerAsync: (experimentName) => native.recordTriggerAsync(experimentName),
});

export const createFeatureAccessModule = (trivex: TrivexModule): FeatureAccessModule => ({
  getFeatureFlag: (experimentName) => trivex.getTreatmentAsync(experimentName),
});
