import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, take } from 'rxjs';
import type { Day } from '#base/days';
import { isRefusal } from '#core/calls/failure';
import { AppUtils } from '#core/market/app-utils';
import type { Warning } from '#domains/wealth/fund-buy/public';
import { withHolders } from '../shared/fund-accounts';
import { changeOrder } from '../shared/fund-draft';
import { FundCampaign, portfolioCampaign } from '../shared/fund-campaign';
import { termsOf } from '../shared/fund-purchase';
import type { FundAccount, FundRecord, PortfolioPurchase, ReviewedPurchase } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { eachHalf, type Half } from '../shared/investment-methods';
import { OrderPricing } from '../shared/order-pricing';
import { type PortfolioTerms, termsOf as portfolioTerms } from './portfolio';
import { type PortfolioOrder, portfolioRoad } from './road';
import { loadTexts } from './texts';

/** What the purchase of a portfolio asks the bank for. */
@Injectable({ providedIn: 'root' })
export class PortfolioOrders extends OrderPricing {
  private readonly funds = inject(FundsApi);
  private readonly campaign = inject(FundCampaign);
  private readonly utils = inject(AppUtils);

  private readonly texts$ = loadTexts('eMFPortfolioTrade_600');
  protected override get today(): Day {
    return this.order.businessDay || super.today;
  }

  protected get order(): PortfolioOrder {
    return portfolioRoad.state.order;
  }

  protected get wish(): PortfolioPurchase | undefined {
    const terms = termsOf(this.order);
    return terms && { ...terms, productListing: this.productListing };
  }

  /** Only some markets ask him to think twice before the review. In others he is warned as he confirms, or not at all. */
  override price(): Observable<ReviewedPurchase> {
    return super
      .price()
      .pipe(
        map((reviewed) =>
          this.rules.isMutualFundVcValidationSupported ? reviewed : { ...reviewed, vcStatus: undefined },
        ),
      );
  }

  private get isWarnedLast(): boolean {
    const { isVCRestulSupported = false, isMutualFundVcValidationSupported = false } = this.rules;
    return isVCRestulSupported && !isMutualFundVcValidationSupported;
  }

  /** What the customer has to hear before he confirms. */
  get warnings(): readonly Warning[] {
    const { reviewed } = this.order;
    if (!reviewed) return [];
    const found = this.rules.VCFlag?.find(({ errorKey }) => errorKey === reviewed.vcStatus);
    const isSpecial = this.isWarnedLast && Boolean(found?.errorMap?.[reviewed.isComplex ? 0 : 1]);
    return [
      ...(reviewed.investmentTimeHorizonFlag ? (['horizon'] as const) : []),
      ...(isSpecial ? (['specialCategory'] as const) : []),
      ...(reviewed.orderApplicableInNextCycleFlag ? (['partWaits'] as const) : []),
    ];
  }

  /** With the account for funds that he has, or with one that he can open on the way. */
  canInvest(): Observable<boolean> {
    const { relationship, isKrq } = portfolioRoad.state;
    const known = this.order.relationship;
    // Since he has chosen them, he may have opened one.
    const investor = known?.relationshipId === relationship?.relationshipId ? known : relationship;
    if (!investor || isKrq || investor.opened || investor.accounts.once.length > 0) return of(true);
    if (!this.rules.individualRspTxnSupported) return of(false);
    return this.investorsApi.getAccountOpeningEligibility(investor.relationshipId).pipe(
      map((accounts) => accounts.some(({ currencyCode }) => currencyCode === this.utils.getLocalCurrency())),
      catchError((why: unknown) => of(!isRefusal(why))),
    );
  }

  /** What the funds cost together, and what there is to pay them. Amounts that he has entered stay. */
  terms(): Observable<PortfolioTerms> {
    const { order } = this;
    const { relationship, funds, isKrq, waveId, accountIds } = portfolioRoad.state;
    const { fundCurrencyCode = '' } = funds[0] ?? {};
    if (relationship && order.relationship?.relationshipId !== relationship.relationshipId) {
      const halves = eachHalf((half) => ({
        ...order[half],
        account: undefined,
        // Others pay from other accounts.
        payer: undefined,
        amount: relationship.canOrder[half] ? order[half].amount : undefined,
      }));
      const isMeant = ({ accountId }: FundAccount, half: Half) => accountId === accountIds?.[half];
      Object.assign(order, { relationship, ...withHolders(relationship, halves, isMeant) });
    }
    if (order.fund && order.fund.fundCurrencyCode !== fundCurrencyCode)
      changeOrder(
        order,
        eachHalf(() => ({ amount: undefined, payer: undefined })),
      );
    // Only a balance shows of them here. The order asks again.
    const payersOf = (half: Half) =>
      relationship && (half === 'once' || isKrq)
        ? this.investorsApi
            .getPayers(relationship, order[half].account, fundCurrencyCode, half)
            .pipe(catchError(() => of([])))
        : of([]);
    return forkJoin([
      forkJoin(funds.map(({ fundCode }) => this.funds.getFundToBuy(fundCode))),
      this.texts$.pipe(take(1)),
      this.campaign.offerFor(fundCurrencyCode, portfolioCampaign, waveId).pipe(take(1)),
      forkJoin(eachHalf(payersOf)),
    ]).pipe(
      map(([records, texts, offer, payers]) => {
        const fund = { ...portfolioTerms(funds, records), offer };
        const businessDay = texts.UAT_Host_Business_Date;
        changeOrder(order, { fund, businessDay, ...eachHalf((half) => ({ payers: payers[half] })) });
        return fund;
      }),
    );
  }

  /** What the funds hold, and what there is to read of them. */
  details(): Observable<readonly FundRecord[]> {
    const { funds } = portfolioRoad.state;
    return forkJoin(funds.map(({ fundCode }) => this.funds.getFundDetail(fundCode)));
  }

  private get productListing(): PortfolioPurchase['productListing'] {
    return portfolioRoad.state.funds.map(
      ({ fundCode, productAllocationPercentage, dividendInstruction }) => ({
        fundCode,
        productAllocationPercentage,
        dividendInstruction,
      }),
    );
  }
}
