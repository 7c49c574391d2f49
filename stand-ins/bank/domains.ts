import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import type { Answers } from './answer';

const folder = join(import.meta.dirname, 'answers');
const files = (await readdir(folder, { recursive: true }))
  .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
  .sort();

/** The domains that answer for the bank: a new one is a file in `answers/<area>`. */
export const domains = (
  await Promise.all(files.map((file) => import(join(folder, file)) as Promise<Record<string, Answers>>))
).flatMap((file) => Object.values(file));
