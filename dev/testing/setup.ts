import { cleanup, configure } from '@testing-library/react';
import { afterEach, beforeEach, vi } from 'vitest';
import { setFeatureStore } from '~/core/features/current';
import { resetResources } from '~/resources/current';

// A busy machine may take a while to load the code of a page or to draw it.
configure({ asyncUtilTimeout: 10_000 });

// All test files run in one process: no test finds what another has set up there.
beforeEach(() => {
  resetResources();
  setFeatureStore();
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

// A text outside <Text> crashes on phones and only warns here; so every console error fails its test.
const log = console.error;
vi.spyOn(console, 'error').mockImplementation((...args: unknown[]) => {
  if (String(args[0]).includes('not wrapped in act')) return;
  log(...args);
  throw new Error(`console.error: ${String(args[0])}`);
});
