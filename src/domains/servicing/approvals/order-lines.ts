/** How the design-system pages tell of an order, row by row. */
import { joined } from '#base/text';
import type { Line } from '#lumora/providers/views';
import { deadlineLabel, furtherFactsOf } from './facts';
import {
  fxSidesOf,
  isExchange,
  isPending,
  isViewed,
  paysItself,
  sideOfAmount,
  sidesOf,
  type TransactionItem,
  wasMissed,
} from './items';
import type { Notation } from './notation';
import { documentTitle } from './order-papers';
import { type Texts, textFor } from './texts';

/** The words and the notation of the market. */
export interface Wording {
  readonly texts: Texts;
  readonly notation: Notation;
}

export const deadlineOf = (item: TransactionItem, { texts, notation }: Wording): Line => ({
  title: deadlineLabel(item, texts),
  value: notation.showMoment(item.transaction.transactionExpirationTimeStamp),
});

export const preparedOn = ({ orderDetails }: TransactionItem, { texts, notation }: Wording): Line => ({
  title: texts.Lbl_AppvlMgr_TranDate,
  value: notation.showOrderTime(orderDetails.orderTimeStamp),
});

/** Nothing for an order that moves no money. */
export function amountOf(item: TransactionItem, { notation }: Wording) {
  const { transactionAmount: amount } = item.transaction;
  return amount && notation.formatCurrencyHelper(sideOfAmount(item)?.currencyCode, amount);
}

export function fromLines(item: TransactionItem, wording: Wording): readonly Line[] {
  const { sourceAccount: account } = sidesOf(item);
  if (!account) return [];
  const { texts, notation } = wording;
  const paid =
    sideOfAmount(item) === account
      ? amountOf(item, wording)
      : account.amount && notation.formatCurrencyHelper(account.currencyCode, account.amount);
  const amount = { title: texts.Lbl_AppvlMgr_Amount, value: paid };
  if (paysItself(item)) return [amount];
  const from = {
    title: texts.Lbl_AppvlMgr_Account_No,
    value: account.displayAccountNumber,
    note: textFor(texts, 'Txt_Product_', account.productCode ?? ''),
  };
  return under(texts.Lbl_AppvlMgr_Tran_From, [from, amount]);
}

/** The heading stands above the first of them that the bank tells. */
const under = (sectionTitle: string, lines: readonly Line[]): readonly Line[] =>
  lines
    .filter(({ value, note }) => value || note)
    .map((line, index) => (index === 0 ? { ...line, sectionTitle } : line));

/** What is decided also says when it was prepared. */
export function toLines(item: TransactionItem, wording: Wording): readonly Line[] {
  const { destinationAccount: account } = sidesOf(item);
  const { texts, notation } = wording;
  const date = isPending(item) ? [] : [preparedOn(item, wording)];
  if (!account) return date;
  const { currencyCode, amount, displayAccountNumber } = account;
  const changesCurrency = isExchange(item) || fxSidesOf(item) !== undefined;
  const sentOn = changesCurrency ? undefined : amountOf(item, wording);
  const to = [
    { title: texts.Lbl_ApprvlMgr_Name, value: item.customer?.customerName },
    {
      title: texts.Lbl_AppvlMgr_Amount,
      // What changes currency arrives as another amount, which only the bank knows.
      value: amount ? notation.formatCurrencyHelper(currencyCode, amount) : sentOn,
    },
    {
      title: texts.Lbl_AppvlMgr_Account_No,
      // Without that amount, nothing else says which currency is bought.
      value:
        changesCurrency && !amount
          ? joined(' ', displayAccountNumber, currencyCode && `(${currencyCode})`)
          : displayAccountNumber,
    },
  ];
  return [...under(texts.Lbl_AppvlMgr_transferTo, to), ...date];
}

export const furtherLines = (item: TransactionItem, { texts, notation }: Wording): readonly Line[] =>
  furtherFactsOf(item, texts, notation).map(({ label, lines: [value, ...others] }) => ({
    title: label,
    value,
    note: others.join(', '),
  }));

/** The payload is the document's place. */
export const documentLines = (item: TransactionItem, { texts }: Wording) =>
  item.documentDetails?.map((document, payload) => ({
    sectionTitle: payload === 0 ? texts.Hdr_Documents : undefined,
    imageIcon: isViewed(document) ? 'c-tick' : 'c-document',
    title: documentTitle(item, payload, texts),
    note: isViewed(document)
      ? texts.Txt_DocDetails_DocumentStatusViewed
      : texts.Txt_DocDetails_DocumentStatusPending,
    payload,
  }));

/** Of the sheet that explains the order. */
export function helpTitleOf({ productReference, transaction }: TransactionItem, texts: Texts): string {
  if (productReference === 'FXOW') return texts.Txt_AppvlMgr_FX_Order;
  return productReference === 'FXT' ? texts.Txt_AppvlMgr_FX_Trade : transaction.transactionDescription;
}

/** What can be done about an order whose time is over. */
export function adviceOn(item: TransactionItem, texts: Texts): string | undefined {
  if (!wasMissed(item)) return undefined;
  return item.jointAccount ? texts.Lbl_Intermediate_Unable_Desc : texts.Lbl_AppvlMgr_FT_LveComment;
}
