import { type Day, showDay } from '#base/days';
import { currencyDecimals, showAmount, type Written } from '#base/money';
import { KT } from '../../record/record';
import { addTemplates } from '../../toolkit/templates';
import './transaction-list.css';
import renderList from './transaction-list.hbs';
import renderRow from './transaction-row.hbs';

/** A movement on an account, or one that is still to come. */
export interface Transaction {
  readonly refNo: string;
  readonly tranDesc: string;
  /** Who has paid, or was paid. */
  readonly counterpart?: string;
  /** Below zero when money leaves the account. */
  readonly tranAmt: string;
  readonly tranCurrency: string;
  readonly trnPostDate: Day;
}

/** What can be read when the row is opened, and done there: the button bears its name as `data-deed`. */
interface Inside {
  readonly facts: readonly { readonly label: string; readonly value: string }[];
  readonly deeds?: readonly { readonly name: string; readonly label: string }[];
}

/**
 * `{{> transaction-list rows}}` lists what `transactionView` makes of each. A row with an inside opens in place; any
 * other is a button that bears its reference as `data-transaction`.
 */
addTemplates({ 'transaction-list': renderList, 'transaction-row': renderRow });

export { renderList };

export const transactionView = (transaction: Transaction, inside?: Inside) => ({
  refNo: transaction.refNo,
  title: transaction.tranDesc,
  note: transaction.counterpart === transaction.tranDesc ? undefined : transaction.counterpart,
  day: transactionDay(transaction.trnPostDate),
  amount: transactionAmount(transaction),
  isIncoming: !transaction.tranAmt.startsWith('-'),
  ...inside,
});

export const transactionDay = (day: Day): string => showDay(day, KT.getADADateFormat() ?? 'DD/MM/YYYY');

export const transactionAmount = ({ tranAmt, tranCurrency }: Transaction): Written =>
  showAmount(tranAmt, KT.getMoneyFormat(), currencyDecimals(tranCurrency));
