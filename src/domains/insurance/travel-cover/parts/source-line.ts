import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import type { PaymentMethod } from '../payment';
import type { SourceAccount } from '../records';
import { loadTexts, type Texts } from '../texts';

/** What pays, with what there is on it. */
@Component({
  selector: 'source-line',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      {{ source.productName }} {{ source.displaySourceAccountNumber }}
      <small>{{ texts[labels[method]] }} {{ available }}</small>
    }
  `,
})
export class SourceLine {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('da250');
  protected readonly labels = {
    card: 'Txt_TravelIns_AvailableCredit',
    account: 'Txt_avail_balance',
    point: 'Txt_avail_points',
  } as const satisfies Readonly<Record<PaymentMethod, keyof Texts['da250']>>;
  @Input({ required: true }) source!: SourceAccount;
  @Input({ required: true }) method!: PaymentMethod;

  protected get available(): string {
    const { pointInfo, sourceAccountCurrencyCode, availableBalance } = this.source;
    return this.method === 'point'
      ? this.utils.formatAmount(pointInfo?.availablePointBalance, 0)
      : this.utils.formatCurrencyHelper(sourceAccountCurrencyCode, availableBalance);
  }
}
