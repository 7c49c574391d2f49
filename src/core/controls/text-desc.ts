import { Component } from '@angular/core';

/** What explains a field, under it. */
@Component({
  selector: 'zorv-text-desc',
  template: '<ng-content />',
  styles: `
    :host {
      display: block;
      padding: 0 var(--space-4);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class TextDesc {}
