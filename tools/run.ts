/** Runs commands and says how they went. */
import { spawn } from 'node:child_process';
import { constants, getPriority, setPriority } from 'node:os';
import { join } from 'node:path';
import { stripVTControlCharacters } from 'node:util';
import { root } from './site';

export interface Outcome {
  readonly ok: boolean;
  readonly output: string;
}

interface Manner {
  /** Takes what other work leaves of the processors. */
  readonly isPatient?: boolean;
  /** Says at once what the command says. */
  readonly isHeard?: boolean;
}

export function run(
  command: string,
  args: readonly string[],
  { isPatient = false, isHeard = false }: Manner = {},
): Promise<Outcome> {
  return new Promise((resolve) => {
    const { NODE_ENV: _, VITEST: __, ...env } = process.env;
    const child = spawn(join(root, 'node_modules/.bin', command), args, { cwd: root, env });
    // Where all of this was started with more patience, it stays so.
    const patience = Math.max(getPriority(), constants.priority.PRIORITY_BELOW_NORMAL);
    if (isPatient && child.pid) setPriority(child.pid, patience);
    let output = '';
    const keep = (part: Buffer) => {
      output += part.toString();
      if (isHeard) process.stdout.write(part);
    };
    child.stdout.on('data', keep);
    child.stderr.on('data', keep);
    child.on('error', (error) => resolve({ ok: false, output: String(error) }));
    child.on('close', (code) => resolve({ ok: code === 0, output: stripVTControlCharacters(output) }));
  });
}
