/**
 * Every test file runs in a thread of its own, where reading the many hundred modules of happy-dom would take
 * longer than all else. So they are put into one script, once for each version, and the engine's own form of it lies
 * beside.
 */
import { existsSync, readFileSync } from 'node:fs';
import { mkdtemp, rename, rm, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { Script } from 'node:vm';
import type * as HappyDom from 'happy-dom';

const require = createRequire(import.meta.url);
const packages = join(import.meta.dirname, '../../node_modules');
const { version } = require('happy-dom/package.json') as { version: string };
const script = join(packages, `.happy-dom-${version}.cjs`);
const compiled = `${script}.${process.versions.v8}`;

type Run = (exports: object, require: NodeJS.Require) => void;

/** Where the compiled form doesn't fit after all, the engine compiles the script. */
const readScript = (cachedData?: Buffer) =>
  new Script(`(function (exports, require) {${readFileSync(script, 'utf8')}\n})`, {
    filename: script,
    cachedData,
  });

function run(source: Script): typeof HappyDom {
  const exports = {};
  (source.runInThisContext() as Run)(exports, require);
  return exports as typeof HappyDom;
}

export const loadDom = () => run(readScript(readFileSync(compiled)));

/** Before all tests. Each file appears whole or not at all: another run may be looking for it. */
export async function setup(): Promise<void> {
  if (existsSync(compiled)) return;
  const { build } = await import('vite');
  const outDir = await mkdtemp(`${script}-`);
  await build({
    configFile: false,
    logLevel: 'error',
    ssr: { noExternal: true },
    build: {
      ssr: require.resolve('happy-dom'),
      outDir,
      rolldownOptions: {
        output: {
          format: 'cjs',
          entryFileNames: 'dom.cjs',
          keepNames: true,
          // Each thread reads it whole.
          minify: { compress: false, mangle: false },
        },
      },
    },
  });
  await rename(join(outDir, 'dom.cjs'), script);

  // Once it has run, the engine knows which functions are needed.
  const source = readScript();
  await new (run(source).GlobalWindow)().happyDOM.abort();
  await writeFile(join(outDir, 'compiled'), source.createCachedData());
  await rename(join(outDir, 'compiled'), compiled);
  await rm(outDir, { recursive: true });
}
