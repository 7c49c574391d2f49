/*
 * Shows what an investor can borrow and has borrowed against his investment accounts. For each
 * account with a credit it gives the limits and the loan, then breaks down what secures the loan
 * by kind of investment. The amounts of one credit are written in the currency of its account.
 * Relationships are listed beside the credits, which refer to them by id.
 */
import Big from 'big.js';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import { priceOf, security } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { creditOn, lentAtMost, securityOf } from '#stand-ins/bank/books/securities-credit';
import { publicPage } from '#stand-ins/bank/http';
import { masked } from '#stand-ins/bank/profile';

/**
 * Turns the kind of a security into the account type shown. Several securities of one kind share a
 * code, and accountsOf groups by it.
 */
const codes = { fund: 'MF', bond: 'FIS', deposit: 'TD', stock: 'SBC' } as const;

/** What stands behind the loan, kind by kind, and the loan itself. */
function accountsOf({ customer: { books } }: ServiceCall, account: Account, lent: Big) {
  const { currency: currencyCode } = account;
  const held = books.holdings(account).map(({ code, quantity }) => ({
    code: codes[security(code).kind],
    worth: priceOf(code, quantity, currencyCode),
  }));
  // What the whole security is worth beyond the single holdings. With a security of 120,000 and
  // holdings worth 100,000, the other 20,000 are added under the code for stocks. If nothing is
  // left over, no such entry is made.
  const money = securityOf(books, account).minus(sum(held.map(({ worth }) => worth)));
  const all = [...held, ...(money.gt(0) ? [{ code: codes.stock, worth: money }] : [])];
  const accountNumber = masked(account);
  // The set keeps each code once, in the order of first appearance, so two funds worth 30,000 and
  // 20,000 become one row of 50,000. The loan comes last as a row of its own, without a cva
  // because it secures nothing.
  return [
    ...[...new Set(all.map(({ code }) => code))].map((accountType) => {
      const amount = sum(all.filter(({ code }) => code === accountType).map(({ worth }) => worth));
      return {
        accountType,
        accountNumber,
        currencyCode,
        amount: decimalText(amount, currencyCode),
        cva: decimalText(amount.times(lentAtMost), currencyCode),
      };
    }),
    { accountType: 'DTL', accountNumber, currencyCode, amount: decimalText(lent, currencyCode) },
  ];
}

function facilities(call: ServiceCall): Answer<'portfolioFinance/creditFacilities'> {
  const { books } = call.customer;
  // The kind of relationship follows from its place in the list alone: the first is given as
  // SOLE_OWNER, those after it as joint.
  return {
    customerRelationship: books.relationships.map(({ id, title }, place) => ({
      relationshipId: id,
      relationshipType: place === 0 ? 'SOLE_OWNER' : 'JOINT__AND_OR',
      relationshipTitle: title,
    })),
    creditFacilities: books.accounts('investment').flatMap((account) => {
      const credit = creditOn(books, account);
      // An empty list makes flatMap drop the account, so accounts without a credit do not appear.
      if (!credit) return [];
      const { currency } = account;
      const text = (amount: Big) => decimalText(amount, currency);
      // The erosion is the uncovered part as a percentage of the loan: 500 uncovered of 20,000
      // lent gives 2.50.
      return [
        {
          relationshipId: account.relationship.id,
          currencyCode: currency,
          availableAmount: text(credit.available),
          approvedFacilityAmount: text(credit.approved),
          creditLimitAmount: text(credit.limit),
          outstandingLoanAmount: text(credit.lent),
          marginErosionAmount: text(credit.uncovered),
          marginErosionPercentage: credit.uncovered.div(credit.lent).times(100).toFixed(2),
          accounts: accountsOf(call, account, credit.lent),
        },
      ];
    }),
  };
}

/** Investors borrow against what they hold. */
export const portfolioFinance: Answers = {
  ways: [
    {
      group: 'Borrowing',
      label: 'Borrow against investments',
      key: 'PORTFOLIOFINANCE',
      shows: 'Borrow against investments',
      customer: 'demo-wealth',
    },
  ],
  services: { 'portfolioFinance/creditFacilities': facilities },
  documents: {
    '/public/portfolio-finance/brochure': publicPage(
      'Borrow against your investments',
      'You keep your investments, and borrow up to half of what they are worth.',
    ),
    '/public/portfolio-finance/ideas': publicPage(
      'What others borrow for',
      'A home, a business, or an opportunity that will not wait.',
    ),
  },
};
