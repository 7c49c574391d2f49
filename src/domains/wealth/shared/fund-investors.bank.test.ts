import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { Decimal } from '#base/money';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { fundAccountsOf } from '#stand-ins/bank/books/fund-orders';
import { FundInvestorsApi } from './fund-investors-api';
import { FundOrdersApi } from './fund-orders-api';
import type { ReviewedPurchase } from './fund-records';

/** Those whom the customer meets while the bank says no whenever it is asked about a fund account. */
async function investorsRefused(code: string, status: number) {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-wealth' }));
  const no = { rs: { success: false, errorData: { code } } };
  const answer: typeof fetch = (address, request) =>
    (address as string).includes('inquiryMutualFundsEligibility')
      ? Promise.resolve(Response.json(no, { status }))
      : bank.fetch(address, request);
  vi.stubGlobal('fetch', answer);
  return (await firstValueFrom(TestBed.inject(FundInvestorsApi).getInvestors())).relationships;
}

// NO_ORDERS gives the same result with status 200 and 400: the code decides, not the status.
it.each([
  ['NO_ORDERS', 200, false],
  ['NO_ORDERS', 400, false],
  ['ZJQVErr', 500, true],
])('knows accounts that take no orders by the code of the no (%s, %s)', async (code, status, isUnseen) => {
  const [investor] = await investorsRefused(code, status);
  expect(investor).toMatchObject({
    canOrder: { once: false, monthly: false },
    accounts: { once: [] },
    isUnseen,
  });
});

it('learns nothing of an account from a code that nobody knows', async () => {
  await expect(investorsRefused('SYSTEM_BUSY', 400)).rejects.toThrow('SYSTEM_BUSY');
});

it('has a result for a portfolio of which the bank could book nothing', async () => {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-wealth' }));
  const { books } = bank.customer('demo-wealth');
  const [account] = fundAccountsOf(books, books.relationships[0]);
  const productListing = [
    { fundCode: 'BALN', productAllocationPercentage: 60 },
    { fundCode: 'GLBD', productAllocationPercentage: 40 },
  ];
  const once = { accountId: account!.id, amount: '2000' as Decimal };
  // The productListing makes this a portfolio order for `buy`, which therefore calls
  // portfolioOrderConfirm.
  const reviewed = { controlFlowId: 'K-1', wish: { relationshipId: '1', once, productListing } };
  const plan = TestBed.inject(FundOrdersApi).buy(reviewed as unknown as ReviewedPurchase);
  const no = { rs: { success: false, errorData: { code: 'mutualFundOrderFailed' } } };
  // The refusal becomes a reply in which neither half is taken, so the plan finishes instead of
  // failing.
  expect(await endAfterNo(bank, 'portfolioOrderConfirm', plan, no)).toBe('done');
});
