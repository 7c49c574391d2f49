/*
 * Describes a fund's offer in one row, and opens its terms when the row is tapped. A fund without
 * an offer renders nothing. The row is headed by the offer's fee percentage, and offerIn builds
 * the lines below it from the offer, the market's rules and the texts. The whole row is the
 * button, so the last line, which names the terms, needs no handler of its own.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillInName, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { FundPapers } from '../../shared/fund-papers';
import type { FundOffer, FundTerms } from '../../shared/fund-records';
import { FundPurchases } from '../fund-purchases';
import { loadTexts, type Texts } from '../texts';

/** A line of a card that says for which amounts an offer holds, and opens its terms. */
@Component({
  selector: 'offer-terms',
  imports: [AsyncPipe, controls],
  template: `
    @if (fund.offer; as offer) {
      @if (texts$ | async; as texts) {
        <button type="button" list-row icon="offer" (click)="openTerms(texts)">
          {{ fillInName(texts.Txt_Offer, { percent: utils.amountFormatter(offer.feePercentage) }) }}
          @for (line of offerIn(offer, texts); track line) {
            <small>{{ line }}</small>
          }
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    small {
      display: block;
    }

    :host(:not(:first-child)) > button {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class OfferTerms {
  private readonly papers = inject(FundPapers);
  private readonly rules = inject(FundPurchases).rules;
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('offerTerms');
  protected readonly fillInName = fillInName;

  @Input({ required: true }) fund!: FundTerms;

  protected offerIn(
    { minAmount, maxAmount, expiryDate, only, numberOfInstallments: count }: FundOffer,
    texts: Texts['offerTerms'],
  ): readonly string[] {
    // Both ends of the range are in the fund's currency, and the same range serves the single and
    // the monthly line.
    const money = (amount: Decimal) => this.utils.formatCurrencyHelper(this.fund.fundCurrencyCode, amount);
    const range = joined(' ', money(minAmount), texts.Txt_KRQPromoCode_To, money(maxAmount));
    const { Txt_KRQPromoCode_MonthlyInstallment1: first, Txt_KRQPromoCode_MonthlyInstallment2: payments } =
      texts;
    // An offer for both halves with 12 installments gives five lines where plans are supported:
    // single, monthly, installments, last day and terms. With only set to 'once' there are three.
    // The installments depend on the monthly line, and a count of 0 or none leaves them out.
    return [
      ...(only === 'monthly' ? [] : [joined(' ', texts.Txt_KRQPromoCode_OneTimeDetail, range)]),
      ...(this.rules.isRspAcctSupported && only !== 'once'
        ? [
            joined(' ', texts.Txt_KRQPromoCode_MonthlyDetail, range),
            ...(count ? [joined(' ', first, String(count), payments)] : []),
          ]
        : []),
      joined(' ', texts.Txt_OfferUntil, showDay(expiryDate)),
      texts.Link_KRQPromoCode_TnC,
    ];
  }

  /**
   * Title and address both come from the texts, so the document can differ with the texts that are
   * loaded.
   */
  protected openTerms({ Hdr_Terms, Link_PromoCode_PDF }: Texts['offerTerms']): void {
    this.papers.open({ title: Hdr_Terms, url: Link_PromoCode_PDF });
  }
}
