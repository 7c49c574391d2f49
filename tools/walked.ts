/**
 * What each journey used when it last passed. While all of that stays the same, no change has reached it. Of the app
 * this is what the build made of it, so that a change which leaves no trace there reaches nobody.
 */
import { createHash } from 'node:crypto';
import { existsSync, readdirSync } from 'node:fs';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { basename, dirname, extname, join, relative } from 'node:path';
import { build } from 'esbuild';
import type { FormRows, ServiceRows } from '#bank/rows';
import type { Answers } from '#stand-ins/bank/answer';
import { domains } from '#stand-ins/bank/domains';
import { pages } from '#stand-ins/bank/gather';
import { marketNamed } from '#stand-ins/bank/markets';
import { rulesOf } from '#stand-ins/bank/rules';
import { waysOf } from '#stand-ins/bank/ways';
import { readChunks } from './chunk-modules';
import { containerScripts, dist, legacyScripts, root, siteFolder, standInFolder } from './site';
import { filesIn, read, sourcesIn, withImports } from './sources';

/** The market of a journey's bank, and the path of everything that its page asked for. */
export interface Walk {
  readonly market: string;
  readonly requests: readonly string[];
}

interface Note {
  readonly markets: readonly string[];
  /** The bank's files that answered, and those with the rows of these services. */
  readonly answers: readonly string[];
  /** A print of what ran beside the browser. */
  readonly beside: string;
  /** Prints of the built files that the pages loaded. */
  readonly loaded: readonly string[];
}

/** It brings the rows of all groups together, of which a journey uses a few. */
const allRows = 'src/bank/services.ts';

const noteOf = (journey: string) => join(dist, 'walked', `${journey}.json`);
const print = (text: string) => createHash('sha256').update(text).digest('base64url').slice(0, 16);

export const journeys = sourcesIn('journeys').filter((file) => file.endsWith('.test.ts'));

/** In a new checkout none has. */
export const hasAnyPassed = () => existsSync(join(dist, 'walked'));

/** Before they are walked: one that fails is to be walked again. */
export const forget = (files: readonly string[]) =>
  Promise.all(files.map((file) => rm(noteOf(file), { force: true })));

/** Reads the project as it is now, with the site as it was built last. */
export async function readProject() {
  const built = await printsOfSite();
  const addresses = new Map<string, readonly string[]>();
  for (const file of sourcesIn('stand-ins/bank/answers'))
    if (!file.endsWith('.test.ts')) addresses.set(file, await addressesOf(file));
  for (const file of sourcesIn('src/bank/groups')) addresses.set(file, await addressesOfRows(file));

  const { importsOf, textOf } = await readScripts([...journeys, ...addresses.keys()]);
  const documents = filesIn('stand-ins/bank/documents');
  const forAll = print(['package-lock.json', ...documents].map(read).join());
  const printBeside = ({ markets, answers }: Pick<Note, 'markets' | 'answers'>, journey: string) => {
    const scripts = [...withImports([journey, ...answers], importsOf)].sort().map(textOf);
    return print([forAll, ...markets.map(offersOf), ...scripts].join());
  };

  return {
    /** The journeys that have not passed as things are now. */
    async reached(): Promise<string[]> {
      const prints = new Set(built.values());
      const isReached = async (journey: string) => {
        if (!existsSync(noteOf(journey))) return true;
        const note = JSON.parse(await readFile(noteOf(journey), 'utf8')) as Note;
        const isThere =
          note.loaded.every((file) => prints.has(file)) && note.answers.every((file) => addresses.has(file));
        return !isThere || note.beside !== printBeside(note, journey);
      };
      const answers = await Promise.all(journeys.map(isReached));
      return journeys.filter((_, index) => answers[index]);
    },

    /** Of a journey that has passed since. */
    async note(journey: string, walks: readonly Walk[]): Promise<void> {
      const requests = [...new Set(walks.flatMap((walk) => walk.requests))];
      const markets = [...new Set(walks.map(({ market }) => market))];
      const answers = [...addresses].flatMap(([file, own]) =>
        own.some((address) => requests.some((path) => path.includes(address))) ? file : [],
      );
      const beside = printBeside({ markets, answers }, journey);
      // A chunk of a build that came later has no print: its path matches none, so that the journey is walked again.
      const loaded = requests.flatMap(
        (path) => built.get(builtName(path)) ?? (path.includes('/chunks/') ? path : []),
      );
      await mkdir(dirname(noteOf(journey)), { recursive: true });
      await writeFile(noteOf(journey), JSON.stringify({ markets, answers, beside, loaded } satisfies Note));
    },
  };
}

/** Without types and comments, and what is imported for these only. */
async function readScripts(entries: readonly string[]) {
  const options = {
    absWorkingDir: root,
    write: false,
    outdir: '/',
    format: 'esm',
    platform: 'node',
  } as const;
  const { metafile } = await build({
    ...options,
    stdin: { contents: entries.map((file) => `import './${file}';`).join('\n'), resolveDir: root },
    bundle: true,
    metafile: true,
    packages: 'external',
    loader: { '.hbs': 'text', '.css': 'text', '.html': 'text' },
  });
  const files = Object.keys(metafile.inputs).filter((file) => file.endsWith('.ts'));
  const { outputFiles } = await build({ ...options, entryPoints: files, outbase: root, minify: true });
  const texts = new Map(outputFiles.map(({ path, text }) => [path.slice(1).replace(/js$/, 'ts'), text]));
  return {
    textOf: (file: string) => texts.get(file) ?? read(file),
    importsOf: (file: string) =>
      file === allRows
        ? []
        : (metafile.inputs[file]?.imports.flatMap(({ path, external }) => (external ? [] : path)) ?? []),
  };
}

/** A market's rules and ways stand in the answers of all domains. */
function offersOf(name: string): string {
  const market = marketNamed(name);
  const { files, ...rules } = rulesOf(market, domains);
  return JSON.stringify([rules, [...files], waysOf(market)]);
}

const exportsOf = async <Kind>(file: string) =>
  Object.values((await import(join(root, file))) as Readonly<Record<string, Kind>>);

/** At which action the bank takes the steps of a form flow. */
const actionsOf = (forms: object) =>
  Object.keys(forms).flatMap((name) => pages.get(name.split('/')[0] ?? '')?.action ?? []);

/** What stands in the addresses at which the services of a group are called. */
const addressesOfRows = async (file: string): Promise<readonly string[]> =>
  (await exportsOf<FormRows | ServiceRows>(file)).flatMap((rows) => [
    ...Object.keys(rows),
    ...actionsOf(rows),
  ]);

/** What stands in the addresses at which a file of the bank answers. */
async function addressesOf(file: string): Promise<readonly string[]> {
  const found = await exportsOf<Answers>(file);
  return found.flatMap(({ documents = {}, visitors = {}, ...calls }) => [
    ...Object.keys(documents),
    ...[calls, visitors].flatMap(({ services = {}, forms = {}, pages: own = {} }) => [
      ...[services, forms].flatMap((some) => Object.keys(some)),
      ...actionsOf(forms),
      ...Object.values(own).map(({ action }) => action),
    ]),
  ]);
}

/** The file that the bank takes from the site for this path, if it does. */
const builtName = (path: string) =>
  path.replace(/^\/r47\/contents\/v\d\//, '/r47/contents/') + (extname(path) ? '' : '.html');

/** Of each built file, by its address. */
async function printsOfSite(): Promise<ReadonlyMap<string, string>> {
  const chunks = (await Promise.all([legacyScripts, containerScripts].map(readChunks))).flat();
  const purposes = new Map(
    chunks.map(({ file, entry, modules }) => [basename(file), entry ?? Object.keys(modules).join()]),
  );
  const prints = new Map<string, string>();
  for (const folder of [siteFolder, standInFolder])
    for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true })) {
      if (!entry.isFile() || entry.name.endsWith('.br')) continue;
      const file = join(entry.parentPath, entry.name);
      const text = await readFile(file, 'latin1');
      prints.set(`/${relative(folder, file)}`, print(withoutNames(text, purposes)));
    }
  return prints;
}

/**
 * A chunk's name changes with its content, and with that all that lead to it. So what the chunk is there for takes
 * the place of its name, and what comes along with it is left out.
 */
export const withoutNames = (script: string, purposes: ReadonlyMap<string, string>): string =>
  script
    .replace(/fetchFirst\(\[[^\]]*\]\)/g, 'fetchFirst()')
    .replace(/[\w.-]+-[\w-]{8}\.js/g, (name) => purposes.get(name) ?? name);
