/*
 * Lists the kinds of company from the texts, each as a fold that opens to tell where its reference
 * stands. The folds share one name, so a browser that groups details elements by name closes the
 * open one when another opens.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** Where on a bill the customer finds his reference, by the kind of company. */
@Component({
  selector: 'find-reference',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_FindReference" />
        <main class="page-body">
          @for (kind of texts.Txt_PayBillMerchCategory; track kind.merchantCategory) {
            <details class="card" name="kind">
              <summary list-row>{{ kind.merchantCategory }}</summary>
              <p>{{ fillIn(texts.Txt_Use, { where: kind.merchantAccDesc }) }}</p>
            </details>
          }
        </main>
      </zorv-page>
    }
  `,
  styles: 'p { padding-bottom: var(--space-4); }',
})
export class FindReference {
  /**
   * A template reaches only members of its class, so the imported function is held as one.
   */
  readonly fillIn = fillIn;
  readonly texts$ = loadTexts('PayBill_285');
}
