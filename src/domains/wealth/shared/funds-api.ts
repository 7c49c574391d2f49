import { inject, Injectable } from '@angular/core';
import { combineLatest, forkJoin, map, type Observable, switchMap, take } from 'rxjs';
import type { Request } from '#bank/calls';
import { type Day, today } from '#base/days';
import { readPositive } from '#base/money';
import { numberIn } from '#base/told';
import { eachOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { textsOf } from '#core/controls/page-texts';
import { FundCampaign } from './fund-campaign';
import { offerFor } from './fund-purchase';
import { criteriaIn, detailsIn, fundIn, fundsIn, pricingIn } from './fund-readers';
import type { FundOrderCriterion, FundRecord, FundValue, FundWish, PricedFund } from './fund-records';
import type { FundRules } from './fund-rules';
import content from './texts/mutualfund.en.json';

/** The bank's funds: how the customer finds them, and what there is to know of each. */
@Injectable({ providedIn: 'root' })
export class FundsApi extends ApiBase {
  private readonly campaign = inject(FundCampaign);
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
  getFundDetail(fundCode: string, isinCode?: string): Observable<FundRecord> {
    const query = { fundCode, ...(isinCode && { isinCode }) };
    return this.call('mutualFund/getMutualFundDetails', { query }).pipe(
      // The bank may leave out the code by which it was asked.
      map((fund) => detailsIn(fund.isinCode ? { fundCode, ...fund } : fund)),
      switchMap((fund) =>
        combineLatest([this.campaign.offerFor(fund.fundCurrencyCode), this.texts$]).pipe(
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
        ),
      ),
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
      map(({ values }) =>
        listed(({ date, value: given }) => {
          const value = readPositive(given);
          // Nothing has grown since a day on which it was worth nothing.
          return date && value ? { date, value } : [];
        }, values),
      ),
    );
  }

  /** The past of funds that stand side by side. One whose past can't be had leaves the others theirs. */
  getChartDetails(
    funds: readonly Parameters<typeof this.getThisChartDetail>[0][],
    startDate: Day,
  ): Observable<readonly (readonly FundValue[])[]> {
    return eachOr(
      funds.map((fund) => this.getThisChartDetail(fund, startDate)),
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

  private get rules(): FundRules {
    return this.appStore.getGlobalConfig().functionsEligible.mutualFund ?? {};
  }
}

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
