/** Everything that CI checks: format, lint, layers, types, unit tests, build and browser journeys. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Outcome, run } from './run';
import { dist, sourceFolders } from './site';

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

async function tests(name: string, project: string): Promise<void> {
  const report = join(dist, `reports/${name}.json`);
  await check(
    name,
    run('vitest', [
      'run',
      `--project=${project}`,
      '--reporter=default',
      '--reporter=json',
      `--outputFile.json=${report}`,
    ]),
  );
  const { numPassedTests, numFailedTests } = JSON.parse(await readFile(report, 'utf8')) as Record<
    string,
    number
  >;
  count.passed += numPassedTests ?? 0;
  count.failed += numFailedTests ?? 0;
}

await Promise.all([
  check('format', run('prettier', ['--check', '.'])),
  check('layers', run('depcruise', sourceFolders)),
  check(
    'types, templates and lint',
    run('tsx', ['--max-old-space-size=8192', 'tools/inspect.ts', ...sourceFolders, 'vitest.config.ts']),
  ),
]);
await tests('unit tests', '!journeys');
await check('build', run('tsx', ['tools/build.ts']));
await tests('journeys', 'journeys');

say(`${count.passed} passed, ${count.failed} failed`);
process.exit(sound ? 0 : 1);
