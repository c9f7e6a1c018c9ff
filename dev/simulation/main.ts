/** `npm run simulate -- --seed N --histories M`: runs M histories, the first with seed N, and prints their faults. */
import { parseArgs } from 'node:util';
import { runHistory } from './history';
import { type Counts, limitations } from './verifyHistory';

const { values } = parseArgs({
  options: { seed: { type: 'string', default: '1' }, histories: { type: 'string', default: '1000' } },
});
const first = Number(values.seed);
const histories = Number(values.histories);
// Reject other values: no history would run, and the command would succeed.
if (!Number.isSafeInteger(first) || !(Number.isSafeInteger(histories) && histories > 0)) {
  throw new Error('--seed and --histories must be whole numbers');
}
const names = Object.keys(limitations) as (keyof Counts)[];
const totals: Counts = { duplicates: 0, overwrites: 0, dropped: 0, lostWrites: 0 };
let failed = 0;

for (let seed = first; seed < first + histories; seed++) {
  const { failures, counts } = await runHistory(seed);
  for (const name of names) totals[name] += counts[name];
  if (failures.length === 0) continue;
  failed += 1;
  console.log([`seed ${seed}:`, ...failures].join('\n  '));
}
console.log(`${histories} histories, ${failed} failed. Known limitations, which are no failures:`);
for (const name of names) console.log(`${String(totals[name]).padStart(6)} ${limitations[name]}`);
process.exitCode = failed > 0 ? 1 : 0;
