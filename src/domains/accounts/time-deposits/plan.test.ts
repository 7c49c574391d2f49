import { describe, expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import {
  barrierFor,
  faultIn,
  fundTypeFor,
  leastToPay,
  payersFor,
  type Plan,
  ratesOf,
  showsRenewalRate,
  tenorText,
  wishOf,
} from './plan';
import type { DebitAccount, DepositOffer, RateTier } from './records';

const decimal = (text: string) => text as Decimal;

const account = (accountId: string, accountCurrencyCode: string, worth: string): DebitAccount => ({
  ...{ accountId, accountCurrencyCode, accountName: accountId, displayAccountNumber: '', activeFlag: true },
  currentBalanceAmount: decimal(worth),
  localCurrencyCurrentBalanceAmount: decimal(worth),
});

const tier = (minimum: string, maximum: string | undefined, rate: string): RateTier => ({
  ...{ currency: 'USD', fundType: 'EXISTING_FUND', minimumTierAmount: decimal(minimum) },
  ...(maximum && { maximumTierAmount: decimal(maximum) }),
  tenorRates: [
    { tenor: 'M03', interestRate: rate },
    { tenor: 'M06', interestRate: `${rate}5` },
  ],
});

const offer: DepositOffer = {
  offerId: 'PLUS',
  offerName: 'Plus',
  promotionDetails: { unlockedOfferFlag: true, activity: '', residualAmount: decimal('30000') },
  rateDetails: { preferentialRate: '4.4', tenorCode: 'M06' },
  offerList: [{ limitOfFundType: 'EXISTING_FUND', currency: 'USD' }],
};

/** Two units of the account's currency buy one of the deposit's. */
const planFor = (amount?: string, more: Partial<Plan> = {}): Plan => ({
  payer: account('payer', 'SGD', '200000'),
  depositCurrency: 'USD',
  rates: {
    rateDetails: [tier('1000', '20000', '3.1'), tier('20000', undefined, '3.2')],
    fxRate: '0.5',
    totalBalanceAmount: decimal('200000'),
    newFundAmount: decimal('5000'),
  },
  fundType: 'EXISTING_FUND',
  ...(amount && { amount: decimal(amount) }),
  ...more,
});

it.each([
  ['M01', '1 Month'],
  ['M06', '6 Months'],
  ['M12', '12 Months'],
  ['D07', '7 Days'],
])('writes the tenor %s as "%s"', (code, words) => {
  const texts = { Lbl_timedeposit_month: 'Month', Lbl_timedeposit_months: 'Months' };
  expect(tenorText(code, { ...texts, Lbl_timedeposit_days: 'Days' })).toBe(words);
});

describe('a plan', () => {
  it('begins at so much of the money that pays for it', () => {
    const plan = planFor();
    expect(leastToPay(plan)?.toFixed()).toBe('2000');
    expect(leastToPay({ ...plan, rates: plan.rates && { ...plan.rates, fxRate: '0.3' } })?.toFixed()).toBe(
      '3333.34',
    );
  });

  it.each([
    [undefined, '3.1'],
    ['2000', '3.1'],
    ['39999.98', '3.1'],
    ['40000', '3.2'],
  ])('of %s earns by what arrives in the deposit', (amount, rate) => {
    expect(ratesOf(planFor(amount))[0]?.interestRate).toBe(rate);
  });

  it.each([
    ['1999.98', {}, 'tooLittle'],
    ['2000', {}, undefined],
    ['200000.01', {}, 'tooMuch'],
    ['5000.01', { fundType: 'NEW_FUND' }, 'notNew'],
  ] as const)('of %s has the fault that it has', (amount, more, fault) => {
    expect(faultIn(planFor(amount, more))).toBe(fault);
  });

  it('is ready to be sent with an amount and a tenor only', () => {
    expect(wishOf(planFor('2000'))).toBeUndefined();
    expect(wishOf(planFor(undefined, { tenor: 'M03' }))).toBeUndefined();
    expect(wishOf(planFor('2000', { tenor: 'M03' }))).toMatchObject({ tenor: 'M03', interestRate: '3.1' });
  });

  it('takes the tenor of an offer, unless the customer has chosen one or the offer is for less', () => {
    expect(wishOf(planFor('2000', { offer }))).toMatchObject({
      ...{ tenor: 'M06', interestRate: '4.4', offerId: 'PLUS' },
    });
    expect(wishOf(planFor('2000', { offer, tenor: 'M03' }))).not.toHaveProperty('offerId');
    expect(wishOf(planFor('60002', { offer, tenor: 'M06' }))).toMatchObject({ interestRate: '3.25' });
    expect(fundTypeFor(offer, 'USD', 'NEW_FUND')).toBe('EXISTING_FUND');
  });
});

it('lets the account in the deposit currency pay first, then the fullest in the local one', () => {
  const accounts = [
    account('euros', 'EUR', '900'),
    account('small', 'SGD', '10'),
    account('dollars', 'USD', '1'),
    account('large', 'SGD', '20'),
  ];
  const ids = payersFor(accounts, 'USD', 'SGD').map(({ accountId }) => accountId);
  expect(ids).toEqual(['dollars', 'large', 'small', 'euros']);
});

it('knows who can pay for no deposit', () => {
  const sleeping = { ...account('old', 'SGD', '1'), activeFlag: false };
  expect([barrierFor([]), barrierFor([sleeping])]).toEqual(['noCallDeposit', 'noActiveAccount']);
  expect(barrierFor([sleeping, account('new', 'SGD', '1')])).toBeUndefined();
});

it.each([
  ['SYSRO', '0', true],
  ['COPS:PLUS', '0', false],
  ['COPS:PLUS', '0.5', true],
  ['', '0.5', false],
])('shows the renewal rate of "%s", locked at %s: %s', (remarks, rolloverLockRate, shows) => {
  expect(showsRenewalRate({ remarks, rolloverLockRate })).toBe(shows);
});
