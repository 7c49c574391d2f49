/*
 * Lays out the titled paragraphs it is given, one below the other in a card, and keeps no state of
 * its own.
 */
import { Component, Input } from '@angular/core';

interface TextSection {
  /**
   * Tracks the section in the list, so no two sections may share a title.
   */
  readonly title: string;
  readonly text: string;
}

/** A longer text for the customer to read. */
@Component({
  selector: 'text-sections',
  host: { class: 'card' },
  template: `
    @for (section of sections; track section.title) {
      <section>
        <h2>{{ section.title }}</h2>
        <p>{{ section.text }}</p>
      </section>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-5);
    }

    h2 {
      margin-bottom: var(--space-1);
    }
  `,
})
export class TextSections {
  @Input({ required: true }) sections!: readonly TextSection[];
}
