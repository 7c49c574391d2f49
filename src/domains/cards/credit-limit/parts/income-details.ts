/*
 * Draws one foldable entry per year, with the type and the total in the line that stays visible
 * and the parts of the income below it. Folding is left to the browser's own `details` element, so
 * the class holds no state for it.
 */
import { Component, Input } from '@angular/core';
import { fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import type { IncomeRow } from '../income';

/** A card with the income of each year, and what it was made of folded away. */
@Component({
  selector: 'income-details',
  imports: [controls],
  host: { class: 'card' },
  template: `
    @for (row of rows; track row.year) {
      <details>
        <summary list-row>
          {{ fillInName(yearText, { year: row.year }) }}
          <small>{{ row.type }}</small>
          <span end>{{ row.accessableIncome }}</span>
        </summary>
        <h3>{{ label }}</h3>
        <dl>
          @for (part of row.incomeBreakdown; track part.label) {
            <dt>{{ part.label }}</dt>
            <dd>{{ part.value }}</dd>
          }
        </dl>
      </details>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    details:not(:first-child) {
      border-top: var(--hairline) solid var(--line);
    }

    h3 {
      color: var(--ink-soft);
      font-size: var(--text-s);
      font-weight: normal;
    }

    dl {
      display: grid;
      grid-template-columns: var(--pair);
      gap: var(--space-2) var(--space-4);
      margin: 0;
      padding: var(--space-2) 0 var(--space-4);
    }

    dd {
      margin: 0;
      text-align: end;
    }
  `,
})
export class IncomeDetails {
  /**
   * Shown in the order given, with amounts already formatted. Each year may occur once only,
   * because it is the key by which Angular keeps an entry, and whether it is open, across updates.
   */
  @Input({ required: true }) rows!: readonly IncomeRow[];
  /** Names the breakdown. */
  @Input({ required: true }) label!: string;
  /** With "{year}". */
  @Input({ required: true }) yearText!: string;
  /**
   * A template reaches only members of its class, so the imported function is passed on here.
   */
  protected readonly fillInName = fillInName;
}
