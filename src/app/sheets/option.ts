import { Component } from '@angular/core';

/** One of the other ways that a step-up sheet offers. */
@Component({
  selector: 'button[app-option]',
  host: { type: 'button', class: 'OptionDiv' },
  template: '<ng-content />',
  styles: `
    :host {
      width: 100%;
      min-height: calc(var(--touch) + var(--space-1));
      padding: var(--space-2) var(--space-4);
      border: 0;
      border-top: var(--hairline) solid var(--line);
      background: none;
      color: var(--action);
      cursor: pointer;
    }

    :host(:active) {
      background: var(--brand-soft);
    }
  `,
})
export class Option {}
