/** One for all: an error remembers who was at work when it was made, such as a page with what was typed there. */
const ended = new DOMException('The scope has ended', 'AbortError');

/**
 * The owner of whatever listens, ticks, waits or remembers. A session has a scope, and inside it each road (one
 * payment, one application) has one: what is registered with a scope goes when it ends, on whatever way.
 */
export class Scope {
  private readonly controller = new AbortController();
  private readonly farewells = new Set<() => void>();

  /** For requests and DOM listeners, which then go with the scope. */
  readonly signal = this.controller.signal;

  get hasEnded(): boolean {
    return this.signal.aborted;
  }

  /** Runs the function at the end, at once if that is past. The function that comes back takes the wish back. */
  onEnd(farewell: () => void): () => void {
    const own = () => farewell();
    if (this.hasEnded) own();
    else this.farewells.add(own);
    return () => this.farewells.delete(own);
  }

  /** A scope that ends with this one at the latest. */
  child(): Scope {
    const child = new Scope();
    child.onEnd(this.onEnd(() => child.end()));
    return child;
  }

  /** A timer that never fires after the end. The function that comes back stops it. */
  after(milliseconds: number, action: () => void): () => void {
    const wait = this.child();
    const timer = setTimeout(() => {
      wait.end();
      action();
    }, milliseconds);
    wait.onEnd(() => clearTimeout(timer));
    return () => wait.end();
  }

  /** The work's result while the scope lasts. After the end nobody hears of it: what follows the `await` never runs. */
  during<Result>(work: PromiseLike<Result>): Promise<Result> {
    const unlessEnded = () => (this.hasEnded ? new Promise<never>(() => {}) : undefined);
    return Promise.resolve(work).finally(unlessEnded);
  }

  /** What came last goes first. One who fails keeps nobody else from forgetting. */
  end(): void {
    if (this.hasEnded) return;
    this.controller.abort(ended);
    for (const farewell of [...this.farewells].reverse()) {
      if (!this.farewells.delete(farewell)) continue;
      try {
        farewell();
      } catch (error) {
        queueMicrotask(() => {
          throw error;
        });
      }
    }
  }
}

/** Never ends: for what serves every customer and holds nothing of any. */
export const lifeOfPage = new Scope();

/** State that is made when it is first read in a scope, and is not there in any other. */
export function scoped<State extends object>(
  current: () => Scope,
  make: (scope: Scope) => State,
): () => State {
  const states = new Map<Scope, State>();
  return () => {
    const scope = current();
    const known = states.get(scope);
    if (known) return known;
    const state = make(scope);
    states.set(scope, state);
    // Whoever still holds the ended scope must not hold the state with it.
    scope.onEnd(() => states.delete(scope));
    return state;
  };
}
