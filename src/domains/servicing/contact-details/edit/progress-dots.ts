import { Component } from '@angular/core';

/** Dots that light up one after another while the customer waits for a moment. */
@Component({
  selector: 'progress-dots',
  host: { 'aria-hidden': 'true' },
  template: `
    @for (dot of loaderConfig; track dot) {
      <span [style.animation-delay.s]="dot * 0.3">.</span>
    }
  `,
  styles: `
    span {
      font-weight: 700;
      animation: dot 1.2s infinite;
    }

    @keyframes dot {
      0%,
      100% {
        opacity: 0.2;
      }

      50% {
        opacity: 1;
      }
    }

    @media (prefers-reduced-motion: reduce) {
      span {
        animation: none;
      }
    }
  `,
})
export class ProgressDots {
  readonly loaderConfig = [0, 1, 2];
}
