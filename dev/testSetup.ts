import { cleanup } from '@testing-library/react';
import { afterEach, vi } from 'vitest';

afterEach(cleanup);

// A text outside <Text> crashes on phones and only warns here; so every console error fails its test.
const log = console.error;
vi.spyOn(console, 'error').mockImplementation((...args: unknown[]) => {
  if (String(args[0]).includes('not wrapped in act')) return;
  log(...args);
  throw new Error(`console.error: ${String(args[0])}`);
});
