/*
 * Shows a card with the disclaimers of an order that hasRisks accepts, and nothing for other
 * orders. Each text passes through safeMarkup before it is bound. With a bellquayBooking, the
 * first text is followed by one button for each title. A button hands on the index of its title,
 * not that of the text around it, so the titles must keep the order that openDisclaimerPDF counts
 * by.
 */
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { disclaimersOf } from '../facts';
import { hasRisks, type TransactionItem } from '../items';
import { OrderPapers } from '../order-papers';
import type { Texts } from '../texts';

/** What the customer should know of an order whose worth can change. */
@Component({
  selector: 'order-disclaimers',
  imports: [controls],
  template: `
    @if (hasRisks(item)) {
      <section class="card">
        <h2>{{ texts.Txt_Disclaimer }}</h2>
        @for (text of disclaimersOf(item, texts); track $index) {
          <p [markup]="text | safeMarkup"></p>
          @if (item.bellquayBooking && $first) {
            @for (title of texts.Txt_Disclaimer_titles; track $index) {
              <button type="button" class="link" (click)="papers.openDisclaimerPDF($index, texts)">
                {{ title }}
              </button>
            }
          }
        }
      </section>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-2);
      justify-items: start;
    }
  `,
})
export class Disclaimers {
  protected readonly papers = inject(OrderPapers);
  protected readonly hasRisks = hasRisks;
  protected readonly disclaimersOf = disclaimersOf;
  @Input({ required: true }) item!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
