/*
 * Sets a heading above a card and projects what the parent puts between the tags into it; the rows
 * and their behaviour stay the parent's.
 */
import { Component, Input } from '@angular/core';

/** A card of rows under its title. */
@Component({
  selector: 'card-section',
  template: `
    <h2>{{ title }}</h2>
    <div class="card"><ng-content /></div>
  `,
  styles: `
    :host {
      display: grid;
      /* Never wider than the page, also after the phone has been turned. */
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-2);
      margin-top: var(--space-2);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class CardSection {
  @Input({ required: true }) title!: string;
}
