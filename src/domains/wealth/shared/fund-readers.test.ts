/*
 * Runs the readers of fund replies on small hand-made replies and compares the records that come
 * back, with no call to the bank. The order tests share one priced order, one wish and a fee
 * builder, which they spread into new objects rather than change, so no case depends on another
 * having run. Amounts are written as texts and cast to the unread type, which lets a case use a
 * grouped figure such as 5,000.00 and see how it is read. Where a yes comes without anything
 * priced or bought, an exception is expected whose message holds the bank's code.
 */
import { expect, it } from 'vitest';
import type { Decimal, UnreadAmount } from '#base/money';
import type { BoughtFunds, FundOffer } from './fund-records';
import {
  boughtIn,
  boughtPortfolioIn,
  detailsIn,
  flowIn,
  monthsIn,
  pricingIn,
  relationshipsIn,
  reviewIn,
  settlementAccountsIn,
} from './fund-readers';

// The last row has no number followed by a unit, which has to give undefined: a 0 or a NaN would
// pass for a real period.
it.each([
  ['1 Year', 12],
  ['3_YEARS', 36],
  ['6 months', 6],
  ['Since its launch', undefined],
])('reads the period "%s" as %s months', (period, months) => {
  expect(monthsIn(period)).toBe(months);
});

// The joint entry has no account and is dropped, while "new" stays because it isn't joint. Read
// from the end, the rest gives untold, new, own. The two equal entries of "untold" name no
// accountType, so they count for both halves and shrink to one account in each.
it('gathers the accounts of each relationship, the last one first, and leaves out who holds none for funds with others', () => {
  const own = { relationshipId: 'own', relationshipType: 'SINGLE' } as const;
  const found = relationshipsIn(
    {
      mutualFundAccountRelationship: [
        { relationshipId: 'both', relationshipType: 'JOINT__AND_OR' },
        { ...own, accountType: 'MF', accountId: 'm' },
        { ...own, accountType: 'RSP', accountId: 'r' },
        { relationshipId: 'new', relationshipType: 'SINGLE', accountId: '' },
        { relationshipId: 'untold', accountId: 'a' },
        { relationshipId: 'untold', accountId: 'a' },
      ],
    },
    { profile: undefined },
    new Map([['own', '3']]),
  );
  expect(
    found.map((one) => [one.relationshipId, one.accounts.once.length, one.accounts.monthly.length]),
  ).toEqual([
    ['untold', 1, 1],
    ['new', 0, 0],
    ['own', 1, 1],
  ]);
  // Place 2 is "own", which the reply tells before the others that stay. Its RSP account belongs
  // to the monthly half, its MF account to the other.
  expect(found[2]?.accounts.monthly[0]?.accountId).toBe('r');
  expect(found[2]?.riskRating).toBe('3');
});

it('knows by the profile who invests together where the bank does not say it with the fund accounts', () => {
  const objAccountInfoTab = [{ cloakedAccountNo: 'a', cloakedRelNo: 'both', relationshipType: 'JOT' }];
  const profile = { accountClusters: [{ catagoryCode: '2', objAccountInfoTab }] };
  // No entry has a relationshipType, so the true for "both" can't come from the reply: it has to
  // come from the profile by way of relationshipBy.
  const mutualFundAccountRelationship = ['both', 'own'].map((relationshipId) => ({
    relationshipId,
    accountId: relationshipId,
  }));
  const found = relationshipsIn({ mutualFundAccountRelationship }, { profile }, new Map());
  expect(found.map((one) => [one.relationshipId, one.isJoint])).toEqual([
    ['own', false],
    ['both', true],
  ]);
});

it('takes nobody for an investor from across the border whom the bank says to be none', () => {
  // The places become the ids 0, 1 and 2, and the result runs from the last to the first: the
  // missing indicator gives false, N gives false and GBA gives true.
  const mutualFundAccountRelationship = ['GBA', 'N', undefined].map((relationshipIndicator, place) => ({
    relationshipId: String(place),
    relationshipIndicator,
  }));
  const found = relationshipsIn({ mutualFundAccountRelationship }, { profile: undefined }, new Map());
  expect(found.map(({ isAcrossBorder }) => isAcrossBorder)).toEqual([false, false, true]);
});

it.each([
  ['0123456789', '**\u00a06789'],
  ['•••• 1486', '**\u00a01486'],
  [undefined, ''],
])('shows of the account number %s no more than its end', (displayAccountNumber, shown) => {
  // Without a profile, the number can come from the reply alone. Where that has none either, the
  // text is empty, without even the mask.
  const known = { profile: undefined, mask: '**' };
  expect(settlementAccountsIn([{ accountId: 'a', displayAccountNumber }], known)).toMatchObject([
    { displayAccountNumber: shown },
  ]);
});

it('makes no zero of an amount that the bank leaves out', () => {
  const [account] = settlementAccountsIn([{ accountId: 'a' }], { profile: undefined });
  const { minimumSubscriptionAmount, regularSavingsPlanAmount } = pricingIn({});
  // A sector without a value is dropped, as a share of 0 would claim something that the bank
  // didn't say.
  const { sectorList } = detailsIn({ fundCode: 'f', sectorList: [{ sectorCode: 'Health' }] });
  expect([account?.availableBalance, minimumSubscriptionAmount, regularSavingsPlanAmount]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  expect(sectorList).toEqual([]);
});

// An undefined maximum means no limit, while a 0 let through would rule out every amount. The
// second figure shows that the comma goes and the cents stay.
it('lets any amount be invested where the bank names 0 as the highest', () => {
  const highest = (told: string) =>
    pricingIn({ maximumSubscriptionAmount: told as unknown as UnreadAmount }).maximumSubscriptionAmount;
  expect(['0.00', '5,000.00'].map(highest)).toEqual([undefined, '5000.00']);
});

const order = { controlFlowId: 'c' };
const wish = { relationshipId: 'r', fundCode: 'f' };
const fee = (mutualFundfeeType: string, feeAmount: string) => ({
  mutualFundfeeType,
  feeAmount: feeAmount as unknown as UnreadAmount,
});

it('sorts the fees by the half that they belong to, whatever the case of their letters', () => {
  // LATER isn't among the known fee types and so falls out of both halves. Zorv_Commission is
  // found because types are compared in capitals.
  const fees = [
    fee('ZORV_COMMISSION', '1,010.00'),
    fee('Zorv_Commission', '5'),
    fee('GST', '1.35'),
    fee('monthly', '2'),
    fee('LATER', '9'),
  ];
  const both = { ...wish, once: { accountId: 'a', amount: '2000' as Decimal } };
  const { once, monthly } = reviewIn({ ...order, fees }, both).fees;
  expect(once.map(({ kind, feeAmount }) => [kind, feeAmount])).toEqual([
    ['commission', '1010.00'],
    ['commission', '5'],
    ['tax', '1.35'],
  ]);
  expect(monthly.map(({ feeAmount }) => feeAmount)).toEqual(['2']);
  // A fund without a fee for what is bought at once has no tax on it, either.
  const freeAtOnce = [fee('MONTHLY', '2'), fee('RSP_GST', '0.14')];
  expect(reviewIn({ ...order, fees: freeAtOnce }, both).fees.once).toEqual([]);
  // This type belongs to both halves, so it reaches the monthly list although the wish names
  // neither half.
  const alone = [fee('VATZORVBANKCOMM', '1')];
  expect(reviewIn({ ...order, fees: alone }, wish).fees.monthly).toHaveLength(1);
});

// The second row fails two checks, which pins their order: the tenor is reported before the
// reference currency. The first has its result in small letters.
it.each([
  [{ waarrResult: 'fail', tenorResult: 'ERROR' }, 'WAARR'],
  [{ waarrResult: 'PASS', tenorResult: 'ERROR', p2pResult: 'FAIL' }, 'TENURE'],
  [{ p2pResult: 'FAIL' }, 'REFERENCE_CURRENCY'],
  [{}, undefined],
])('finds the first check that fails in %j', (results, misfit) => {
  expect(reviewIn({ ...order, ...results }, wish).misfit).toBe(misfit);
});

it('goes by the flags on which half is taken, and by the references where there are none', () => {
  const halves = ({ once, monthly }: BoughtFunds) => [once.isTaken, monthly.isTaken];
  // These references stay in the second case too, so its false for the monthly half shows that a
  // flag outweighs a reference.
  const references = { oneTimeOrderReferenceId: 'F1', rspOrderReferenceId: 'P1' };
  expect(halves(boughtIn(references))).toEqual([true, true]);
  expect(
    halves(boughtIn({ ...references, oneTimeOrderConfirmationFlag: true, rspOrderConfirmationFlag: false })),
  ).toEqual([true, false]);
  expect(
    halves(boughtPortfolioIn({ mutualFundPortfolioOrderStatus: { rspOrderConfirmationFlag: 'true' } })),
  ).toEqual([false, true]);
  // Not every fund has a reference.
  expect(halves(boughtPortfolioIn({ mutualFundPortfolioOrderList: [{}, references] }))).toEqual([true, true]);
});

it('takes a yes for a no where no account has enough money', () => {
  expect(() => boughtIn({ code: 'accountsWithInsufficientFunds' })).toThrow('accountsWithInsufficientFunds');
});

it('says why nothing was priced by the code of a yes that names no order', () => {
  // Typed as a plain object because flowIn's parameter type declares no code, and a literal's own
  // type would be refused for sharing no property with it.
  const refused: object = { code: 'mfSellCutOffDay' };
  expect(() => flowIn(refused)).toThrow('mfSellCutOffDay');
  expect(() => reviewIn(refused, wish)).toThrow('mfSellCutOffDay');
});

it('counts a discount only for the half that has the offer, and only where it makes the fee less', () => {
  const withDiscount = (kind: string, less: string) => ({
    ...fee(kind, '30'),
    discountedFeeAmount: less as unknown as UnreadAmount,
  });
  const half = { accountId: 'a', amount: '2000' as Decimal };
  // Both halves have the same amount and see the same offer; hasOffer alone tells them apart.
  const halves = { once: { ...half, hasOffer: true }, monthly: { ...half, hasOffer: false } };
  const discounts = (fees: readonly ReturnType<typeof withDiscount>[], feePercentage = '1') => {
    const offered = { ...wish, ...halves, offer: { feePercentage } as FundOffer };
    const { once, monthly } = reviewIn({ ...order, fees }, offered).fees;
    return [...once, ...monthly].map(({ discountedFeeAmount }) => discountedFeeAmount);
  };
  expect(discounts([withDiscount('ZORV_COMMISSION', '15'), withDiscount('MONTHLY', '0')])).toEqual([
    '15',
    undefined,
  ]);
  expect(discounts([withDiscount('ZORV_COMMISSION', '30')])).toEqual([undefined]);
  // A discounted fee of 0 counts when the offer's percentage is 0 and is ignored when it is 1. The
  // tax beside it stays undefined in both cases.
  const withTax = [withDiscount('ZORV_COMMISSION', '0'), withDiscount('GST', '0')];
  expect(discounts(withTax)).toEqual([undefined, undefined]);
  expect(discounts(withTax, '0')).toEqual(['0', undefined]);
});
