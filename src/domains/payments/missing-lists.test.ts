import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { PaymentsApi } from '#business/api/payments-api';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { ExternalDomestic } from './external-domestic/external-domestic-api';
import { MpDataService } from './money-puller/mp-data-service';
import { PayBillService } from './pay-bill/pay-bill-service';
import { TollwayDataService } from './pay-by-card/tollway-data-service';
import { LoanPayments } from './pay-loan/loans';
import { PayeesApi } from './payees/payees';

it.each<[string, () => Observable<unknown>]>([
  ['payees', () => TestBed.inject(PayBillService).getPayeeList()],
  ['payees to look up', () => TestBed.inject(PayeesApi).apiManagePayeeList().pipe(map(rsData))],
  ['payees that a card can pay', () => TestBed.inject(TollwayDataService).apiBillPaymentPayee()],
  ['merchants that a card can pay', () => TestBed.inject(TollwayDataService).apiTollwayAXSMerchantList()],
  ['companies that a card can pay', () => TestBed.inject(TollwayDataService).getMerchantDetails('X')],
  ['accounts for a transfer', () => TestBed.inject(ExternalDomestic).getAccounts().pipe(map(rsData))],
  ['accounts that money can be pulled to', () => TestBed.inject(MpDataService).getSourceAccountList('X')],
  ['loans', () => TestBed.inject(LoanPayments).getLoanAccounts().pipe(map(rsData))],
  ['banks', () => TestBed.inject(PaymentsApi).getBankList().pipe(map(rsData))],
])('never takes a yes without its list for a customer without %s', async (_, question) => {
  startApp();
  await expect(firstValueFrom(question())).rejects.toThrow();
});
