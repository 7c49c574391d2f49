import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom, type Observable, of, throwError, toArray } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { LumoraPages } from '#core/app/lumora-pages';
import { CallFailure } from '#core/calls/failure';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { LumoraController } from '#lumora/providers/lumora-controller';
import { AdvStore } from '#lumora/stores/adv-store';
import { LoansApi } from './loans-api';
import { groupSubAccounts, ProfileApi } from './profile-api';
import { SecurityApi } from './security-api';

const all = <Value>(values: Observable<Value>) => lastValueFrom(values.pipe(toArray()));

describe('the profile', () => {
  it('tells of every change, and lets nobody lose the rest of it', () => {
    const api = TestBed.inject(ProfileApi);
    const heard: unknown[] = [];
    api.getCustomerProfile().subscribe((profile) => heard.push(profile));
    expect(heard).toEqual([]);
    TestBed.inject(AppStore)._setCustomerProfile({ customerID: '7', gwenrollstatus: 'N' });
    api.syncAllCustomerProfile({ gwenrollstatus: 'Y' });
    TestBed.inject(LumoraPages).refreshes.next({ refreshKey: 'ClearLoanEligibility', payload: {} });
    expect(heard).toEqual([{ customerID: '7', gwenrollstatus: 'Y' }]);
  });

  it('has its accounts of one product by relationship', () => {
    const account = (cloakedAccountNo: string, cloakedRelNo: string, productType = 'FUND') => ({
      cloakedAccountNo,
      cloakedRelNo,
      productType,
    });
    const [first, other, joint, last] = [
      account('1', 'own'),
      account('2', 'own', 'STOCK'),
      account('3', 'joint'),
      account('4', 'own'),
    ] as const;
    expect(groupSubAccounts([first, other, joint, last], 'FUND')).toEqual([
      { cloakedAccountNo: '1', cloakedRelNo: 'own', subAccounts: [first, last] },
      { cloakedAccountNo: '3', cloakedRelNo: 'joint', subAccounts: [joint] },
    ]);
  });
});

describe('what the customer can borrow', () => {
  it('is asked anew after a lost answer and after a booking, not after a refusal', async () => {
    const profile = { loanEligibilityDetails: [{ accountId: '1' }] };
    const post = vi
      .spyOn(TestBed.inject(LumoraController), 'post')
      .mockReturnValueOnce(throwError(() => new CallFailure(null, '')))
      .mockReturnValueOnce(of({ rs: { success: false, errorData: { code: 'NONE' } } }))
      .mockReturnValue(of({ rs: { success: true, rsData: profile } }));
    const api = TestBed.inject(LoansApi);
    const ask = () => firstValueFrom(api.getEligibility());
    expect([await ask(), await ask(), await ask()]).toEqual([null, null, null]);
    expect(post).toHaveBeenCalledTimes(2);
    api.refreshLoansApi();
    expect([await ask(), await ask()]).toEqual([profile, profile]);
    TestBed.inject(LumoraPages).refreshes.next({ refreshKey: 'ClearLoanEligibility', payload: {} });
    await ask();
    expect(post).toHaveBeenCalledTimes(4);
  });

  it.each([
    [undefined, []],
    [{ txnRefreshRequired: false, uvroRefreshRequired: false }, ['loanEligibility']],
    [
      { statementRefreshRequired: false, txnRefreshRequired: false },
      ['payLaterEligibility', 'txnJournal:1', 'statements'],
    ],
  ])('outlasts a booking that has changed %j', async (required, expected) => {
    const cache = TestBed.inject(AdvStore);
    const kept = (answer: string) =>
      Promise.all(
        [
          'payLaterEligibility',
          'txnJournal:1',
          'statements',
          'loanEligibility',
          'balanceTransferEligibility',
        ].map(async (key) => [key, await firstValueFrom(cache.cachedObservable(key, () => of(answer)))]),
      );
    await kept('old');
    TestBed.inject(LoansApi).refreshLoansApi(required);
    expect((await kept('new')).filter(([, answer]) => answer === 'old').map(([key]) => key)).toEqual(
      expected,
    );
  });
});

describe('before a protected deed', () => {
  it.each([
    ['a passed step-up', of(true), [true]],
    ['one that was left', of(false), []],
    ['a refused one', throwError(() => new CallFailure(200, '')), []],
  ])('%s lets the caller go on, or says nothing', async (_, end, values) => {
    vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(end);
    const passed = TestBed.inject(SecurityApi).performInterdiction('authentication', 'AddApplePay');
    expect(await all(passed)).toEqual(values);
  });

  const event = { eventType: 'ACTIVATE_CARD', userDefinedEventType: 'WJQ_CARD_APPLEPAY' };

  it.each([
    [true, { name: 'fraudAnalysis/transmit', body: event }],
    [false, { name: 'fraudAnalysis/inquire', body: { FraudAnalysisInquiryRequest: event } }],
  ])('the bank looks at it in the way of the market', async (isVqzrtTransmit, call) => {
    const { calls } = startApp();
    const functionsEligible = { applepayDC: { isVqzrtTransmit } };
    TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ functionsEligible }));
    await all(TestBed.inject(SecurityApi).analyse(event));
    expect(calls).toEqual([call]);
  });
});
