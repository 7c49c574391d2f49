/** The project's sources and what they import, read without the compiler: quick enough to ask before it starts. */
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import ts from 'typescript';
import type { Names } from '#core/domains/domain';
import manifest from '../package.json';
import { catalogueOf } from './catalogue';
import { root, sourceFolders } from './site';

/** Paths are those from the project's root. */
export const read = (file: string): string => readFileSync(join(root, file), 'utf8');

export const sourcesIn = (path: string): string[] => filesIn(path).filter((file) => file.endsWith('.ts'));

/** Those that stand in files of their own. */
export const templatesIn = (path: string): string[] =>
  filesIn(path).filter((file) => /\.(hbs|html)$/.test(file));

/** A file stands for itself. */
export function filesIn(path: string): string[] {
  const files = statSync(join(root, path)).isDirectory()
    ? readdirSync(join(root, path), { recursive: true, encoding: 'utf8' }).map((file) => join(path, file))
    : [path];
  return files.sort();
}

/** Packages are left out. */
function importsOf(file: string): string[] {
  return ts
    .preProcessFile(read(file))
    .importedFiles.flatMap(({ fileName: name }) => {
      if (name.startsWith('.')) return `${join(dirname(file), name)}.ts`;
      const alias = Object.entries(manifest.imports).find(([start]) => name.startsWith(start.slice(0, -1)));
      return alias ? join(alias[1].replace('*', name.slice(alias[0].length - 1))) : [];
    })
    .filter((imported) => existsSync(join(root, imported)));
}

/** These files and all that they lead to. */
export function withImports(files: Iterable<string>, importsIn = importsOf): Set<string> {
  const reached = new Set(files);
  for (const file of reached) for (const imported of importsIn(file)) reached.add(imported);
  return reached;
}

/**
 * What the compiler needs to judge these files. Imports are not all: a key of a store, a member of `KT` or a page
 * global is declared beside its owner, whom its readers don't import. Such a file comes along when one of the
 * names that it declares is mentioned.
 */
export function neededFor(files: readonly string[]): Set<string> {
  const all = sourceFolders.flatMap(sourcesIn);
  const declaring = new Map<string, string[]>();
  for (const file of all)
    for (const name of namesAddedBy(file, read(file)))
      declaring.set(name, [...(declaring.get(name) ?? []), file]);

  const ambient = all.filter((file) => file.endsWith('.d.ts'));
  const needed = new Set(files);
  for (const file of needed) {
    const declarers = [
      ...ambient,
      ...wordsOf(read(file)).flatMap((word) => declaring.get(word) ?? []),
    ].filter((declarer) => [undefined, generationOf(file)].includes(generationOf(declarer)));
    for (const next of [...importsOf(file), ...declarers]) needed.add(next);
  }
  return needed;
}

/** The generations see nothing of one another's; what belongs to neither is there for all. */
function generationOf(file: string): 'legacy' | 'newer' | undefined {
  if (file.startsWith('src/legacy/')) return 'legacy';
  return /^src\/(?!base|bridge)/.test(file) ? 'newer' : undefined;
}

/** A key such as "chat-accepted" is one word, and two. */
const wordsOf = (text: string) => [
  ...new Set([/[\w$]+/g, /[\w$.:/-]+/g].flatMap((word) => text.match(word) ?? [])),
];

/** The members that a source adds to interfaces of other modules, and to the page's. */
export function namesAddedBy(file: string, text: string): string[] {
  if (!/^declare (module|global)/m.test(text)) return [];
  const brought = file.endsWith('/domain.ts') ? catalogueOf([[file, text]])[file] : undefined;
  const source = ts.createSourceFile('', text, ts.ScriptTarget.Latest);
  const additions = source.statements
    .filter(ts.isModuleDeclaration)
    .flatMap(({ body }) => (body && ts.isModuleBlock(body) ? body.statements : []))
    .filter(ts.isInterfaceDeclaration);
  return additions.flatMap(({ name, members, heritageClauses }) => [
    ...members.flatMap((member) => member.name?.getText(source).replaceAll("'", '') ?? []),
    ...(heritageClauses ? inherited(name.text, brought) : []),
  ]);
}

/** A domain's interfaces inherit its tables. What others inherit can't be read here: any mention of them counts. */
function inherited(name: string, brought?: Names): readonly string[] {
  if (!brought) return [name === 'Window' ? 'window' : name];
  const { providers = [], pages = [], widgets = [], store = [] } = brought;
  return [...providers, ...pages, ...widgets, ...store];
}
