import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { Certificates } from './certificates';

it.each([
  ['unknown', 'navigateToCodEarlyBreakInput'],
  ['done', 'navigateToCodEarlyBreakConfirm'],
  ['done', undefined],
])('ends a withdrawal as %s where the bank leads on to %o', async (end, transID) => {
  const bank = startAppAt(await startBankBeside());
  const plan = TestBed.inject(Certificates).withdraw({
    ...{ status: 'success', fek: 'F', uuid: 'C', paidTo: '' },
    principalWithdrawalAmount: '100' as Decimal,
  });
  const reply = { status: 'success', errorCode: '0000', transID };
  expect(await endAfterNo(bank, 'codEarlyBreakInput', plan, reply)).toBe(end);
});
