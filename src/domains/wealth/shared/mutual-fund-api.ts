import { inject, Injectable } from '@angular/core';
import { catchError, combineLatest, forkJoin, map, type Observable, of, switchMap, take } from 'rxjs';
import type { Request } from '#bank/calls';
import { type Day, today } from '#base/days';
import { readPositive } from '#base/money';
import { eachOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { CallFailure, isRefusal } from '#core/calls/failure';
import { isSet, listed, needed, numberIn, isYes } from '#core/calls/reply';
import { textsOf } from '#core/controls/page-texts';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy } from '#core/stores/customer-profile';
import { FundCampaign } from './fund-campaign';
import {
  boughtIn,
  boughtPortfolioIn,
  criteriaIn,
  detailsIn,
  fundIn,
  fundsIn,
  linkableAccountsIn,
  placedOrderIn,
  type Priced,
  pricingIn,
  ratingsIn,
  relationshipsIn,
  reviewIn,
  settlementAccountsIn,
} from './fund-readers';
import type {
  BoughtFunds,
  FundAccount,
  FundAccountKind,
  FundIndicator,
  FundInvestor,
  FundOrderCriterion,
  FundOrderWish,
  FundPurchase,
  FundRecord,
  FundRelationship,
  FundValue,
  FundWish,
  HalfPurchase,
  MonthlyPurchase,
  PortfolioPurchase,
  PricedFund,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';
import { offerFor } from './fund-purchase';
import type { FundRules } from './fund-rules';
import { LastFundOrder } from './last-fund-order';
import { ownFirst } from './relationships';
import content from './texts/mutualfund.en.json';

/** An order for an amount at once, or for one each month. */
export type FundOrderType = 'BUY_AMOUNT' | 'RSP_AMOUNT';

interface BuyOptions {
  readonly emailAddress?: string;
  readonly read?: () => Observable<object>;
}

type Reply<Data> = Observable<Data>;

interface FundAccountOpenRequest {
  readonly relationshipId: string;
  readonly mutualFundAccountType: FundAccountKind;
  /** Those that pay for funds, one in the market's own currency among them. */
  readonly account: readonly { readonly accountId: string }[];
  /** The customer agrees that all of them are linked, where nobody asks him which. */
  readonly consentGivenFlag?: boolean;
  /** Of the fund for which it is opened, where the market tells them apart. */
  readonly accountIndicator?: FundIndicator;
}

export interface Investing<One> {
  readonly relationships: readonly One[];
  /** Those with another company of the bank. */
  readonly areOthersLeftOut: boolean;
  /** The bank has said how much risk suits them. */
  readonly areRated?: boolean;
}

/** The bank's funds, and all that it takes to buy them, for screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class MutualFundApiService extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly lastOrder = inject(LastFundOrder);
  private readonly campaign = inject(FundCampaign);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly texts$ = textsOf('mutualfund', content)('MutualFund');

  search(wish: FundWish) {
    return this.call('mutualFundSearch/fundSearch', { body: searchFor(wish) }).pipe(
      map(({ funds, total: told, nextStartIndex }) => {
        const total = numberIn(told);
        const found = fundsIn(funds ?? (total === 0 ? [] : undefined));
        return { funds: found, total: total ?? found.length, nextStartIndex };
      }),
    );
  }

  getFundSearchCriteriaList() {
    const query = {
      searchByRegionFlag: true,
      searchBySectorFlag: true,
      searchByFundHouseFlag: true,
      searchByCurrencyFlag: true,
      searchByFundAssetType: true,
      investmentProductType: 'MUTUAL_FUND',
    };
    return this.call('mutualFundSearch/fundSearchApplyFilter', { query }).pipe(map(criteriaIn));
  }

  /** With the customer's offer for it, and what there is to read of it. */
  getFundDetail(fundCode: string, isinCode?: string): Reply<FundRecord> {
    const query = { fundCode, ...(isinCode && { isinCode }) };
    return this.call('mutualFund/getMutualFundDetails', { query }).pipe(
      // The bank may leave out the code by which it was asked.
      map((fund) => detailsIn(fund.isinCode ? { fundCode, ...fund } : fund)),
      switchMap((reply) => {
        const fund = reply;
        return combineLatest([this.campaign.offerFor(fund.fundCurrencyCode), this.texts$]).pipe(
          take(1),
          map(([offer, { portfolio_trade_350: texts }]) => ({
            ...fund,
            ...(this.rules.hideRiskExposureVolYear && {
              riskExposure: { ...fund.riskExposure, voltatilityInYears: undefined },
            }),
            offer: offerFor({ ...fund, offer }, 'once') ?? offerFor({ ...fund, offer }, 'monthly'),
            documents: this.rules.separateBuyRSP
              ? documentsInTable(fundCode, texts)
              : documentsOf(fundCode, texts),
          })),
        );
      }),
    );
  }

  /** With what it costs, and how much of it can be bought. */
  getFundToBuy(fundCode: string, isinCode?: string): Observable<PricedFund> {
    const query = { fundCode, ...(isinCode && { isinCode }) };
    return forkJoin([
      this.getFundDetail(fundCode, isinCode),
      this.call('mutualFund/getMutualFundPricingDetails', { query }).pipe(map(pricingIn)),
    ]).pipe(
      map(([fund, { fundIndicator, ...pricing }]) => ({
        ...fund,
        ...pricing,
        // Elsewhere, one account holds all funds, whatever the bank says of them.
        ...(this.rules.isFundIndicatorSupported && { fundIndicator }),
      })),
    );
  }

  /** What a fund was worth, week by week. */
  getThisChartDetail(
    { fundCode, isinCode, fundCurrencyCode }: Pick<FundRecord, 'fundCode' | 'isinCode' | 'fundCurrencyCode'>,
    startDate: Day,
  ) {
    const query = {
      fundCode,
      ...(isinCode && { isinCode }),
      currencyCode: fundCurrencyCode,
      startDate,
      endDate: today(),
    };
    return this.call('mutualFund/retrieveCumulativeNetAssetValue', { query }).pipe(
      map(({ values }) => ({
        values: listed(({ date, value: given }) => {
          const value = readPositive(given);
          // Nothing has grown since a day on which it was worth nothing.
          return date && value ? { date, value } : [];
        }, values),
      })),
    );
  }

  /** The past of funds that stand side by side. One whose past can't be had leaves the others theirs. */
  getChartDetails(
    funds: readonly Parameters<typeof this.getThisChartDetail>[0][],
    startDate: Day,
  ): Observable<readonly (readonly FundValue[])[]> {
    return eachOr(
      funds.map((fund) => this.getThisChartDetail(fund, startDate).pipe(map((reply) => reply.values))),
      [],
    );
  }

  /** The funds that the bank has selected for these investors, the best first. */
  getFundDetailList(relationshipId: string) {
    return this.call('mutualFund/mutualFundListing', { query: { relationshipId } }).pipe(
      map(({ mutualFundList }) =>
        listed('fundCode', mutualFundList).map(({ fundRank, ...fund }) => ({
          ...fundIn(fund),
          fundRank: fundRank && String(fundRank),
        })),
      ),
    );
  }

  /** With whom the customer can invest. */
  getRelationships(): Reply<Investing<FundRelationship>> {
    return forkJoin([
      this.call('mutualFund/getRelationshipsAndAccounts'),
      this.getRiskRatings().pipe(catchError(() => of(undefined))),
    ]).pipe(
      switchMap(([reply, ratings]) =>
        of(reply).pipe(
          map((told) => ({
            relationships: relationshipsIn(told, this.known, ratings ?? new Map()),
            areRated: ratings !== undefined,
            areOthersLeftOut: isYes(told.cLVRelationshipsSuppressedFlag),
          })),
        ),
      ),
    );
  }

  /** With whom he can invest, and how much risk suits them. Without that, nobody can say that they have no profile. */
  getRatedRelationships(): Observable<readonly FundRelationship[]> {
    return this.getRelationships().pipe(
      map((reply) => {
        const { relationships, areRated } = reply;
        if (!areRated) throw new Error('The bank tells no risk ratings');
        return relationships;
      }),
    );
  }

  /** How much risk suits the customer in each of his relationships that has a profile, by the relationship's id. */
  getRiskRatings(): Observable<ReadonlyMap<string, string>> {
    return this.call('wealthDashboard/investmentProfileSummaryForIRP').pipe(map(ratingsIn));
  }

  /** With whom he can invest, and what keeps each of them from it. Those that can't be checked stop no others. */
  getInvestors(): Reply<Investing<FundInvestor>> {
    return this.getRelationships().pipe(
      switchMap(({ relationships: all, areOthersLeftOut }) =>
        this.checkInvestors(all).pipe(map((relationships) => ({ relationships, areOthersLeftOut }))),
      ),
    );
  }

  private checkInvestors(all: readonly FundRelationship[]): Observable<readonly FundInvestor[]> {
    return eachOr(
      all.map((one) => this.checkInvestor(one)),
      undefined,
    ).pipe(map((found) => all.map((one, place) => found[place] ?? unchecked(one))));
  }

  private checkInvestor(relationship: FundRelationship): Observable<FundInvestor> {
    const { mfAccount, rspAccount } = relationship;
    return forkJoin({
      eligibility: this.checkInvestmentEligibility(relationship),
      mfAccount: this.takingOrders(mfAccount, 'BUY_AMOUNT'),
      rspAccount: this.takingOrders(rspAccount, 'RSP_AMOUNT'),
    }).pipe(
      map(({ eligibility: { hasProfile, knowsFunds }, ...found }) => ({
        ...relationship,
        mfAccount: found.mfAccount.taking,
        rspAccount: found.rspAccount.taking,
        hasProfile,
        knowsFunds,
        canOrder: mfAccount.length === 0 || found.mfAccount.taking.length > 0,
        canSave: rspAccount.length === 0 || found.rspAccount.taking.length > 0,
        isUnseen: found.mfAccount.isUnseen || found.rspAccount.isUnseen,
      })),
    );
  }

  /** Whether the bank knows enough of these people to let them invest. */
  checkInvestmentEligibility({ relationshipId }: FundRelationship) {
    const query = { relationshipId, investmentProduct: 'MUTUAL_FUND' as const };
    return this.call('mutualFund/checkInvestmentEligibility', { query }).pipe(
      map(({ riskProfileExistsFlag, riskProfileValidFlag, knowledgeAndExperienceExistsFlag }) => ({
        hasProfile: isSet(riskProfileExistsFlag) && isSet(riskProfileValidFlag),
        knowsFunds: isSet(knowledgeAndExperienceExistsFlag),
      })),
    );
  }

  /** One of which the bank says so takes no orders. Any other failure is no answer. */
  private takingOrders(
    accounts: readonly FundAccount[],
    mutualFundOrderType: FundOrderType,
  ): Observable<{ readonly taking: readonly FundAccount[]; readonly isUnseen: boolean }> {
    if (accounts.length === 0) return of({ taking: [], isUnseen: false });
    return forkJoin(
      accounts.map((account) =>
        this.call('mutualFund/inquiryMutualFundsEligibility', {
          query: { accountId: account.accountId, mutualFundOrderType },
        }).pipe(
          map(({ mutualFundOrderEligibleFlag, code }) => ({
            isTaking: code ? false : isSet(needed(mutualFundOrderEligibleFlag)),
            code,
          })),
          catchError((why: unknown) => {
            // Either comes with the status of a refusal, or of a fault.
            const code = why instanceof CallFailure ? why.customCode : '';
            if (code !== unseen && code !== 'NO_ORDERS') throw why;
            return of({ isTaking: false, code });
          }),
          map((found) => ({ ...found, account })),
        ),
      ),
    ).pipe(
      map((all) => ({
        taking: all.filter(({ isTaking }) => isTaking).map(({ account }) => account),
        isUnseen: all.some(({ code }) => code === unseen),
      })),
    );
  }

  /** What the customer has ordered so far. */
  mfListOfOrders(wish: FundOrderWish) {
    const body = {
      ...wish,
      numberOfRecords: 20,
      sortByOrder: 'DSC' as const,
      sortMutualFundOrdersCriteria: 'DSC',
    };
    return this.call('mutualFund/listOfOrders', { body }).pipe(
      map(({ orderDetails, nextStartIndex }) => ({
        orderDetails: listed(
          (order) =>
            (order.orderReferenceNumber ?? order.fundCode ?? order.fundName)
              ? placedOrderIn(order, this.known)
              : [],
          orderDetails,
        ),
        nextStartIndex,
      })),
    );
  }

  /**
   * Which accounts can pay for what a fund account buys, or get what it sells: those in the fund's currency come first,
   * and of these the ones of the fund account's owners. Without an order type, for a sale.
   */
  getSettlementAccoutsList(
    accountId: string,
    fundCurrencyCode?: string,
    mutualFundOrderType?: FundOrderType,
  ) {
    const isOwn = ({ currencyCode }: SettlementAccount) => currencyCode === fundCurrencyCode;
    return this.call('mutualFund/getSettlementAccoutsList', {
      uri: [accountId],
      query: { fundCurrencyCode, mutualFundOrderType },
    }).pipe(
      map(({ settlementAccount }) => {
        const accounts = settlementAccountsIn(settlementAccount, this.known);
        const owners = accountBy(this.profile, accountId)?.cloakedRelNo;
        return {
          settlementAccount: ownFirst(accounts, this.profile, owners).toSorted(
            (one, other) => Number(isOwn(other)) - Number(isOwn(one)),
          ),
        };
      }),
    );
  }

  /** What a purchase can be paid from. Who has no fund account yet pays from those that he can link with it. */
  getPayers(
    { relationshipId }: FundRelationship,
    account: FundAccount | undefined,
    fundCurrencyCode: string,
    orderType: FundOrderType,
  ): Observable<readonly SettlementAccount[]> {
    if (account)
      return this.getSettlementAccoutsList(account.accountId, fundCurrencyCode, orderType).pipe(
        map((reply) => reply.settlementAccount),
      );
    const currencies = [fundCurrencyCode, this.utils.getLocalCurrency()];
    return this.getAccountOpeningEligibility(relationshipId).pipe(
      map((reply) =>
        reply.accounts
          .filter(({ currencyCode }) => currencies.includes(currencyCode))
          .toSorted(
            (one, other) => currencies.indexOf(one.currencyCode) - currencies.indexOf(other.currencyCode),
          ),
      ),
    );
  }

  /** Changes nothing yet. */
  preprocess(purchase: FundPurchase | PortfolioPurchase): Reply<ReviewedPurchase> {
    const request: Reply<Priced> = isPortfolio(purchase)
      ? this.call('mutualFund/feeUpfront', { body: portfolioOrderFor(purchase, this.common.isKrqFlow) })
      : this.call('mutualFund/orderPreprocess', { body: fundOrderFor(purchase) });
    return request.pipe(map((priced) => reviewIn(priced, purchase)));
  }

  /**
   * @param emailAddress gets the confirmation. Without one, the address that the bank knows does.
   * @param read shows the customer what he has to read first. Without an answer, he has left.
   */
  buy(
    { controlFlowId, wish }: ReviewedPurchase,
    { emailAddress, read = () => of({}) }: BuyOptions = {},
  ): Plan<BoughtFunds> {
    this.lastOrder.note(wish);
    return this.steps
      .given({ controlFlowId, emailAddress })
      .consult(read)
      .stepUp('mutualFund')
      .request(
        (body): Reply<BoughtFunds> =>
          isPortfolio(wish)
            ? this.call('mutualFund/portfolioOrderConfirm', { body }).pipe(
                map(boughtPortfolioIn),
                catchError(nothingBought),
              )
            : this.call('mutualFund/orderConfirm', { body }).pipe(map(boughtIn)),
        {
          whereToLook: 'fundOrders',
          afterwards: (bought) => {
            this.lastOrder.note({
              relationshipId: wish.relationshipId,
              once: bought.oneTimeOrderConfirmationFlag ? wish.once : undefined,
              monthly: bought.rspOrderConfirmationFlag ? wish.monthly : undefined,
            });
            // He keeps it where the half that would have had it was not booked.
            const isOfferUsed =
              (wish.once?.hasOffer && bought.oneTimeOrderConfirmationFlag) ||
              (wish.monthly?.hasOffer && bought.rspOrderConfirmationFlag);
            if (wish.offer && isOfferUsed) this.campaign.updateOffersStatus(wish.offer);
            return of(null);
          },
        },
      );
  }

  getAccountOpeningEligibility(relationshipId: string) {
    return this.call('mutualFund/mutualFundAccountOpenEligibility', { query: { relationshipId } }).pipe(
      map((reply) => ({ accounts: linkableAccountsIn(reply, this.known) })),
    );
  }

  openMutualFundAccount(wish: FundAccountOpenRequest): Plan<object> {
    return this.steps
      .given(wish)
      .stepUp('mutualFundAccount')
      .request((body) => this.call('mutualFund/mutualFundAccountOpen', { body }), {
        whereToLook: 'accounts',
      });
  }

  private get rules(): FundRules {
    return this.appStore.getGlobalConfig().functionsEligible.mutualFund ?? {};
  }

  private get profile() {
    return this.appStore.getCustomerProfile();
  }

  private get known() {
    return { profile: this.profile, mask: this.appStore.getGlobalConfig().getMaskCharacter() || undefined };
  }
}

const unchecked = (relationship: FundRelationship): FundInvestor => ({
  ...relationship,
  hasProfile: undefined,
  knowsFunds: undefined,
  canOrder: false,
  canSave: false,
  isUnchecked: true,
});

/** The customer lets the bank see only a part of what he owns. */
const unseen = 'ZJQVErr';

const isNothingBought = ({ customCode }: CallFailure): boolean => customCode === 'mutualFundOrderFailed';

/** The bank has looked at the order, and booked nothing of it: the result says so. */
function nothingBought(why: unknown): Reply<BoughtFunds> {
  if (!isRefusal(why) || !isNothingBought(why)) throw why;
  const flags = { oneTimeOrderConfirmationFlag: false, rspOrderConfirmationFlag: false };
  return of({ ...flags, mutualFundPortfolioOrderList: [] });
}

const isPortfolio = (purchase: FundPurchase | PortfolioPurchase): purchase is PortfolioPurchase =>
  'productListing' in purchase;

type DocumentTexts = (typeof content)['MutualFund']['portfolio_trade_350'];

const documentsOf = (fundCode: string, { Zover_Fund_DocURL, Documents }: DocumentTexts) =>
  Documents.map(({ title, type }) => ({ title, type, url: `${Zover_Fund_DocURL}${fundCode}&type=${type}` }));

/** Of each, the market has one for all funds, or one for each. */
const documentsInTable = (fundCode: string, texts: DocumentTexts) =>
  texts.Documents.flatMap(({ title, type }) => {
    const found = texts.DocumentTable.find(({ contentId }) => contentId === type);
    const address = found && Object.entries(texts).find(([name]) => name === found.url)?.[1];
    if (typeof address !== 'string') return [];
    return { title, type, url: found?.remarks === 'COMMON' ? address : `${address}${fundCode}.pdf` };
  });

/** Where the bank doesn't put the best first by itself. */
const sortOrders: Readonly<Partial<Record<FundOrderCriterion, 'DSC' | 'ASC'>>> = {
  YIELD_RANGE: 'DSC',
  SUB_SETTLE_DAYS: 'ASC',
};

const searchFor = (wish: FundWish): Request<'mutualFundSearch/fundSearch'>['body'] => ({
  searchByKeyword: wish.keyword,
  searchByFundAssetType: wish.assetTypes,
  searchByCurrency: wish.currencies,
  searchByRegion: wish.regions,
  searchBySector: wish.sectors,
  searchByFundHouse: wish.fundHouses,
  searchByDistributionType: wish.distributionTypes,
  searchByDistributionFrequency: wish.distributionFrequencies,
  searchByFundCategory: wish.tag,
  searchByMorningStarRating: wish.starRatings,
  searchByFundRiskLevel: wish.riskRating,
  minimumESubscriptionAmount: wish.minimumAmountFrom,
  maximumESubscriptionAmount: wish.minimumAmountUpTo,
  sortByCorvaleFundsFlag: wish.isHouseFirst,
  sortMutualFundCriteria: wish.sortBy,
  sortByOrder: wish.sortBy && sortOrders[wish.sortBy],
  nextStartIndex: wish.nextStartIndex,
});

const planFor = ({ amount, payer, startDate, endDate }: MonthlyPurchase) => ({
  regularSavingsPlanAmount: amount,
  regularSavingsPlanSettlementAccountId: payer?.accountId,
  regularSavingsPlanCurrencyCode: payer?.currencyCode,
  regularSavingsPlanStartDate: startDate,
  regularSavingsPlanEndDate: endDate,
});

/** Unless it is told, the bank may use up an offer that the customer wants to keep. */
const promotionOf = ({ offer, keepsOffer }: Pick<FundPurchase, 'offer' | 'keepsOffer'>) =>
  keepsOffer
    ? { promoStatusFlag: false }
    : offer && {
        promoStatusFlag: true,
        promoChargePercentage: Number(offer.feePercentage),
        promoCode: offer.promoCode,
      };

const fundOrderFor = ({
  relationshipId,
  fundCode,
  once,
  monthly,
  ...promotion
}: FundPurchase): Request<'mutualFund/orderPreprocess'>['body'] => ({
  relationshipId,
  fundCode,
  ...(once && {
    mutualFundAccountId: once.accountId,
    transactionAmount: once.amount,
    settlementAccountId: once.payer?.accountId,
    currencyCode: once.payer?.currencyCode,
  }),
  ...(monthly && { regularSavingsPlanAccountId: monthly.accountId, ...planFor(monthly) }),
  ...promotionOf(promotion),
});

const noPromotion = { promoStatusFlag: null, promoChargePercentage: null, promoCode: null };

function portfolioOrderFor(
  { relationshipId, productListing, once, monthly, ...promotion }: PortfolioPurchase,
  isKrqFlow: boolean,
): Request<'mutualFund/feeUpfront'>['body'] {
  const halfFor = (mutualFundOrderType: FundOrderType, { accountId }: HalfPurchase) => ({
    mutualFundOrderType,
    accountId,
    productListing,
  });
  return {
    relationshipId,
    mutualFundPortfolioOrders: [
      ...(once
        ? [
            {
              ...halfFor('BUY_AMOUNT', once),
              transactionAmount: once.amount,
              settlementAccountId: once.payer?.accountId,
            },
          ]
        : []),
      ...(monthly ? [{ ...halfFor('RSP_AMOUNT', monthly), ...planFor(monthly) }] : []),
    ],
    ...(isKrqFlow && !promotion.offer ? noPromotion : promotionOf(promotion)),
  };
}
