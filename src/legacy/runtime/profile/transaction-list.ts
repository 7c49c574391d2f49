import { type Day, showDay } from '#base/days';
import { currencyDecimals, showAmount, showMoved } from '#base/money';
import { KT } from '../../record/record';
import { addTemplates } from '../../toolkit/templates';
import { showMoney } from '../fields/amounts';
import { dayIn } from '../fields/dates';
import './transaction-list.css';
import renderList from './transaction-list.hbs';
import renderRow from './transaction-row.hbs';
import renderSign from './transaction-sign.hbs';

/** A movement on an account, or one that is still to come. */
export interface Transaction {
  readonly refNo: string;
  readonly tranDesc: string;
  /** Who has paid, or was paid. */
  readonly counterpart?: string;
  /** Below zero when money leaves the account. */
  readonly tranAmt: string;
  readonly tranCurrency: string;
  readonly trnPostDate?: Day;
  /** What kind of movement it is, as the search names them. */
  readonly tranType?: string;
}

/** By kind, as strokes on a square of 24. Any other movement shows whether the money comes or goes. */
const signs: Readonly<Record<string, string>> = {
  Purchases: 'M5.5 8.5h13l1 11h-15zM9 11V7.5a3 3 0 0 1 6 0V11',
  Cash: 'M3.5 7h17v10h-17zM12 9.7a2.3 2.3 0 1 0 0 4.6 2.3 2.3 0 0 0 0-4.6M6.5 10v.01M17.5 14v.01',
  Cheques: 'M3.5 6.5h17v11h-17zM6.5 10.5H12M6.5 14h3M13 14.5l1.5-1.5 1.5 1.5 1.5-1.5',
  Fees: 'M6.5 4h11v16l-2.75-2L12 20l-2.75-2-2.75 2zM9.5 8.5h5M9.5 12.5h5',
  Interest:
    'M17.5 6.5l-11 11M8 6.3a1.7 1.7 0 1 0 0 3.4 1.7 1.7 0 0 0 0-3.4M16 14.3a1.7 1.7 0 1 0 0 3.4 1.7 1.7 0 0 0 0-3.4',
};
const incoming = 'M17 7 7 17M15.5 17H7V8.5';
const outgoing = 'M7 17 17 7M8.5 7H17v8.5';

/** What can be read when the row is opened, and done there: the button bears its name as `data-deed`. */
export interface Inside {
  readonly facts: readonly { readonly label: string; readonly value: string }[];
  readonly deeds?: readonly { readonly name: string; readonly label: string }[];
}

/**
 * `{{> transaction-list rows}}` lists what `transactionView` makes of each. A row with an inside opens in place; any
 * other is a button that bears its reference as `data-transaction`.
 */
addTemplates({
  'transaction-list': renderList,
  'transaction-row': renderRow,
  'transaction-sign': renderSign,
});

export { renderList };

/** @param own the currency of the account that lists it. Money in any other bears its name. */
export function transactionView(transaction: Transaction, inside?: Inside, own?: string) {
  const { refNo, tranDesc, counterpart = '', trnPostDate, tranAmt, tranType = '' } = transaction;
  const isIncoming = !tranAmt.startsWith('-');
  return {
    refNo,
    title: tranDesc,
    note: tranDesc.includes(counterpart) ? undefined : counterpart,
    day: transactionDay(trnPostDate),
    amount: transactionAmount(transaction, own),
    isIncoming,
    sign: signs[tranType] ?? (isIncoming ? incoming : outgoing),
    ...inside,
  };
}

export const transactionDay = (day: Day | undefined): string =>
  showDay(dayIn(day) ?? day, KT.getADADateFormat() ?? 'DD/MM/YYYY');

export function transactionAmount({ tranAmt, tranCurrency }: Transaction, own = tranCurrency): string {
  const amount =
    tranCurrency === own
      ? showAmount(tranAmt, KT.getMoneyFormat(), currencyDecimals(tranCurrency))
      : showMoney(tranAmt, tranCurrency);
  return showMoved(amount, tranAmt);
}
