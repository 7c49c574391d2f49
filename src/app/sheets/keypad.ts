/*
 * Draws a pad of twelve keys and emits each press through keyPress; it keeps no code itself, so
 * collecting and deleting digits is up to the listener. A press comes in by one of two ways:
 * pointerdown goes through touch(), while a click counts only with a detail of 0, as one from the
 * keyboard has. The click that follows a touch has a higher detail, so one press isn't emitted
 * twice.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';

export type Key = `${number}` | 'back' | 'backspace';

/** Digits under the thumb, in place of the phone's own keyboard. */
@Component({
  selector: 'app-keypad',
  template: `
    @for (key of keys; track key) {
      <button
        type="button"
        [attr.aria-label]="key === 'back' ? backLabel : key === 'backspace' ? deleteLabel : null"
        (pointerdown)="touch($event, key)"
        (click)="$event.detail === 0 && keyPress.emit(key)"
      >
        @switch (key) {
          @case ('back') {
            <svg viewBox="0 0 24 24"><path d="m14 6-6 6 6 6" /></svg>
          }
          @case ('backspace') {
            <svg viewBox="0 0 24 24">
              <path d="M9 5h11a1 1 0 0 1 1 1v12a1 1 0 0 1-1 1H9l-6-7zM11 9.5l5 5m0-5-5 5" />
            </svg>
          }
          @default {
            {{ key }}
          }
        }
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(3, 1fr);
      gap: var(--space-1);
      user-select: none;
    }

    button {
      display: grid;
      place-items: center;
      height: clamp(var(--touch), 8dvh, 4.25rem);
      padding: 0;
      border: 0;
      border-radius: var(--radius-l);
      background: none;
      font-size: 1.75rem;
      touch-action: manipulation;
      cursor: pointer;
      transition: background calc(2 * var(--calm)) var(--ease);
    }

    button:active {
      background: var(--brand-soft);
      transition-duration: 0s;
    }

    svg {
      width: 1.75rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.5;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class Keypad {
  /**
   * The order is the layout: in three columns, the last row reads back, 0, backspace.
   */
  readonly keys: readonly Key[] = ['1', '2', '3', '4', '5', '6', '7', '8', '9', 'back', '0', 'backspace'];
  @Input() backLabel = '';
  @Input() deleteLabel = '';
  @Output() readonly keyPress = new EventEmitter<Key>();

  /**
   * Keys answer when they are touched: of two thumbs that overlap, a page sees no clicks. Only clicks of the
   * keyboard and of screen readers come without a touch.
   */
  touch(event: PointerEvent, key: Key): void {
    // Button 0 is a finger, a pen's tip or the main mouse button; a right click, which is 2, types
    // nothing.
    if (event.button === 0) this.keyPress.emit(key);
  }
}
