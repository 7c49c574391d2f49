/*
 * Checks the rules of scan and pay without drawing a screen. The first tests call the pure
 * functions of the code module with small variations of one code and one choice, or with raw
 * replies as the bank would send them. The last one runs the real service against a mocked bridge
 * to see for whom the feature counts as switched on.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { Decimal, UnreadAmount } from '#base/money';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { availableText, canPay, type Choice, codeIn, type ScannedCode, totalOf, zero } from './code';
import { ScanPayService } from './scan-pay-service';

const money = (figure: string) => figure as Decimal;
/**
 * The first source holds exactly 100.30, which the choice below uses up to the last cent.
 */
const code: ScannedCode = {
  merchantName: 'Corner Cafe',
  merchantCode: 'M-1',
  currencyCode: 'RUB',
  isPropmaPaySetup: false,
  sources: [
    { srcuuid: 'a', accountName: 'Platinum', accountNumber: '••1', available: money('100.30') },
    { srcuuid: 'b', accountName: 'Savings', accountNumber: '••2', available: money('5000') },
  ],
  purposes: ['Food'],
  tipReadOnly: false,
  tipMinLength: 1,
  fields: [],
};
const choice: Choice = {
  amount: money('100.10'),
  tip: money('0.20'),
  selectedCard: 0,
  selctedPurposeValue: 'Food',
};

it('lets pay what is said and available, the tip included', () => {
  expect(totalOf(choice)).toBe('100.3');
  // Each case changes only what it names, so a false verdict can be traced to that one change.
  const verdict = (change: Partial<Choice>, other: Partial<ScannedCode> = {}) =>
    canPay({ ...code, ...other }, { ...choice, ...change });
  expect(verdict({})).toBe(true);
  // 100.10 and 0.21 make 100.31, one cent more than the first source has. The next case pays the
  // same from the second, which has 5000.
  expect(verdict({ tip: money('0.21') })).toBe(false);
  expect(verdict({ tip: money('0.21'), selectedCard: 1 })).toBe(true);
  expect(verdict({ selectedCard: 2 })).toBe(false);
  expect(verdict({ amount: undefined })).toBe(false);
  expect(verdict({ amount: money('0.00') })).toBe(false);
  expect(verdict({ selctedPurposeValue: '' })).toBe(false);
  expect(verdict({ selctedPurposeValue: '' }, { purposes: [] })).toBe(true);
  // The length is counted in characters of the tip: "5" has one where two are wanted.
  expect(verdict({ tip: money('5') }, { tipMinLength: 2 })).toBe(false);
});

it("takes a card's credit for what is left on it, and an account's balance where a person is paid", () => {
  // The reply's type keeps unread amounts apart from plain text, hence the cast through unknown.
  const given = (text: string) => text as unknown as UnreadAmount;
  const account = [
    {
      accountId: '1',
      balance: given('50'),
      balanceTitle: 'On deposit',
      avaliableCredit: given('281,569.80'),
    },
  ];
  // One account is read both ways. The credit loses its comma but keeps its last zero, and has no
  // title; the balance is followed by its title.
  const shown = (isPropmaPaySetup: boolean) =>
    codeIn({ isPropmaPaySetup, srcList: [{ account }] }).sources.map((one) =>
      availableText(one, (amount = zero) => amount),
    );
  expect([shown(false), shown(true)]).toEqual([['281569.80'], ['50 On deposit']]);
});

it.each([
  ['0.00', undefined],
  ['12.50', '12.50'],
])('leaves the amount to the customer where the code has none: %s', (amount, asked) => {
  // An empty list of sources is accepted and gives none, unlike a missing list, which throws in
  // the test after next.
  expect(codeIn({ amount: amount as unknown as UnreadAmount, srcList: [] }).amount).toBe(asked);
});

it.each<[string, Parameters<typeof codeIn>[0]]>([
  ['leaves them out', {}],
  ['leaves out the accounts of the first list', { srcList: [{}] }],
  ['names none of them', { srcList: [{ account: [{ accountName: 'Gold' }] }] }],
])('never says that nothing of his can pay where the bank %s', (_, told) => {
  // An error is wanted rather than an empty list, which would read as if the customer had nothing
  // to pay with.
  expect(() => codeIn(told)).toThrow();
});

it('pays from what the bank names by its number alone', () => {
  const account = [{ accountName: 'Gold', accountNumber: '5566' }, { accountName: 'Nobody can name it' }];
  // The number serves as the id, and the mask is joined to it by a no-break space. The second
  // account has neither id nor number and is dropped, as the match also fixes the length of the
  // list.
  expect(codeIn({ srcList: [{ account }] }, '••').sources).toMatchObject([
    { srcuuid: '5566', accountName: 'Gold', accountNumber: '••\u00a05566' },
  ]);
});

const kept = (custName: string) => of({ token: 'T', custName, deviceId: 'D', deviceStartTime: '1' });

it.each<[string, boolean, Observable<never> | ReturnType<typeof kept>]>([
  ['his own', true, kept('robin')],
  ["another customer's", false, kept('kim')],
  ["nobody's", false, throwError(() => 'nothing is saved')],
])('is on for a phone that is %s: %s', async (_, isOn, info) => {
  // The signed-on customer is robin in every case; only the name kept in the phone differs. Where
  // nothing is saved the bridge fails, and the service has to answer false instead of passing the
  // error on.
  startApp();
  const store = TestBed.inject(AppStore);
  store._setGlobalConfig(makeGlobalConfig({ globalConfig: { isThick: true } }));
  store._setCustomerProfile({ activeUserId: 'robin' });
  vi.spyOn(TestBed.inject(BridgeService), 'r47getScanPayInfo').mockReturnValue(info);
  expect(await firstValueFrom(TestBed.inject(ScanPayService).getIsScanPayActivated())).toBe(isOn);
});
