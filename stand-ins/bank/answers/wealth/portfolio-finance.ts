import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { Collateral, CreditFacility } from '#domains/wealth/wealth-analysis/records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import { priceOf, security } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { creditOn, lentAtMost } from '#stand-ins/bank/books/securities-credit';
import { publicPage } from '#stand-ins/bank/http';
import { masked } from '#stand-ins/bank/profile';

const codes = { fund: 'MF', bond: 'FIS', deposit: 'TD', stock: 'EQ' } as const;

function collateralIn({ customer: { books } }: ServiceCall, account: Account): readonly Collateral[] {
  const { currency } = account;
  const held = books.holdings(account).map(({ code, quantity }) => ({
    code: codes[security(code).kind],
    worth: priceOf(code, quantity, currency),
  }));
  const money = books.balance(account).minus(sum(held.map(({ worth }) => worth)));
  const all = [...held, ...(money.gt(0) ? [{ code: 'CASH' as const, worth: money }] : [])];
  return [...new Set(all.map(({ code }) => code))].map((code) => {
    const amount = sum(all.filter((one) => one.code === code).map(({ worth }) => worth));
    return {
      code,
      amount: decimalText(amount, currency) as Decimal,
      cva: decimalText(amount.times(lentAtMost), currency) as Decimal,
    };
  });
}

function facilities(call: ServiceCall): { readonly creditFacilities: readonly CreditFacility[] } {
  const { books } = call.customer;
  return {
    creditFacilities: books.accounts('investment').flatMap((account): CreditFacility[] => {
      const credit = creditOn(books, account);
      if (!credit) return [];
      const { currency } = account;
      const text = (amount: Big) => decimalText(amount, currency) as Decimal;
      return [
        {
          accountName: account.name,
          accountNumber: masked(account),
          currencyCode: currency,
          availableAmount: text(credit.available),
          approvedFacilityAmount: text(credit.approved),
          creditLimitAmount: text(credit.limit),
          outstandingLoanAmount: text(credit.lent),
          marginErosionAmount: text(credit.uncovered),
          marginErosionPercentage: credit.uncovered.div(credit.lent).times(100).round(2).toNumber(),
          collateral: collateralIn(call, account),
        },
      ];
    }),
  };
}

/** Investors borrow against what they hold. */
export const portfolioFinance: Answers = {
  ways: [
    {
      ...{ group: 'Borrowing', label: 'Borrow against investments', key: 'PORTFOLIOFINANCE' },
      ...{ shows: 'Borrow against investments', customer: 'demo-wealth' },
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
