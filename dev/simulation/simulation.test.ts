import { expect, test } from 'vitest';
import { runHistory } from './history';

// `npm run simulate` runs more of them, and repeats a failed one by its seed.
test('200 random histories of edits, crashes and network failures lose no change', async () => {
  const failures: string[] = [];
  for (let seed = 1; seed <= 200; seed++) {
    const findings = await runHistory(seed);
    failures.push(...findings.failures.map((failure) => `seed ${seed}: ${failure}`));
  }
  expect(failures).toEqual([]);
}, 600_000);
