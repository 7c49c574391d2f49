/*
 * Checks that wealth services tell "the bank did not say" apart from "there is none". Each test
 * starts the app with chosen replies of the bank, then asks a service or provider for its first
 * value. The first two tables expect a failure, for replies without their list and for lists whose
 * entries are empty or lack what matters. The others expect the customer to get on with what
 * little was said: a way to a report, part of a statement, or the list of past statements.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { CallFailure } from '#core/calls/failure';
import { startApp } from '#core/testing/screen';
import { AdvisorReportFdm } from './advisor-reports/provider';
import { BondAccounts } from './bond-buy/bond-accounts';
import { CertificateDepositApiService } from './certificates-of-deposit/certificate-api';
import { CurrencyTrades } from './currency-trading/currency-trades';
import { WealthDashboardService } from './dashboard/wealth-dashboard-service';
import { BellquayDeposits } from './dual-currency/bellquay-deposits';
import { InvestorConsents } from './investor-consent/consents';
import { MfpApiService } from './model-portfolios/mfp-api-service';
import { ProfessionalInvestors } from './professional-investor/professional-investors';
import { SecuritiesAccounts } from './securities-account/securities-accounts';
import { BondInvestorsApi } from './shared/bond-investors-api';
import { BondOrdersApi } from './shared/bond-orders-api';
import { BondsApi } from './shared/bonds-api';
import { FundInvestorsApi } from './shared/fund-investors-api';
import { FundOrdersApi } from './shared/fund-orders-api';
import type { FundRelationship } from './shared/fund-records';
import { FundsApi } from './shared/funds-api';
import { RiskSummaries } from './shared/risk-summaries';
import { StockAccountsApi } from './shared/stock-accounts-api';
import { StockWatchlistsApi } from './shared/stock-watchlists-api';
import { WealthStatements } from './statements/highlights';
import { WealthStatementsFdm } from './statements/provider';
import { WealthAnalysisApi } from './wealth-analysis/wealth-analysis-api';

// Each row holds a function, not an observable, so that nothing is injected while the table is
// built. The services come to life only after startApp has run in the test itself.
it.each<[string, () => Observable<unknown>]>([
  // He would be led to the opening of one.
  ['accounts for shares', () => TestBed.inject(StockAccountsApi).getBrokerageEquitySettlementAccounts()],
  ['accounts for currencies', () => TestBed.inject(CurrencyTrades).getTradingTerms()],
  ['accounts that pay for bonds', () => TestBed.inject(BondInvestorsApi).getSettlementAccounts()],
  ['relationships', () => TestBed.inject(FundInvestorsApi).getRelationships()],
  ['risk profiles', () => TestBed.inject(RiskSummaries).getInvRiskProfileSummary()],
  ['holdings', () => TestBed.inject(WealthDashboardService).holdings('1', 'ALL')],
  ['certificates', () => TestBed.inject(CertificateDepositApiService).getExsitHoldingList('1')],
  ['funds', () => TestBed.inject(FundsApi).search({})],
  ['means', () => TestBed.inject(ProfessionalInvestors).piInquiry()],
  ['consents', () => TestBed.inject(InvestorConsents).retrieveInvestorConsents()],
  ['exchange rates', () => TestBed.inject(CurrencyTrades).getRates({ baseCurrency: 'EUR' })],
])('never takes a yes without its list for an investor without %s', async (_, question) => {
  // No replies are named here, so each question meets whatever the app's test setup answers by
  // itself.
  startApp();
  // Kinds of failure do not matter in this table: an error of any class will do, as long as no
  // empty list comes out as a value.
  await expect(firstValueFrom(question())).rejects.toThrow();
});

// Each row names the investor's lack, the service, its reply and the question. The replies do have
// a list, but its entries can't be used. For the portfolio, fund A has its 60 percent and fund B
// has a code but no share, so the whole portfolio is refused and not just B. For past prices, a
// dated entry with the value 0 counts as no price, just like an empty one.
it.each<[string, string, object, () => Observable<unknown>]>([
  [
    'accounts that could hold bonds',
    'ebonds/fetchSettlementAccount',
    { settlementAccountDetails: [{}] },
    () => TestBed.inject(BondAccounts).fetchSettlementAccount('1'),
  ],
  [
    'bonds',
    'ebonds/getBulkDetailsByCategory',
    { bulkProductDetails: [{}] },
    () => TestBed.inject(BondsApi).getBulkDetailsByCategory({}),
  ],
  [
    'bond orders',
    'ebonds/viewOrderList',
    { orderDetails: [{}] },
    () => TestBed.inject(BondOrdersApi).viewOrderList('1'),
  ],
  ['funds', 'mutualFundSearch/fundSearch', { funds: [{}] }, () => TestBed.inject(FundsApi).search({})],
  [
    'past prices of a fund',
    'mutualFund/retrieveCumulativeNetAssetValue',
    { values: [{}, { date: '2026-01-02', value: 0 }] },
    () =>
      TestBed.inject(FundsApi).getThisChartDetail(
        { fundCode: 'F', isinCode: 'I', fundCurrencyCode: 'EUR' },
        '2026-01-01',
      ),
  ],
  [
    'fund orders',
    'mutualFund/listOfOrders',
    { orderDetails: [{}] },
    () =>
      TestBed.inject(FundOrdersApi).mfListOfOrders({
        searchByMutualFundAccountId: '1',
        searchByOneTimeOrMonthly: 'ONE_TIME',
      }),
  ],
  [
    'the share of a fund in his portfolio',
    'portfoliobuy/recommendedPortfolio',
    { productListing: [{ fundCode: 'A', productAllocationPercentage: '60' }, { fundCode: 'B' }] },
    () =>
      TestBed.inject(MfpApiService).callRecommendationListApi({
        relationshipId: '1',
      } as FundRelationship),
  ],
  [
    'watchlists',
    'ebrokerage/getWatchLists',
    { marketIdList: [{}] },
    () => TestBed.inject(StockWatchlistsApi).getWatchLists(),
  ],
  [
    'accounts that pay for shares',
    'ebrokerage/getSecuBrokerageCurrencyCheckList',
    { currencyCodeList: [{ currencyCode: 'HKD', eligibleProductDetails: [{}] }] },
    () => TestBed.inject(SecuritiesAccounts).getForm(),
  ],
  [
    'accounts for deposits in two currencies',
    'premiumDeposits/eligibility',
    { relationshipDetails: [{ accountDetails: [{}] }] },
    () => TestBed.inject(BellquayDeposits).getEligibility(),
  ],
  [
    'shares in anything',
    'wealthAnalysis/customersPortfolio',
    { protfoiloList: [{}] },
    () => TestBed.inject(WealthAnalysisApi).getCustomersPortfolio('ASSET_CLASS'),
  ],
])('never takes entries that say nothing for an investor without %s', async (_, service, told, question) => {
  // Every row also gets relationship "1" with no stock markets, whether its question needs one or
  // not. The row's own reply comes last, so it would win if it were for the same service.
  startApp({
    services: {
      'ebrokerageAcctOpening/relationshipList': {
        relationshipList: [{ relationshipId: '1', stockMarketList: [] }],
      },
      [service]: told,
    },
  });
  // Stricter than the table above: the error has to be a CallFailure. A TypeError from reading a
  // field that is not there, or the EmptyError of a stream that ends without a value, would fail
  // the test.
  await expect(firstValueFrom(question())).rejects.toThrow(CallFailure);
});

// The replies say a little more from row to row, from nothing at all to a report without any
// content. All four have to end the same way, since none of them names a report that could be
// shown.
it.each([
  ['leaves out those that he has', {}],
  ['does not say whose they are, nor which', { relationshipKey: [{}] }],
  ['lists only whose they are', { relationshipKey: [{ relationshipNumbers: [{}] }] }],
  ['does not say which these are', { relationshipKey: [{ relationshipNumbers: [{}], reports: [{}] }] }],
])('leaves an investor the way to a new report where the bank %s', async (_, told) => {
  // The investor does have a fund relationship, so only the list of reports is in doubt.
  startApp({
    services: {
      'mutualFund/getRelationshipsAndAccounts': { mutualFundAccountRelationship: [{ relationshipId: '1' }] },
      'advisorReports/getFhwReportList': told,
    },
  });
  // Made with new instead of being injected, so it needs an injection context for any inject call
  // in its constructor or fields.
  const reports = TestBed.runInInjectionContext(() => new AdvisorReportFdm());
  // The list has to be fetched before the three questions below are asked, for they are about how
  // that went.
  await firstValueFrom(reports.getReportList());
  const shown = [reports.hasInvested(), reports.fhwListErr(), reports.isEmpty()];
  // In the order of the array above: he has invested, the list is in error, and it is not called
  // empty. An unreadable list must not look like one without reports.
  expect(await Promise.all(shown.map((one) => firstValueFrom(one)))).toEqual([true, true, false]);
});

// The last column is the number of accounts. One account without a date still gives 1, a date
// without accounts gives 0, and an empty reply gives undefined because there are no highlights at
// all.
it.each([
  ['which statement they are from', { accounts: [{ name: 'Savings' }] }, 1],
  ['what stood on the accounts', { latest: { statementDate: '2026-12-31' } }, 0],
  ['anything: there is no statement', {}, undefined],
])('shows what a statement says where the bank does not say %s', async (_, told, accounts) => {
  startApp({ services: { 'wealthStatements/highlights': told } });
  const shown = await firstValueFrom(TestBed.inject(WealthStatements).getHighlights('1'));
  // The optional chaining keeps two cases apart: 0 is a statement with an empty list of accounts,
  // undefined is no statement. toBe does not take one for the other.
  expect(shown?.accounts.length).toBe(accounts);
});

// One statement in the list opens the way to past statements, an empty list does not. The
// highlights are the same in both rows, so the list alone makes the difference.
it.each([
  [[{ statementId: 'S', statementDate: '2026-12-31' }], 'successEvent', false],
  [[], undefined, true],
])(
  'looks for statements in the list where the bank only says whose they are: %j',
  async (list, way, hasNone) => {
    // The highlights name the relationship but give neither a date nor accounts.
    startApp({
      services: {
        'wealthStatements/highlights': { relationShipId: '1', relationshipName: 'Solvane' },
        'eStatements/dates': { statements: list },
      },
    });
    const wealth = TestBed.runInInjectionContext(() => new WealthStatementsFdm());
    await firstValueFrom(wealth.getHighlights({ params: {} }));
    // True in both rows: it depends on the highlights, not on whether the list has statements.
    expect(await firstValueFrom(wealth.isUntold())).toBe(true);
    expect(await firstValueFrom(wealth.openWsPaststatements())).toBe(way);
    // Only the empty list allows the claim that there are none. Highlights that say too little are
    // not enough for it.
    expect(await firstValueFrom(wealth.hasNone())).toBe(hasNone);
  },
);
