/**
 * `npm run walk`: walks the journeys that have not passed since a change that can reach them, or with `--all` every
 * one. `npm run walk -- cards` keeps to those with this in their path.
 */
import { relative } from 'node:path';
import { buildFirst } from './build-first';
import { readReport, reportNothing, runTests } from './report';
import { root } from './site';
import { forget, hasAnyPassed, journeys, readProject } from './walked';

const say = (line: string) => process.stdout.write(`${line}\n`);
const parts = process.argv.slice(2).filter((part) => part !== '--all');

const build = await buildFirst();
if (!build.ok) throw new Error(build.output);
// It takes some seconds. Where all journeys are walked, they need not wait for it.
const project = readProject();
const isForAll = process.argv.includes('--all') || !hasAnyPassed();
const reached = isForAll ? journeys : await (await project).reached();
const chosen = reached.filter((file) => parts.length === 0 || parts.some((part) => file.includes(part)));
say(`${chosen.length} of ${journeys.length} files to walk`);
if (chosen.length === 0) await reportNothing('journeys');
else {
  await forget(chosen);
  const { ok, output } = await runTests('journeys', '--project=journeys', '--maxWorkers=100%', ...chosen);
  say(output);
  process.exitCode = ok ? 0 : 1;
  for (const { name, assertionResults: tests } of (await readReport('journeys')).testResults) {
    const walks = tests.flatMap(({ meta }) => meta.walks ?? []);
    // The page of samples has no bank, and is no part of the site: its journeys are always walked.
    if (walks.length > 0 && tests.every(({ status }) => status === 'passed'))
      await (await project).note(relative(root, name), walks);
  }
}
