import { Component } from '@angular/core';

/** Draws itself when something has succeeded. */
@Component({
  selector: 'zorv-tickmark',
  template: `
    <svg viewBox="0 0 64 64" aria-hidden="true">
      <circle cx="32" cy="32" r="32" />
      <path d="m23 33 6 6 12-13" pathLength="1" />
    </svg>
  `,
  styles: `
    :host {
      display: block;
      width: 5rem;
      margin: 0 auto;
    }

    circle {
      fill: var(--good-soft);
    }

    path {
      fill: none;
      stroke: var(--good);
      stroke-width: 2.5;
      stroke-linecap: round;
      stroke-linejoin: round;
      stroke-dasharray: 1;
      animation: draw calc(2 * var(--calm)) var(--ease) backwards;
    }

    @keyframes draw {
      from {
        stroke-dashoffset: 1;
      }
    }
  `,
})
export class TickMark {}
