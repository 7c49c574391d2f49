import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { AdvisorReportFdm } from './advisor-reports/provider';
import { CertificateDepositApiService } from './certificates-of-deposit/certificate-api';
import { CurrencyTrades } from './currency-trading/currency-trades';
import { WealthDashboardService } from './dashboard/wealth-dashboard-service';
import { EbondsApiService } from './shared/ebonds-api';
import { MutualFundApiService } from './shared/mutual-fund-api';
import { RiskSummaries } from './shared/risk-summaries';
import { StockAccountsApi } from './shared/stock-accounts-api';

it.each<[string, () => Observable<unknown>]>([
  // He would be led to the opening of one.
  [
    'accounts for shares',
    () => TestBed.inject(StockAccountsApi).getBrokerageEquitySettlementAccounts().pipe(map(rsData)),
  ],
  ['accounts for currencies', () => TestBed.inject(CurrencyTrades).getTradingTerms().pipe(map(rsData))],
  [
    'accounts that pay for bonds',
    () => TestBed.inject(EbondsApiService).getSettlementAccounts().pipe(map(rsData)),
  ],
  ['relationships', () => TestBed.inject(MutualFundApiService).getRelationships().pipe(map(rsData))],
  ['risk profiles', () => TestBed.inject(RiskSummaries).getInvRiskProfileSummary().pipe(map(rsData))],
  ['holdings', () => TestBed.inject(WealthDashboardService).holdings('1', 'ALL')],
  ['certificates', () => TestBed.inject(CertificateDepositApiService).getExsitHoldingList('1')],
])('never takes a yes without its list for an investor without %s', async (_, question) => {
  startApp();
  await expect(firstValueFrom(question())).rejects.toThrow();
});

it('leaves an investor the way to a new report where the bank leaves out those that he has', async () => {
  startApp({
    services: {
      'mutualFund/getRelationshipsAndAccounts': { mutualFundAccountRelationship: [{ relationshipId: '1' }] },
    },
  });
  const reports = TestBed.runInInjectionContext(() => new AdvisorReportFdm());
  await firstValueFrom(reports.getReportList());
  const shown = [reports.hasInvested(), reports.fhwListErr(), reports.isEmpty()];
  expect(await Promise.all(shown.map((one) => firstValueFrom(one)))).toEqual([true, true, false]);
});
