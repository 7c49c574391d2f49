/** Checks some folders only: `npm run check -- src/bridge stand-ins/phone`. */
import { run } from './run';

const folders = process.argv.slice(2).map((folder) => folder.replace(/\/$/, ''));
if (folders.length === 0) throw new Error('name the folders to check');
const here = (line: string) => folders.some((folder) => line.includes(folder));

const results = await Promise.all([
  run('prettier', ['--check', ...folders]),
  run('eslint', ['--no-error-on-unmatched-pattern', ...folders]),
  run('depcruise', folders),
  // The type check reads the whole project; what others have open elsewhere is left out.
  run('ngc', ['--noEmit', '-p', 'tsconfig.json']).then(({ ok, output }) => {
    const isElsewhere = (problem: string) => /^\S+:\d+:\d+ - /.test(problem) && !here(problem);
    const problems = output.split(/\n(?=\S+:\d+:\d+ - )/).filter((problem) => !isElsewhere(problem));
    return { ok: ok || problems.length === 0, output: problems.join('\n') };
  }),
  run('vitest', ['run', '--project=!journeys', '--passWithNoTests', ...folders]),
]);
for (const { ok, output } of results) if (!ok) process.stdout.write(`${output}\n`);
const ok = results.every((result) => result.ok);
process.stdout.write(ok ? 'all is well\n' : 'not yet\n');
process.exit(ok ? 0 : 1);
