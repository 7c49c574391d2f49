import { Component, EventEmitter, Input, Output } from '@angular/core';
import { BottomSheet } from './bottom-sheet';
import { ListRow } from './list-row';
import { ListSearchSelector, type SelectorRow } from './list-search-selector';

/** A line of a card that says what is chosen, and opens the few others that could be. */
@Component({
  selector: 'choice-row',
  imports: [BottomSheet, ListRow, ListSearchSelector],
  template: `
    <button
      type="button"
      list-row
      [disabled]="isFixed || (!!chosen && options.length < 2)"
      (click)="isOpen = true"
    >
      <small>{{ label }}</small>
      @let said = spoken || chosen?.spoken;
      @if (chosen && said) {
        <span aria-hidden="true">{{ chosen.label }}</span>
        <span class="visually-hidden">{{ said }}</span>
      } @else {
        {{ chosen?.label ?? prompt }}
      }
      @if (chosen?.note) {
        <small>{{ chosen?.note }}</small>
      }
      @if (errorText) {
        <div class="field-error">{{ errorText }}</div>
      }
    </button>
    <zorv-bottomsheet [status]="isOpen" [closeButtonAria]="closeButtonAria" (resetContent)="isOpen = false">
      <zorv-listsearchselector
        [headerTxt]="title || label"
        [showSearch]="false"
        [listContent]="options"
        [defaultSelection]="chosen"
        (listEmitter)="choose($event)"
      />
    </zorv-bottomsheet>
  `,
  styles: `
    :host {
      display: contents;
    }

    :host(:not(:first-child)) > button {
      border-top: var(--hairline) solid var(--line);
    }

    /* The list brings its own room. */
    zorv-listsearchselector {
      margin-inline: calc(-1 * var(--space-4));
    }
  `,
})
export class ChoiceRow<Row extends SelectorRow = SelectorRow> {
  protected isOpen = false;

  @Input({ required: true }) label!: string;
  /** To who can't see it, in place of what is chosen. */
  @Input() spoken = '';
  /** Over the others, if it is not the same. */
  @Input() title = '';
  /** Names the way out of the others. */
  @Input() closeButtonAria = '';
  @Input({ required: true }) options!: readonly Row[];
  @Input() chosen?: Row;
  /** Stands there until something is chosen. */
  @Input() prompt = '';
  /** There is no choice for now. */
  @Input() isFixed = false;
  @Input() errorText = '';
  @Output() readonly chosenChange = new EventEmitter<Row>();

  protected choose(row: Row): void {
    this.isOpen = false;
    this.chosenChange.emit(row);
  }
}
