/** Turns sources into scripts, pages and style sheets. */
import { existsSync, readFileSync } from 'node:fs';
import { readFile, rm, writeFile } from 'node:fs/promises';
import { dirname, join, relative, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import angular from '@analogjs/vite-plugin-angular';
import { browserslistToTargets, bundleAsync } from 'lightningcss';
import { build, defaultClientConditions, type InlineConfig, type Rolldown } from 'vite';
import { settings } from '#base/settings';
import { readCatalogue } from './catalogue';
import { notingModules } from './chunk-modules';
import { fetchingFirst } from './fetch-first';
import { plainPromises } from './plain-promises';
import {
  legacyBoot,
  root,
  type ScriptFamily,
  sharedBase,
  sharedPackages,
  siteFolder,
  withTrial,
} from './site';
import { strictStyles } from './strict-styles';
import { templates } from './templates';

/** The oldest web views that the app runs in; src/compat brings what they lack, and turns older ones away. */
const oldest = ['safari15.4', 'chrome108'];
const targets = browserslistToTargets(['ios_saf 15.4', 'chrome 108']);

const common: InlineConfig = {
  configFile: false,
  root,
  logLevel: 'warn',
  publicDir: false,
  css: { transformer: 'lightningcss', lightningcss: { targets } },
  // Where a package has a modern build beside one for old browsers, the modern one is the shorter.
  resolve: {
    mainFields: ['module'],
    conditions: ['es2015', ...defaultClientConditions],
    alias: { 'handlebars/runtime': 'handlebars/lib/handlebars.runtime.js' },
  },
  plugins: [templates()],
};

/** Some packages ask for a module of Node's where there is one; in a page they do without. */
const onLog: Rolldown.RolldownOptions['onLog'] = (level, log, show) => {
  if (!log.message?.includes('externalized for browser compatibility')) show(level, log);
};

/** Scripts that import what both families share, each from its own address. */
const importingPackages = {
  external: Object.keys(sharedPackages),
  paths: (name: string) => `/${sharedPackages[name]}`,
};

const baseFolder = dirname(join(root, sharedBase.entry));
const baseModules = [...readFileSync(join(root, sharedBase.entry), 'utf8').matchAll(/from '(.+)'/g)].map(
  ([, name]) => join(baseFolder, `${name}.ts`),
);
const importingShared = {
  external: [...importingPackages.external, ...baseModules],
  paths: (name: string) => `/${sharedPackages[name] ?? sharedBase.file}`,
};

/** One script, complete in itself, that runs as soon as the page reads it. */
export const classicScript = (entry: string): Promise<string> => oneScript(entry, 'iife');

/** One script as a module. */
export const moduleScript = (entry: string): Promise<string> => oneScript(entry, 'es');

/** The package as a module. */
export const packageScript = (name: string): Promise<string> =>
  moduleScript(relative(root, fileURLToPath(import.meta.resolve(name))));

export const baseScript = (): Promise<string> => oneScript(sharedBase.entry, 'es', importingPackages);

export const bootScript = (): Promise<string> => oneScript(legacyBoot.entry, 'es', importingShared);

async function oneScript(
  entry: string,
  format: 'iife' | 'es',
  { external, paths }: Partial<typeof importingPackages> = {},
): Promise<string> {
  const result = await build({
    ...common,
    build: {
      write: false,
      // Whoever is turned away has to be told first.
      target: entry.startsWith('src/compat/') ? 'es2015' : oldest,
      modulePreload: false,
      rolldownOptions: {
        input: join(root, entry),
        preserveEntrySignatures: format === 'es' && 'strict',
        // It doesn't say so itself, and would come along with every constant that stands beside a sum.
        treeshake: { moduleSideEffects: [{ test: /node_modules\/big\.js/, sideEffects: false }] },
        external,
        output: { format, paths },
      },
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
export async function entryPage(page: string): Promise<string> {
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

export async function buildFamily(family: ScriptFamily): Promise<void> {
  const names = new Set([
    family.runtime,
    ...Object.keys(family.entries),
    ...family.groups.map((group) => group.name),
  ]);
  const outDir = join(siteFolder, family.folder);
  for (const leftover of ['chunks', ...[...names].map((name) => `${name}.js`)])
    await rm(join(outDir, leftover), { recursive: true, force: true });
  const base = `/${family.folder}/`;
  await build({
    ...common,
    base,
    define: family.angular ? { DOMAIN_NAMES: await readCatalogue(), WITH_TRIAL: withTrial } : {},
    plugins: [
      family.angular ? angular({ tsconfig: resolve(root, 'tsconfig.container.json') }) : templates(),
      fetchingFirst(base),
      strictStyles(),
      notingModules(family),
      family.angular && plainPromises(),
    ],
    build: {
      outDir,
      emptyOutDir: false,
      target: oldest,
      modulePreload: false,
      rolldownOptions: {
        onLog,
        external: importingShared.external,
        makeAbsoluteExternalsRelative: false,
        checks: { pluginTimings: false },
        input: Object.fromEntries(
          Object.entries(family.entries).map(([name, entry]) => [name, join(root, entry)]),
        ),
        output: {
          paths: importingShared.paths,
          entryFileNames: '[name].js',
          assetFileNames: 'chunks/[name]-[hash][extname]',
          chunkFileNames: ({ name, isDynamicEntry }) => {
            if (name === 'rolldown-runtime') return `${family.runtime}.js`;
            return names.has(name) && !isDynamicEntry ? '[name].js' : 'chunks/[name]-[hash].js';
          },
          codeSplitting: {
            groups: [...family.groups, ...(family.sharedOnDemand ?? [])].map((group, index, { length }) => ({
              ...group,
              priority: length - index,
            })),
          },
        },
      },
    },
  });
  // The pages ask for every script of the family; one that holds nothing yet is empty.
  for (const name of names) {
    if (!existsSync(join(outDir, `${name}.js`))) await writeFile(join(outDir, `${name}.js`), 'export {};');
  }
}

/** The sheet with all that it imports. */
export async function styleSheet(source: string): Promise<Uint8Array> {
  const { code } = await bundleAsync({ filename: join(root, source), minify: true, targets });
  return code;
}
