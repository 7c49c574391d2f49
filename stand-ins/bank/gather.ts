/** The answers of all domains as one. No two domains may answer the same. */
import type { Calls, Rules } from './answer';
import { domains } from './domains';
import { Refusal } from './refusal';
import { isSignedOn, type Session, signOnRequired } from './sessions';

type Entry<T> = readonly [name: string, value: T];

/**
 * Gathers all answers of one kind. The function that comes back finds one for a session, and refuses visitors
 * what only customers may call.
 */
export function gather<T>(
  entriesOf: (calls: Calls) => readonly Entry<T>[],
): (name: string, session: Session) => T {
  const marked = (calls: Calls = {}, open: boolean) =>
    entriesOf(calls).map(([name, answer]) => [name, { answer, open }] as const);
  const answers = unite(
    domains.flatMap((domain) => [...marked(domain, false), ...marked(domain.visitors, true)]),
  );
  return (name, session) => {
    const found = answers.get(name);
    if (!found) throw new Refusal('NO_SUCH_CALL', `Nothing answers "${name}".`, { status: 404 });
    if (!found.open && !isSignedOn(session)) throw signOnRequired();
    return found.answer;
  };
}

export const pages = unite(
  domains.flatMap(({ pages = {}, visitors }) => Object.entries({ ...pages, ...visitors?.pages })),
);

export const documents = unite(domains.flatMap((domain) => Object.entries(domain.documents ?? {})));

const noRules: Rules = { featureRules: {}, functionsEligible: {}, globalConfig: {}, lumora: {} };
export const rules = domains.reduce((all, domain) => merge(all, domain.rules ?? {}), noRules);

function unite<T>(entries: readonly Entry<T>[]): ReadonlyMap<string, T> {
  const all = new Map<string, T>();
  for (const [name, value] of entries) {
    if (all.has(name)) throw new Error(`Two domains answer "${name}"`);
    all.set(name, value);
  }
  return all;
}

type Tree = Readonly<Record<string, unknown>>;

function merge(one: Tree, other: Tree): Tree {
  const all = { ...one };
  for (const [name, value] of Object.entries(other)) {
    const present = all[name];
    if (isTree(present) && isTree(value)) all[name] = merge(present, value);
    else if (present === undefined) all[name] = value;
    else throw new Error(`Two domains set the rule "${name}"`);
  }
  return all;
}

function isTree(value: unknown): value is Tree {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
