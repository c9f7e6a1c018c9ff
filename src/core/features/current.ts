import { AbstractFeatureStore } from './featureStore';

// Shared by the whole process: selectors receive only the state.
let current = new AbstractFeatureStore();

/** The current feature store. Call it each time, instead of keeping the result: the host can replace it. */
export const featureStore = (): AbstractFeatureStore => current;

/** Call it without a store to return to the defaults after a test. */
export function setFeatureStore(store = new AbstractFeatureStore()): void {
  current = store;
}
