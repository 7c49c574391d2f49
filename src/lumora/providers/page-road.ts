import { map, Observable, startWith, Subject } from 'rxjs';
import type { Scope } from '#base/scope';
import { perSession } from '#base/session';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { holdRoad, visit } from './visit';

/** What the pages of one road share. It begins empty, and is gone when the customer leaves them or signs off. */
export class PageRoad<State extends object> {
  private readonly changes = new Subject<void>();
  private readonly kept = perSession((): { road?: Scope; values?: Partial<State> } => ({}));
  private readonly road = new Road((scope) => {
    holdRoad(scope, () => this.keepUnsent());
    const questions = new Map<keyof State, { complete(): void }>();
    scope.onEnd(() => questions.forEach((question) => question.complete()));
    return { scope, values: this.first(scope), questions };
  });

  constructor(private readonly first: (scope: Scope) => State) {}

  /** For whatever listens, ticks or waits on the road: `during(road.scope)`. */
  get scope(): Scope {
    return this.road.state.scope;
  }

  get state(): Readonly<State> {
    return this.road.state.values;
  }

  /** Forgets any earlier walk. For the road's entry, and for "another payment". */
  begin(known: Partial<State> = {}): void {
    this.end();
    this.set(known);
  }

  set(change: Partial<State>): void {
    this.road.state.values = { ...this.state, ...change };
    this.kept().values = undefined;
    this.changes.next();
  }

  /** After the bank's no: see `Road`. */
  lookAgain<Told>(question: Observable<Told>, take: (now: Told) => Partial<State>): void {
    this.road.lookAgain(question, (now) => this.set(take(now)));
  }

  /** Of several questions for one member of the state, the last one counts: those before it end without an answer. */
  latest<Told>(member: keyof State, question: Observable<Told>): Observable<Told> {
    return new Observable((answer) => {
      const { questions } = this.road.state;
      questions.get(member)?.complete();
      questions.set(member, answer);
      return question.subscribe(answer);
    });
  }

  /** A view model that follows the state. */
  live<View>(view: (state: Readonly<State>) => View): Observable<View> {
    return this.changes.pipe(
      startWith(undefined),
      map(() => view(this.state)),
    );
  }

  /** Whether the road has come so far, live: for `onlyIf`, `when` and a button's `enabled`. */
  has(...keys: readonly (keyof State)[]): Observable<boolean> {
    return this.live((state) => keys.every((key) => state[key] !== undefined && state[key] !== null));
  }

  /** What the page's entry has seen to. Fails rather than go on without it. */
  need<Key extends keyof State & string>(key: Key): NonNullable<State[Key]> {
    const value = this.state[key];
    if (value === undefined || value === null) throw new Error(`The road has no "${key}" yet`);
    return value;
  }

  /**
   * For a road that is at its end where a link leads on, as to somebody who calls the customer. If he comes back from
   * there halfway, he finds it again.
   */
  handOn(): void {
    visit.state.handedOn.add(this.scope);
  }

  /**
   * Just before a page leads to a screen, with which the road ends: where the customer comes back from there, `resume`
   * finds it as he has left it. Nothing of it may have been sent, as its submissions are new ones then.
   *
   * @param change what he finds otherwise, such as a price that no longer holds.
   */
  keep(change: Partial<State> = {}): void {
    const values = Object.entries({ ...this.state, ...change });
    const plain = values.filter(([, value]) => !(value instanceof Submission));
    Object.assign(this.kept(), { road: this.scope, values: Object.fromEntries(plain) });
  }

  private keepUnsent(): void {
    const isSent = Object.values(this.state).some((one) => one instanceof Submission && one.isSpent);
    if (!isSent) this.keep();
  }

  /** For the entries of pages to which he may come back. Whoever has begun anew since then finds nothing of it. */
  resume(): boolean {
    const { road, values } = this.kept();
    if (!road?.hasEnded || !values) return false;
    this.set(values);
    return true;
  }

  /** Pages that are on their way out keep what they show. */
  end(): void {
    this.kept().values = undefined;
    this.road.end();
  }
}
