/** What issuers pay to who holds their bonds and certificates of deposit: interest, and in the end the money back. */
import { addDays, addMonths, type Day, today } from '#base/days';
import { remember } from '../sessions';
import { rounded } from './amounts';
import { settledOn } from './bond-orders';
import { bonds } from './bonds';
import { settlementAccounts } from './cash-accounts';
import { beginsOn, certificates, maturityOf } from './certificates-of-deposit';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import { exchange } from './prices';
import type { Account } from './records';

interface Debt {
  readonly code: string;
  readonly name: string;
  readonly currency: string;
  /** Percent a year. */
  readonly rate: number | string;
  /** Months between two payments of interest. */
  readonly interval: number;
  /** It earns from then on. */
  readonly begin?: Day;
  readonly maturesOn?: Day;
  /** From which the days of interest are counted back. */
  readonly end?: Day;
}

const debts = (): readonly Debt[] => [
  ...bonds.map((bond) => ({
    ...bond,
    interval: 12 / (bond.times || 1),
    end: bond.maturesOn ?? bond.call?.on,
  })),
  ...certificates().map((certificate) => {
    const { times, months } = certificate;
    const maturesOn = maturityOf(certificate);
    const interval = times ? 12 / times : months;
    return { ...certificate, interval, begin: beginsOn(certificate), maturesOn, end: maturesOn };
  }),
];

/** On which the customer has what is due on that day. */
const arrivalOf = (day: Day): Day => settledOn(addDays(day, 3));

/** Those whose money has come in since then. The earliest first. */
function dueDaysOf({ begin = '', end, interval }: Debt, since: Day): readonly Day[] {
  const days: Day[] = [];
  for (let day = end, count = 1; day && day > begin && arrivalOf(day) >= since; count++) {
    if (arrivalOf(day) < today()) days.unshift(day);
    day = end && addMonths(end, -interval * count);
  }
  return days;
}

const paid = remember((_: Account) => ({ until: fromFirstDay(0) }));

export function payHolders(customer: Customer): void {
  const { books } = customer;
  for (const account of books.accounts('investment')) {
    for (const debt of debts()) {
      const { code, name, currency, rate, interval, maturesOn } = debt;
      const quantity = books.held(account, code);
      if (quantity.eq(0)) continue;
      const cash = settlementAccounts({ customer }).find((one) => one.currency === currency) ?? account;
      // A unit in the books is 100 of it.
      const nominal = quantity.times(100);
      const interest = rounded(nominal.times(rate).times(interval).div(1200), currency);
      const amount = exchange(interest, currency, cash.currency);
      for (const day of dueDaysOf(debt, paid(account).until)) {
        const date = arrivalOf(day);
        if (amount.gt(0))
          books.post({ from: name, to: cash, amount, description: `Interest, ${name}`, date });
        if (day === maturesOn)
          books.trade({
            side: 'sell',
            code,
            quantity,
            account,
            cash,
            amount: exchange(nominal, currency, cash.currency),
            description: `${name}, paid back`,
            date,
          });
      }
    }
    paid(account).until = today();
  }
}
