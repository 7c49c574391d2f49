// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import type { ServiceCall } from '#stand-ins/bank/answer';
import { ownBank } from '#stand-ins/bank/books/banks';
import { openCustomers } from '#stand-ins/bank/books/customers';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { usualMarket } from '#stand-ins/bank/markets';
import { payLaterCard } from './pay-later-card';

afterEach(() => {
  // The last test replaces the clock, which would otherwise stay replaced for a test added after
  // it.
  vi.useRealTimers();
});

const customer = openCustomers(usualMarket).find(({ userId }) => userId === 'demo-later');

/**
 * Nothing but customer and body is filled in; the cast hides that the other parts of a call are
 * absent.
 */
const ask = (service: 'pennyTransfer' | 'verifyTransactionToken', body: object) =>
  payLaterCard.services?.[`bnplServicing/${service}` as const]?.({ customer, body } as ServiceCall);

const elsewhere = { bankName: 'Fernhill Bank', bankBranchNumber: '204410', accountNumber: '40817745' };

const connect = (directDebitAccount: object = elsewhere) =>
  ask('pennyTransfer', {
    accountId: customer?.books.accounts('payLater')[0]?.id,
    directDebitAccount,
  }) as { readonly controlFlowId: string };

// Each row fails on one condition alone: an account in use but in another currency, then one in
// the right currency but out of use.
it.each([
  ['USD', 'active'],
  [usualMarket.currency, 'dormant'],
] as const)('collects from no account here in %s that is %s', (currency, status) => {
  const own = customer?.books.openAccount({ kind: 'savings', name: 'Savings', currency, status });
  const { name: bankName, branch: bankBranchNumber } = ownBank;
  const debit = { bankName, bankBranchNumber, accountNumber: own?.number };
  expect(() => connect(debit)).toThrow(expect.objectContaining({ code: 'UNFIT_ACCOUNT' }));
});

it('lets a customer try three accounts a day, beside those that he connects', () => {
  // Four are connected, one more than the daily limit, without using it up.
  for (let time = 0; time < 4; time++)
    ask('verifyTransactionToken', { ...connect(), transactionAuthenticationToken: codeByMessage });
  // These three stay unconfirmed and fill the limit, so the next one is refused.
  for (let time = 0; time < 3; time++) connect();
  expect(connect).toThrow(expect.objectContaining({ code: 'maximumAttemptsLimitExceeded' }));
  // 86,400,000 milliseconds are one day. Only Date is replaced, so timers go on as usual.
  vi.useFakeTimers({ now: Date.now() + 86_400_000, toFake: ['Date'] });
  expect(connect).not.toThrow();
});
