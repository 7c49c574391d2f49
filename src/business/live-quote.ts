import {
  BehaviorSubject,
  catchError,
  concat,
  defer,
  distinctUntilChanged,
  EMPTY,
  fromEvent,
  ignoreElements,
  map,
  merge,
  type Observable,
  of,
  repeat,
  ReplaySubject,
  share,
  switchMap,
  take,
  takeWhile,
  tap,
  throwError,
  timer,
} from 'rxjs';
import type { Scope } from '#base/scope';
import { during } from '#core/session/during';

/** What the bank stands by for so many seconds. */
export interface Timed {
  readonly validFor: number;
}

/** Where it doesn't say how long, it is asked anew after so many seconds. */
export const usualSeconds = 30;

export type Quoted<Quote> =
  | { readonly kind: 'none' }
  | {
      readonly kind: 'waiting';
      /** The one that has just run out, to be shown until the next is there. */
      readonly last?: Quote;
    }
  | {
      readonly kind: 'held';
      readonly quote: Quote;
      readonly secondsLeft: number;
      /** The one before, for the same wish. */
      readonly before?: Quote;
    }
  | { readonly kind: 'failed'; readonly why: unknown };

const none = { kind: 'none' } as const;

/** So many in a row. Each answer of the bank's keeps the customer signed on, also one who has put his phone down. */
const most = 6;
/** Why there are no more of them, until he asks. */
export const leftAlone = new Error('Nobody has taken up the rate');
/** Whoever shows that he is there gets the next one. */
const touched = defer(() => merge(fromEvent(document, 'pointerdown'), fromEvent(document, 'keydown'))).pipe(
  take(1),
  ignoreElements(),
);
/** The next page takes over from the one before. */
const overlap = 1000;

const quoteIn = <Quote>(quoted: Quoted<Quote>) => (quoted.kind === 'held' ? quoted.quote : undefined);

/** Also one that has just run out: its figures stay in sight until the next ones are there. */
export const shownIn = <Quote>(quoted: Quoted<Quote>): Quote | undefined =>
  quoted.kind === 'waiting' ? quoted.last : quoteIn(quoted);

/**
 * An exchange rate for what the customer wants to pay. While a page shows it, it is asked for anew whenever it has run
 * out, for some minutes. Another wish drops it at once, and nothing is asked any more once he has confirmed, left or signed off.
 */
export class LiveQuote<Wish, Quote extends Timed> {
  private readonly wishes = new BehaviorSubject<Observable<Quoted<Quote>>>(of(none));
  private wish?: Wish;
  private latest: Quoted<Quote> = none;

  /** Lasts as long as somebody follows it. */
  readonly now: Observable<Quoted<Quote>> = this.wishes.pipe(
    switchMap((quotes) => quotes),
    tap((quoted) => (this.latest = quoted)),
    during(this.scope),
    share({ connector: () => new ReplaySubject(1), resetOnRefCountZero: () => timer(overlap) }),
  );

  /** Tells only what changes in the quote, not each second that passes. */
  readonly changes = this.now.pipe(
    distinctUntilChanged((one, other) => one.kind === other.kind && shownIn(one) === shownIn(other)),
  );

  constructor(
    private readonly scope: Scope,
    private readonly request: (wish: Wish) => Observable<Quote>,
    /** Milliseconds without another wish, since the customer may still be typing. */
    private readonly pause = 400,
    /**
     * Milliseconds. Of a rate that only tells how things stand: as long as it shows, the next one is asked for after so
     * long, also when a request has failed. The last good one stays in sight meanwhile.
     */
    private readonly interval?: number,
  ) {}

  /** What the page shows at this moment, while it holds. */
  get held(): Quote | undefined {
    return quoteIn(this.latest);
  }

  get shown(): Quote | undefined {
    return shownIn(this.latest);
  }

  /** Nothing is wished for where no amount is typed, or where no money is exchanged. */
  ask(wish: Wish | undefined): void {
    this.latest = none;
    this.wish = wish;
    this.askAgain();
  }

  /** After a failure, or after `keep`. */
  askAgain(): void {
    const last = this.held;
    this.latest = none;
    this.wishes.next(this.wish === undefined ? of(none) : this.follow(this.wish, last));
  }

  /** The customer has confirmed it: it stays as it is. */
  keep(): void {
    this.wishes.next(of(this.latest));
  }

  private follow(wish: Wish, known?: Quote): Observable<Quoted<Quote>> {
    let last = known;
    let asked = 0;
    const next = defer(() => {
      const before = last;
      const hold = (quote: Quote, seconds: number) =>
        countDown(seconds).pipe(
          map((secondsLeft) => ({ kind: 'held', quote, secondsLeft, before }) as const),
        );
      const answer = this.request(wish).pipe(
        tap((quote) => (last = quote)),
        switchMap((quote) => hold(quote, quote.validFor)),
        catchError((why: unknown) => {
          if (!this.interval) throw why;
          return last
            ? hold(last, this.interval / 1000)
            : concat(of({ kind: 'failed', why } as const), timer(this.interval).pipe(ignoreElements()));
        }),
      );
      asked += 1;
      return concat(of({ kind: 'waiting', last } as const), asked > most ? touched : EMPTY, answer);
    });
    return concat(
      of({ kind: 'waiting', last } as const),
      timer(this.pause).pipe(switchMap(() => next.pipe(repeat(this.interval ? Infinity : most)))),
      throwError(() => leftAlone),
    ).pipe(catchError((why: unknown) => of({ kind: 'failed', why } as const)));
  }
}

/** By the clock: a phone that has slept goes on where the time is by then. */
function countDown(seconds: number): Observable<number> {
  const end = Date.now() + seconds * 1000;
  return timer(0, 1000).pipe(
    map(() => Math.ceil((end - Date.now()) / 1000)),
    takeWhile((left) => left > 0),
  );
}
