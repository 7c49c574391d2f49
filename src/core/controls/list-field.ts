import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, type Subscription, timer } from 'rxjs';
import { AskedList } from './asked-list';
import { BottomSheet, sheetSinks } from './bottom-sheet';
import { FieldError } from './field-error';
import { fieldId } from './field-id';
import { ListSearchSelector, type SelectorRow, type SelectorTexts } from './list-search-selector';

/** So many rows are seen at a glance. */
const handful = 7;

/** Looks like a field, and opens a long list over the page. What was chosen last stands on top there. */
@Component({
  selector: 'list-field',
  imports: [AskedList, BottomSheet, FieldError, ListSearchSelector],
  template: `
    <button
      type="button"
      class="field-box"
      [attr.aria-haspopup]="elsewhere.observed ? null : 'dialog'"
      [class.filled]="chosen"
      [attr.aria-label]="a11yAria ? a11yAria + ' ' + (chosen?.label ?? '') : null"
      [attr.aria-describedby]="id"
      [attr.aria-invalid]="errorText ? true : null"
      (click)="open()"
    >
      <span class="label">{{ label }}</span>
      &ngsp;
      <span class="value">{{ chosen?.label }}</span>
      <svg viewBox="0 0 12 12" aria-hidden="true"><path d="m2 4 4 4 4-4" /></svg>
    </button>
    <field-error [id]="id" [text]="errorText" />
    <zorv-bottomsheet modalHeight="100dvh" [status]="isOpen" (resetContent)="close()">
      @if (isDrawn && ask) {
        <asked-list
          [headerTxt]="label"
          [labels]="labels"
          [ask]="ask"
          [otherwise]="otherwise"
          [defaultSelection]="chosen"
          (listEmitter)="choose($event)"
        />
      } @else if (isDrawn) {
        <zorv-listsearchselector
          [headerTxt]="label"
          [labels]="labels"
          [showSearch]="rows.length > handful"
          [listContent]="rows"
          [defaultSelection]="chosen"
          (listEmitter)="choose($event)"
        />
      }
    </zorv-bottomsheet>
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      flex-wrap: nowrap;
      align-items: center;
      width: 100%;
      padding-block: var(--space-2);
      text-align: start;
      cursor: pointer;
    }

    .label {
      color: var(--ink-soft);
    }

    .value {
      flex: 1;
      min-width: 0;
    }

    .filled {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      gap: 0 var(--space-2);
    }

    .filled > .label {
      font-size: var(--text-s);
      line-height: var(--leading-tight);
    }

    .filled > .value {
      grid-row: 2;
    }

    .filled > svg {
      grid-area: 1 / 2 / span 2;
    }

    svg {
      margin-top: 0;
    }

    /* The list brings its own room. */
    asked-list,
    zorv-listsearchselector {
      margin-inline: calc(-1 * var(--space-4));
    }
  `,
})
export class ListField<Row extends SelectorRow = SelectorRow> {
  private readonly destroyRef = inject(DestroyRef);
  private sinking?: Subscription;

  @Input({ required: true }) label!: string;
  /** Names the field where the label stands on others, too. */
  @Input() a11yAria = '';
  /** Of the list. */
  @Input() labels: SelectorTexts = {};
  @Input() options: readonly Row[] = [];
  /** Finds the options for what is typed, where there are too many to have them all. */
  @Input() ask?: (typed: string) => Observable<readonly Row[]>;
  /** Ends a list that is asked for, whatever is found. */
  @Input() otherwise?: Row;
  @Input() chosen?: Row;
  @Input() errorText = '';
  @Output() readonly chosenChange = new EventEmitter<Row>();
  /** The choice is made on a page of its own, to which the host leads. */
  @Output() readonly elsewhere = new EventEmitter<void>();

  protected readonly handful = handful;
  readonly id = fieldId();
  isOpen = false;
  /** Each visit begins with an empty search. */
  isDrawn = false;
  rows: readonly Row[] = [];

  open(): void {
    if (this.elsewhere.observed) return this.elsewhere.emit();
    const { chosen } = this;
    this.sinking?.unsubscribe();
    this.rows = chosen ? [chosen, ...this.options.filter((one) => one !== chosen)] : this.options;
    this.isOpen = this.isDrawn = true;
  }

  choose(row: Row): void {
    this.chosenChange.emit(row);
    this.close();
  }

  close(): void {
    this.isOpen = false;
    this.sinking = timer(sheetSinks)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => (this.isDrawn = false));
  }
}
