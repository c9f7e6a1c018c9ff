import { expect, test } from 'vitest';
import { runHistory } from './history';

// `npm run simulate` runs as many as one likes, and repeats a failed one from its seed.
test('two hundred histories of phones in trouble end well', async () => {
  const failures: string[] = [];
  for (let seed = 1; seed <= 200; seed++) {
    const findings = await runHistory(seed);
    failures.push(...findings.failures.map((failure) => `seed ${seed}: ${failure}`));
  }
  expect(failures).toEqual([]);
}, 600_000);
