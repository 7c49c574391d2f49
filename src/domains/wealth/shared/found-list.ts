import { afterNextRender, Component, ElementRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { type Observable, of, switchMap, timer } from 'rxjs';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { PagedLoading } from '#core/controls/loading';

/** What was found, up to the last page for which the customer has asked. */
interface Found<Row> {
  readonly rows: readonly Row[];
  /** Of all pages. */
  readonly total: number;
  readonly nextStartIndex?: string;
}

/** What the road of a search keeps of it. */
export interface ListSearch<Row> {
  keyword: string;
  /** The row at which the customer has looked last. */
  opened?: Row;
  /** The list as it was then: he finds it again when he comes back. */
  left?: Found<Row>;
}

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

/** A list that is searched, and comes page by page. `<found-list>` draws it. */
export class FoundList<Row> {
  private wait = 0;
  readonly found: PagedLoading<'rows', Found<Row>>;
  /** He comes back from one of its rows, and goes on there. */
  readonly isFoundAgain: boolean;

  constructor(
    private readonly search: ListSearch<Row>,
    ask: (nextStartIndex?: string) => Observable<Found<Row>>,
  ) {
    this.isFoundAgain = search.left !== undefined;
    this.found = new PagedLoading('rows', (next?: string) => {
      if (next) return ask(next);
      const { left } = search;
      search.left = undefined;
      return left ? of(left) : timer(this.wait).pipe(switchMap(() => ask()));
    });
  }

  get rows(): readonly Row[] {
    return this.found.value?.rows ?? [];
  }

  seek(keyword: string): void {
    this.search.keyword = keyword;
    this.again(keyword ? pause : 0);
  }

  /** He looks for something else. */
  again(wait = 0): void {
    this.wait = wait;
    this.found.again();
  }

  /** He looks at one of them, and comes back. */
  leaveFor(opened: Row): void {
    Object.assign(this.search, { opened, left: this.found.value });
  }
}

interface ListTexts {
  readonly Txt_None: string;
  readonly Btn_More: string;
  readonly Err_Load: string;
  readonly Err_More: string;
}

/** How much was found, around the rows that the screen draws between the tags. The one with the class `opened` gets the focus of who comes back from it. */
@Component({
  selector: 'found-list',
  imports: [controls],
  template: `
    @if (of.found.value; as found) {
      <div class="count" role="status">
        {{ found.total === 1 ? one : fillIn(several, { count: found.total }) }}
        @if (filters) {
          <button type="button" class="link" (click)="clear.emit()">{{ clearText }}</button>
        }
      </div>
      @if (isEmpty) {
        <p class="empty-list">{{ texts.Txt_None }}</p>
      } @else {
        <div class="card">
          <ng-content />
          @if (found.nextStartIndex) {
            <button
              type="button"
              class="shows-more"
              list-row
              [spinnerBtn]="of.found.isLoadingMore"
              (click)="of.found.loadMore(texts.Err_More)"
            >
              {{ texts.Btn_More }}
            </button>
          }
        </div>
      }
    } @else {
      <loading-state [of]="of.found" [failure]="texts.Err_Load" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .count {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      min-height: var(--touch);
    }
  `,
})
export class FoundListView<Row> {
  protected readonly fillIn = fillIn;

  @Input({ required: true }) of!: FoundList<Row>;
  @Input({ required: true }) texts!: ListTexts;
  /** How many there are: "1 fund", and "{count} funds". */
  @Input({ required: true }) one = '';
  @Input({ required: true }) several = '';
  /** No row shows. */
  @Input({ required: true }) isEmpty = false;
  /** How many narrow it down. */
  @Input() filters = 0;
  @Input() clearText = '';
  /** He wants it without filters. */
  @Output() readonly clear = new EventEmitter<void>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => {
      if (this.of.isFoundAgain) host.querySelector<HTMLElement>('.opened')?.focus();
    });
  }
}
