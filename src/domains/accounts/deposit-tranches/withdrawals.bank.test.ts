/*
 * Checks how Certificates reads the bank's answer to a withdrawal and to its review. What counts
 * in both is transID, the step the bank leads on to. The first test runs against a bank started
 * beside it, the second against fixed replies.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startApp } from '#core/testing/screen';
import { startBankBeside } from '#stand-ins/bank/beside';
import { Certificates } from './certificates';

// Status and error code are the same in all three rows, so transID alone makes the difference.
// Being led back to the input leaves the end unknown; the confirmation, or no step at all, counts
// as done.
it.each([
  ['unknown', 'navigateToCodEarlyBreakInput'],
  ['done', 'navigateToCodEarlyBreakConfirm'],
  ['done', undefined],
])('ends a withdrawal as %s where the bank leads on to %o', async (end, transID) => {
  const bank = startAppAt(await startBankBeside());
  const plan = TestBed.inject(Certificates).withdraw({
    status: 'success',
    fek: 'F',
    uuid: 'C',
    paidTo: '',
    principalWithdrawalAmount: '100' as Decimal,
  });
  const reply = { status: 'success', errorCode: '0000', transID };
  expect(await endAfterNo(bank, 'codEarlyBreakInput', plan, reply)).toBe(end);
});

it('reviews no withdrawal where the bank leads back to the amount, and says why', async () => {
  const errorMsg = 'Too little would be left.';
  // The error code is the one that goes with success above, yet the review must fail and hand on
  // the bank's message.
  const reply = { transID: 'navigateToCodEarlyBreakInput', errorCode: '0000', errorMsg };
  startApp({
    services: {
      'certificateOfDeposit/codListDisplayScreen': { fek: 'F', codAccountInfo: [] },
      'certificateOfDeposit/codEarlyBreakInput': reply,
    },
  });
  const certificate = { uuid: 'C', accountName: '', accountNo: '' };
  const review = TestBed.inject(Certificates).reviewWithdrawal(certificate, '100' as Decimal);
  await expect(firstValueFrom(review)).rejects.toMatchObject({ errorMsg });
});
