/** Builds the site into dist/site, and only what has changed since the last time. */
import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { dirname, join, resolve } from 'node:path';
import angular from '@analogjs/vite-plugin-angular';
import { bundleAsync } from 'lightningcss';
import { build, type InlineConfig } from 'vite';
import {
  classicScripts,
  containerScripts,
  entryPages,
  legacyScripts,
  root,
  type ScriptFamily,
  siteFolder,
  styleSheets,
} from './site';
import { collectTexts } from './texts';

interface Step {
  readonly name: string;
  /** What the step reads: folders and files. */
  readonly reads: readonly string[];
  readonly run: () => Promise<void>;
}

const shared = ['package-lock.json', 'tsconfig.json', 'tools', 'src/base'];

const steps: readonly Step[] = [
  {
    name: 'classic scripts',
    reads: ['src/bridge', 'stand-ins/phone'],
    run: async () => {
      for (const [file, entry] of Object.entries(classicScripts)) await put(file, await classicScript(entry));
    },
  },
  {
    name: 'entry pages',
    reads: ['src/legacy', 'src/app/entry'],
    run: async () => {
      for (const [file, page] of Object.entries(entryPages)) await put(file, await entryPage(page));
    },
  },
  { name: 'legacy scripts', reads: ['src/legacy'], run: () => buildFamily(legacyScripts) },
  {
    name: 'container',
    reads: ['src/core', 'src/lumora', 'src/business', 'src/domains', 'src/app'],
    run: () => buildFamily(containerScripts),
  },
  {
    name: 'styles',
    reads: ['src/look'],
    run: async () => {
      for (const [file, source] of Object.entries(styleSheets)) {
        const { code } = await bundleAsync({ filename: join(root, source), minify: true });
        await put(file, code);
      }
    },
  },
  {
    name: 'texts',
    reads: ['src/domains'],
    run: async () => {
      for (const [file, texts] of await collectTexts())
        await put(`r47/contents/${file}`, JSON.stringify(texts));
    },
  },
];

export async function buildSite(say: (line: string) => void = () => {}): Promise<void> {
  for (const step of steps) {
    const mark = join(root, 'dist/marks', step.name);
    const state = await fingerprint([...shared, ...step.reads]);
    if (existsSync(mark) && (await readFile(mark, 'utf8')) === state) continue;
    say(`building ${step.name}`);
    await rm(mark, { force: true });
    await step.run();
    await mkdir(dirname(mark), { recursive: true });
    await writeFile(mark, state);
  }
}

async function fingerprint(paths: readonly string[]): Promise<string> {
  const hash = createHash('sha256');
  for (const path of paths) {
    for (const file of await filesUnder(path)) hash.update(file).update(await readFile(join(root, file)));
  }
  return hash.digest('hex');
}

async function filesUnder(path: string): Promise<string[]> {
  const full = join(root, path);
  if (!existsSync(full)) return [];
  const entries = await readdir(full, { recursive: true, withFileTypes: true }).catch(() => undefined);
  if (!entries) return [path];
  return entries
    .filter((entry) => entry.isFile() && !entry.name.endsWith('.test.ts'))
    .map((entry) => join(entry.parentPath, entry.name).slice(root.length + 1))
    .sort();
}

async function put(file: string, content: string | Uint8Array): Promise<void> {
  const target = join(siteFolder, file);
  await mkdir(dirname(target), { recursive: true });
  await writeFile(target, content);
}

const common: InlineConfig = {
  configFile: false,
  root,
  logLevel: 'warn',
  publicDir: false,
  resolve: { mainFields: ['module'] },
};

/** One script, complete in itself, that runs as soon as the page reads it. */
async function classicScript(entry: string): Promise<string> {
  const result = await build({
    ...common,
    build: {
      write: false,
      target: 'es2022',
      modulePreload: false,
      rolldownOptions: { input: join(root, entry), output: { format: 'iife' } },
    },
  });
  const [output] = Array.isArray(result) ? result : [result];
  const script = output && 'output' in output && output.output.find((part) => part.type === 'chunk');
  if (!script) throw new Error(`${entry} gave no script`);
  return script.code;
}

/** The page with its script blocks compiled into it; the server fills in what differs from visit to visit. */
async function entryPage(page: string): Promise<string> {
  const html = await readFile(join(root, page), 'utf8');
  const blocks = [...html.matchAll(/<script data-block="([^"]+)"><\/script>/g)];
  let result = html;
  for (const [tag, file] of blocks) {
    const code = await classicScript(join(dirname(page), file ?? ''));
    const block = `<script nonce="{{nonce}}">${code.replaceAll('</script', '<\\/script').trim()}</script>`;
    result = result.replace(tag, () => block);
  }
  return result;
}

async function buildFamily(family: ScriptFamily): Promise<void> {
  const names = new Set([...Object.keys(family.entries), ...family.groups.map((group) => group.name)]);
  const outDir = join(siteFolder, family.folder);
  await rm(join(outDir, 'chunks'), { recursive: true, force: true });
  await build({
    ...common,
    base: `/${family.folder}/`,
    plugins: family.angular ? [angular({ tsconfig: resolve(root, 'tsconfig.json') })] : [],
    build: {
      outDir,
      emptyOutDir: false,
      target: 'es2022',
      modulePreload: false,
      rolldownOptions: {
        input: Object.fromEntries(
          Object.entries(family.entries).map(([name, entry]) => [name, join(root, entry)]),
        ),
        output: {
          entryFileNames: '[name].js',
          chunkFileNames: ({ name }) => (names.has(name) ? '[name].js' : 'chunks/[name]-[hash].js'),
          codeSplitting: {
            groups: family.groups.map((group, index) => ({
              ...group,
              priority: family.groups.length - index,
            })),
          },
        },
      },
    },
  });
}
