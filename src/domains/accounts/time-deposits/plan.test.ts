/*
 * Checks the arithmetic and rules of a deposit plan with small hand-made accounts, tiers and an
 * offer, and then the first steps of the provider against a faked overview. Most cases start from
 * `planFor`, where an account in SGD pays for a deposit in USD at a rate of 0.5, so an amount
 * typed is twice what arrives. The amounts are chosen to lie just beside a limit, which makes the
 * expected values depend on the exact tiers, balances and rate set up here. Only the last two
 * tests start the app.
 */
import { TestBed } from '@angular/core/testing';
import Big from 'big.js';
import { firstValueFrom } from 'rxjs';
import { describe, expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { startApp } from '#core/testing/screen';
import {
  barrierFor,
  currenciesOf,
  faultIn,
  fundTypeFor,
  hitTierRateByInputValue,
  leastToPay,
  mostOf,
  mostToPay,
  payersFor,
  type Plan,
  ratesOf,
  showsRenewalRate,
  tenorText,
  wishOf,
} from './plan';
import { TimeDepositFdm } from './provider';
import type { DebitAccount, DepositOffer, RateTier } from './records';

const decimal = (text: string) => text as Decimal;

/**
 * The same worth stands for the balance in the account's own currency and in the local one, so no
 * exchange enters into the sorting.
 */
const account = (accountId: string, accountCurrencyCode: string, worth: string): DebitAccount => ({
  accountId,
  accountCurrencyCode,
  activeFlag: true,
  accountName: accountId,
  displayAccountNumber: '',
  currentBalanceAmount: decimal(worth),
  localCurrencyCurrentBalanceAmount: decimal(worth),
});

/**
 * M06 earns the given rate with a 5 appended as text: '3.1' becomes 3.15 and '3.2' becomes 3.25.
 * The maximum belongs to the next tier unless a test says otherwise.
 */
const tier = (minimum: string, maximum: string | undefined, rate: string): RateTier => ({
  currency: 'USD',
  fundType: 'EXISTING_FUND',
  minimumTierAmount: decimal(minimum),
  ...(maximum && { maximumTierAmount: decimal(maximum) }),
  includesMaximum: false,
  tenorRates: [
    { tenor: 'M03', interestRate: decimal(rate) },
    { tenor: 'M06', interestRate: decimal(`${rate}5`) },
  ],
});

/**
 * It holds for 30000 USD of existing funds. At the rate of 0.5 that is 60000 SGD, so 60002 is just
 * too much.
 */
const offer = {
  offerId: 'PLUS',
  offerName: 'Plus',
  promotionDetails: { unlockedOfferFlag: true, activity: '', residualAmount: decimal('30000') },
  rateDetails: { preferentialRate: decimal('4.4'), tenorCode: 'M06' },
  offerList: [{ limitOfFundType: 'EXISTING_FUND', currency: 'USD' }],
} as const satisfies DepositOffer;

/** Two units of the account's currency buy one of the deposit's. */
const planFor = (amount?: string, more: Partial<Plan> = {}): Plan => ({
  payer: account('payer', 'SGD', '200000'),
  depositCurrency: 'USD',
  rates: {
    rateDetails: [tier('1000', '20000', '3.1'), tier('20000', undefined, '3.2')],
    fxRate: decimal('0.5'),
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
  ['Y01', '01'],
])('writes the tenor %s as "%s"', (code, words) => {
  // The count is read as a number, so 07 becomes 7. Y is no known unit, and there the digits stay
  // as they are: 01.
  const texts = { Lbl_timedeposit_month: 'Month', Lbl_timedeposit_months: 'Months' };
  expect(tenorText(code, { ...texts, Lbl_timedeposit_days: 'Days' })).toBe(words);
});

describe('a plan', () => {
  // 1000 / 0.3 is 3333.33…, rounded up to 3333.34 so that enough arrives. 1000 / 0.6578947368 is a
  // hair above 1520; rounding to three decimals first removes that hair, which would otherwise
  // make it 1520.01.
  it.each([
    ['0.5', '2000'],
    ['0.3', '3333.34'],
    ['0.6578947368', '1520'],
  ])('begins at so much of the money that pays for it, at %s', (fxRate, least) => {
    const { rates, ...plan } = planFor();
    expect(leastToPay({ ...plan, rates: rates && { ...rates, fxRate: decimal(fxRate) } })?.toFixed()).toBe(
      least,
    );
  });

  // 39999.98 arrives as 19999.99 and stays in the first tier, while 40000 arrives as exactly 20000
  // and opens the second. Without an amount the lowest tier counts.
  it.each([
    [undefined, '3.1'],
    ['2000', '3.1'],
    ['39999.98', '3.1'],
    ['40000', '3.2'],
  ])('of %s earns by what arrives in the deposit', (amount, rate) => {
    expect(ratesOf(planFor(amount))[0]?.interestRate).toBe(rate);
  });

  // 1999.98 arrives as 999.99, below the minimum of 1000. The other two limits are in the payer's
  // money: the balance of 200000 and the 5000 that are new.
  it.each([
    ['1999.98', {}, 'tooLittle'],
    ['2000', {}, undefined],
    ['200000.01', {}, 'tooMuch'],
    ['5000.01', { fundType: 'NEW_FUND' }, 'notNew'],
  ] as const)('of %s has the fault that it has', (amount, more, fault) => {
    expect(faultIn(planFor(amount, more))).toBe(fault);
  });

  it.each([
    ['110000', '2.9', undefined],
    ['120000', undefined, 'aboveAll'],
    ['20000', '2.8', undefined],
    ['19999.98', '2.8', 'tooLittle'],
  ])('of %s has the rate of its tier, in whichever order these come', (amount, rate, fault) => {
    // The higher tier comes first on purpose. 120000 arrives as 60000, which the top tier
    // excludes, so it has no rate; 19999.98 arrives as 9999.99 and still shows the rate of the
    // lowest tier next to its fault.
    const rateDetails = [tier('50000', '60000', '2.9'), tier('10000', '50000', '2.8')];
    const plan = planFor(amount, { rates: { rateDetails, fxRate: decimal('0.5') } });
    expect([ratesOf(plan)[0]?.interestRate, faultIn(plan)]).toEqual([rate, fault]);
    // The most is one cent under 60000, and divided by 0.5 that is 119999.98.
    expect([mostOf(plan), mostToPay(plan)].map(String)).toEqual(['59999.99', '119999.98']);
  });

  it('leaves the least amount to the bank where that names no rate', () => {
    const { rates } = planFor();
    // 500 is below the first tier's 1000, yet without an exchange rate it counts as no fault.
    const plan = planFor('500', { tenor: 'M03', rates: rates && { ...rates, fxRate: undefined } });
    expect([leastToPay(plan), faultIn(plan)]).toEqual([undefined, undefined]);
    // Nor does it promise what another tier earns.
    expect(wishOf(plan)).toMatchObject({ tenor: 'M03' });
    expect(wishOf(plan)).not.toHaveProperty('interestRate');
  });

  it('is ready to be sent with an amount and a tenor only', () => {
    // Rates exist here, but no tenor picks one of them.
    expect(wishOf(planFor('2000'))).toBeUndefined();
    expect(wishOf(planFor(undefined, { tenor: 'M03' }))).toBeUndefined();
    expect(wishOf(planFor('2000', { tenor: 'M03' }))).toMatchObject({ tenor: 'M03', interestRate: '3.1' });
  });

  it('takes the tenor of an offer, unless the customer has chosen one or the offer is for less', () => {
    // With no tenor chosen the offer's M06 applies, and its 4.4 replaces the tier's 3.15.
    expect(wishOf(planFor('2000', { offer }))).toMatchObject({
      tenor: 'M06',
      interestRate: '4.4',
      offerId: 'PLUS',
    });
    expect(wishOf(planFor('2000', { offer, tenor: 'M03' }))).not.toHaveProperty('offerId');
    // 30001 would arrive, more than the offer's 30000, so the second tier's own M06 rate counts
    // again.
    expect(wishOf(planFor('60002', { offer, tenor: 'M06' }))).toMatchObject({ interestRate: '3.25' });
    expect(fundTypeFor(offer, 'USD', 'NEW_FUND')).toBe('EXISTING_FUND');
    // Nobody knows in which of two currencies it is for so much.
    const offerList = [...offer.offerList, { limitOfFundType: 'NEW_FUND', currency: 'HKD' } as const];
    const inBoth = { ...offer, offerList };
    expect(wishOf(planFor('60002', { offer: inBoth, tenor: 'M06' }))).toMatchObject({ offerId: 'PLUS' });
    expect([...currenciesOf(inBoth)]).toEqual([
      ['USD', ['EXISTING_FUND']],
      ['HKD', ['NEW_FUND']],
    ]);
  });

  it('keeps an offer of which the bank does not say for which money it holds', () => {
    const open: DepositOffer = { ...offer, offerList: undefined };
    // A missing list takes any kind of money, whereas an empty one would take none.
    expect(fundTypeFor(open, 'USD', 'EXISTING_FUND')).toBe('EXISTING_FUND');
    expect(wishOf(planFor('2000', { offer: open }))).toMatchObject({ offerId: 'PLUS' });
  });
});

it('lets the account in the deposit currency pay first, then the fullest in the local one', () => {
  const accounts = [
    account('euros', 'EUR', '900'),
    account('small', 'SGD', '10'),
    account('dollars', 'USD', '1'),
    account('large', 'SGD', '20'),
  ];
  // The balance matters only within one place: dollars lead with 1, and euros come last despite
  // 900.
  const ids = payersFor(accounts, 'USD', 'SGD').map(({ accountId }) => accountId);
  expect(ids).toEqual(['dollars', 'large', 'small', 'euros']);
});

it('knows who can pay for no deposit', () => {
  const sleeping = { ...account('old', 'SGD', '1'), activeFlag: false };
  expect([barrierFor([]), barrierFor([sleeping])]).toEqual([
    'NO_CALL_DEPOSIT_ERROR',
    'NO_ACTIVE_ACCOUNT_ERROR',
  ]);
  expect(barrierFor([sleeping, account('new', 'SGD', '1')])).toBeUndefined();
});

// SYSRO needs neither the rule nor a locked rate. COPS needs both, and a rate of 0 counts as none.
it.each([
  ['SYSRO', '0', false, true],
  ['COPS:PLUS', '0', true, false],
  ['COPS:PLUS', '0.5', true, true],
  ['COPS:PLUS', '0.5', false, false],
  ['', '0.5', true, false],
])('shows the renewal rate of "%s", locked at %s, by the rule %s: %s', (remarks, locked, rule, shows) => {
  expect(showsRenewalRate({ remarks, rolloverLockRate: decimal(locked) }, rule)).toBe(shows);
});

it('takes the maximum of a tier into it, or leaves it to the next', () => {
  const closed = { ...tier('10000', '50000', '3'), includesMaximum: true };
  // Only the upper edge differs: 50000 is in the tier when the maximum is included, while 10000
  // belongs to it either way.
  const holds = (one: RateTier) =>
    ['9999.99', '10000', '49999.99', '50000'].filter((amount) =>
      hitTierRateByInputValue(one, new Big(amount)),
    );
  expect(holds(closed)).toEqual(['10000', '49999.99', '50000']);
  expect(holds({ ...closed, includesMaximum: false })).toEqual(['10000', '49999.99']);
});

it('leaves the customer the way to a new deposit where the bank leaves out those that he has', async () => {
  // The answer has no `depositDetails` at all, which must not be taken for an empty list: only an
  // empty one may lead to the introduction.
  startApp({ services: { 'timeDeposit/overview': { relationshipDetails: [] } } });
  // The class calls `inject()` while it is constructed, so it needs an injection context, and the
  // app with its faked service has to be started before.
  const deposits = TestBed.runInInjectionContext(() => new TimeDepositFdm());
  const page = await firstValueFrom(deposits.dashboardApiCallToManageTD());
  expect(page).toBe('LUMORA_KTREFRESH_TIME_DEPOSIT_MANAGE');
});

it('tells nobody that he lacks an account where the bank names none of those that he has', async () => {
  const relationshipDetails = [{ relationshipId: '1', accountDetails: [{}] }];
  startApp({ services: { 'timeDeposit/overview': { relationshipDetails } } });
  const deposits = TestBed.runInInjectionContext(() => new TimeDepositFdm());
  const page = await firstValueFrom(deposits.umbrellaCurrentPendingApiCall());
  expect(page).toBe('LUMORA_KTREFRESH_TIME_DEPOSIT_ERROR');
});
