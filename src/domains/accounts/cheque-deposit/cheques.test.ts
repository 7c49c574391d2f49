import { TestBed } from '@angular/core/testing';
import { lastValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { rsData } from '#core/calls/reply';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { accountsForCheques, checkAgainstLimits, McdService } from './cheques';

it('offers no account that sleeps, and each that may take cheques', () => {
  const savings = { cloakedAccountNo: '1', productType: 'SAVINGS', currency: 'SGD' };
  const asleep = { ...savings, cloakedAccountNo: '2', productAccountStatusCode: 'DORMANT' };
  const accountClusters = [{ catagoryCode: categories.deposits, objAccountInfoTab: [savings, asleep] }];
  expect(accountsForCheques({ businessPrimaryCurrency: 'SGD', accountClusters }, 'HKD')).toEqual([savings]);
  expect(accountsForCheques({ accountClusters }, 'SGD')).toEqual([savings]);
  const untold = { cloakedAccountNo: '3' };
  const clusters = [{ catagoryCode: categories.deposits, objAccountInfoTab: [untold] }];
  expect(accountsForCheques({ accountClusters: clusters }, 'SGD')).toEqual([untold]);
});

it.each([
  ['200000', undefined, 'NOT_EXCEEDED'],
  ['200000.01', undefined, 'LIMIT_EXCEEDED'],
  ['0.01', '0.00', 'ROLLING_LIMIT_EXCEEDED'],
  ['6000', '5000', 'ROLLING_LIMIT_EXCEEDED'],
  ['300000', '300000', 'NOT_EXCEEDED'],
])('%s with %s left in all: %s', (amount, aggregate, outcome) => {
  const limits = { perDay: '200000' as Decimal, aggregate: aggregate as Decimal | undefined };
  expect(checkAgainstLimits(amount as Decimal, limits)).toBe(outcome);
});

const listed = { accountId: 'A', depositAmount: '100.00', depositDate: today() };

it.each([
  ['has it in no list', [{ ...listed, accountId: 'B' }], 0, 'OVER_LIMIT'],
  // The browser may have sent it twice by itself: then it was the cheque that has used up the limit.
  ['lists it', [listed], 0, ''],
  ['counts it for the next day', [{ ...listed, depositDate: addDays(today(), 1) }], 0, ''],
  ['lists only another one like it', [listed], 1, 'OVER_LIMIT'],
  ['sends no list', undefined, 0, ''],
])('hears of a cheque that was not deposited: the bank %s', async (_, deposits, countBefore, customCode) => {
  startApp({
    services: {
      'checkDeposit/submitCheckDeposit': new Error('OVER_LIMIT'),
      'checkDeposit/getCheckDepositHistory': { deposits },
    },
  });
  const pictures = { frontImage: 'F', rearImage: 'R', depositToken: 'T' };
  const cheque = { accountId: 'A', depositAmount: '100' as Decimal };
  const answer = lastValueFrom(TestBed.inject(McdService).submit(pictures, cheque, countBefore));
  await expect(answer).rejects.toMatchObject({ customCode });
});

it('takes a cheque for one that may have gone in where the customer tries it again after a lost answer', async () => {
  const services: Record<string, unknown> = {
    'checkDeposit/submitCheckDeposit': new Error('NO_OPEN_ORDER'),
    'checkDeposit/getCheckDepositHistory': { deposits: [] },
  };
  startApp({ services });
  const service = TestBed.inject(McdService);
  const cheque = {
    accountId: 'A',
    depositAmount: '100' as Decimal,
    accountType: 'DEPOSIT',
    depositToken: 'T',
  };
  const announce = () => lastValueFrom(service.newDepositAPICall(cheque).pipe(map(rsData)));
  const pictures = { frontImage: 'F', rearImage: 'R', depositToken: 'T' };
  const submit = async () =>
    lastValueFrom(service.submit(pictures, cheque, (await announce()).countBefore)).catch(() => undefined);
  await submit();
  services['checkDeposit/getCheckDepositHistory'] = { deposits: [listed] };
  expect(await announce()).toEqual({ countBefore: 0 });
  services['checkDeposit/submitCheckDeposit'] = {};
  await submit();
  expect(await announce()).toEqual({ countBefore: 1 });
});
