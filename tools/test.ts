/** Everything that CI checks: format, lint, layers, types, unit tests, build and browser journeys. */
import { readReport, runTests } from './report';
import { type Outcome, run } from './run';
import { sourceFolders } from './site';

const say = (line: string) => process.stdout.write(`${line}\n`);
const count = { passed: 0, failed: 0 };
let sound = true;
// Otherwise the journeys would have it built once more.
process.env['QUENLO_TRIAL'] = 'true';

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

// Journeys take longest, and each waits for its page now and then. All else is done in these pauses.
const patiently = { isPatient: true };
const others = [
  check('format', run('prettier', ['--check', '.'], patiently)),
  check('layers', run('depcruise', sourceFolders, patiently)),
  check(
    'types, templates and lint',
    run(
      'tsx',
      ['--max-old-space-size=8192', 'tools/inspect.ts', ...sourceFolders, 'vitest.config.ts'],
      patiently,
    ),
  ),
  tests('unit tests', runTests('unit tests', ['--project=!journeys'], patiently)),
];
await check('build', run('tsx', ['tools/build.ts']));
const walk = run('tsx', ['tools/walk.ts']);
await tests('journeys', walk);
await Promise.all(others);

// How many there were to walk: the others have passed as things are now.
say((await walk).output.split('\n')[0] ?? '');
say(`${count.passed} passed, ${count.failed} failed`);
process.exit(sound ? 0 : 1);
