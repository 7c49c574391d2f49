/*
 * Pins down what becomes of a reply in which a list is left out. The services must fail on it, so
 * that a gap isn't mistaken for a customer who has nothing. The providers must still come to an
 * outcome from which the customer can go on. The helpers at the end make providers and take the
 * steps that some flows need beforehand.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, type Observable, of, switchMap } from 'rxjs';
import { expect, it } from 'vitest';
import { Banks } from './shared/banks';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { AutopayFdm } from './autopay/provider';
import { ExternalDomestic } from './external-domestic/external-domestic-api';
import { ExternalDomesticFdm } from './external-domestic/provider';
import { MpDataService } from './money-puller/mp-data-service';
import { MoneyPullerPayersFdm } from './money-puller/payers-provider';
import { PayBillService } from './pay-bill/pay-bill-service';
import { TollwayFdm } from './pay-by-card/pages/recipient-provider';
import { PayByCardRoad } from './pay-by-card/pages/road';
import { TollwayDataService } from './pay-by-card/tollway-data-service';
import { LoanPayments } from './pay-loan/loans';
import { ManagePayeeFdm } from './payees/provider';
import { Me2meConsentFdm } from './transfer-requests/consent-provider';
import { PaymentFdm } from './transfers/provider';

// The questions are functions, so that nothing is injected before startApp has run within the
// test.
it.each<[string, () => Observable<unknown>]>([
  ['payees', () => TestBed.inject(PayBillService).getPayeeList()],
  ['payees that a card can pay', () => TestBed.inject(TollwayDataService).apiBillPaymentPayee()],
  ['merchants that a card can pay', () => TestBed.inject(TollwayDataService).apiTollwayAXSMerchantList()],
  ['companies that a card can pay', () => TestBed.inject(TollwayDataService).getMerchantDetails('X')],
  ['accounts for a transfer', () => TestBed.inject(ExternalDomestic).getAccounts()],
  ['accounts that money can be pulled to', () => TestBed.inject(MpDataService).getSourceAccountList()],
  ['loans', () => TestBed.inject(LoanPayments).getLoanAccounts()],
  ['banks', () => TestBed.inject(Banks).getBankList()],
])('never takes a yes without its list for a customer without %s', async (_, question) => {
  startApp();
  // Which error it is doesn't matter here, only that no value comes.
  await expect(firstValueFrom(question())).rejects.toThrow();
});

// The last column is the outcome by which the app goes on. Only "untold" is a word of this test,
// made up in askForPayees.
it.each<[string, () => Observable<unknown>, unknown]>([
  ['payees at other banks', () => providerOf(ExternalDomesticFdm).getListingPageData(), 'payees'],
  ['payees to look up', () => providerOf(ManagePayeeFdm).getPayeeList(), 'payees'],
  ['accounts that he pulls money from', () => providerOf(MoneyPullerPayersFdm).getPayerList(), 'PAYERS'],
  ['payees that a card can pay', () => payByCard(), 'payees'],
  ['payees for a transfer', () => askForPayees(), 'untold'],
  ['autopay', () => providerOf(AutopayFdm).loadInstructions(), 'list'],
  ['consents to other banks', () => askForConsents(), 'DL_ME2ME_CONSENT_PAGE100'],
])('leaves the customer the way to somebody new where the bank leaves out his %s', async (_, begin, page) => {
  // The accounts and banks that these flows also need are given, so that just the list in question
  // is missing from those replies.
  startApp({
    services: {
      'payments/getPayeeList': { sourceAccounts: [{ sourceAccountId: '1' }] },
      'payments/externalDomesticAccounts': { sourceAccounts: [{ accountId: '1' }] },
      'me2me/consents': {
        banks: [{ beneficiaryBankCodes: [{ beneficiaryBankCode: 'C1' }] }],
        accounts: [{ accountId: '1' }],
      },
    },
  });
  expect(await firstValueFrom(begin())).toBe(page);
});

// Here the list is there and empty, which is an answer: no loans. The reply has no accounts
// either, and that must not make it fail.
it('does without accounts where there is no loan to pay', async () => {
  startApp({ services: { 'payments/getLoanAccounts': { destinationSourceAcctCombinations: [] } } });
  const found = TestBed.inject(LoanPayments).getLoanAccounts();
  expect(await firstValueFrom(found)).toEqual({ loans: [] });
});

// Without a list of companies the outcome has to be "error", or the customer would believe that
// his company doesn't exist.
it('tells a search for companies that has failed from one that has found none', async () => {
  startApp();
  const found = providerOf(AutopayFdm).findMerchant({ payload: 'Gas' });
  expect(await firstValueFrom(found)).toBe('error');
});

/**
 * Angular lets fields call inject only within an injection context, so a bare "new" would throw.
 * It may stand below the tables, because their functions run only after the whole module has been
 * read.
 */
const providerOf = <Provider>(provider: new () => Provider) =>
  TestBed.runInInjectionContext(() => new provider());

/**
 * The same provider is asked both times, and the second question waits for the first answer, as it
 * is about what that has brought.
 */
function askForPayees() {
  const transfer = providerOf(PaymentFdm);
  return transfer
    .getPayeeList()
    .pipe(switchMap((page) => transfer.areUntold().pipe(map((are) => (are ? 'untold' : page)))));
}

/**
 * The profile gets a deposit account in the local currency before the check begins. The check may
 * answer at once with a string or later with an Observable, and both are made an Observable here.
 */
function askForConsents() {
  const own = { cloakedAccountNo: '1', currency: TestBed.inject(AppUtils).getLocalCurrency() };
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.deposits, objAccountInfoTab: [own] }],
  });
  const begun = providerOf(Me2meConsentFdm).checkFCY();
  return typeof begun === 'string' ? of(begun) : begun;
}

/**
 * The group and the purpose are set before the flow begins, as the customer would have chosen them
 * on earlier pages.
 */
function payByCard() {
  const group = { name: 'People', type: 'BAU', ifEpsco: false } as const;
  TestBed.inject(PayByCardRoad).set({ group, purpose: { value: 'RENT', name: 'Rent' } });
  const begun = providerOf(TollwayFdm).existingPayeeFlow();
  return typeof begun === 'string' ? of(begun) : begun;
}
