/*
 * Checks that a payee who passes when chosen can still be stopped at the next step, if the bank
 * has come to suspect him by then.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { FpsTransferFdm } from './transfer-provider';

it('warns of fraud where the bank has heard of it only since the payee was chosen', async () => {
  // The two answers differ on purpose: the list says nothing of suspicion, the later lookup does.
  startApp({
    services: {
      'payments/fpsPayeeList': {
        sourceAccounts: [{ sourceAccountId: 'daily' }],
        payeeAccounts: [{ regType: 'fpsIdentifier', regNo: '1802044', accountName: 'Swift Prize Claims' }],
      },
      'payments/fpsProxyDetails': { isSuspicious: true },
    },
  });
  // The provider calls `inject` in its fields, so it can only be made inside an injection context.
  const pay = TestBed.runInInjectionContext(() => new FpsTransferFdm());
  // Must finish first, since the destinations come from what it loads.
  await firstValueFrom(pay.getPayeeList());
  const [payee] = await firstValueFrom(pay.destinations());
  expect(payee && pay.payeeAccountData2(payee)).toBe('payee');
  expect(await firstValueFrom(pay.next())).toBe('suspicious');
});
