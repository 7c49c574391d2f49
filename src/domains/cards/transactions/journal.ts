/** How transactions are listed, searched and added up. */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type BankAmount, decimalsOf, showMoved, totalsOf } from '#base/money';
import type { Card, CardTransaction, Conversion } from '#business/cards/records';
import type { JournalQuery, TransactionFilter } from '#business/cards/txn-journal-service';
import type { ListRow, ListSection } from '#core/controls/transaction-details-list';
import type { Texts } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** For the lists, those of statements, and the details of one transaction. */
    transactionWidgetRules?: ConversionRule;
    statementWidgetRules?: ConversionRule;
    dashboard120Rules?: ConversionRule;
  }
}

/** Which purchases in another currency say so: those in one of two, whose rate counts in the other. */
export interface ConversionRule {
  readonly showCurrencyConversion?: boolean;
  readonly referenceCurrencyCode?: string;
  readonly conversionCurrencyCode?: string;
}

export interface TransactionRow extends ListRow {
  /** Missing while it is on its way. */
  readonly transaction?: CardTransaction;
}

/** Currency and amount, as the market writes them. */
type Money = (currency: string, amount: BankAmount) => string;

/** How the market writes that, and plain numbers. */
interface Writer {
  readonly formatCurrencyHelper: Money;
  readonly formatAmount: (amount: BankAmount, decimals: number) => string;
}

/** What a purchase abroad cost there, where the market tells that. */
export function amountAbroad(
  conversion: Conversion | undefined,
  money: Money,
  rule?: ConversionRule,
): string {
  if (!conversion || !rule?.showCurrencyConversion) return '';
  const { referenceCurrencyCode: currency, transactionAmountInRefCurrency: amount } = conversion;
  return currency === rule.referenceCurrencyCode && Number(amount) > 0 ? money(currency, amount) : '';
}

/** "1 EUR = 97.8261 RUB", under the same condition. It has all the decimals that the bank tells. */
export function rateAbroad(
  conversion: Conversion | undefined,
  { formatAmount }: Writer,
  rule?: ConversionRule,
): string {
  if (!conversion?.conversionRate || !rule?.showCurrencyConversion) return '';
  const { referenceCurrencyCode, conversionCurrencyCode, conversionRate } = conversion;
  const rate = formatAmount(conversionRate, decimalsOf(conversionRate));
  return conversionCurrencyCode === rule.conversionCurrencyCode
    ? `1 ${referenceCurrencyCode} = ${rate} ${conversionCurrencyCode}`
    : '';
}

/** What the bank is asked for. A card that lies on another account counts for nothing. */
export function processFilterParams(
  { encodedCardNumber, accountCards }: Pick<Card, 'encodedCardNumber' | 'accountCards'>,
  { cloakId, ...wanted }: TransactionFilter,
): Pick<JournalQuery, 'cardIds' | 'cardType'> & Omit<TransactionFilter, 'cloakId'> {
  const used = accountCards.find((one) => one.cloakId === cloakId)?.cloakId;
  if (!used) return { ...wanted, cardIds: [encodedCardNumber], cardType: 'A' };
  return { ...wanted, cardIds: [used], cardType: used === encodedCardNumber ? 'P' : 'S' };
}

const isOpen = ({ transactionStatus: status }: CardTransaction) =>
  status === 'PENDING' || status === 'UNDER_REVIEW';

interface Entry {
  readonly header: string;
  readonly row: TransactionRow;
}

/** The rows of a list that grows: those that it has stay as they are. */
export type KnownRows = WeakMap<CardTransaction, Entry>;

/** What isn't settled yet comes first, then month by month. */
export function sectionsOf(
  transactions: readonly CardTransaction[],
  texts: Texts['list'],
  writer: Writer,
  rule?: ConversionRule,
  known: KnownRows = new WeakMap(),
): readonly ListSection<TransactionRow>[] {
  const sections = new Map<string, TransactionRow[]>();
  const settled = transactions.filter((one) => !isOpen(one));
  for (const transaction of [...transactions.filter(isOpen), ...settled]) {
    const entry = known.get(transaction) ?? entryOf(transaction, texts, writer, rule);
    known.set(transaction, entry);
    const rows = sections.get(entry.header) ?? [];
    sections.set(entry.header, rows);
    rows.push(entry.row);
  }
  return [...sections].map(([header, menus]) => ({ header, menus }));
}

function entryOf(
  transaction: CardTransaction,
  texts: Texts['list'],
  writer: Writer,
  rule?: ConversionRule,
): Entry {
  const money = writer.formatCurrencyHelper;
  const { transactionStatus: status, transactionDate, transactionDescription } = transaction;
  const facts = [
    showDay(transactionDate),
    status === 'UNDER_REVIEW' ? texts.Lbl_UnderReview : '',
    amountAbroad(transaction.conversion, money, rule),
    rateAbroad(transaction.conversion, writer, rule),
  ];
  return {
    header: isOpen(transaction) ? texts.Hdr_Pending : showDay(transactionDate, 'MMMM YYYY'),
    row: {
      id: transaction.transactionReferenceId,
      data00: transactionDescription,
      data01: '',
      data10: facts.filter(Boolean).join(' · '),
      data11: movedBy(transaction, money),
      isIncoming: Number(transaction.transactionAmount) < 0,
      transaction,
    },
  };
}

/** The bank says what a transaction has cost. Customers read it as on an account: purchases bear the minus. */
export function movedBy({ currencyCode, transactionAmount }: CardTransaction, money: Money): string {
  const moved = new Big(transactionAmount).neg();
  return showMoved(money(currencyCode, moved), moved);
}

/** Purchases that were converted together have one plan, which lends more than this one and any fees have cost. */
export function sharesPlan({ transactionAmount, chosenEPPPlan: plan }: CardTransaction): boolean {
  if (!plan?.totalRepaymentAmount || !plan.totalInterestAmount) return false;
  const lent = new Big(plan.totalRepaymentAmount).minus(plan.totalInterestAmount);
  const fee = plan.oneTimeProcessingFeeAmount;
  return (fee ? lent.minus(fee) : lent).gt(new Big(transactionAmount).times('1.1'));
}

/** How many there are, and what they come to, unless they are in several currencies: all that show count. */
export function resultOf(sections: readonly ListSection<TransactionRow>[], currency: string, money: Money) {
  const shown = sections.flatMap(({ menus }) => menus.flatMap(({ transaction }) => transaction ?? []));
  const moved = shown.map(({ transactionAmount: amount, currencyCode }) => ({
    amount,
    currency: currencyCode,
  }));
  const [total = { currency, amount: '0' }, ...others] = totalsOf(moved);
  if (others.length > 0) return { count: shown.length };
  const sum = new Big(total.amount);
  const text = money(total.currency, sum.abs());
  return { count: shown.length, amount: sum.gt(0) ? `− ${text}` : text };
}

const cells = { data00: ' ', data01: '', data10: ' ', data11: '' };
const shimmer = { data00: 'initialLoad', data10: 'initialLoad', data11: 'initialLoad' };
const menus = Array.from({ length: 10 }, () => cells);

/** Stands where transactions are on their way. */
export const placeholder = {
  listData: [{ header: '', menus }] as readonly ListSection<TransactionRow>[],
  listStyle: [{ header: { display: 'none' }, menus: menus.map(() => shimmer) }],
};
