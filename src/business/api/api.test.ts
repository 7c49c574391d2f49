/*
 * Runs the profile, family and loans services out of Angular's injector. Where a bank answer is
 * needed, a spy on `call` or a request handed in gives it. Whether something was kept shows in how
 * often the spy was called, or in a second round still getting the first round's answer.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { type DataRefresh, LumoraPages } from '#core/app/lumora-pages';
import { BankService } from '#core/calls/bank-service';
import { CallFailure, refusal } from '#core/calls/failure';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { FamilyApi } from './family-api';
import { type BorrowingData, LoansApi } from './loans-api';
import { ProfileApi } from './profile-api';

describe('the profile', () => {
  it('tells of every change, and lets nobody lose the rest of it', () => {
    const api = TestBed.inject(ProfileApi);
    const heard: unknown[] = [];
    api.getCustomerProfile().subscribe((profile) => heard.push(profile));
    expect(heard).toEqual([]);
    TestBed.inject(AppStore)._setCustomerProfile({ customerID: '7', gwenrollstatus: 'N' });
    // Names only `gwenrollstatus`, yet `customerID` must still be heard. The three steps together
    // may add just one entry.
    api.syncAllCustomerProfile({ gwenrollstatus: 'Y' });
    TestBed.inject(LumoraPages).refreshes.next({ refreshKey: 'ClearLoanEligibility', payload: {} });
    expect(heard).toEqual([{ customerID: '7', gwenrollstatus: 'Y' }]);
  });
});

it.each([
  [{}, undefined],
  [{ childDebitCardId: 'c1' }, 'c1'],
])(
  "finds a child's card, and what the parent has settled, where the bank tells %j of it",
  async (card, id) => {
    const childList = { childDetails: [{ childCustomerId: '7', ...card }] };
    // Has to come before `FamilyApi` is injected: `ApiBase` binds `call` when it is built, and
    // would go on using the real one.
    vi.spyOn(TestBed.inject(BankService), 'call').mockImplementation((name: string) =>
      of(name === 'myFamily/childList' ? childList : {}),
    );
    const api = TestBed.inject(FamilyApi);
    const ask = async () => (await firstValueFrom(api.getChildList())).childDetails[0]!;
    const child = await ask();
    expect(child.childDebitCard?.childDebitCardId).toBe(id);
    await firstValueFrom(api.parentalToggleUpd(child, true));
    // The list never tells the flag, so the second one comes from what `parentalToggleUpd`
    // remembered. The child read earlier is an object of its own and stays undefined.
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
    // Asked one after another: the lost answer isn't kept, so the second ask calls again; its
    // refusal is kept, so the third makes no call. That leaves 2 calls.
    expect([await ask(), await ask(), await ask()]).toEqual([null, null, null]);
    expect(call).toHaveBeenCalledTimes(2);
    api.refreshLoansApi();
    expect([await ask(), await ask()]).toEqual([profile, profile]);
    // The booking led to call 3, which served two asks; this refresh leads to call 4.
    TestBed.inject(LumoraPages).refreshes.next({ refreshKey: 'ClearLoanEligibility', payload: {} });
    await ask();
    expect(call).toHaveBeenCalledTimes(4);
  });

  const all: readonly BorrowingData[] = ['repaymentSchedules', 'txnJournal', 'loanEligibility'];
  // Gives back a function, so that the injector is used while a test runs and not while the table
  // is built.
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
    // The request counts only where nothing is kept, so 'old' in the second round means that the
    // first answer survived.
    const ask = (answer: string) =>
      Promise.all(all.map((data) => firstValueFrom(loans.kept(data, 'card', () => of(answer)))));
    await ask('old');
    happen();
    const answers = await ask('new');
    // Keeps the order of `all`, which the expected lists must follow: 'old', 'old', 'new' gives
    // the first two names.
    expect(all.filter((_data, place) => answers[place] === 'old')).toEqual(expected);
  });
});
