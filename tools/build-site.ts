/** Builds the site into dist/site, and only what has changed since the last time. */
import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { cp, mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { domainFolders } from './areas';
import { domainNameIn } from './catalogue';
import { compressFolder } from './compress';
import {
  assets,
  classicScripts,
  containerScripts,
  dist,
  entryPages,
  homeSheet,
  legacyBoot,
  legacyScripts,
  root,
  sharedBase,
  sharedPackages,
  siteFolder,
  standInFolder,
  standInScripts,
  styleSheets,
  withTrial,
} from './site';
import { writeVersions } from './versions';

interface Step {
  /**
   * Also the file name of the step's mark under dist/marks, so two steps must not share a name:
   * each would overwrite the other's state and both would build every time.
   */
  readonly name: string;
  /** What the step reads: folders and files. */
  readonly reads: readonly string[];
  /** The bundler is loaded only when there is something to build. */
  readonly run: (bundler: typeof import('./bundler')) => Promise<void>;
}

/**
 * Counted into the fingerprint of every step: a change to a tool, the lock file or src/base builds
 * the whole site again.
 */
const shared = ['package-lock.json', 'tsconfig.json', 'tsconfig.container.json', 'tools', 'src/base'];

/**
 * Run from top to bottom, one after the other. A step that takes in sources from a further folder
 * has to name it in `reads`, or a change there goes unnoticed and the old output stays.
 */
const steps: readonly Step[] = [
  {
    name: 'classic scripts',
    reads: ['src/bridge', 'src/app/entry/intro'],
    run: async ({ classicScript }) => {
      for (const [file, entry] of Object.entries(classicScripts)) await put(file, await classicScript(entry));
    },
  },
  {
    name: 'stand-ins',
    reads: ['src/bridge', 'stand-ins'],
    run: async ({ classicScript, moduleScript }) => {
      for (const [file, entry] of Object.entries(standInScripts))
        await put(file, await classicScript(entry), standInFolder);
      await put(homeSheet.file, await moduleScript(homeSheet.entry), standInFolder);
    },
  },
  {
    name: 'entry pages',
    reads: ['src/compat', 'src/bridge', 'src/legacy', 'src/app/entry'],
    run: async ({ entryPage }) => {
      for (const [file, page] of Object.entries(entryPages)) await put(file, await entryPage(page));
    },
  },
  {
    name: 'pictures',
    reads: Object.values(assets),
    run: async () => {
      for (const [folder, source] of Object.entries(assets))
        await cp(join(root, source), join(siteFolder, folder), { recursive: true });
    },
  },
  {
    name: 'shared scripts',
    reads: [],
    // Nothing beyond what all steps read: the lock file stands for the packages, whose own files
    // are not hashed.
    run: async ({ baseScript, packageScript }) => {
      await put(sharedBase.file, await baseScript());
      for (const [name, file] of Object.entries(sharedPackages)) await put(file, await packageScript(name));
    },
  },
  {
    name: 'legacy scripts',
    reads: ['src/bridge', 'src/legacy'],
    run: async ({ bootScript, buildFamily }) => {
      await put(legacyBoot.file, await bootScript());
      await buildFamily(legacyScripts);
    },
  },
  {
    name: 'container',
    reads: ['src/bank', 'src/bridge', 'src/core', 'src/lumora', 'src/business', 'src/domains', 'src/app'],
    run: ({ buildFamily }) => buildFamily(containerScripts),
  },
  {
    name: 'styles',
    reads: ['src/look', 'src/legacy', 'src/app', 'src/domains', 'src/lumora/trial'],
    run: async ({ styleSheet }) => {
      for (const [file, source] of Object.entries(styleSheets)) await put(file, await styleSheet(source));
      await domainStyles(styleSheet);
    },
  },
];

/**
 * A step is skipped when its mark holds the fingerprint of its present sources. Only the latest
 * state is kept, so going back to earlier sources builds again. Deleting a mark forces its step.
 */
export async function buildSite(say: (line: string) => void = () => {}): Promise<void> {
  for (const step of steps) {
    const mark = join(dist, 'marks', step.name);
    // Taken before the step runs: a source edited during the build no longer matches the mark
    // written afterwards, so the next run picks it up.
    const state = await fingerprint([...shared, ...step.reads]);
    if (existsSync(mark) && (await readFile(mark, 'utf8')) === state) continue;
    say(`building ${step.name}`);
    // The old mark goes first and the new one comes last. If the step throws halfway, no mark is
    // left, and the next run repeats it even when the sources are back at their former state.
    await rm(mark, { force: true });
    await step.run(await import('./bundler'));
    await mkdir(dirname(mark), { recursive: true });
    await writeFile(mark, state);
  }
  // From here on the work is done on every call, even if all steps were skipped. Compressing waits
  // for the versions, so it meets the folder as they leave it.
  await writeVersions(siteFolder, 'QVRWEB/ktcoreindex.html');
  await Promise.all([siteFolder, standInFolder].map(compressFolder));
}

async function fingerprint(paths: readonly string[]): Promise<string> {
  // The trial setting changes the output without changing a file, so it is part of the state:
  // switching it makes every step build.
  const hash = createHash('sha256').update(String(withTrial));
  for (const path of paths) {
    // The path is hashed along with the content, so a renamed or moved file counts as a change
    // too.
    for (const file of await filesUnder(path)) hash.update(file).update(await readFile(join(root, file)));
  }
  return hash.digest('hex');
}

/**
 * Paths relative to the root. A missing path gives none, and tests are left out, so editing one
 * builds nothing.
 */
async function filesUnder(path: string): Promise<string[]> {
  const full = join(root, path);
  if (!existsSync(full)) return [];
  // Reading a plain file as a folder fails, and that failure is how a file such as
  // package-lock.json is told apart: it stands for itself.
  const entries = await readdir(full, { recursive: true, withFileTypes: true }).catch(() => undefined);
  if (!entries) return [path];
  // Sorted, because the hash depends on the order and the file system promises none.
  return entries
    .filter((entry) => entry.isFile() && !entry.name.endsWith('.test.ts'))
    .map((entry) => join(entry.parentPath, entry.name).slice(root.length + 1))
    .sort();
}

async function put(file: string, content: string | Uint8Array, folder = siteFolder): Promise<void> {
  const target = join(folder, file);
  await mkdir(dirname(target), { recursive: true });
  await writeFile(target, content);
}

/** Design-system pages load the sheet of their domain by its name, so each domain has one, if an empty one. */
async function domainStyles(styleSheet: (source: string) => Promise<Uint8Array>): Promise<void> {
  for (const folder of await domainFolders()) {
    const name = domainNameIn(folder);
    // Folders without a domain of their own get no sheet.
    if (!name) continue;
    const source = `${folder}/styles.css`;
    await put(`r47/styles/${name}.css`, existsSync(join(root, source)) ? await styleSheet(source) : '');
  }
}
