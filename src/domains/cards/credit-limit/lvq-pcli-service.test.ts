/*
 * Runs the service against canned answers of the bank, some of them errors, to see that an
 * application survives gaps in what the bank tells. The answers are keyed by call, and an Error in
 * place of an answer makes that call fail. Both begin and getAccountDetails are given only the id
 * of the card.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { session } from '#base/session';
import { sendTwice } from '#base/testing/sent-twice';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { isRaise } from './form';
import { LvqPCLIService } from './lvq-pcli-service';

it('takes an application for a higher limit also where the bank leaves out the present one and lists no occupations', async () => {
  startApp({
    services: {
      'pcli/applicationAdd': { applicationId: 'A-1' },
      'accountDetails/C-1': { creditCardAccount: {} },
      'pcli/natureOfBusiness': [],
      'pcli/occupations': new Error('NOT_AVAILABLE'),
    },
  });
  const { account, options } = await firstValueFrom(TestBed.inject(LvqPCLIService).begin('C-1'));
  expect(account).toMatchObject({ accountId: 'C-1', creditLimitAmount: undefined });
  // An empty list and a failed call end alike. The form then asks for neither, since listsIn skips
  // lists without choices.
  expect(options).toEqual({ NOB: [], OCC: [] });
  // With no present limit known, isRaise compares with 0, so any amount above that counts.
  expect([isRaise('1' as Decimal, undefined), isRaise('0' as Decimal, undefined)]).toEqual([true, false]);
});

it('raises the limit that the profile names where the bank will not say more of the card', async () => {
  startApp({ services: { 'accountDetails/C-1': new Error('NOT_AVAILABLE') } });
  const card = { cloakedAccountNo: 'C-1', accountName: 'Platinum Card', CreditLineAmount: '9,000' };
  const accountClusters = [{ catagoryCode: categories.cards, objAccountInfoTab: [card] }];
  TestBed.inject(AppStore)._setCustomerProfile({ accountClusters });
  const account = await firstValueFrom(TestBed.inject(LvqPCLIService).getAccountDetails('C-1'));
  // The comma of the profile's 9,000 must be gone, because isRaise hands the limit to Big, which
  // throws on grouped digits.
  expect(account).toMatchObject({ accountName: 'Platinum Card', creditLimitAmount: '9000' });
});

it('asks for the status where the bank has not answered an application, and takes its no for one', async () => {
  const services: Record<string, unknown> = {
    'pcli/applicationAdd': { applicationId: 'A-1' },
    'applicationStatus/A-1': { applicationStatus: 'NEW' },
    'accountDetails/C-1': { creditCardAccount: {} },
    'pcli/natureOfBusiness': [],
    'pcli/occupations': [],
    'applicationSubmission/A-1': new Error('TAKEN_ALREADY'),
  };
  startApp({ services });
  const service = TestBed.inject(LvqPCLIService);
  await firstValueFrom(service.begin('C-1'));
  // Changed only after begin, so that the application is opened as NEW and is found PENDING when
  // the status is asked for later.
  services['applicationStatus/A-1'] = { applicationStatus: 'PENDING' };
  const send = async () =>
    (await firstValueFrom(new Submission(session.scope).send(service.submission({}, '')))).kind;
  // The bank gives the same error both times. At first it is a plain refusal; after sendTwice it
  // counts as done, as the status shows that the application has arrived. Each call makes a new
  // Submission, so the difference does not come from one kept between them.
  expect(await send()).toBe('refused');
  sendTwice();
  expect(await send()).toBe('done');
});
