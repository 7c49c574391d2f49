/** Everything that CI checks: format, lint, layers, types, unit tests, build and browser journeys. */
import { buildFirst } from './build-first';
import { readReport, runTests } from './report';
import { type Outcome, run } from './run';
import { sourceFolders } from './site';

const say = (line: string) => process.stdout.write(`${line}\n`);
const count = { passed: 0, failed: 0 };
let sound = true;

async function check(name: string, work: Promise<Outcome>): Promise<void> {
  const start = Date.now();
  const { ok, output } = await work;
  say(`${ok ? 'ok    ' : 'FAILED'} ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
  if (!ok) say(output);
  sound &&= ok;
}

async function tests(name: string, work: Promise<Outcome>): Promise<void> {
  await check(name, work);
  const { numPassedTests, numFailedTests } = await readReport(name);
  count.passed += numPassedTests;
  count.failed += numFailedTests;
}

// These keep to one processor each, and have time until the last journey has ended. With little room for what is new,
// the compiler would spend a fifth of its time on tidying up.
const room = ['--max-old-space-size=8192', '--max-semi-space-size=256'];
const lint = [...room, 'tools/inspect.ts', ...sourceFolders, 'vitest.config.ts'];
const judged = Promise.all([
  check('format', run('prettier', ['--check', '.'], { isPatient: true })),
  check('layers', run('depcruise', sourceFolders, { isPatient: true })),
  check('types, templates and lint', run('tsx', lint, { isPatient: true })),
]);
const built = check('build', buildFirst());
await tests('unit tests', runTests('unit tests', '--project=!journeys'));
await built;
// Not beside the unit tests: both together take longer than one after the other.
const walk = run('tsx', ['tools/walk.ts']);
await tests('journeys', walk);
await judged;

// How many there were to walk: the others have passed as things are now.
say((await walk).output.split('\n')[0] ?? '');
say(`${count.passed} passed, ${count.failed} failed`);
process.exit(sound ? 0 : 1);
