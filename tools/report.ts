/** Runs tests, and keeps in `dist/reports` what came of them. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { TaskMeta } from 'vitest';
import { type Outcome, run } from './run';
import { dist } from './site';

export interface Report {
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

export const readReport = async (name: string): Promise<Report> =>
  JSON.parse(await readFile(fileOf(name), 'utf8')) as Report;
