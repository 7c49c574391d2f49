import { Component, EventEmitter, Input, Output } from '@angular/core';

export interface SelectorRow {
  readonly label: string;
  /** The label as screen readers should say it. */
  readonly spoken?: string;
  /** Stands under it, smaller. */
  readonly note?: string;
}

export interface SelectorTexts {
  readonly search?: string;
  readonly noMatch?: string;
  /** Said behind the row that is chosen. */
  readonly chosen?: string;
  /** Of a list that has to be asked for. */
  readonly failure?: string;
  readonly retry?: string;
}

/** A long list to pick from, with a search. */
@Component({
  selector: 'zorv-listsearchselector',
  template: `
    @if (headerTxt) {
      <h2>{{ headerTxt }}</h2>
    }
    @if (showSearch) {
      <div class="search">
        <input
          #box
          type="search"
          enterkeyhint="search"
          autocomplete="off"
          [placeholder]="labels.search || headerTxt"
          [attr.aria-label]="labels.search || headerTxt"
          [value]="typed"
          (input)="search($event.target)"
        />
        @if (typed) {
          <!-- It goes with the text. -->
          <button
            type="button"
            [attr.aria-label]="closeButtonAria || null"
            (click)="search({ value: '' }); box.focus()"
          >
            {{ cancelTxt || '✕' }}
          </button>
        }
      </div>
    }
    @if (showLoader) {
      <span class="spinner"></span>
    } @else if (showShimmer) {
      @for (row of placeholders; track $index) {
        <p class="shimmer"></p>
      }
    } @else if (rows.length > 0) {
      <ul>
        @for (row of rows; track $index) {
          <li>
            <button type="button" [attr.aria-current]="isChosen(row) || null" (click)="listEmitter.emit(row)">
              <span>
                @if (row.spoken) {
                  <span aria-hidden="true">{{ row.label }}</span>
                  <span class="visually-hidden">{{ row.spoken }}</span>
                } @else {
                  {{ row.label }}
                }
                @if (labels.chosen && isChosen(row)) {
                  <span class="visually-hidden">{{ labels.chosen }}</span>
                }
                @if (row.note) {
                  <small>{{ row.note }}</small>
                }
              </span>
            </button>
          </li>
        }
      </ul>
    } @else if (labels.noMatch) {
      <p role="status">{{ labels.noMatch }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-content: start;
      background: var(--paper);
    }

    .search {
      position: sticky;
      z-index: 1;
      top: 0;
      display: flex;
      align-items: center;
      gap: var(--space-2);
      padding: var(--space-2) var(--space-4);
      background: var(--paper);
    }

    h2 + .search {
      top: var(--sheet-bar);
    }

    .search > input {
      flex: 1;
      min-width: 0;
      min-height: var(--touch);
      padding: 0 var(--space-4);
      border: 1px solid var(--ink-soft);
      border-radius: var(--radius-l);
      background: var(--ground);
      appearance: none;
    }

    input::placeholder {
      color: var(--ink-soft);
    }

    input::-webkit-search-cancel-button {
      display: none;
    }

    .search > button {
      min-width: var(--touch);
      min-height: var(--touch);
      border: 0;
      background: none;
      color: var(--action);
    }

    .spinner {
      margin: var(--space-5) auto;
      color: var(--action);
    }

    .shimmer {
      height: 1.25rem;
      margin: var(--space-3) var(--space-4);
    }

    /* Hundreds of rows are drawn as they come into view. */
    li {
      content-visibility: auto;
      contain-intrinsic-height: auto 3.25rem;
      border-bottom: var(--hairline) solid var(--line);
    }

    li > button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
      width: 100%;
      min-height: 3.25rem;
      padding: var(--space-2) var(--space-4);
      border: 0;
      outline-offset: -3px;
      background: none;
      text-align: start;
      cursor: pointer;
    }

    li > button:active {
      background: var(--brand-soft);
    }

    [aria-current] {
      color: var(--action);
      font-weight: 600;
    }

    [aria-current]::after {
      content: '✓' / '';
    }

    small {
      font-weight: normal;
    }

    [role='status'] {
      padding: var(--space-5) var(--space-4);
      color: var(--ink-soft);
      text-align: center;
    }
  `,
})
export class ListSearchSelector<Row extends SelectorRow = SelectorRow> {
  @Input() listContent: readonly Row[] = [];
  @Input() defaultSelection?: Row;
  /** False: no row is marked as chosen. */
  @Input() selectedSelectionActivated = true;
  @Input() labels: SelectorTexts = {};
  @Input() headerTxt = '';
  /** Clears the search. */
  @Input() cancelTxt = '';
  @Input() closeButtonAria = '';
  @Input() showSearch = true;
  @Input() showLoader = false;
  @Input() showShimmer = false;
  /** What is typed must begin the text of a row, not only be in it. */
  @Input() useStartsWithSearchlogic = false;
  /** The screen does the searching. */
  @Input() noFilter = false;
  /** The field of a row that is searched. */
  @Input() filterField: keyof Row = 'label';
  @Output() readonly listEmitter = new EventEmitter<Row>();
  @Output() readonly searchEmitter = new EventEmitter<string>();
  readonly placeholders = Array<undefined>(8);
  typed = '';

  get rows(): readonly Row[] {
    const wanted = this.typed.trim().toLowerCase();
    if (this.noFilter || !wanted) return this.listContent;
    return this.listContent.filter((row) => {
      const text = String(row[this.filterField]).toLowerCase();
      return this.useStartsWithSearchlogic ? text.startsWith(wanted) : text.includes(wanted);
    });
  }

  /** Two rows can share a label, such as one bond in two accounts. */
  isChosen({ label, note }: Row): boolean {
    const chosen = this.defaultSelection;
    return this.selectedSelectionActivated && label === chosen?.label && note === chosen.note;
  }

  search({ value }: { readonly value: string }): void {
    this.typed = value;
    this.searchEmitter.emit(value);
  }
}
