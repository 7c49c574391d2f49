/** The one owner of the session, for all generations. */
import { Listeners } from './listeners';
import { oncePerPage } from './once-per-page';
import { Scope, scoped } from './scope';
import { local } from './storage';

/**
 * "signingOn": the bank has taken the password and wants more, such as new terms accepted. "signOffUnheard": the
 * customer has gone, and the bank still knows him; that session is never taken up again.
 */
type SessionState = 'visitor' | 'signingOn' | 'customer' | 'signOffUnheard';

export interface SessionEnd {
  /** "abandoned": a half-made sign-on. "takenOver": by another tab, or by the phone's own screens. */
  readonly reason: 'signOff' | 'timeOut' | 'endedByBank' | 'abandoned' | 'takenOver';
  /** Who ends it. That side tells the bank and leads the customer on; the other only forgets. */
  readonly by: 'legacy' | 'container';
}

/** In local storage, so that neither a reload nor a restart undoes a sign-off. */
const unheardMark = 'signOffUnheard';

class Session {
  private stage: Exclude<SessionState, 'signOffUnheard'> = 'visitor';
  private current = new Scope();
  private customerId?: string;
  private stay: { readonly scope: Scope; readonly customerId?: string } = { scope: new Scope() };
  private telling?: Promise<void>;
  private readonly signOns = new Listeners<string | undefined>();
  private readonly ends = new Listeners<SessionEnd>();

  get state(): SessionState {
    return local.getItem(unheardMark) ? 'signOffUnheard' : this.stage;
  }

  /** Also while nobody knows what the bank has made of it. */
  get isSigningOn(): boolean {
    return this.stage === 'signingOn';
  }

  /** Owns all that belongs to the person at the phone, from before his sign-on to the session's end. */
  get scope(): Scope {
    return this.current;
  }

  /** Owns what the customer finds again after the phone's own screens. They end the session here, not his visit. */
  get visit(): Scope {
    return this.stay.scope;
  }

  /** The bank wants more before it lets the customer in. */
  beginSignOn(): void {
    this.stage = 'signingOn';
  }

  /** The bank has let the customer in, or still knows him. */
  signOn(customerId?: string): void {
    this.stage = 'customer';
    this.customerId = customerId ?? this.customerId;
    if (this.stay.customerId !== this.customerId) this.endVisit();
    this.signOns.tell(this.customerId);
  }

  /** The phone's own screens, or another tab, can change customers at the bank without a word to this page. */
  isOfAnother(customerId: string | undefined): boolean {
    return this.customerId !== undefined && this.customerId !== customerId;
  }

  /**
   * A sign-on has brought no answer: the bank may have let the customer in, and nobody here knows. Whoever comes next
   * must not find himself in that session.
   */
  doubtSignOn(): void {
    local.setItem(unheardMark, 'true');
  }

  /** Ends the scope and begins an empty one. Where the bank has to be told, it counts as unheard until `bankHasHeard`. */
  end(end: SessionEnd): void {
    if (end.reason !== 'endedByBank' && end.reason !== 'takenOver') local.setItem(unheardMark, 'true');
    const ended = this.current;
    const wasIn = this.stage === 'customer';
    this.stage = 'visitor';
    this.customerId = undefined;
    if (end.reason !== 'takenOver') this.endVisit();
    this.current = new Scope();
    ended.end();
    // Whoever was in has accounts on the screen, which have to go.
    this.ends.tell(wasIn && end.reason === 'abandoned' ? { ...end, reason: 'signOff' } : end);
  }

  /** Also where the bank knows nobody any longer: he has signed off in the phone's own screens. */
  endVisit(): void {
    const ended = this.stay;
    this.stay = { scope: new Scope(), customerId: this.customerId };
    ended.scope.end();
  }

  /**
   * Sends the sign-off that the bank has not heard yet, if there is one; `send` fails unless the bank has heard.
   * Every sign-on waits for this. All generations share one request: a second one could end the next session.
   */
  tellBank(send: () => Promise<unknown>): Promise<void> {
    if (this.state !== 'signOffUnheard') return Promise.resolve();
    return (this.telling ??= send()
      .then(() => this.bankHasHeard())
      .finally(() => (this.telling = undefined)));
  }

  bankHasHeard(): void {
    local.removeItem(unheardMark);
  }

  /** For those who last as long as the page, whichever side the customer signs on at. They hear his id. */
  onEverySignOn(listener: (customerId?: string) => void): () => void {
    return this.signOns.add(listener);
  }

  /** For those who last as long as the page and act on every end. State needs no listener: see `perSession`. */
  onEveryEnd(listener: (end: SessionEnd) => void): () => void {
    return this.ends.add(listener);
  }
}

export const session = oncePerPage('session', () => new Session());

/** Where a customer's state lives: made when it is first read, and made anew for whoever comes after him. */
export const perSession = <State extends object>(make: (scope: Scope) => State): (() => State) =>
  scoped(() => session.scope, make);

/** The same for what he finds again when he comes back from the phone's own screens. */
export const perVisit = <State extends object>(make: (scope: Scope) => State): (() => State) =>
  scoped(() => session.visit, make);
