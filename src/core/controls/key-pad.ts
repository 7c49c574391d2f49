import { Component, EventEmitter, Input, Output } from '@angular/core';
import { LineIcon } from './line-icon';

export type Key = `${number}` | 'back' | 'backspace';

/** Digits under the thumb, in place of the phone's own keyboard. The field that they are for keeps the focus. */
@Component({
  selector: 'key-pad',
  imports: [LineIcon],
  host: { '(mousedown)': '$event.preventDefault()' },
  template: `
    @for (key of keys; track key) {
      @if (key === 'back' && !backLabel) {
        <span></span>
      } @else {
        <button
          type="button"
          [attr.aria-label]="key === 'back' ? backLabel : key === 'backspace' ? deleteLabel : null"
          (pointerdown)="touch($event, key)"
          (click)="click($event, key)"
        >
          @if (key === 'back' || key === 'backspace') {
            <line-icon [name]="key" />
          } @else {
            {{ key }}
          }
        </button>
      }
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
      height: clamp(var(--touch), 16dvh - 3.5rem, 4.25rem);
      padding: 0;
      border: 0;
      border-radius: var(--radius-l);
      background: none;
      /* Large letters, too, stay within their key. */
      font-size: min(1.75rem, 0.8 * var(--touch));
      touch-action: manipulation;
      cursor: pointer;
      transition: background calc(2 * var(--calm)) var(--ease);
      animation: settle 0.3s;
    }

    /* The second half of a double tap isn't meant for the key that has come to its place. */
    @keyframes settle {
      from,
      to {
        pointer-events: none;
      }
    }

    button:active {
      background: var(--brand-soft);
      transition-duration: 0s;
    }

    line-icon {
      font-size: 1.125rem;
    }
  `,
})
export class KeyPad {
  readonly keys: readonly Key[] = ['1', '2', '3', '4', '5', '6', '7', '8', '9', 'back', '0', 'backspace'];
  /** Without it there is no such key. */
  @Input() backLabel = '';
  @Input() deleteLabel = '';
  @Output() readonly keyPress = new EventEmitter<Key>();

  /** Keys answer when they are touched: of two thumbs that overlap, a page sees no clicks. */
  touch({ button }: PointerEvent, key: Key): void {
    if (button === 0) this.keyPress.emit(key);
  }

  /** Only clicks of the keyboard and of screen readers come without a touch. */
  click({ detail }: MouseEvent, key: Key): void {
    if (detail === 0) this.keyPress.emit(key);
  }
}
