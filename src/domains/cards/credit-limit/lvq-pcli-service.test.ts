import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { startApp } from '#core/testing/screen';
import { isRaise } from './form';
import { LvqPCLIService } from './lvq-pcli-service';

it('takes an application for a higher limit also where the bank leaves out the present one', async () => {
  startApp({
    services: {
      'pcli/applicationAdd': { applicationId: 'A-1' },
      'accountDetails/C-1': { creditCardAccount: {} },
      'pcli/natureOfBusiness': [],
      'pcli/occupations': [],
    },
  });
  const { account } = await firstValueFrom(TestBed.inject(LvqPCLIService).begin('C-1'));
  expect(account).toMatchObject({ accountId: 'C-1', creditLimitAmount: undefined });
  expect([isRaise('1' as Decimal, undefined), isRaise('0' as Decimal, undefined)]).toEqual([true, false]);
});
