/** Runs tests, and keeps in `dist/reports` what came of them. */
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { TaskMeta } from 'vitest';
import { type Outcome, run } from './run';
import { dist } from './site';

interface Report {
  readonly numPassedTests: number;
  readonly numFailedTests: number;
  readonly testResults: readonly {
    readonly name: string;
    readonly assertionResults: readonly { readonly status: string; readonly meta: TaskMeta }[];
  }[];
}

const fileOf = (name: string) => join(dist, 'reports', `${name}.json`);

export const runTests = (name: string, ...options: readonly string[]): Promise<Outcome> =>
  run('vitest', [
    'run',
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${fileOf(name)}`,
    ...options,
  ]);

/** Where there was nothing to run, so that an older report isn't taken for this run's. */
export async function reportNothing(name: string): Promise<void> {
  const nothing: Report = { numPassedTests: 0, numFailedTests: 0, testResults: [] };
  await mkdir(dirname(fileOf(name)), { recursive: true });
  await writeFile(fileOf(name), JSON.stringify(nothing));
}

export const readReport = async (name: string): Promise<Report> =>
  JSON.parse(await readFile(fileOf(name), 'utf8')) as Report;
