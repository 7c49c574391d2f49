/**
 * `npm run walk`: walks the journeys that have not passed since a change that can reach them, or with `--all` every
 * one. `npm run walk -- cards` keeps to those with this in their path.
 */
import { relative } from 'node:path';
import { buildFirst } from './build-first';
import { readReport, reportNothing, runTests } from './report';
import { root } from './site';
import { readProject } from './walked';

const say = (line: string) => process.stdout.write(`${line}\n`);
const parts = process.argv.slice(2).filter((part) => part !== '--all');

const build = await buildFirst();
if (!build.ok) throw new Error(build.output);
const project = await readProject();
const reached = process.argv.includes('--all') ? project.journeys : await project.reached();
const journeys = reached.filter((file) => parts.length === 0 || parts.some((part) => file.includes(part)));
say(`${journeys.length} of ${project.journeys.length} files to walk`);
if (journeys.length === 0) await reportNothing('journeys');
else {
  await project.forget(journeys);
  const { ok, output } = await runTests('journeys', '--project=journeys', '--maxWorkers=100%', ...journeys);
  say(output);
  process.exitCode = ok ? 0 : 1;
  for (const { name, assertionResults: tests } of (await readReport('journeys')).testResults) {
    const walks = tests.flatMap(({ meta }) => meta.walks ?? []);
    // The page of samples has no bank, and is no part of the site: its journeys are always walked.
    if (walks.length > 0 && tests.every(({ status }) => status === 'passed'))
      await project.note(relative(root, name), walks);
  }
}
