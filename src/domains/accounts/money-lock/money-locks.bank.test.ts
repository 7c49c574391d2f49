/*
 * Runs a lock request against a bank that says no, and checks which end the plan reports. What the
 * account looks like afterwards decides: unchanged money means refused, while money that is gone
 * or not mentioned leaves the end unknown.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { readDecimal } from '#base/money';
import { rsData } from '#core/calls/reply';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { MoneyLocks } from './money-locks';

it.each([
  ['refused', { availableAmount: '1,000.00' }],
  ['unknown', { availableAmount: '0.00', totalLockedAmount: '1,000.00' }],
  ['unknown', { totalLockedAmount: '1,000.00' }],
])(
  'has all the money of an account locked, and ends as %s where the bank now tells %o',
  async (end, told) => {
    // Read by `answer` at each request, so a later change alters what the bank tells from then on.
    let now: object = { availableAmount: '1,000.00' };
    const answer = () => {
      const holdDetails = [{ accountId: 'A-1', currencyCode: 'SGD', ...now }];
      return Promise.resolve(Response.json({ rs: { success: true, rsData: { holdDetails } } }));
    };
    const bank = startAppAt({ ...(await startBankBeside()), fetch: answer });
    const locks = TestBed.inject(MoneyLocks);
    const [account] = await firstValueFrom(locks.getHoldingAccounts().pipe(map(rsData)));
    // Must come after the first reading, so that `account` still holds the 1,000.00 from before.
    now = told;
    const plan = locks.updateHoldingAmount(account!, readDecimal('1000')!);
    expect(await endAfterNo(bank, 'updateHoldingAmount', plan)).toBe(end);
  },
);
