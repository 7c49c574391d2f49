import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { availableText, type CodeField, type Source } from '../code';
import { PayButton } from '../parts/pay-button';
import { scanRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** What a bill says, for the customer to check before he pays it. */
@Component({
  selector: 'check-fields',
  imports: [AsyncPipe, controls, PayButton],
  template: `
    @if (code && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Check" (back)="goBack()" />
        <main class="page-body">
          <ul class="card">
            @for (field of code.fields; track field.fieldKey) {
              <li list-row>
                <small [markup]="field.fieldLabel | safeMarkup"></small>
                {{ valueOf(field) }}
              </li>
            }
            @if (source) {
              <li list-row>
                <small>{{ texts.Lbl_From }}</small>
                {{ source.accountName }} {{ source.accountNumber }}
                <small
                  >{{ texts.Lbl_ScanAndPayBillReviewAvailableCredit }}
                  {{ availableText(source, money) }}</small
                >
              </li>
            }
          </ul>
        </main>
        <div class="page-actions"><pay-button /></div>
      </zorv-page>
    }
  `,
})
export class CheckFields {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly state = scanRoad.state;

  readonly texts$ = loadTexts('ScanAndPay300');
  readonly availableText = availableText;
  readonly code = this.state.scannedQRCode;

  get source(): Source | undefined {
    return this.state.scannedQRCode?.sources[this.state.selectedCard];
  }

  readonly money = (amount?: Decimal): string =>
    this.utils.formatCurrencyHelper(this.code?.currencyCode, amount);

  /** Some are the customer's own choice. */
  valueOf({ fieldKey, value = '' }: CodeField): string {
    const { amount, selctedPurposeValue } = this.state;
    switch (fieldKey.toUpperCase()) {
      case 'AMOUNT':
        return this.money(amount);
      case 'PURPOSE OF TRANSFER':
        return selctedPurposeValue;
      default:
        return value;
    }
  }

  goBack(): void {
    this.animation.routingService('backward', '', steps.pay, { replaceUrl: true });
  }
}
