/** Checks some folders or files, at the cost of these and what they need: `npm run check -- src/bridge stand-ins/phone`. */
import { existsSync } from 'node:fs';
import { relative, resolve } from 'node:path';
import { run } from './run';
import { root } from './site';

const paths = process.argv.slice(2).map((path) => relative(root, resolve(path)));
if (paths.length === 0) {
  console.error('Name the folders to check, as in: npm run check -- src/core');
  process.exit(1);
}

const missing = paths.filter((path) => !existsSync(resolve(root, path)));
if (missing.length > 0) {
  console.error(`There is no ${missing.join(', no ')}`);
  process.exit(1);
}

let sound = true;

async function check(command: string, ...options: string[]): Promise<void> {
  const { ok, output } = await run(command, [...options, ...paths]);
  if (!ok) process.stdout.write(`${output}\n`);
  sound &&= ok;
}

// Two things at a time: several people check on one machine.
await Promise.all([
  check('tsx', 'tools/inspect.ts'),
  (async () => {
    await check('prettier', '--check', '--ignore-unknown');
    await check('depcruise');
    await check('vitest', 'run', '--project=!journeys', '--passWithNoTests', '--maxWorkers=2');
  })(),
]);
process.stdout.write(sound ? 'all is well\n' : 'not yet\n');
process.exit(sound ? 0 : 1);
