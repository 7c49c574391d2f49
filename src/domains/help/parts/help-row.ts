import { Component } from '@angular/core';

/** A line of a card that leads on to something, or opens what follows it. Lines part the rows. */
@Component({
  selector: 'button[help-row], summary[help-row]',
  template: `
    <span><ng-content /></span>
    <svg viewBox="0 0 24 24" aria-hidden="true"><path d="m9 5 7 7-7 7" /></svg>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-4);
      width: 100%;
      min-height: 3.5rem;
      padding: var(--space-3) 0;
      border: 0;
      background: none;
      text-align: start;
      cursor: pointer;
    }

    :host(:not(:first-child)) {
      border-top: var(--hairline) solid var(--line);
    }

    svg {
      flex: none;
      width: 1.25rem;
      fill: none;
      stroke: var(--ink-soft);
      stroke-width: 2;
      stroke-linecap: round;
      stroke-linejoin: round;
      transition: rotate var(--quick) var(--ease);
    }

    :host(summary) svg {
      rotate: 90deg;
    }

    :host-context([open] > summary) svg {
      rotate: -90deg;
    }
  `,
})
export class HelpRow {}
