/** What the bank keeps of each browser: its token, the flows under way, and whether a customer is signed on. */
import { randomBytes, randomInt } from 'node:crypto';
import { settings } from '#base/settings';
import { antiForgeryHeader } from '#base/wire';
import { Refusal } from './refusal';

export interface Session {
  readonly antiForgeryToken: string;
  /** Flows by the key that their next call must bring. */
  readonly flows: Map<string, object>;
  /** When the sign-on ends unless the customer goes on; 0: nobody is signed on. */
  signedOnUntil: number;
}

export interface Sessions {
  /** The session that an entry page belongs to, with the cookie to set when it is a new one. */
  open(request: Request): { readonly session: Session; readonly cookie?: string };
  /** The session of a call. A call that can change something must bring the session's token. */
  admit(request: Request): Session;
}

const cookieName = 'bank-session';

/** With `signedOn`, every new browser belongs to a customer who has signed on already. */
export function makeSessions(signedOn = false): Sessions {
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
      const session = { antiForgeryToken: makeToken(), flows: new Map<string, object>(), signedOnUntil: 0 };
      if (signedOn) signCustomerOn(session);
      sessions.set(id, session);
      return { session, cookie: `${cookieName}=${id}; Path=/; HttpOnly; SameSite=Lax` };
    },
    admit(request) {
      const session = find(request);
      if (!session) throw signOnRequired();
      if (request.method !== 'GET' && request.headers.get(antiForgeryHeader) !== session.antiForgeryToken)
        throw new Refusal('FORGED_REQUEST', 'The request does not come from the app.', { status: 403 });
      if (isSignedOn(session)) signCustomerOn(session);
      else if (session.signedOnUntil) signCustomerOff(session);
      return session;
    },
  };
}

export const signOnRequired = () =>
  new Refusal('SIGN_ON_REQUIRED', 'Your session has ended. Please sign on again.', { status: 401 });

export const isSignedOn = (session: Session): boolean => Date.now() < session.signedOnUntil;

export function signCustomerOn(session: Session): void {
  session.signedOnUntil = Date.now() + settings.services.sessionTimeout;
}

export function signCustomerOff(session: Session): void {
  session.flows.clear();
  session.signedOnUntil = 0;
}

/** Keeps something for each session, or for each flow: made when it is first asked for. */
export function remember<T>(make: () => T): (owner: object) => T {
  const kept = new WeakMap<object, T>();
  return (owner) => {
    const known = kept.get(owner);
    if (known !== undefined) return known;
    const made = make();
    kept.set(owner, made);
    return made;
  };
}

const signs = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789';
const makeToken = () => Array.from({ length: 8 }, () => signs[randomInt(signs.length)]).join('');
