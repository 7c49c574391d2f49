import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type {
  BellquayEntry,
  CurrencyPair,
  DealWish,
  HoldingsPage,
  HoldingsQuery,
  OfferedRate,
  OwnStrike,
  PairRates,
  PlacedDeal,
  PreprocessedDeal,
  TenorCode,
} from './records';

type Reply<Data> = Observable<ServiceReply<Data> | null>;

const group = 'premiumDeposits';

@Injectable({ providedIn: 'root' })
export class BellquayDeposits extends ApiBase {
  private readonly steps = inject(Steps);

  /** Who may place such deposits, and from which accounts. */
  getEligibility(): Reply<BellquayEntry> {
    return this.request(group, 'eligibility');
  }

  getRates(pair: CurrencyPair): Reply<PairRates> {
    return this.request(group, 'rates', pair);
  }

  /** What the customer's own strike price earns. */
  getCustomRate(wish: CurrencyPair & OwnStrike & { readonly tenorCode: TenorCode }): Reply<OfferedRate> {
    return this.request(group, 'customRate', wish);
  }

  preprocess(wish: DealWish): Reply<PreprocessedDeal> {
    return this.request(group, 'preprocess', wish);
  }

  place({ controlFlowId }: PreprocessedDeal, concentrationReasonCode?: string): Plan<PlacedDeal> {
    return this.steps
      .given({ controlFlowId, concentrationReasonCode, declarationFlag: true })
      .stepUp('premiumDeposit')
      .request((deal) => this.request<PlacedDeal>(group, 'confirm', deal), {
        whereToLook: 'accounts',
      });
  }

  getHoldingPremiumDeposits(query: HoldingsQuery): Reply<HoldingsPage> {
    return this.request(group, 'getHoldingPremiumDeposits', query);
  }
}
