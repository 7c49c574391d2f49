/*
 * Draws one button per value and marks those found in `chosen` with a tick and `aria-pressed`. A
 * tap sends the value to the parent and changes nothing here: the mark moves once the parent
 * passes a new `chosen`. The three function inputs turn a value into its text, its spoken name and
 * its disabled state.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { LineIcon } from './line-icon';

/** Short choices beside each other. The screen says what is chosen. */
@Component({
  selector: 'choice-chips',
  imports: [LineIcon],
  host: { role: 'group', '[attr.aria-label]': 'label' },
  template: `
    @for (value of values; track value) {
      @let isChosen = chosen.includes(value);
      <button
        type="button"
        [attr.aria-label]="spokenName(value)"
        [attr.aria-pressed]="isChosen"
        [disabled]="isOff(value)"
        (click)="choose.emit(value)"
      >
        @if (isChosen) {
          <line-icon name="tick" />
        }
        {{ show(value) }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }

    button {
      display: flex;
      flex: none;
      align-items: center;
      gap: var(--space-1);
      max-width: 100%;
      min-height: var(--touch);
      padding: 0 var(--space-4);
      border: var(--hairline) solid var(--line);
      border-radius: calc(var(--touch) / 2);
      background: var(--paper);
      font-variant-numeric: tabular-nums;
      cursor: pointer;
    }

    button:disabled {
      color: var(--ink-soft);
      opacity: 0.5;
    }

    [aria-pressed='true'] {
      border-color: var(--action);
      background: var(--brand-soft);
      color: var(--action);
      font-weight: 600;
    }

    line-icon {
      font-size: var(--text-s);
    }
  `,
})
export class ChoiceChips {
  @Input({ required: true }) label!: string;
  /**
   * Each value is also its own tracking key, so none may occur twice.
   */
  @Input({ required: true }) values!: readonly string[];
  /**
   * Several may be marked at once. An undefined entry matches no value, so a parent with nothing
   * chosen yet can pass `[undefined]`.
   */
  @Input({ required: true }) chosen!: readonly (string | undefined)[];
  /** The value in words. */
  @Input() show = (value: string): string => value;
  /** What screen readers say, where the words are very short. */
  @Input() spokenName = (_value: string): string | null => null;
  /** It can't be had at present. */
  @Input() isOff = (_value: string): boolean => false;
  /**
   * Fires for a chosen value too, so the parent decides whether a second tap clears it.
   */
  @Output() readonly choose = new EventEmitter<string>();
}
