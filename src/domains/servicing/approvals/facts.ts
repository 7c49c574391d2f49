/** What an order says, line by line, in the words and the notation of the market. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import {
  type AccountSide,
  allDone,
  fxSidesOf,
  hasExpired,
  isAbout,
  isPending,
  paysItself,
  priceOf,
  sideOfAmount,
  sidesOf,
  type TransactionItem,
  valueDateOf,
  watchedUntil,
} from './items';
import type { Notation } from './notation';
import { type Texts, textFor } from './texts';

export interface Fact {
  /**
   * As `filled` makes them, there is at least one line and none is empty.
   */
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

/**
 * The sequence of the rows here is that of the result. Rows that don't apply are still listed, and
 * `filled` takes them out at the end.
 */
export function factsOf(item: TransactionItem, texts: Texts, notation: Notation): readonly Fact[] {
  const { fxOrderWatch, fxTrade, orderDetails } = item;
  // Only exchanges and watched rates are dated; for others this is undefined and the row falls
  // away.
  const orderedOn = (fxTrade ?? fxOrderWatch) && notation.showOrderDay(orderDetails.orderTimeStamp);
  return filled([
    fundsOf(item, texts),
    ...accountsOf(item, texts, notation),
    ...termsOf(item, texts, notation),
    [texts.Txt_AppvlMgr_TransactionDate, orderedOn],
    reasonRow(item, texts),
  ]);
}

/** An order's facts without accounts and date, for whoever shows these in his own way. */
export const furtherFactsOf = (item: TransactionItem, texts: Texts, notation: Notation): readonly Fact[] =>
  filled([fundsOf(item, texts), ...termsOf(item, texts, notation), reasonRow(item, texts)]);

/**
 * Brings one text, a list of texts or nothing into the same form. 'a' becomes ['a'], ['', 'b']
 * becomes ['b'], and false, undefined or '' become [], whose row is then dropped. The other
 * functions rely on this and return empty values freely.
 */
const filled = (rows: readonly Row[]): readonly Fact[] =>
  rows
    .map(([label, text, help]) => ({ label, lines: [text || []].flat().filter(Boolean), help }))
    .filter(({ lines }) => lines.length > 0);

/**
 * An order without funds gives an empty list, and so no row.
 */
const fundsOf = ({ fundOrders = [] }: TransactionItem, texts: Texts): Row => [
  texts.Lbl_FundOrder,
  fundOrders.map((order) => fundOrderText(order, texts)),
];

const reasonRow = ({ orderDetails }: TransactionItem, texts: Texts): Row => [
  texts.Txt_Cancel_Reason,
  orderDetails.reasonText,
];

/**
 * Lists the rows of every kind of order at once. Each one yields nothing where its part of the
 * order is missing, so no kind has to be told apart first.
 */
function termsOf(item: TransactionItem, texts: Texts, notation: Notation): readonly Row[] {
  const { fxOrderWatch, fxTrade, bellquayBooking } = item;
  const [valueDate, lastDay] = [valueDateOf(item), watchedUntil(item)];
  // A watched order that is no longer pending has another label for its value date and writes the
  // day as order days are written.
  const wasWatched = fxOrderWatch && !isPending(item);
  return [
    [texts.Lbl_IPP_Instalments, instalmentsOf(item, texts, notation)],
    [texts.Txt_BQ_Account_Number, bellquayBooking?.displayBellquayNumber],
    [texts.Txt_BQ_InterestRate, bellquayBooking && shownPrice(item, notation)],
    [texts.Txt_FX_Trading_Rate, ratesOf(item, texts, notation)],
    [texts.Txt_TranClass, fxOrderWatch?.transactionClassificationIndicator],
    [
      texts.Txt_IndicativeIntRate,
      fxTrade?.interestRate && notation.amountFormatter(fxTrade.interestRate),
      'Indicative_InterestRate',
    ],
    [
      wasWatched ? texts.Txt_valDate_FXOW : texts.Txt_ValDate,
      wasWatched ? notation.showOrderDay(valueDate) : notation.showDay(valueDate),
      'ValDate',
    ],
    [texts.Txt_ExpiryDate, notation.showDay(lastDay)],
  ];
}

/** A type that the app doesn't know shows the product only. */
function fundOrderText(
  { transactionType = '', productName }: NonNullable<TransactionItem['fundOrders']>[number],
  { Txt_FundOrder }: Texts,
): string {
  // Widened to any string, so that a type without a text gives undefined. The lookup is in lower
  // case, and the keys of the texts have to be so, too.
  const types: Readonly<Record<string, string>> = Txt_FundOrder;
  return joined(': ', types[transactionType.toLowerCase()], productName);
}

function accountsOf(item: TransactionItem, texts: Texts, { formatCurrencyHelper }: Notation) {
  // A side with a currency shows its product and then its number, such as 'Savings account' and
  // '••••7718 (RUB)'. Without a currency it shows the customer's name, if there is one, and the
  // bare number.
  const linesOf = ({ productCode, displayAccountNumber = '', currencyCode }: AccountSide) => [
    // Somebody else's account goes by his name.
    currencyCode ? textFor(texts, 'Txt_Product_', productCode ?? '') : (item.customer?.customerName ?? ''),
    currencyCode ? `${displayAccountNumber} (${currencyCode})` : displayAccountNumber,
  ];
  const { sourceAccount, destinationAccount } = sidesOf(item);
  const { transaction } = item;
  // Without an amount this is empty and `filled` removes it, so that the account lines of a side
  // move up.
  const sum = (currency: string | undefined, amount: Decimal | undefined) =>
    amount ? formatCurrencyHelper(currency, amount) : '';
  // The order's amount has no currency of its own; it takes that of the side which sideOfAmount
  // finds.
  const whole = [
    texts.Lbl_AppvlMgr_Amount,
    sum(sideOfAmount(item)?.currencyCode, transaction.transactionAmount),
  ] as const;
  // Set for an exchange only, whose accounts are labelled by what is bought and sold and not by
  // from and to.
  const exchanged = fxSidesOf(item);
  if (exchanged) {
    const sides = exchanged.map(([side, account]) => {
      const lines = [sum(account.currencyCode, account.amount), ...linesOf(account)];
      return [texts.Txt_FX_Side[side], lines] as const;
    });
    // The total comes first only if the source has no amount and the order is not about the
    // destination. Otherwise the sides stand alone: 8550 RUB for 100 USD needs no third amount.
    return sourceAccount?.amount || isAbout(item, destinationAccount) ? sides : [whole, ...sides];
  }
  // Where the paying account is the one that the order is for, the row of the payer is false and
  // falls away.
  return [
    whole,
    [texts.Lbl_AppvlMgr_Tran_From, !paysItself(item) && sourceAccount && linesOf(sourceAccount)],
    [texts.Lbl_AppvlMgr_transferTo, destinationAccount && linesOf(destinationAccount)],
  ] as const;
}

function instalmentsOf(item: TransactionItem, texts: Texts, { formatCurrencyHelper }: Notation) {
  const { instalmentBooking: plan, sourceAccount } = item;
  if (!plan) return undefined;
  // An instalment is in the currency of the account that pays it.
  const instalment = formatCurrencyHelper(sourceAccount?.currencyCode, plan.instalmentAmount);
  return fillIn(texts.Txt_IPP_Instalments, { count: plan.numberOfInstalments, instalment });
}

/**
 * A price alone is not enough, since that of a deposit is an interest rate. Only with the two
 * sides of an exchange is it a rate between currencies.
 */
const hasRate = (item: TransactionItem): boolean => Boolean(priceOf(item) && fxSidesOf(item));

/** For one and for a hundred. Where nobody knows of which currency, the bare rate. */
function ratesOf(item: TransactionItem, texts: Texts, { amountFormatter }: Notation): readonly string[] {
  const { sourceAccount: sold, destinationAccount: bought } = sidesOf(item);
  const rate = priceOf(item);
  if (!sold || !bought || !rate || !hasRate(item)) return [];
  // Without a priced side nothing tells which currency is the unit, so 7.8 is shown as it is.
  if (!item.pricedSide) return [amountFormatter(rate)];
  // The priced side is the one of which a single unit is meant. With USD bought, RUB sold and
  // 'BUY', a rate of 85.5 reads '1 USD = 85,5 RUB'.
  const [unit, price] = item.pricedSide === 'BUY' ? [bought, sold] : [sold, bought];
  // The rate for a hundred is worked out in decimals and not in floating point: 85.5 becomes
  // '8550.00' before it is formatted.
  const values = {
    unit: unit.currencyCode,
    price: price.currencyCode,
    one: amountFormatter(rate),
    hundred: amountFormatter(new Big(rate).times(100).toFixed(2)),
  };
  return [texts.Txt_FXTradeRate_Per_1, texts.Txt_FXTradeRate_Per_100].map((text) => fillIn(text, values));
}

/**
 * Empty without a price, which drops the row in termsOf and leaves only the note in priceLine. The
 * percent sign goes with deposits alone; elsewhere the number is an exchange rate.
 */
function shownPrice(item: TransactionItem, { amountFormatter }: Notation): string {
  const price = priceOf(item);
  return price ? `${amountFormatter(price)}${item.bellquayBooking ? '%' : ''}` : '';
}

/** Until when he can decide. Where a market has no words for several people, those for one serve. */
export const deadlineLabel = ({ jointAccount }: TransactionItem, texts: Texts): string =>
  (jointAccount && texts.Txt_Intermediate_ExpireDesc) || texts.Txt_ExpireDesc;

/** How it stands, and since when: "Approved, 05 MAR, 02:07 PM". */
export const statusOf = (
  { jointAccount, transaction, orderDetails }: TransactionItem,
  texts: Texts,
  { showStatusTime }: Notation,
): string =>
  joined(
    ', ',
    textFor(texts, 'TC_Txt_TransactionStatus_', transaction.transactionPostingStatus),
    jointAccount?.isPartiallyApproved && texts.Txt_PartiallyApproved,
    showStatusTime(orderDetails.documentStatusUpdateTimeStamp),
  );

/** What the customer should know of an order whose worth can change. With markup. */
export function disclaimersOf(item: TransactionItem, texts: Texts): readonly string[] {
  // A deposit has two texts of its own and ends here. Any other order gets three: a common one and
  // two that depend on FXOW. Outside FXOW, an order without a rate is told to refresh first.
  if (item.bellquayBooking) return [texts.Txt_AppvlMgr_BQ_Disclaimer_1, texts.Txt_AppvlMgr_BQ_Disclaimer_2];
  return [
    texts.Txt_Disclaimer_Desc1,
    ...(item.productReference === 'FXOW'
      ? [texts.Txt_Scrolldown_Desc3, texts.Txt_Approve_Desc]
      : [hasRate(item) ? texts.Txt_Scrolldown_Desc : texts.Txt_RefreshFirst, texts.Txt_Approve_Desc_FXT]),
  ];
}

/** The price as it is now, and what it is good for. */
export function priceLine(item: TransactionItem, texts: Texts, notation: Notation): string {
  const { bellquayBooking, productReference } = item;
  // FXOW is asked before the deposit, so label and note always come as a pair from the same
  // branch.
  const [label, note] =
    productReference === 'FXOW'
      ? [texts.Txt_AppvlMgrPcs_FXOW, texts.Txt_AppvlMgrDsc2]
      : [bellquayBooking ? texts.Txt_AppvlMgrPcs_BQ : texts.Txt_AppvlMgrPcs_FXT, texts.Txt_AppvlMgrDscl];
  const price = shownPrice(item, notation);
  // Without a price the label would have nothing to announce, so the note stands alone.
  return price ? `${label}: ${price}. ${note}` : note;
}

/** What the customer still has to do before he can approve. */
export function hintFor(item: TransactionItem, hasAgreed: boolean, texts: Texts): string {
  // Has to come first: allDone is false for an expired order as well, and the customer would be
  // told to read documents when it is too late.
  if (hasExpired(item)) return texts.Txt_Closed.EXPIRED;
  if (!allDone(item)) return texts.Txt_ReadFirst;
  // Empty means that nothing is left to do. Agreement is asked for last, after the documents have
  // been read.
  return hasAgreed ? '' : texts.Txt_AcceptFirst;
}
