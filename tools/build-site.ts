/** Builds the site into dist/site, and only what has changed since the last time. */
import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { cp, mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { dirname, join, resolve } from 'node:path';
import angular from '@analogjs/vite-plugin-angular';
import { bundleAsync } from 'lightningcss';
import { build, type InlineConfig, type Rolldown } from 'vite';
import { settings } from '#base/settings';
import {
  assets,
  classicScripts,
  containerScripts,
  dist,
  entryPages,
  legacyScripts,
  root,
  type ScriptFamily,
  siteFolder,
  styleSheets,
} from './site';
import { templates } from './templates';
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
      for (const [folder, source] of Object.entries(assets))
        await cp(join(root, source), join(siteFolder, folder), { recursive: true });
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
    reads: ['src/look', 'src/legacy', 'src/app', 'src/domains'],
    run: async () => {
      const sheets = { ...styleSheets, ...(await domainStyles()) };
      for (const [file, source] of Object.entries(sheets)) {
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
    const mark = join(dist, 'marks', step.name);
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
  plugins: [templates()],
};

/** Some packages ask for a module of Node's where there is one; in a page they do without. */
const onLog: Rolldown.RolldownOptions['onLog'] = (level, log, show) => {
  if (!log.message?.includes('externalized for browser compatibility')) show(level, log);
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

/**
 * The page with its script blocks compiled into it, and "{{settings.name}}" replaced by that setting. The
 * server fills in what differs from visit to visit.
 */
async function entryPage(page: string): Promise<string> {
  const html = (await readFile(join(root, page), 'utf8')).replace(
    /\{\{settings\.([\w.]+)\}\}/g,
    (_, path: string) => attribute(setting(path)),
  );
  const blocks = [...html.matchAll(/<script data-block="([^"]+)"><\/script>/g)];
  let result = html;
  for (const [tag, file] of blocks) {
    const code = await classicScript(join(dirname(page), file ?? ''));
    const block = `<script nonce="{{nonce}}">${code.replaceAll('</script', '<\\/script').trim()}</script>`;
    result = result.replace(tag, () => block);
  }
  return result;
}

function setting(path: string): string {
  const value = path
    .split('.')
    .reduce<unknown>((part, name) => (part as Record<string, unknown>)[name], settings);
  if (typeof value !== 'string') throw new Error(`There is no setting "${path}"`);
  return value;
}

const attribute = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;');

/** A domain may have a sheet of its own for its design-system pages, which load it by the domain's name. */
async function domainStyles(): Promise<Record<string, string>> {
  const sheets = (await readdir(join(root, 'src/domains')))
    .map((name) => [`r47/styles/${name}.css`, `src/domains/${name}/styles.css`] as const)
    .filter(([, source]) => existsSync(join(root, source)));
  return Object.fromEntries(sheets);
}

async function buildFamily(family: ScriptFamily): Promise<void> {
  const names = new Set([...Object.keys(family.entries), ...family.groups.map((group) => group.name)]);
  const outDir = join(siteFolder, family.folder);
  for (const leftover of ['chunks', ...[...names].map((name) => `${name}.js`)])
    await rm(join(outDir, leftover), { recursive: true, force: true });
  await build({
    ...common,
    base: `/${family.folder}/`,
    plugins: family.angular ? [angular({ tsconfig: resolve(root, 'tsconfig.json') })] : common.plugins,
    build: {
      outDir,
      emptyOutDir: false,
      target: 'es2022',
      modulePreload: false,
      rolldownOptions: {
        onLog,
        checks: { pluginTimings: false },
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
  // The pages ask for every script of the family; one that holds nothing yet is empty.
  for (const name of names) {
    if (!existsSync(join(outDir, `${name}.js`))) await put(`${family.folder}/${name}.js`, 'export {};');
  }
}
