import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, isSet, proposed } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { flowIn, fundAccountIn } from './fund-readers';
import type { SettlementAccount } from './fund-records';
import { LastFundOrder } from './last-fund-order';

/** What an investor has of one fund in one fund account. */
export interface FundHolding {
  readonly mfAccountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
  readonly fundCode: string;
  readonly fundName: string;
  readonly fundAssetTypeCode?: string;
  readonly currencyCode: string;
  /** From "1", the most careful, to "6". */
  readonly productRiskLevel?: string;
  /** Without those that wait to be sold. */
  readonly unitHeld: Decimal;
  /** Fewer can be sold only if they are all that he has. */
  readonly minimumUnitsForRedemption: Decimal;
  /** Of one unit. */
  readonly latestPrice?: Decimal;
  /** The price of a unit where money-market funds are sold, by an amount of money. These always have it. */
  readonly netAssetValueAmount?: Decimal;
  readonly netAssetValueDate?: Day;
  /** Orders that come later count for the next day. */
  readonly customerCutOffTime?: string;
  /** Up to so much of a money-market fund is paid out on the day of the sale. More waits. */
  readonly redemptionThresholdAmount?: Decimal;
}

export interface SellPreconfirmation {
  /** From which it is sold. */
  readonly mfAccountId: string;
  readonly controlFlowId: string;
  readonly orderDate?: Day;
  /** The fund is dealt in later: until then the order waits. */
  readonly orderApplicableInNextCycleFlag: boolean | undefined;
  /** It leaves too little behind what the bank has lent against the account, and the market wants that said. */
  readonly marginErosionAlertFlag: boolean | undefined;
  /** In the currency of the account that gets it. */
  readonly totalCreditAmount?: Decimal;
}

export interface SoldFund {
  readonly orderReferenceId?: string;
}

type Held = Having<'mfAccountId', EntryOf<Reply<'mutualFund/getFundHoldings'>['holdings']>>;

/**
 * Nobody can sell what isn't known to the bank by its codes, or for an amount what has no price.
 *
 * @param profile tells by which name the customer knows the account: he can hold a fund alone and with others.
 */
export function holdingIn(
  { mfAccountId, fundCode, ...held }: Held,
  profile?: CustomerProfile,
): FundHolding | readonly [] {
  const unitHeld = readDecimal(held.unitHeld);
  const value = readDecimal(held.netAssetValueAmount);
  const latestPrice = readDecimal(held.latestPrice) ?? value;
  const goesByAmount = held.fundAssetTypeCode === 'MONEY_MARKET';
  if (!fundCode || !unitHeld || (goesByAmount && !latestPrice)) return [];
  const account = fundAccountIn({ profile }, mfAccountId, held.displayAccountNumber);
  return {
    mfAccountId,
    accountName: account.accountName,
    displayAccountNumber: account.displayAccountNumber,
    fundCode,
    fundName: held.fundName ?? fundCode,
    fundAssetTypeCode: held.fundAssetTypeCode,
    currencyCode: held.currencyCode ?? '',
    productRiskLevel: held.productRiskLevel === undefined ? undefined : String(held.productRiskLevel),
    unitHeld,
    minimumUnitsForRedemption: readDecimal(held.minimumUnitsForRedemption) ?? ('0' as Decimal),
    latestPrice,
    netAssetValueAmount: value ?? latestPrice,
    netAssetValueDate: held.netAssetValueDate,
    customerCutOffTime: held.customerCutOffTime,
    redemptionThresholdAmount: readDecimal(held.redemptionThresholdAmount),
  };
}

/** Of one whose kind the bank doesn't tell, nobody knows that it is another; it only needs a price. */
export const mayBe = (assetType: string, { fundAssetTypeCode, netAssetValueAmount }: FundHolding): boolean =>
  fundAssetTypeCode === undefined ? netAssetValueAmount !== undefined : fundAssetTypeCode === assetType;

/** The account that is to get the money, unless he chooses another: one in the fund's currency, if there is any. */
export const creditedIn = (
  accounts: readonly SettlementAccount[],
  fund: Pick<FundHolding, 'currencyCode'> | undefined,
): SettlementAccount | undefined =>
  proposed(accounts, ({ currencyCode }) => currencyCode === fund?.currencyCode);

/** Sells what investors hold of funds. `FundInvestorsApi` knows which accounts can get the money. */
@Injectable({ providedIn: 'root' })
export class FundSellOrderService extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly lastOrder = inject(LastFundOrder);

  getHoldings() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('mutualFund/getFundHoldings').pipe(
      map(({ holdings }) => listed((held) => holdingIn(held, profile), listed('mfAccountId', holdings))),
    );
  }

  /** Changes nothing yet. */
  preconfirm(
    { mfAccountId, fundCode }: FundHolding,
    { accountId: settlementAccountId }: SettlementAccount,
    unitsToRedeem: Decimal,
  ) {
    const body = { mfAccountId, fundCode, settlementAccountId, unitsToRedeem };
    return this.call('mutualFund/sellPreprocess', { body }).pipe(
      map((priced): SellPreconfirmation => ({
        mfAccountId,
        controlFlowId: flowIn(priced),
        orderDate: priced.orderDate,
        orderApplicableInNextCycleFlag: isSet(priced.orderApplicableInNextCycleFlag),
        marginErosionAlertFlag: this.warnsOfMargin && isSet(priced.marginErosionAlertFlag),
        totalCreditAmount: readDecimal(priced.totalCreditAmount),
      })),
    );
  }

  confirmTransaction({ controlFlowId, mfAccountId }: SellPreconfirmation): Plan<SoldFund> {
    this.lastOrder.note({ once: { accountId: mfAccountId } });
    return this.steps
      .given({ controlFlowId })
      .stepUp('mutualFundSell')
      .request((body) => this.call('mutualFund/sellConfirm', { body }), { whereToLook: 'fundOrders' });
  }

  private get warnsOfMargin(): boolean {
    return this.appStore.getGlobalConfig().functionsEligible.mutualFund?.marginCallOnFund === true;
  }
}
