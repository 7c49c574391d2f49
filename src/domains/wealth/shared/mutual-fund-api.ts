import { inject, Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { needed, readBy, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Day } from '#base/days';
import { FundCampaign, hasDiscount } from './fund-campaign';
import type {
  BoughtFunds,
  FundAccount,
  FundCriteria,
  FundList,
  FundOrderWish,
  FundPurchase,
  FundRecord,
  FundRelationship,
  FundValue,
  FundWish,
  LinkableAccount,
  PlacedFundOrders,
  PortfolioPurchase,
  PortfolioTerms,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';

/** Which accounts a new investor opens: for single orders, for savings plans, or for both. */
export type FundAccountKind = 'MUTUAL_FUND' | 'REGULAR_SAVINGS_PLAN' | 'MF_AND_RSP';

interface BuyOptions {
  readonly emailAddress?: string;
  readonly read?: () => Observable<object>;
}

type Reply<Data> = Observable<ServiceReply<Data> | null>;

const group = 'mutualFund';

export interface FundAccountOpenRequest {
  readonly relationshipId: string;
  readonly mutualFundAccountType: FundAccountKind;
  /** Those that pay for funds, one in the market's own currency among them. */
  readonly account: readonly { readonly accountId: string }[];
}

/** The bank's funds, and all that it takes to buy them, for screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class MutualFundApiService extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly campaign = inject(FundCampaign);

  search(wish: FundWish): Reply<FundList> {
    return this.request('mutualFundSearch', 'search', wish);
  }

  getFundSearchCriteriaList(): Reply<FundCriteria> {
    return this.request('mutualFundSearch', 'criteria', {});
  }

  getFundDetail(fundCode: string, isinCode?: string): Reply<FundRecord> {
    const queryParam = { fundCode, ...(isinCode && { isinCode }) };
    return this.request(group, 'getMutualFundDetails', {}, { queryParam });
  }

  /** What a fund was worth, week by week. */
  getThisChartDetail(fundCode: string, startDate: Day): Reply<{ readonly values: readonly FundValue[] }> {
    return this.request(
      group,
      'retrieveCumulativeNetAssetValue',
      {},
      { queryParam: { fundCode, startDate } },
    );
  }

  getRelationships(): Reply<{ readonly relationships: readonly FundRelationship[] }> {
    return this.request(group, 'getRelationshipsAndAccounts', {});
  }

  /** What the customer has ordered so far. */
  mfListOfOrders(wish: FundOrderWish): Reply<PlacedFundOrders> {
    return this.request(group, 'listOfOrders', wish);
  }

  /** From where funds in this currency can be paid: accounts in it come first. Without one, funds in any. */
  getSettlementAccoutsList(
    fundCurrencyCode = '',
  ): Reply<{ readonly settlementAccount: readonly SettlementAccount[] }> {
    return this.request(group, 'getSettlementAccoutsList', {}, { queryParam: { fundCurrencyCode } });
  }

  /** What the funds of a portfolio cost together, and how much they take. */
  feeUpfront({ productListing }: Pick<PortfolioPurchase, 'productListing'>): Reply<PortfolioTerms> {
    return this.request(group, 'feeUpfront', { productListing });
  }

  /** Changes nothing yet. */
  preprocess(purchase: FundPurchase | PortfolioPurchase): Reply<ReviewedPurchase> {
    return this.request(group, 'orderPreprocess', purchase);
  }

  /**
   * @param emailAddress gets the confirmation. Without one, the address that the bank knows does.
   * @param read shows the customer what he has to read first. Without an answer, he has left.
   */
  buy(
    { controlFlowId, fees }: ReviewedPurchase,
    { emailAddress, read = () => of({}) }: BuyOptions = {},
  ): Plan<BoughtFunds> {
    return this.steps
      .given({ controlFlowId, emailAddress })
      .consult(read)
      .stepUp('mutualFund')
      .request((order) => this.request<Bought>(group, 'orderConfirm', order).pipe(readBy(boughtIn)), {
        whereToLook: 'accounts',
        afterwards: () => {
          if (hasDiscount({ fees })) this.campaign.updateOffersStatus();
          return of(null);
        },
      });
  }

  getAccountOpeningEligibility(
    relationshipId: string,
  ): Reply<{ readonly accounts: readonly LinkableAccount[] }> {
    return this.request(group, 'mutualFundAccountOpenEligibility', {}, { queryParam: { relationshipId } });
  }

  openMutualFundAccount(wish: FundAccountOpenRequest): Plan<FundAccount> {
    return this.steps
      .given({ ...wish, consentGivenFlag: true })
      .stepUp('mutualFundAccount')
      .request(
        (all) =>
          this.request<FundAccount>(group, 'mutualFundAccountOpen', all).pipe(
            readBy((account) => ({ ...account, accountId: needed(account.accountId) })),
          ),
        { whereToLook: 'accounts' },
      );
  }
}

type Halves = Partial<Pick<BoughtFunds, 'oneTimeOrderConfirmationFlag' | 'rspOrderConfirmationFlag'>>;

/** The flags of a portfolio's order stand in a record of their own. */
type Bought = Partial<BoughtFunds> & { readonly mutualFundPortfolioOrderStatus?: Halves };

/** The flags say which half the bank has taken. Without any, its yes holds for the whole order. */
function boughtIn({ mutualFundPortfolioOrderStatus, ...bought }: Bought): BoughtFunds {
  const { oneTimeOrderConfirmationFlag: once, rspOrderConfirmationFlag: monthly }: Halves =
    mutualFundPortfolioOrderStatus ?? bought;
  const isWhole = once === undefined && monthly === undefined;
  return {
    mutualFundPortfolioOrderList: [],
    ...bought,
    oneTimeOrderConfirmationFlag: isWhole || once === true,
    rspOrderConfirmationFlag: isWhole || monthly === true,
  };
}
