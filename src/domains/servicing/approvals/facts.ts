/** What an order says, line by line, in the words and the notation of the market. */
import Big from 'big.js';
import { fillIn } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import {
  type AccountSide,
  fxSidesOf,
  priceOf,
  type TransactionItem,
  valueDateOf,
  watchedUntil,
} from './items';
import { type Texts, textFor } from './texts';
import { showDateInDigits, showDateOf } from './times';

export interface Fact {
  readonly label: string;
  readonly lines: readonly string[];
  /** Explains the label. */
  readonly help?: keyof Texts['Txt_Help'];
}

/** Without a text there is no such line. */
type Row = readonly [
  label: string,
  text: string | readonly string[] | false | undefined,
  help?: Fact['help'],
];

type Notation = Pick<AppUtils, 'formatCurrencyHelper' | 'amountFormatter'>;

export function factsOf(item: TransactionItem, texts: Texts, notation: Notation): readonly Fact[] {
  const { fxOrderWatch, fxTrade, bellquayBooking, orderDetails, fundOrders = [] } = item;
  const [valueDate, lastDay] = [valueDateOf(item), watchedUntil(item)];
  const rows: readonly Row[] = [
    [texts.Lbl_FundOrder, fundOrders.map((order) => fundOrderText(order, texts))],
    ...accountsOf(item, texts, notation),
    [texts.Lbl_IPP_Instalments, instalmentsOf(item, texts, notation)],
    [texts.Txt_BQ_Account_Number, bellquayBooking?.displayBellquayNumber],
    [texts.Txt_BQ_InterestRate, bellquayBooking && shownPrice(item, notation)],
    [texts.Txt_FX_Trading_Rate, ratesOf(item, texts, notation)],
    [texts.Txt_TranClass, fxOrderWatch?.transactionClassificationIndicator],
    [texts.Txt_IndicativeIntRate, fxTrade?.interestRate, 'Indicative_InterestRate'],
    [texts.Txt_ValDate, valueDate && showDateInDigits(valueDate), 'ValDate'],
    [texts.Txt_ExpiryDate, lastDay && showDateInDigits(lastDay)],
    [
      texts.Txt_AppvlMgr_TransactionDate,
      (fxTrade ?? fxOrderWatch) && showDateOf(orderDetails.orderTimeStamp),
    ],
    [texts.Txt_Cancel_Reason, orderDetails.reasonText],
  ];
  return rows
    .map(([label, text, help]) => ({ label, lines: [text || []].flat().filter(Boolean), help }))
    .filter(({ lines }) => lines.length > 0);
}

/** A type that the app doesn't know shows the product only. */
function fundOrderText(
  { transactionType, productName }: NonNullable<TransactionItem['fundOrders']>[number],
  { Txt_FundOrder }: Texts,
): string {
  const types: Readonly<Record<string, string>> = Txt_FundOrder;
  return [types[transactionType.toLowerCase()], productName].filter(Boolean).join(': ');
}

function accountsOf(item: TransactionItem, texts: Texts, { formatCurrencyHelper }: Notation) {
  const linesOf = ({ productCode, displayAccountNumber, currencyCode }: AccountSide) => [
    // Somebody else's account goes by his name.
    currencyCode ? textFor(texts, 'Txt_Product_', productCode) : (item.customer?.customerName ?? ''),
    currencyCode ? `${displayAccountNumber} (${currencyCode})` : displayAccountNumber,
  ];
  const exchanged = fxSidesOf(item);
  if (exchanged)
    return exchanged.map(([side, account]) => {
      const amount = formatCurrencyHelper(account.currencyCode, account.amount);
      return [texts.Txt_FX_Side[side], [amount, ...linesOf(account)]] as const;
    });
  const { sourceAccount, destinationAccount, transaction, bellquayBooking } = item;
  const { transactionAmount: amount } = transaction;
  return [
    [texts.Lbl_AppvlMgr_Amount, amount && formatCurrencyHelper(sourceAccount?.currencyCode, amount)],
    // A deposit names the account that pays by itself.
    [texts.Lbl_AppvlMgr_Tran_From, !bellquayBooking && sourceAccount && linesOf(sourceAccount)],
    [texts.Lbl_AppvlMgr_transferTo, destinationAccount && linesOf(destinationAccount)],
  ] as const;
}

function instalmentsOf(item: TransactionItem, texts: Texts, { formatCurrencyHelper }: Notation) {
  const { instalmentBooking: plan, sourceAccount } = item;
  if (!plan) return undefined;
  const instalment = formatCurrencyHelper(sourceAccount?.currencyCode, plan.instalmentAmount);
  return fillIn(texts.Txt_IPP_Instalments, { count: plan.numberOfInstalments, instalment });
}

/** Of the currency that the order is about, for one and for a hundred. */
function ratesOf(item: TransactionItem, texts: Texts, { amountFormatter }: Notation): readonly string[] {
  const [about, other] = fxSidesOf(item) ?? [];
  const rate = priceOf(item);
  if (!about || !other || !rate) return [];
  const values = {
    unit: about[1].currencyCode,
    price: other[1].currencyCode,
    one: amountFormatter(rate),
    hundred: amountFormatter(new Big(rate).times(100).toFixed(2)),
  };
  return [texts.Txt_FXTradeRate_Per_1, texts.Txt_FXTradeRate_Per_100].map((text) => fillIn(text, values));
}

export function shownPrice(item: TransactionItem, { amountFormatter }: Notation): string {
  const price = priceOf(item);
  return price ? `${amountFormatter(price)}${item.bellquayBooking ? '%' : ''}` : '';
}
