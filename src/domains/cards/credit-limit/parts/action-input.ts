/*
 * A button that looks like a form field, with an arrow to show that it opens a list. It keeps no
 * state: the parent listens for the press, opens the list and hands the choice back as `value`.
 * While `value` is empty the label stands alone; with one, the label shrinks to a first row above
 * it.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';

/** Looks like a field and opens a list. */
@Component({
  selector: 'pcli-action-input',
  template: `
    <button
      type="button"
      class="field-box"
      aria-haspopup="dialog"
      [class.filled]="value"
      (click)="touchEndEmitter.emit($event)"
    >
      <span class="label">{{ label }}</span>
      <span class="value">{{ value }}</span>
      <svg viewBox="0 0 12 12" aria-hidden="true"><path d="m2 4 4 4 4-4" /></svg>
    </button>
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
  `,
})
export class ActionInput {
  /**
   * Part of the button's content, so it is read out together with the value.
   */
  @Input({ required: true }) label!: string;
  /** What was chosen. */
  @Input() value = '';
  /**
   * Fires on click, whatever the name says, and so for the keyboard as well as for touch.
   */
  @Output() readonly touchEndEmitter = new EventEmitter<Event>();
}
