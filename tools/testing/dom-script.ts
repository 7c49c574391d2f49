/**
 * Every test file runs in a thread of its own, where reading the many hundred modules of happy-dom would take
 * longer than all else. So they are put into one script, once for each version.
 */
import { existsSync } from 'node:fs';
import { mkdtemp, rename, rm } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import type * as HappyDom from 'happy-dom';

const require = createRequire(import.meta.url);
const packages = join(import.meta.dirname, '../../node_modules');
const { version } = require('happy-dom/package.json') as { version: string };
const script = join(packages, `.happy-dom-${version}.cjs`);

export const loadDom = () => require(script) as typeof HappyDom;

/** Before all tests. The script appears whole or not at all: another run may be looking for it. */
export async function setup(): Promise<void> {
  if (existsSync(script)) return;
  const { build } = await import('vite');
  const outDir = await mkdtemp(`${script}-`);
  await build({
    configFile: false,
    logLevel: 'error',
    ssr: { noExternal: true },
    build: {
      ssr: require.resolve('happy-dom'),
      outDir,
      rolldownOptions: { output: { format: 'cjs', entryFileNames: 'dom.cjs', keepNames: true } },
    },
  });
  await rename(join(outDir, 'dom.cjs'), script);
  await rm(outDir, { recursive: true });
}
