/*
 * Renders one source of payment as a product name and number, with a caption and an amount
 * beneath. The method picks both: label$ holds a caption for each method and available gives the
 * matching amount, so the same card reads as credit under 'card' and as points under 'point'. The
 * line stays blank until both sets of texts have loaded.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { AppUtils } from '#core/market/app-utils';
import type { PaymentMethod } from '../payment';
import type { SourceAccount } from '../records';
import { loadTexts } from '../texts';

/** What pays, with what there is on it. */
@Component({
  selector: 'source-line',
  imports: [AsyncPipe],
  template: `
    @if (label$ | async; as label) {
      {{ source.productName }} {{ source.displaySourceAccountNumber }}
      <small>{{ label[method] }} {{ available }}</small>
    }
  `,
})
export class SourceLine {
  private readonly utils = inject(AppUtils);
  protected readonly label$ = forkJoin([loadTexts('da250'), loadTexts('da600')]).pipe(
    map(([ofCards, ofAll]): Readonly<Record<PaymentMethod, string>> => ({
      card: ofCards.Txt_TravelIns_AvailableCredit,
      account: ofAll.Txt_avail_balance,
      point: ofAll.Txt_avail_points,
    })),
  );
  @Input({ required: true }) source!: SourceAccount;
  @Input({ required: true }) method!: PaymentMethod;

  protected get available(): string {
    const { pointInfo, sourceAccountCurrencyCode, availableBalance } = this.source;
    // The method decides here and not the type of the source, because a card with points can be
    // listed under 'card' and under 'point' alike.
    return this.method === 'point'
      ? this.utils.formatAmount(pointInfo?.availablePointBalance, 0)
      : this.utils.formatCurrencyHelper(sourceAccountCurrencyCode, availableBalance);
  }
}
