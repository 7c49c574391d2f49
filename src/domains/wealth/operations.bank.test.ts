import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { switchMap } from 'rxjs';
import { expect, it } from 'vitest';
import { type Deed, signOnAt, tryDeed } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import type { UserId } from '#stand-ins/bank/books/people';
import { walletOf } from '#stand-ins/bank/books/wallets';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { WaitingTrades } from './currency-trading/waiting-trades';
import { WalletApi } from './shared/wallet-api';
import { WealthAnalysisApi } from './wealth-analysis/wealth-analysis-api';

/**
 * Set anew by each test before its deed runs. It is undefined while the table below is being
 * built.
 */
let customer: ReturnType<BankBeside['customer']>;

/**
 * Looks the service up at the moment of asking, when the test has already signed on.
 */
const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);
/**
 * Functions instead of values, since there is no customer yet when the module loads. Each call
 * looks into the books of the current test.
 */
const [debitCard, dollars] = [
  () => customer.books.debitCards[0]!,
  () => customer.books.accounts().find(({ name }) => name === 'US Dollar Account')!,
];

/**
 * The key becomes the name of the test, and `by` names the customer for a deed that the default
 * one does not suit.
 */
const deeds: Readonly<Record<string, Deed & { readonly by?: UserId }>> = {
  getZJQVVisibilityTags: {
    by: 'demo-private',
    ask: () => api(WealthAnalysisApi).getZJQVVisibilityTags(),
    told: { loggedInCustomer: { positiveTags: [{ tag: 'PRIVATE_RESEARCH' }] } },
  },
  multiCurrencyAccountEnrollment1: {
    // The answer lists RUB beside USD, while the wallet in the books is expected to hold the
    // dollar account alone.
    ask: () => api(WalletApi).multiCurrencyAccountEnrollment1(debitCard().id, [{ accountId: dollars().id }]),
    told: { enrollmentStatusFlag: true, accountDetails: [{ currencyCode: 'RUB' }, { currencyCode: 'USD' }] },
    changes: [() => [...walletOf(debitCard())], [expect.objectContaining({ name: 'US Dollar Account' })]],
  },
  getMultiCurrencyAccountEligibility: {
    ask: () => api(WalletApi).getMultiCurrencyAccountEligibility(),
    told: [{ cardEnrollmentStatus: 'NOT_ENROLLED', accountDetails: [{}, { currencyCode: 'USD' }] }],
  },
  multiCurrencyAccountDisEnrollment: {
    // The dollar account is put into the wallet first, directly in the books, so that there is an
    // enrolment to end. This has to happen inside `ask`, because the books exist only then.
    ask: () => {
      walletOf(debitCard()).add(dollars());
      return api(WalletApi).multiCurrencyAccountDisEnrollment(debitCard().id);
    },
    told: { enrollmentStatusFlag: false },
  },
  enrollSelectedCurrency: {
    // Beyond the flag in the answer, the books must show that a savings account in EUR is there
    // afterwards.
    ask: () => api(WalletApi).enrollSelectedCurrency(debitCard().id, 'EUR', debitCard().account.id),
    told: { accountDetails: { newAccountOpenedFlag: true } },
    changes: [() => customer.books.accounts('savings').some(({ currency }) => currency === 'EUR'), true],
  },
  getPriceAlertsdetails: {
    ask: () => api(WaitingTrades).getPriceAlertsdetails(),
    told: { userAlerts: [{ rateAlertStatus: 'ACTIVE' }, { rateAlertStatus: 'MATCHED' }] },
  },
  deleteAlert: {
    // Deletes every alert but the first and reads the list again, so the expectation is about what
    // is left: of one `ACTIVE` and one `MATCHED` alert only the `ACTIVE` one.
    ask: () =>
      api(WaitingTrades)
        .getPriceAlertsdetails()
        .pipe(
          switchMap(({ userAlerts = [] }) => api(WaitingTrades).deleteAlert(userAlerts.slice(1))),
          switchMap(() => api(WaitingTrades).getPriceAlertsdetails()),
        ),
    told: { userAlerts: [{ rateAlertStatus: 'ACTIVE' }] },
  },
  getViewOrderDetails: {
    ask: () => api(WaitingTrades).getViewOrderDetails(),
    told: { orders: [{ bidCurrencyCode: 'USD' }] },
  },
  cancelOrder: {
    // Cancels the first order found and expects the second reading to be empty, which holds
    // because the customer starts with a single order.
    ask: () =>
      api(WaitingTrades)
        .getViewOrderDetails()
        .pipe(
          switchMap(({ orders: [order] }) => api(WaitingTrades).cancelOrder(order!)),
          switchMap(() => api(WaitingTrades).getViewOrderDetails()),
        ),
    told: { orders: [] },
  },
};

// `by` is taken out of the entry here, so `tryDeed` receives the deed without it.
it.each(Object.entries(deeds))('%s', async (_, { by = 'demo-services', ...deed }) => {
  const bank = await signOnAt(await startBankBeside({ customer: by }), codeByMessage);
  customer = bank.customer(by);
  await tryDeed(deed);
});
