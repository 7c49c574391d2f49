/*
 * Checks paying a card from the plain rules up to a whole payment. The first cases call the
 * functions for amounts, limits, field lengths and purposes directly, and feed eligibilityIn with
 * replies and profiles as literals. Two later ones start the app, set a customer profile and
 * replace AppController's call by a fixed reply, so the service, the readers and the provider run
 * together without a bank.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { Decimal } from '#base/money';
import { accountLabel } from '#base/text';
import { AppController } from '#core/calls/app-controller';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import {
  amountsFor,
  balanceOf,
  cardLabel,
  exceeds,
  lengthWithThousands,
  type PayableCard,
  type SourceAccount,
} from './accounts';
import { CardPaymentApiService } from './card-payment-api-service';
import { PayCardFdm } from './provider';
import { isSaid, type Purpose } from './purposes';
import { eligibilityIn, sourcesIn } from './readers';

/**
 * Each case below changes this card. Its minimum of 0.00 is not positive, so 'minimum' is never
 * among the expected kinds.
 */
const card = {
  cardBalanceStatus: 'showStmtBalance',
  isSupplementary: false,
  lastStatementBalance: '120.50' as Decimal,
  outstandingBalance: '200.00' as Decimal,
  minimumDueAmount: '0.00' as Decimal,
} as PayableCard;

// Statement figures depend on both the status and whose card it is: a supplementary card loses
// 'stmt' though its status shows it, and so does one without a status. An outstanding balance of
// -5.00 is credit, not debt, and drops 'current'.
it.each([
  [{}, ['stmt', 'current']],
  [{ isSupplementary: true }, ['current']],
  [{ cardBalanceStatus: undefined }, ['current']],
  [{ outstandingBalance: '-5.00' }, ['stmt']],
  [
    { cardBalanceStatus: 'showStmtRemainingBalance', remainingStatementBalance: '20.00' },
    ['remaining', 'current'],
  ],
])('offers what is owed on a card with %j', (changed, expected) => {
  const kinds = amountsFor({ ...card, ...changed } as PayableCard).map(({ kind }) => kind);
  expect(kinds).toEqual(expected);
});

/**
 * Neither of another bank nor a credit line, as the missing flags are falsy; 100.00 is the most it
 * can pay.
 */
const account = { availableBalance: '100.00' as Decimal, currencyCode: 'GBP' } as SourceAccount;

it.each([
  ['100.00', {}, {}, false],
  ['100.01', {}, {}, true],
  ['100.01', { isDrawee: true }, {}, false],
  ['150.00', { isCreditLine: true, availableCredit: '500.00' }, { payToCardOV: true }, false],
  ['150.00', { isCreditLine: true, availableCredit: '500.00' }, {}, true],
  // Nobody knows what it is worth there.
  ['100.01', { currencyCode: 'HKD' }, {}, false],
])('with %s from an account with %j under %j, it is too much: %s', (amount, changed, features, expected) => {
  expect(
    exceeds(
      { amount: amount as Decimal, currency: 'GBP' },
      { ...account, ...changed } as SourceAccount,
      features,
    ),
  ).toBe(expected);
});

it('takes the names from the profile, which has longer ids, and does without what the bank leaves out', () => {
  const profile = {
    accountClusters: [
      { catagoryCode: '1', objAccountInfoTab: [{ cloakedAccountNo: 'a1', accountName: 'Everyday' }] },
      {
        catagoryCode: '4',
        objAccountInfoTab: [{ cloakedAccountNo: '00c1', accountName: 'Platinum', accountNumber: '••1' }],
      },
    ],
  };
  // One account id has no match among the source accounts, and one card has none in the profile;
  // both are expected to drop out.
  const cardDetails = [
    { accountId: 'c1', personalSourceAccountIds: [{ accountId: 'a1' }, { accountId: 'gone' }] },
    { accountId: 'not his' },
  ];
  // The bank's 'c1' meets the profile's '00c1'. The longer id becomes cardId, and the bank's own
  // stays as accountId, by which the card is paid.
  const found = eligibilityIn({ cardDetails, personalSourceAccounts: [{ accountId: 'a1' }] }, profile);
  expect(found.cards.map((one) => [one.cardId, one.accountId, cardLabel(one), balanceOf(one)])).toEqual([
    ['00c1', 'c1', 'Platinum ••1', undefined],
  ]);
  expect(found.cards.flatMap((one) => sourcesIn(one, found).map(accountLabel))).toEqual(['Everyday']);
});

// Equal figures mean that nothing has been paid yet, so the whole statement is offered, as it is
// when the second figure is missing. With 800 left of 1,200.50 only the rest is offered, and with
// 0 left nothing. The amounts come out without thousands signs or currency code.
it.each([
  [{ preStmtBalUnfrmtdVal: '1,200.50', StmtOutstandingBalUnfrmtdVal: '1,200.50' }, ['stmt', '1200.50']],
  [{ preStmtBalUnfrmtdVal: '1,200.50' }, ['stmt', '1200.50']],
  [{ preStmtBalUnfrmtdVal: '1,200.50', StmtOutstandingBalUnfrmtdVal: '800' }, ['remaining', '800']],
  [{ preStmtBalUnfrmtdVal: '1,200.50', StmtOutstandingBalUnfrmtdVal: '0' }, []],
  [{ StmtPayDueAmt: 'RUB 60.00' }, ['minimum', '60.00']],
  [{}, []],
])('offers what the profile has of the latest statement: %j', (statement, expected) => {
  const objAccountInfoTab = [{ cloakedAccountNo: 'c1', ...statement }];
  const profile = { accountClusters: [{ catagoryCode: '4', objAccountInfoTab }] };
  const { cards } = eligibilityIn({ cardDetails: [{ accountId: 'c1' }] }, profile);
  expect(cards.flatMap(amountsFor).flatMap(({ kind, amount }) => [kind, amount])).toEqual(expected);
});

// A missing list throws when the profile is empty too, and so does a card without an id. An empty
// list is a proper answer, and a missing one passes when the profile has clusters but none with
// cards.
it('does not take cards of which the bank says nothing for none', () => {
  for (const cardDetails of [undefined, [{}]]) expect(() => eligibilityIn({ cardDetails }, {})).toThrow();
  expect(eligibilityIn({ cardDetails: [] }, {}).cards).toEqual([]);
  expect(eligibilityIn({}, { accountClusters: [{ catagoryCode: '1' }] }).cards).toEqual([]);
});

it('pays from accounts in the currency of the payment, and the next one in the usual', async () => {
  startApp();
  TestBed.inject(AppStore)._setCustomerProfile({
    businessPrimaryCurrency: 'HKD',
    accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [{ cloakedAccountNo: 'card' }] }],
  });
  const ids = [{ accountId: 'home' }, { accountId: 'dollars' }];
  // Pairs by position: 'home' is in HKD, the customer's usual currency, and 'dollars' in USD.
  const found = {
    cardDetails: [{ accountId: 'card', personalSourceAccountIds: ids }],
    personalSourceAccounts: ids.map((one, index) => ({ ...one, currencyCode: ['HKD', 'USD'][index] })),
  };
  vi.spyOn(TestBed.inject(AppController), 'call').mockReturnValue(
    of({ rs: { success: true, rsData: { CardPaymentsSrcAcctEligibilityResponse: found } } }),
  );
  const payersIn = async (currency?: string) => {
    const cards = await firstValueFrom(TestBed.inject(CardPaymentApiService).loadCards(currency));
    return cards.flatMap(({ personalSourceAccountIds }) => personalSourceAccountIds);
  };
  // The order matters: USD is asked for first, so the second call shows that a currency given once
  // does not stick.
  expect([await payersIn('USD'), await payersIn()]).toEqual([['dollars'], ['home']]);
});

it('pays from another bank in whichever currency, and does not say that it has agreed', async () => {
  startApp();
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [
      { catagoryCode: '4', objAccountInfoTab: [{ cloakedAccountNo: 'card', currency: 'HKD' }] },
    ],
  });
  const found = {
    cardDetails: [
      { accountId: 'card', outstandingBalance: '50', draweeSourceAccountIds: [{ accountId: 'salary' }] },
    ],
    draweeSourceAccounts: [{ accountId: 'salary', accountNickName: 'Salary' }],
  };
  // One reply serves every call of the payment: the eligibility is read at the start, and
  // controlFlowId when the payment is sent.
  const rsData = { CardPaymentsSrcAcctEligibilityResponse: found, controlFlowId: '1' };
  vi.spyOn(TestBed.inject(AppController), 'call').mockReturnValue(of({ rs: { success: true, rsData } }));
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  // The provider's fields call inject, which works only within an injection context.
  const pay = TestBed.runInInjectionContext(() => new PayCardFdm());
  await firstValueFrom(pay.prepare());
  const began = pay.getPayToCardList();
  // The result is a plain word or an observable of one, depending on the market's rule, so both
  // are taken.
  expect(typeof began === 'string' ? began : await firstValueFrom(began)).toBe('pageLoadSuccess');
  pay.choose({ payload: 'card' });
  // The account came without a currency. It still counts as a source, and the payment does not
  // count as exchanged.
  expect([pay.sources().length, await firstValueFrom(pay.isExchanged())]).toEqual([1, false]);
  pay.setAmountInputInit({ payload: '50' });
  // Should submit return nothing, of() completes without a value and firstValueFrom rejects, so
  // the test fails instead of passing over it.
  await firstValueFrom(pay.submit() ?? of());
  expect(pay.paidMessage()).toBe('We have asked your other bank for the money.');
});

it('leaves room for the signs between thousands', () => {
  // For 14: 1 + ceil(12 / 3 - 1) + 14 = 1 + 3 + 14 = 18. For 10: 1 + ceil(8 / 3 - 1) + 10 = 1 + 2
  // + 10 = 13.
  expect([14, 10].map(lengthWithThousands)).toEqual([18, 13]);
});

it('wants a purpose whole, with the words of whoever finds none', () => {
  const purposes: readonly Purpose[] = [
    { id: '1', text: 'Mine', value: 'M' },
    { id: '2', text: 'Family', value: 'F', POTListingSub: [{ id: '0010', text: 'Other', value: 'O' }] },
  ];
  // With a least length of 5, 'gift' is too short and 'a gift' is enough. 'F' alone fails because
  // it has sub-purposes and none is chosen.
  const said = (purpose: string, subPurpose = '', comment = '') =>
    isSaid(purposes, { purpose, subPurpose, comment }, 5);
  expect([said(''), said('M'), said('F'), said('F', 'O', 'gift'), said('F', 'O', 'a gift')]).toEqual([
    false,
    true,
    false,
    false,
    true,
  ]);
});
