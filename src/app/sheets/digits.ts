/*
 * Draws one place for each expected digit and fills them from the start of the value. It keeps no
 * state and takes no input of its own: whoever places it passes in the value and the words for
 * screen readers, and sets the classes for busy and refused on its host.
 */
import { Component, Input } from '@angular/core';

/** The code as far as it is typed. Screen readers hear how far that is, never the digits. */
@Component({
  selector: 'app-digits',
  host: { '[class.long]': 'length > 6' },
  template: `
    <span class="visually-hidden" role="status">{{ spoken }}</span>
    @for (digit of places; track $index) {
      <span
        aria-hidden="true"
        [class.filled]="digit"
        [class.next]="$index === value.length"
        [style.animation-delay.ms]="$index * 90"
        >{{ isSecret && digit ? '•' : digit }}</span
      >
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
      gap: clamp(var(--space-1), 2.5vw, var(--space-3));
    }

    [aria-hidden] {
      display: grid;
      flex: 0 1 2.5rem;
      place-items: center;
      min-width: 0;
      height: clamp(var(--touch), 7dvh, 3.5rem);
      border-bottom: 3px solid var(--line);
      font-size: var(--text-xxl);
      font-weight: 600;
      font-variant-numeric: tabular-nums;
      transition: border-color var(--quick) var(--ease);
    }

    :host(.long) [aria-hidden] {
      font-size: var(--text-xl);
    }

    .filled,
    .next {
      border-color: var(--action);
    }

    :host(.busy) [aria-hidden] {
      animation: wave 1200ms var(--ease) infinite;
    }

    :host(.refused) {
      animation: shake var(--calm) linear;
    }

    :host(.refused) [aria-hidden] {
      border-color: var(--bad);
    }

    @keyframes wave {
      30% {
        opacity: 0.25;
      }
      60% {
        opacity: 1;
      }
    }

    @keyframes shake {
      25% {
        translate: -0.5rem;
      }
      75% {
        translate: 0.5rem;
      }
    }

    @media (prefers-reduced-motion: reduce) {
      :host(.busy) [aria-hidden] {
        animation: none;
        opacity: 0.5;
      }
    }
  `,
})
export class Digits {
  /**
   * With more than 6 places the host gets the class "long", which makes the digits smaller so that
   * the row fits.
   */
  @Input() length = 6;
  @Input() value = '';
  /**
   * Masks the places that are filled; empty ones stay empty, so the progress can still be seen.
   */
  @Input() isSecret = false;
  /**
   * The places are hidden from screen readers, so this text is all they get.
   */
  @Input() spoken = '';

  /**
   * The list has as many entries as there are places, because charAt gives an empty string past
   * the end. With length 4 and value "12" it is "1", "2", "", "": two places are filled and index
   * 2, the value's length, is marked as next. A full value marks no place as next, and characters
   * beyond the length are not drawn.
   */
  get places(): readonly string[] {
    return Array.from({ length: this.length }, (_, index) => this.value.charAt(index));
  }
}
