import { Component, DestroyRef, ErrorHandler, inject, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type ParamMap } from '@angular/router';
import {
  catchError,
  EMPTY,
  finalize,
  type Observable,
  of,
  type OperatorFunction,
  skip,
  startWith,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import type { TextOrMarkup } from '#base/markup';
import { type CallFailure, isMistake, reasonIn, type RefusalTexts } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Button } from './button';
import { NoticeBox } from './notice-box';
import { controlWords } from './words';

/**
 * For one of several requests, which the screen can do without: where it fails, the other value stands in for it, and
 * the screen shows what there is. `hasFailed` says that something is missing.
 */
export type Dispensable = <Found, Else>(otherwise: Else) => OperatorFunction<Found, Found | Else>;

/** An answer that brings nothing has failed. One of null says that there is none. */
function checkFound(found: unknown): void {
  if (found === undefined) needed(found);
}

/** What a screen asks for as it is made: on its way, there, or failed. It ends with the screen. */
export class Loading<Value> {
  value?: Value = undefined;
  hasFailed = false;
  /** Counts while it `hasFailed`. */
  why?: unknown;
  /** Each says whether the value stays until the answer. */
  private readonly questions = new Subject<boolean>();

  constructor(ask: (dispensable: Dispensable) => Observable<Value>) {
    const mistakes = inject(ErrorHandler);
    /** On the screen a mistake in the code looks like a bank that can't be reached. */
    const note = (why: unknown) => {
      if (isMistake(why)) mistakes.handleError(why);
    };
    // Nobody is told before the rest has come, which may take longer.
    let lacksPart = false;
    const dispensable: Dispensable = (otherwise) => (answer) =>
      answer.pipe(
        tap((found) => checkFound(found)),
        catchError((why: unknown) => {
          note(why);
          lacksPart = true;
          return of(otherwise);
        }),
      );
    this.questions
      .pipe(
        startWith(false),
        switchMap((isKept) => {
          lacksPart = false;
          if (!isKept) {
            this.value = undefined;
            this.hasFailed = false;
          }
          return ask(dispensable).pipe(
            tap((found) => checkFound(found)),
            catchError((why: unknown) => {
              note(why);
              if (isKept) return EMPTY;
              this.hasFailed = true;
              this.why = why;
              return EMPTY;
            }),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe((value) => {
        this.value = value;
        this.hasFailed = lacksPart;
      });
  }

  /** Why the bank has refused it, if it has. */
  reasonIn(texts: RefusalTexts): string | undefined {
    return this.hasFailed ? reasonIn(this.why, texts) : undefined;
  }

  /** Asks anew, after a failure or for something else. A late answer to the question before counts no more. */
  again(): void {
    this.questions.next(false);
  }

  /** After the bank's no: what shows may have changed elsewhere. It stays until the answer comes, and where none does. */
  lookAgain(): void {
    this.questions.next(this.value !== undefined);
  }
}

type Page<Items extends string> = Readonly<Record<Items, readonly unknown[]>> & {
  /** Missing on the last one. */
  readonly nextStartIndex?: string | undefined;
};

/** A list that comes page by page. `items` is the field in which it stands. */
export class PagedLoading<Items extends string, Value extends Page<Items>> extends Loading<Value> {
  private readonly destroyRef = inject(DestroyRef);
  private readonly utils = inject(AppUtils);
  isLoadingMore = false;

  constructor(
    private readonly items: Items,
    private readonly ask: (nextStartIndex?: string) => Observable<Value>,
  ) {
    super(() => ask().pipe(tap((page) => checkFound(page[items]))));
  }

  /** Puts the next page below the others. One that comes after the customer has asked for another list is dropped. */
  loadMore(failure?: string): void {
    const { value } = this;
    if (this.isLoadingMore || !value?.nextStartIndex) return;
    this.isLoadingMore = true;
    this.ask(value.nextStartIndex)
      .pipe(
        tap((more) => checkFound(more[this.items])),
        finalize(() => (this.isLoadingMore = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (more) => {
          if (this.value !== value) return;
          this.value = { ...more, [this.items]: [...value[this.items], ...more[this.items]] };
        },
        error: (error: CallFailure) => this.utils.notifyError(failure ? { customMessage: failure } : error),
      });
  }
}

/** What a screen's address names. The screen stays when another address opens on it, and asks for what that names. */
export function loadingByAddress<Value>(ask: (address: ParamMap) => Observable<Value>): Loading<Value> {
  const route = inject(ActivatedRoute);
  const loading = new Loading(() => ask(route.snapshot.queryParamMap));
  route.queryParamMap.pipe(skip(1), takeUntilDestroyed()).subscribe(() => loading.again());
  return loading;
}

/** Stands where the value will be: a sign of waiting, or what has gone wrong with a way to try again. */
@Component({
  selector: 'loading-state',
  imports: [Button, NoticeBox],
  template: `
    @if (of.hasFailed) {
      <notice-box kind="bad" [text]="failure" />
      <zorv-button quiet [text]="retry || words().Btn_TryAgain" (onTapEmitter)="of.again()" />
    } @else {
      <span class="spinner" role="status" [attr.aria-label]="busy || words().Lbl_Busy"></span>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    .spinner {
      margin: var(--space-7) auto;
    }
  `,
})
export class LoadingState {
  protected readonly words = controlWords();
  @Input({ required: true }) of!: Loading<unknown>;
  @Input({ required: true }) failure: TextOrMarkup = '';
  /** What is being waited for, if the page has words for it. */
  @Input() busy = '';
  /** What the page calls another try, if it has words of its own. */
  @Input() retry = '';
}
