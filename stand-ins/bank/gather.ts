/** The answers of all domains as one. No two domains may answer the same. */
import type { Call, Calls, Setting } from './answer';
import { notYours } from './books/books';
import { childIn } from './books/families';
import { domains } from './domains';
import { Refusal } from './refusal';
import { type Session, signOnRequired } from './sessions';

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
    if (!found.open && !session.visit.customer) throw signOnRequired();
    return found.answer;
  };
}

/**
 * What an answer that was found for the session is told; only those for visitors are told of no customer. A request
 * that names another customer's id anywhere is refused, also where its answer would not have looked. Where a parent
 * may name what is his child's, the answer is told of the child.
 */
export function callOf(setting: Setting, session: Session, name: string, sent: unknown): Call {
  const { customer } = session.visit;
  const text = JSON.stringify(sent);
  if (!customer?.books.namesForeignId(text)) return { ...setting, session, customer } as Call;
  const child = childIn(setting, customer, name, text);
  if (!child) throw notYours();
  return { ...setting, session, customer: child };
}

export const pages = unite(
  domains.flatMap(({ pages = {}, visitors }) => Object.entries({ ...pages, ...visitors?.pages })),
);

export const documents = unite(domains.flatMap((domain) => Object.entries(domain.documents ?? {})));

function unite<T>(entries: readonly Entry<T>[]): ReadonlyMap<string, T> {
  const all = new Map<string, T>();
  for (const [name, value] of entries) {
    if (all.has(name)) throw new Error(`Two domains answer "${name}"`);
    all.set(name, value);
  }
  return all;
}
