/*
 * Draws two nested half circles in SVG and fills them with dash lengths taken straight from the
 * gauge object. Each path has a nominal length of 100, so a dash of 60 covers 60 percent of its
 * arc, and the gap of 200 is longer than the path, which keeps a second dash from showing. The
 * words under the arch are projected by the parent.
 */
import { Component, Input } from '@angular/core';
import type { Gauge } from '../gauge';

/** A half circle: what is left of the credit limit, and inside how much of it cash machines pay out. */
@Component({
  selector: 'available-credit-gauge',
  template: `
    <svg viewBox="0 0 200 108" aria-hidden="true">
      <path class="track" pathLength="100" [attr.d]="outer" />
      <path
        class="credit"
        pathLength="100"
        [attr.d]="outer"
        [style.stroke-dasharray]="gauge.credit + ' 200'"
      />
      @if (gauge.overSpent) {
        <path
          class="over-spent"
          pathLength="100"
          [attr.d]="outer"
          [style.stroke-dasharray]="gauge.overSpent + ' 200'"
        />
      }
      @if (gauge.overPaid) {
        <path
          class="over-paid"
          pathLength="100"
          [attr.d]="outerBack"
          [style.stroke-dasharray]="gauge.overPaid + ' 200'"
        />
      }
      @if (gauge.cash !== undefined) {
        <path class="track inner" pathLength="100" [attr.d]="inner" />
        <path class="cash" pathLength="100" [attr.d]="inner" [style.stroke-dasharray]="gauge.cash + ' 200'" />
      }
    </svg>
    <div><ng-content /></div>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      max-width: 17rem;
      margin: 0 auto;
    }

    path {
      fill: none;
      stroke-width: 11;
      transition: stroke-dasharray 1000ms var(--ease);
      animation: fill 1000ms var(--ease) backwards;
    }

    .track {
      stroke: var(--brand-soft);
      animation: none;
    }

    .credit {
      stroke: var(--action);
    }

    .cash,
    .inner {
      stroke-width: 4;
    }

    .cash {
      stroke: var(--series-2);
    }

    /* Moves once the credit has gone. */
    .over-spent {
      stroke: var(--bad);
      animation-delay: 1000ms;
    }

    .over-paid {
      stroke: var(--good);
    }

    div {
      position: var(--over);
      inset: auto 0 0;
      display: grid;
      justify-items: center;
      text-align: center;
    }

    @keyframes fill {
      from {
        stroke-dasharray: 0 200;
      }
    }

    @media (prefers-reduced-motion: reduce) {
      path {
        transition: none;
        animation: none;
      }
    }
  `,
})
export class AvailableCreditGauge {
  /**
   * Holds shares of the arc, not amounts of money. An overSpent or overPaid of 0 or undefined
   * draws no path, while a cash of 0 still draws the inner track.
   */
  @Input({ required: true }) gauge!: Gauge;

  protected readonly outer = 'M8 100 A92 92 0 0 1 192 100';
  /**
   * The same arc as outer, but drawn from right to left, so that what is overpaid grows from the
   * right-hand end.
   */
  protected readonly outerBack = 'M192 100 A92 92 0 0 0 8 100';
  /**
   * Radius 80 against 92: with strokes of 4 and 11, this band ends at 82 and the outer one begins
   * at 86.5, so they do not touch.
   */
  protected readonly inner = 'M20 100 A80 80 0 0 1 180 100';
}
