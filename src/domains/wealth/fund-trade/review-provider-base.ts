import { inject } from '@angular/core';
import { OffersApi } from '#business/api/offers-api';
import type { CallFailure } from '#core/calls/failure';
import { paperRows } from '../shared/fund-papers';
import { lackOfMoney, lackOfPayers } from '../shared/fund-purchase';
import { hindranceOf } from '../shared/hindrances';
import { errorText, orderRefused } from '../shared/process-errors';
import { ReadingProvider } from '../shared/reading-provider';
import { FundTradeRoad } from './road';
import { reviewText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Who has no account that can pay hears whether he could invest with others. */
    emf2NoSettlementAccountWarning: boolean;
  }
}

/** What an order's check and its review share: its documents, and what becomes of it when the bank refuses it. */
export abstract class FundReviewProvider extends ReadingProvider {
  private readonly offers = inject(OffersApi);

  protected readonly road = inject(FundTradeRoad);
  protected readonly text = this.texts(reviewText);
  private readonly errorText = this.texts(errorText);

  isPreprocessed = () => this.road.live(({ reviewed, order }) => reviewed !== undefined && !order.isSpent);

  documentRows = () => paperRows(this.road.need('fund').documents);

  protected refused(refusal: CallFailure) {
    this.road.set({ refusal, hindrance: hindranceOf(refusal.customCode) });
    if (refusal.customCode === 'OFFER_OVER') this.giveUpOffer();
    if (refusal.customCode === lackOfMoney) this.road.countAnew();
    return orderRefused(refusal, this.reasons, this.text, this.errorType(refusal.customCode));
  }

  protected get reasons() {
    return this.errorText.List_MutualFund_ProcessErrCodes_Mapping;
  }

  /** It has ended since he began. */
  private giveUpOffer(): void {
    const fund = this.road.need('fund');
    if (!fund.offer) return;
    this.offers.takeUp(fund.offer.campaignId);
    this.road.change({ fund: { ...fund, offer: undefined } });
  }

  /** Where the market tells buyers without a payer what to do, that depends on whether they could invest with others. */
  protected errorType(code: string): string {
    if (!this.rule('emf2NoSettlementAccountWarning') || !lackOfPayers.has(code)) return code;
    const { relationships, heldIn } = this.road.state;
    return relationships.length > 1 && !heldIn ? 'ccymismatch' : 'ccymismatch-no-another';
  }
}
