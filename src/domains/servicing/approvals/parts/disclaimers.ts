import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { isPriced, type TransactionItem } from '../items';
import { OrderPapers } from '../order-papers';
import type { Texts } from '../texts';

/** What the customer should know of an order whose worth can change. */
@Component({
  selector: 'order-disclaimers',
  imports: [controls],
  template: `
    @if (isPriced(item)) {
      <section class="card">
        <h2>{{ texts.Txt_Disclaimer }}</h2>
        @if (item.bellquayBooking) {
          <p [markup]="texts.Txt_AppvlMgr_BQ_Disclaimer_1 | safeMarkup"></p>
          @for (title of texts.Txt_Disclaimer_titles; track $index) {
            <button type="button" class="link" (click)="papers.openDisclaimerPDF($index, texts)">
              {{ title }}
            </button>
          }
          <p [markup]="texts.Txt_AppvlMgr_BQ_Disclaimer_2 | safeMarkup"></p>
        } @else {
          <p [markup]="texts.Txt_Disclaimer_Desc1 | safeMarkup"></p>
          <p>{{ item.fxOrderWatch ? texts.Txt_Scrolldown_Desc3 : texts.Txt_Scrolldown_Desc }}</p>
          <p
            [markup]="(item.fxOrderWatch ? texts.Txt_Approve_Desc : texts.Txt_Approve_Desc_FXT) | safeMarkup"
          ></p>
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

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class Disclaimers {
  protected readonly papers = inject(OrderPapers);
  protected readonly isPriced = isPriced;
  @Input({ required: true }) item!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
