/**
 * Reads the names that each domain brings from the text of its `domain.ts`, so that the app can tell which domain
 * has a name without loading any.
 */
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import ts from 'typescript';
import type { Kind, Names } from '#core/domains/domain';
import { domainFolders } from './areas';
import { root, withTrial } from './site';

/** The names of all domains, by the path of their file. */
export async function readCatalogue(hasTrial = withTrial): Promise<Record<string, Names>> {
  const files = ['src/lumora', ...(await domainFolders(hasTrial))]
    .map((folder) => `/${folder}/domain.ts`)
    .filter((file) => existsSync(join(root, file)));
  return catalogueOf(files.map((file) => [file, read(file)]));
}

const read = (file: string) => readFileSync(join(root, file), 'utf8');
const parse = (file: string, text: string) => ts.createSourceFile(file, text, ts.ScriptTarget.Latest, true);

/** Fails when a name stands twice for the same kind of thing: the second would never be found. */
export function catalogueOf(
  sources: readonly (readonly [file: string, text: string])[],
): Record<string, Names> {
  const catalogue: Record<string, Names> = {};
  const owners = new Map<string, string>();
  for (const [file, text] of sources) {
    const { name, names } = readDomain(parse(file, text));
    for (const [kind, claimed] of Object.entries({ domains: [name], ...names })) {
      for (const claim of claimed.map((one) => `"${one}" stands twice among the ${kind}`)) {
        if (owners.has(claim)) throw new Error(`${claim}: ${owners.get(claim)}, ${file}`);
        owners.set(claim, file);
      }
    }
    catalogue[file] = names;
  }
  return catalogue;
}

/** What the domain of this folder calls itself. Some folders belong to several domains, and have none. */
export function domainNameIn(folder: string): string | undefined {
  const file = `/${folder}/domain.ts`;
  return existsSync(join(root, file)) ? readDomain(parse(file, read(file))).name : undefined;
}

function readDomain(source: ts.SourceFile): { name: string; names: Names } {
  const [record, ...more] = constants(source).flatMap(({ initializer: call }) =>
    call && ts.isCallExpression(call) && call.expression.getText() === 'defineDomain' ? call.arguments : [],
  );
  if (!record || more.length > 0) throw new Error(`${source.fileName} has to define exactly one domain`);
  const domain = members(record);
  const keys = (kind: Kind) => [...members(domain.get(kind)).keys()];
  const routes = routesIn(domain.get('routes'));
  const names: Required<Names> = {
    routes: routes.filter(({ isLast }) => isLast).map(({ path }) => path),
    links: [...keys('links'), ...routes.flatMap(({ links }) => links)],
    providers: keys('providers'),
    pages: keys('pages'),
    widgets: keys('widgets'),
    store: keys('store'),
  };
  return {
    name: text(domain.get('name') ?? record),
    names: Object.fromEntries(Object.entries(names).filter(([, some]) => some.length > 0)),
  };
}

/** The keys by which the legacy family of this `entry.ts` is entered. */
export const legacyEntriesIn = (file: string): string[] =>
  parse(file, read(file))
    .statements.filter(ts.isExpressionStatement)
    .flatMap(({ expression: call }) =>
      ts.isCallExpression(call) && call.expression.getText() === 'addEntries'
        ? [...members(call.arguments[0]).keys()]
        : [],
    );

interface ReadRoute {
  readonly path: string;
  readonly links: readonly string[];
  /** Domains may share the upper parts of a path, but not its end. */
  readonly isLast: boolean;
}

const routesIn = (list: ts.Node | undefined, above = ''): ReadRoute[] =>
  items(list).flatMap((item) => {
    const route = members(item);
    const path = [above, text(route.get('path') ?? item)].filter(Boolean).join('/');
    const links = items(members(route.get('data')).get('link')).map(text);
    const below = routesIn(route.get('children'), path);
    return [{ path, links, isLast: below.length === 0 }, ...below];
  });

const constants = (source: ts.SourceFile) =>
  source.statements.filter(ts.isVariableStatement).flatMap((line) => line.declarationList.declarations);

/** What an expression stands for, past its types and through constants. */
function plain(node: ts.Node): ts.Node {
  if (ts.isAsExpression(node) || ts.isSatisfiesExpression(node)) return plain(node.expression);
  const value = ts.isPropertyAccessExpression(node)
    ? members(node.expression).get(node.name.text)
    : ts.isIdentifier(node) && valueOf(node.text, node.getSourceFile());
  return value ? plain(value) : node;
}

/** A constant of this file, or one that it imports by a relative path. */
function valueOf(constant: string, source: ts.SourceFile): ts.Node | undefined {
  for (const { importClause, moduleSpecifier } of source.statements.filter(ts.isImportDeclaration)) {
    const [from, bindings] = [text(moduleSpecifier), importClause?.namedBindings];
    if (!from.startsWith('.') || !bindings || !ts.isNamedImports(bindings)) continue;
    const imported = bindings.elements.find(({ name }) => name.text === constant);
    if (!imported) continue;
    const file = join(dirname(source.fileName), `${from}.ts`);
    return valueOf((imported.propertyName ?? imported.name).text, parse(file, read(file)));
  }
  return constants(source).find(({ name }) => name.getText() === constant)?.initializer;
}

function text(node: ts.Node): string {
  const value = plain(node);
  return ts.isStringLiteralLike(value) ? value.text : unreadable(node);
}

/** One thing alone counts as a list of one. */
function items(node: ts.Node | undefined): ts.Node[] {
  const list = node && plain(node);
  if (!list || !ts.isArrayLiteralExpression(list)) return list ? [list] : [];
  return list.elements.flatMap((item) => (ts.isSpreadElement(item) ? items(item.expression) : [item]));
}

function members(node: ts.Node | undefined): Map<string, ts.Node> {
  if (!node) return new Map();
  const record = plain(node);
  if (!ts.isObjectLiteralExpression(record)) return unreadable(node);
  return new Map(
    record.properties.flatMap((member): [string, ts.Node][] => {
      if (ts.isSpreadAssignment(member)) return [...members(member.expression)];
      const { name } = member;
      const key = ts.isComputedPropertyName(name) ? text(name.expression) : name.text;
      return [[key, ts.isPropertyAssignment(member) ? member.initializer : name]];
    }),
  );
}

function unreadable(node: ts.Node): never {
  const { fileName } = node.getSourceFile();
  throw new Error(`${fileName}: write the names out, the build can't read them from ${node.getText()}`);
}
