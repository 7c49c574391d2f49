import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom, type Observable, of, throwError, toArray } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { type DataRefresh, LumoraPages } from '#core/app/lumora-pages';
import { CallFailure, refusal } from '#core/calls/failure';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { BankService } from '#core/calls/bank-service';
import { CardsApi } from './cards-api';
import { FamilyApi } from './family-api';
import { type BorrowingData, LoansApi } from './loans-api';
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

it.each([
  [{}, undefined],
  [{ childDebitCardId: 'c1' }, 'c1'],
])(
  "finds a child's card, and what the parent has settled, where the bank tells %j of it",
  async (card, id) => {
    const childList = { childDetails: [{ childCustomerId: '7', ...card }] };
    vi.spyOn(TestBed.inject(BankService), 'call').mockImplementation((name: string) =>
      of(name === 'myFamily/childList' ? childList : {}),
    );
    const api = TestBed.inject(FamilyApi);
    const ask = async () => (await firstValueFrom(api.getChildList())).childDetails[0]!;
    const child = await ask();
    expect(child.childDebitCard?.childDebitCardId).toBe(id);
    await firstValueFrom(api.parentalToggleUpd(child, true));
    expect([child, await ask()].map((one) => one.parentChildToggleFlag)).toEqual([undefined, true]);
  },
);

describe('what the customer can borrow', () => {
  it('is asked anew after a lost answer and after a booking, not after a refusal', async () => {
    const profile = { loanEligibilityDetails: [{ accountId: '1' }] };
    const call = vi
      .spyOn(TestBed.inject(BankService), 'call')
      .mockReturnValueOnce(throwError(() => new CallFailure(null, '')))
      .mockReturnValueOnce(throwError(() => refusal({ code: 'NONE' })))
      .mockReturnValue(of(profile));
    const api = TestBed.inject(LoansApi);
    const ask = () => firstValueFrom(api.getEligibility());
    expect([await ask(), await ask(), await ask()]).toEqual([null, null, null]);
    expect(call).toHaveBeenCalledTimes(2);
    api.refreshLoansApi();
    expect([await ask(), await ask()]).toEqual([profile, profile]);
    TestBed.inject(LumoraPages).refreshes.next({ refreshKey: 'ClearLoanEligibility', payload: {} });
    await ask();
    expect(call).toHaveBeenCalledTimes(4);
  });

  const all: readonly BorrowingData[] = ['repaymentSchedules', 'txnJournal', 'loanEligibility'];
  const refresh = (news: DataRefresh) => () => TestBed.inject(LumoraPages).refreshes.next(news);

  it.each<[string, () => void, readonly string[]]>([
    ['a booking', () => TestBed.inject(LoansApi).refreshLoansApi(), []],
    [
      "an application in the container's screens",
      refresh({ refreshKey: 'ClearLoanEligibility', payload: {} }),
      ['repaymentSchedules', 'txnJournal'],
    ],
    [
      'instalments that were agreed on there',
      refresh({ refreshKey: 'EPPSuccessDataRefresh', payload: { clearDataReq: false } }),
      [],
    ],
  ])('after %s the bank is asked anew for all that it has changed', async (_, happen, expected) => {
    startApp();
    const loans = TestBed.inject(LoansApi);
    const ask = (answer: string) =>
      Promise.all(all.map((data) => firstValueFrom(loans.kept(data, 'card', () => of(answer)))));
    await ask('old');
    happen();
    const answers = await ask('new');
    expect(all.filter((_data, place) => answers[place] === 'old')).toEqual(expected);
  });
});

describe('before a protected deed', () => {
  it.each([
    ['a passed step-up', of(true), [true]],
    ['one that was left', of(false), []],
    ['one that could not begin', throwError(() => 'fault'), 'fault'],
  ])('%s lets the caller go on, says nothing or fails', async (_, end, outcome) => {
    vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(end);
    const passed = TestBed.inject(SecurityApi).performInterdiction('authentication', 'AddApplePay');
    expect(await all(passed).catch((error: unknown) => error)).toEqual(outcome);
  });

  const event = { eventType: 'ACTIVATE_CARD', userDefinedEventType: 'WJQ_CARD_APPLEPAY' };

  it.each([
    [true, { name: 'fraudAnalysis/transmit', body: event }],
    [false, { name: 'fraudAnalysis/inquire', body: { FraudAnalysisInquiryRequest: event } }],
  ])('the bank looks at it in the way of the market', async (isVqzrtTransmit, call) => {
    const { calls } = startApp();
    const lumora = { functionsEligible: { applepayDC: { isVqzrtTransmit } } };
    TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora }));
    await all(TestBed.inject(SecurityApi).analyse(event));
    expect(calls).toEqual([call]);
  });
});

it('knows that a card trusts nobody by a shop without a name', async () => {
  const cardDetails = [{ merchantDetails: [{}] }];
  vi.spyOn(TestBed.inject(BankService), 'call').mockReturnValue(of({ cardDetails }));
  const reply = await firstValueFrom(TestBed.inject(CardsApi).getInquiryMerchanttDetails('1'));
  expect(reply).toEqual([]);
});
