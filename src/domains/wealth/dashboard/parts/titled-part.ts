import { Component, Input } from '@angular/core';

/** A part of the dashboard under its title. As a card, it has both inside. */
@Component({
  selector: 'titled-part',
  template: `
    <h2>{{ title }}</h2>
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class TitledPart {
  @Input({ required: true }) title!: string;
}
