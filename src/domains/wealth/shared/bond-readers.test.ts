/*
 * Feeds the readers sparse or uneven replies of the bank and checks the records that come out. The
 * casts let through replies that the declared types would not allow. Most expectations name only
 * part of a record, so further fields may be added without breaking them.
 */
import { expect, it } from 'vitest';
import { bondIn, changeIn, limitsIn, relationshipIn, reviewedIn, sellersBandIn } from './bond-readers';

// A price of " NA " counts as none, which stops buying, and lists or groups that the bank leaves
// out come back empty rather than undefined.
it('reads a bond of which the bank says next to nothing', () => {
  const bond = {
    securityCode: 'X',
    seniorityClassification: 'PE',
    maturityDate: '2099-12-31',
    askPrice: ' NA ',
  };
  expect(bondIn(bond as unknown as Parameters<typeof bondIn>[0])).toMatchObject({
    securityCode: 'X',
    isPerpetual: true,
    buyStop: 'NO_PRICE',
    features: [],
    limits: {},
    longTermRatingAgency: {},
  });
  // An earlier call date must not take the place of the maturity date.
  expect(
    bondIn({ maturityDate: '2031-06-15', nextCallDate: '2030-01-01', callableBondFlag: false }),
  ).toMatchObject({
    isPerpetual: false,
    maturityDate: '2031-06-15',
  });
});

it.each([
  ['PASS', 'P'],
  ['p', 'P'],
  ['Fail', 'F'],
  ['N/A', 'N/A'],
])('takes the result %s for %s, and puts the places in their order', (result, read) => {
  // Category 9 has no result and must drop out: the expected array also fixes the length. Category
  // 3 comes first here, to prove the sorting.
  const concentrationData = [{ category: '3', result }, { category: '9' }, { category: '1', result: 'F' }];
  expect(reviewedIn({ concentrationData }).concentration).toMatchObject([
    { category: '1', result: 'F' },
    { category: '3', result: read },
  ]);
});

it('takes the last amount that the customer pays, and a maximum only of an order that waits', () => {
  // Two rows of one type, 1,000.00 and then 2,000.00: the second counts, and its comma goes.
  const amountDetails = (['CUSTOMERAMT', 'CUSTOMERAMT'] as const).map((amountType, place) => ({
    amountType,
    chargeSettlementLcyAmount: `${place + 1},000.00`,
  })) as unknown as Parameters<typeof reviewedIn>[0]['amountDetails'];
  expect(reviewedIn({ amountDetails }).totalAmount).toBe('2000.00');
  // Only the old order has a duration that lets it wait, so its maximum of 20 stays while the new
  // one of 21 is dropped.
  const change = {
    controlFlowId: '1',
    oldAccuredInterestRate: 12.5,
    oldMaximumAccruedInterest: 20,
    newAccuredInterestRate: 13,
    newMaximumAccruedInterest: 21,
    oldOrderDurationType: 'GOOD_TILL_DATE',
  } as unknown as Parameters<typeof changeIn>[0];
  expect(changeIn(change)).toMatchObject({
    oldAccruedInterestAmount: '12.5',
    oldMaximumAccruedInterestAmount: '20',
    accruedInterestAmount: '13',
    maximumAccruedInterestAmount: undefined,
  });
});

it('knows the limit of a seller’s price also where it stands in a list of its own', () => {
  // Of two values under the same code 0.5 is taken, and the 9 under another code is ignored.
  const codedValues = [
    { codedValue: 'CU_EDIT_SPREAD', codeDescription: '2' },
    { codedValue: 'CU_EDIT_SPREAD', codeDescription: '0.5' },
    { codedValue: 'AAA', codeDescription: '9' },
  ];
  expect(limitsIn(sellersBandIn({ codedValues })).SELL?.priceBand).toBe('0.5');
});

it('knows the limits of each side by the currency', () => {
  const limit = (codeValue: string, codeDescription: string) => ({ codeValue, codeDescription });
  // The EUR limit of 7 must not stand in for the empty one in USD.
  const values = [
    limit('BUY:USD', '5'),
    limit('BUY:USD', '1000000'),
    limit('SELL:USD', ''),
    limit('SELL:EUR', '7'),
  ];
  expect(limitsIn(values, 'USD')).toMatchObject({ BUY: { largestAmount: '1000000' }, SELL: {} });
  // Needed beside the match above, which would accept an amount within SELL.
  expect(limitsIn(values, 'USD').SELL?.largestAmount).toBeUndefined();
});

it('knows who invests by the bank’s flags, and whose accounts these are by the profile', () => {
  const account = { cloakedAccountNo: 'a', accountName: 'Bonds', cloakedRelNo: 'r', relationshipType: 'JOT' };
  const profile = { accountClusters: [{ catagoryCode: '2', objAccountInfoTab: [account] }] };
  // Three ways to name an account: "a" is in the profile and takes its name from there, "new" is
  // not and gets the fallback "any", and the last has no id, so its display number serves as one.
  const told = {
    relationshipId: 'r',
    isUpdateKneRequired: true,
    investmentAccount: [
      { investmentAccountId: 'a', displayInvestmentAccountNumber: '••1' },
      { investmentAccountId: 'new', displayInvestmentAccountNumber: '••2' },
      { displayInvestmentAccountNumber: '••3' },
    ],
  };
  expect(relationshipIn(told, profile, 'any')).toMatchObject({
    relationshipTitle: 'Bonds',
    isJoint: true,
    needsProfile: false,
    knowsBonds: false,
    investmentAccount: [
      { accountId: 'a', accountName: 'Bonds', displayAccountNumber: '••1' },
      { accountId: 'new', accountName: 'any', displayAccountNumber: '••2' },
      { accountId: '••3', accountName: 'any', displayAccountNumber: '••3' },
    ],
  });
});
