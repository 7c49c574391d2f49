import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { SettlementAccount } from './fund-records';

/** What an investor has of one fund in one fund account. */
export interface FundHolding {
  readonly mfAccountId: string;
  readonly displayAccountNumber: string;
  readonly fundCode: string;
  readonly fundName: string;
  readonly fundAssetTypeCode: string;
  readonly currencyCode: string;
  /** From "1", the most careful, to "6". */
  readonly productRiskLevel: string;
  /** Without those that wait to be sold. */
  readonly unitHeld: Decimal;
  /** Fewer can be sold only if they are all that he has. */
  readonly minimumUnitsForRedemption: Decimal;
  /** Of one unit. */
  readonly latestPrice: Decimal;
  readonly netAssetValueDate: Day;
  /** Orders that come later count for the next day. */
  readonly customerCutOffTime: string;
  /** Up to so much of a money-market fund is paid out on the day of the sale. More waits. */
  readonly redemptionThresholdAmount?: Decimal;
}

export interface SellPreconfirmation {
  readonly controlFlowId: string;
  readonly orderDate: Day;
  /** The fund is dealt in later: until then the order waits. */
  readonly orderApplicableInNextCycleFlag: boolean;
  /** It leaves too little behind what the bank has lent against the account. */
  readonly marginErosionAlertFlag?: boolean;
  /** In the currency of the account that gets it. */
  readonly totalCreditAmount: Decimal;
}

export interface SoldFund {
  readonly orderReferenceId?: string;
}

const group = 'mutualFund';

/** Sells what investors hold of funds. `MutualFundApiService` knows which accounts can get the money. */
@Injectable({ providedIn: 'root' })
export class FundSellOrderService extends ApiBase {
  private readonly steps = inject(Steps);

  getHoldings(): Observable<ServiceReply<{ readonly holdings: readonly FundHolding[] }> | null> {
    return this.request(group, 'getFundHoldings', {});
  }

  /** Changes nothing yet. */
  preconfirm(
    { mfAccountId, fundCode }: FundHolding,
    { accountId: settlementAccountId }: SettlementAccount,
    unitsToRedeem: Decimal,
  ): Observable<ServiceReply<SellPreconfirmation> | null> {
    return this.request(group, 'sellPreprocess', {
      ...{ mfAccountId, fundCode, settlementAccountId, unitsToRedeem },
    });
  }

  confirmTransaction({ controlFlowId }: SellPreconfirmation): Plan<SoldFund> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('mutualFundSell')
      .request((order) => this.request<SoldFund>(group, 'sellConfirm', order), {
        whereToLook: 'accounts',
      });
  }
}
