// Runs all checks. With --quick, skips those that need a browser or the phone bundles.
import { exec } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';

/** `report` is the JUnit file of a test runner, used to count its tests. A check without one counts as one test. */
type Check = { name: string; command: string; report?: string };

const reports = 'dist/checks';

const code: Check[] = [
  { name: 'Types of the app', command: 'tsc -p tsconfig.app.json' },
  { name: 'Types of tests and tools', command: 'tsc' },
  { name: 'Lint, import layers and cycles', command: 'biome check --error-on-warnings' },
];
const unitTests: Check = {
  name: 'Unit and component tests',
  command: `vitest run --reporter=default --reporter=junit --outputFile=${reports}/unit.xml`,
  report: `${reports}/unit.xml`,
};
const browserTests: Check = {
  name: 'Browser tests, phone and tablet',
  // A flaky test must not block a change: retry it, and let `findFlakyTests` report it.
  command: 'playwright test --retries=1 --reporter=list,junit',
  report: `${reports}/browser.xml`,
};
const bundles: Check[] = [
  { name: 'Phone bundles, compiled by Hermes', command: 'npm run bundle' },
  { name: 'Phone bundles, laid out on simulated phones', command: 'tsx dev/phone/checkScreens.ts' },
];

const isQuick = process.argv.includes('--quick');
const hasHermes = process.platform !== 'linux' || process.arch === 'x64';
// Lanes run in parallel. The checks in a lane run one after another.
const lanes = isQuick ? [code, [unitTests]] : [hasHermes ? bundles : [], code, [unitTests, browserTests]];
const env = { ...process.env, NO_COLOR: '1', PLAYWRIGHT_JUNIT_OUTPUT_FILE: browserTests.report };

const total = { passed: 0, failed: 0 };
const failedChecks: string[] = [];
let flakyTests = '';

rmSync(reports, { recursive: true, force: true });
await Promise.all(
  lanes.map(async (lane) => {
    for (const check of lane) await run(check);
  }),
);
if (flakyTests) console.log(`\nFLAKY: these tests passed only when retried. Mend them.\n\n${flakyTests}`);
if (!isQuick && !hasHermes) console.log('Skipped: phone bundles. React Native has no Hermes compiler for ARM Linux');
if (failedChecks.length > 0) console.log(`Failed: ${failedChecks.join('; ')}`);
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exitCode = failedChecks.length > 0 ? 1 : 0;

async function run({ name, command, report }: Check): Promise<void> {
  const start = Date.now();
  const { hasPassed, output } = await new Promise<{ hasPassed: boolean; output: string }>((resolve) => {
    exec(`${command} 2>&1`, { env, maxBuffer: Infinity }, (error, output) => resolve({ hasPassed: !error, output }));
  });
  const { passed, failed } = report ? countTests(report) : { passed: Number(hasPassed), failed: 0 };
  total.passed += passed;
  // A test runner can fail without a failed test, such as by an error before the first one.
  total.failed += hasPassed ? failed : Math.max(failed, 1);
  if (!hasPassed) failedChecks.push(name);

  const seconds = ((Date.now() - start) / 1000).toFixed(1);
  console.log(`${hasPassed ? 'ok    ' : 'FAILED'} ${name}${report ? `, ${passed} passed` : ''} (${seconds} s)`);
  if (!hasPassed) console.log(`\n${output}\n`);
  else flakyTests += findFlakyTests(output);
}

/** Returns the part of Playwright's output with the errors and names of the tests that passed only when retried. */
function findFlakyTests(output: string): string {
  return /^ {2}1\) .*^ {2}\d+ flaky\n( {4}[^\n]+\n)+/ms.exec(output)?.[0] ?? '';
}

/** Counts the tests in a JUnit report, the format that both test runners can write. */
function countTests(report: string): { passed: number; failed: number } {
  const suites = readReport(report).match(/<testsuite .*?>/g) ?? [];
  const sum = (attribute: string) =>
    suites.reduce((all, suite) => all + Number(suite.match(`\\b${attribute}="(\\d+)"`)?.[1] ?? 0), 0);
  const failed = sum('failures') + sum('errors');
  return { passed: sum('tests') - sum('skipped') - failed, failed };
}

function readReport(report: string): string {
  try {
    return readFileSync(report, 'utf8');
  } catch {
    return ''; // the test runner ended before its first test
  }
}
