/** What the bank keeps of each browser: its token, the flows under way, and who is signed on. */
import { randomBytes, randomInt, randomUUID } from 'node:crypto';
import { settings } from '#base/settings';
import { antiForgeryHeader } from '#base/wire';
import type { Customer } from './books/customers';
import { Refusal } from './refusal';

export interface Session {
  readonly antiForgeryToken: string;
  /** Flows by the key that their next call must bring. */
  readonly flows: Map<string, object>;
  /** Each sign-on and each sign-off begins a new one: what `remember` keeps by it is gone with it. */
  visit: { readonly customer?: Customer };
  /** Whoever is there until the next sign-on. He stays the same when he leaves halfway, and so do his wrong guesses. */
  visitor: object;
  /** When the sign-on ends unless the customer goes on. */
  endsAt: number;
}

export interface Sessions {
  /** The session that an entry page belongs to, with the cookie to set when it is a new one. */
  open(request: Request): { readonly session: Session; readonly cookie?: string };
  /** The session of a call. A call that can change something must bring the session's token. */
  admit(request: Request): Session;
  /** Signs everybody off, without a word to the app. */
  endAll(): void;
}

const cookieName = 'bank-session';

/** With `signedOn`, every new browser belongs to this customer, who has signed on already. */
export function makeSessions(signedOn?: Customer): Sessions {
  const sessions = new Map<string, Session>();
  const find = (request: Request) => {
    const cookies = request.headers.get('cookie')?.split('; ') ?? [];
    const own = cookies.find((cookie) => cookie.startsWith(`${cookieName}=`));
    return own && sessions.get(own.slice(cookieName.length + 1));
  };
  return {
    open(request) {
      const known = find(request);
      if (known) return { session: known };
      const id = randomBytes(16).toString('hex');
      const session: Session = {
        antiForgeryToken: makeToken(),
        flows: new Map(),
        visit: {},
        visitor: {},
        endsAt: 0,
      };
      if (signedOn) signCustomerOn(session, signedOn);
      sessions.set(id, session);
      return { session, cookie: `${cookieName}=${id}; Path=/; HttpOnly; SameSite=Lax` };
    },
    admit(request) {
      const session = find(request);
      if (!session) throw signOnRequired();
      if (request.method !== 'GET' && request.headers.get(antiForgeryHeader) !== session.antiForgeryToken)
        throw new Refusal('FORGED_REQUEST', 'The request does not come from the app.', { status: 403 });
      if (isSignedOn(session) && Date.now() >= session.endsAt) signCustomerOff(session);
      prolong(session);
      return session;
    },
    endAll: () => sessions.forEach(signCustomerOff),
  };
}

export const signOnRequired = () =>
  new Refusal('SIGN_ON_REQUIRED', 'Your session has ended. Please sign on again.', { status: 401 });

export const isSignedOn = (session: Session): boolean => session.visit.customer !== undefined;

/** What people at the bank see to for a customer. It is done by the time that he signs on again. */
export const untilNextVisit = remember((_: Customer): (() => void)[] => []);

/** Before he signs on, or sees his balances without. */
export function catchUp(customer: Customer): void {
  for (const work of untilNextVisit(customer).splice(0)) work();
}

/** The browsers in which a customer has signed on. He may have left some of them since. */
const signedOnAt = remember((_: Customer) => new Set<Session>());

export function signCustomerOn(session: Session, customer: Customer): void {
  catchUp(customer);
  // He goes on with no flow that another has begun.
  if (isSignedOn(session) && session.visit.customer !== customer) session.flows.clear();
  session.visit = { customer };
  session.visitor = {};
  signedOnAt(customer).add(session);
  customer.signOns = [new Date(), customer.signOns[0]];
  prolong(session);
}

export function signCustomerOff(session: Session): void {
  session.flows.clear();
  session.visit = {};
}

/** Whoever goes on as this customer, in whichever browser, has to sign on anew. */
export function signOffEverywhere(customer: Customer): void {
  for (const session of signedOnAt(customer))
    if (session.visit.customer === customer) signCustomerOff(session);
  signedOnAt(customer).clear();
}

/** Spends a flow's key and gives the next one. Without a key a flow begins. */
export function advance(session: Session, key: string | undefined): { flow: object; nextKey: string } {
  const flow = key ? session.flows.get(key) : {};
  if (!flow)
    throw new Refusal('SPENT_KEY', 'This step has been taken already. Please start again.', { status: 410 });
  if (key) session.flows.delete(key);
  const nextKey = randomUUID();
  session.flows.set(nextKey, flow);
  return { flow, nextKey };
}

function prolong(session: Session): void {
  session.endsAt = Date.now() + settings.services.sessionTimeout;
}

/** Keeps something for each customer, account, visit, browser or flow: made when it is first asked for. */
export function remember<T, Owner extends object = object>(make: (owner: Owner) => T): (owner: Owner) => T {
  const kept = new WeakMap<object, T>();
  return (owner) => {
    const known = kept.get(owner);
    if (known !== undefined) return known;
    const made = make(owner);
    kept.set(owner, made);
    return made;
  };
}

const signs = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789';
const makeToken = () => Array.from({ length: 8 }, () => signs[randomInt(signs.length)]).join('');
