/*
 * Joins a search box to a lookup done elsewhere. Each text from the selector is stored and starts
 * `found` again, which waits for a pause and then calls `ask`; `rows` passes the result on with
 * the fallback row behind it. After a failure the "no match" text is blanked and the failure is
 * shown below the list instead.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { type Observable, switchMap, timer } from 'rxjs';
import { ListSearchSelector, type SelectorRow, type SelectorTexts } from './list-search-selector';
import { Loading, LoadingState } from './loading';

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

/** A list that somebody else searches, such as the bank. Only what was typed last counts. */
@Component({
  selector: 'asked-list',
  imports: [ListSearchSelector, LoadingState],
  template: `
    <zorv-listsearchselector
      [headerTxt]="headerTxt"
      [labels]="{
        search: labels.search,
        noMatch: found.hasFailed ? '' : labels.noMatch,
        chosen: labels.chosen,
      }"
      [noFilter]="true"
      [showLoader]="!found.value && !found.hasFailed"
      [listContent]="rows"
      [defaultSelection]="defaultSelection"
      (searchEmitter)="search($event)"
      (listEmitter)="listEmitter.emit($event)"
    />
    @if (found.hasFailed) {
      <loading-state [of]="found" [failure]="labels.failure ?? ''" [retry]="labels.retry ?? ''" />
    }
  `,
  styles: `
    loading-state {
      margin: var(--space-4);
    }
  `,
})
export class AskedList<Row extends SelectorRow = SelectorRow> {
  private typed = '';

  @Input({ required: true }) ask!: (typed: string) => Observable<readonly Row[]>;
  /** Ends the list, whatever is found. */
  @Input() otherwise?: Row;
  @Input() defaultSelection?: Row;
  @Input() headerTxt = '';
  @Input() labels: SelectorTexts = {};
  @Output() readonly listEmitter = new EventEmitter<Row>();

  /**
   * Empty text is asked for at once, "mill" after 300 ms. Blanks alone also wait, but reach `ask`
   * as an empty string.
   */
  readonly found = new Loading(() =>
    timer(this.typed ? pause : 0).pipe(switchMap(() => this.ask(this.typed.trim()))),
  );

  /**
   * While nothing has been found, or after a failure, `otherwise` can still be chosen.
   */
  get rows(): readonly Row[] {
    return [...(this.found.value ?? []), ...(this.otherwise ? [this.otherwise] : [])];
  }

  /**
   * The text must be stored first, as the stream takes both its delay and its words from `typed`.
   */
  search(text: string): void {
    this.typed = text;
    this.found.again();
  }
}
