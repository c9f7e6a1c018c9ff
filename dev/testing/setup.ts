import { cleanup, configure } from '@testing-library/react';
import { Storage } from 'happy-dom';
import { afterEach, beforeEach, vi } from 'vitest';
import { setFeatureStore } from '~/core/features/current';
import { resetResources } from '~/resources/current';

// On a busy machine, loading and rendering a page can take seconds.
configure({ asyncUtilTimeout: 10_000 });

// Since Node 25, Node's own `localStorage` hides that of the simulated page.
vi.stubGlobal('localStorage', new Storage());

// All test files share one process: reset what other tests have set up in it.
beforeEach(() => {
  resetResources();
  setFeatureStore();
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

// Fail a test on any console error: text outside <Text> only logs one here, but crashes on phones.
const log = console.error;
vi.spyOn(console, 'error').mockImplementation((...args: unknown[]) => {
  if (String(args[0]).includes('not wrapped in act')) return;
  log(...args);
  throw new Error(`console.error: ${String(args[0])}`);
});
