import { Component } from '@angular/core';

/** A phone that keeps a secret. */
@Component({
  selector: 'token-picture',
  template: `
    <svg viewBox="0 0 96 96" aria-hidden="true">
      <circle cx="48" cy="48" r="48" />
      <rect x="30" y="16" width="36" height="64" rx="7" />
      <path d="M41 49v-5a7 7 0 0 1 14 0v5M44 22h8" />
      <rect class="lock" x="37" y="48" width="22" height="16" rx="4" />
    </svg>
  `,
  styles: `
    :host {
      display: block;
      width: 7rem;
      margin: 0 auto;
    }

    svg {
      fill: none;
      stroke: var(--action);
      stroke-width: 3;
      stroke-linecap: round;
      stroke-linejoin: round;
    }

    circle {
      fill: var(--brand-soft);
      stroke: none;
    }

    rect {
      fill: var(--paper);
    }

    .lock {
      fill: var(--action);
    }
  `,
})
export class TokenPicture {}
