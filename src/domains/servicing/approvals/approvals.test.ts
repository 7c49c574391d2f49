import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import { CallFailure } from '#core/calls/failure';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { factsOf } from './facts';
import { noticeOf, reasonOf } from './failures';
import { allDone, isSameDeal, needsAgreement, refreshed, type TransactionItem } from './items';
import { Notation } from './notation';
import { amountOf, fromLines, toLines } from './order-lines';
import { ordersIn } from './readers';
import content from './texts/postlogin.en.json';

const texts = content.TransactionManagerContent;
/**
 * The expiry is midnight at the start of the current day, so an order has to stay open throughout
 * the day on which it expires. A fixed date would run out.
 */
const item = {
  transaction: { transactionPostingStatus: '2', transactionExpirationTimeStamp: `${today()}T00:00:00` },
  orderDetails: { orderReferenceNumber: 'AP1', orderTimeStamp: '2024-03-05T14:07:00' },
} as TransactionItem;
const documentsThatAre = (...states: readonly string[]) =>
  states.map((documentViewStatus) => ({ documentDescription: 'Terms', documentViewStatus }));

it.each([
  [true, 'without documents', {}],
  [true, 'once all is read', { documentDetails: documentsThatAre('VIEWED', 'VIEWED') }],
  [false, 'before all is read', { documentDetails: documentsThatAre('VIEWED', 'NOT_VIEWED') }],
  [
    false,
    'when its time is over',
    { transaction: { ...item.transaction, transactionExpirationTimeStamp: '2024-03-05T14:07:00Z' } },
  ],
  [false, 'twice', { transaction: { ...item.transaction, transactionPostingStatus: '3' } }],
])('says %s to an approval %s', (expected, _, changes) => {
  // The spread is shallow: a changed transaction replaces the whole one, which is why the rows
  // above repeat the rest of it.
  expect(allDone({ ...item, ...changes })).toBe(expected);
});

/**
 * Takes loose objects, as the bank may leave out nearly anything, and gives back what the reader
 * makes of them.
 */
const toldOf = (...orders: readonly object[]) => ordersIn(orders);
const account = (currencyCode: string, amount: string) => ({
  productCode: 'savings',
  displayAccountNumber: '••••7718',
  currencyCode,
  amount,
});
/**
 * The amounts fit the rate used below: 100 USD at 85.5 come to 8550 RUB.
 */
const sides = { sourceAccount: account('RUB', '8550'), destinationAccount: account('USD', '100') };
/**
 * One exchange in two shapes: the first has its rate and accounts in a leg of fxOrderWatch, the
 * second has the rate in fxTrade and the accounts on the order itself. Both have to read the same.
 * The value date in the leg is one that the bank has not set.
 */
const exchanges = toldOf(
  {
    ...item,
    fxOrderWatch: {
      buySellIndicator: 'BUY',
      transactionClassificationIndicator: '',
      fxOrderLeg: [{ targetRate: '85.5', valueDate: '0001-01-01', ...sides }],
    },
  },
  { ...item, ...sides, fxTrade: { buySellIndicator: 'BUY', settlementForeignExchangeRate: '85.5' } },
);
/**
 * Keeps the label and the first line of each fact; further lines, such as the account under an
 * amount, are not compared.
 */
const factsIn = (order: TransactionItem) =>
  factsOf(order, texts, TestBed.inject(Notation)).map(({ label, lines: [line] }) => [label, line]);

it('says what is bought at which rate, and no date that the bank has not set', () => {
  // The whole list is compared, so a row for the value date or a separate total would fail here.
  for (const order of exchanges)
    expect(factsIn(order)).toEqual([
      ['You buy', 'USD\u00a0100,00'],
      ['You sell', 'RUB\u00a08\u00a0550,00'],
      ['Rate', '1 USD = 85,5 RUB'],
      ['Order date', '03/05/2024'],
    ]);
});

it('names the amount of a transfer in the currency in which it arrives', () => {
  const transaction = { ...item.transaction, transactionAmount: '100' };
  const [order] = toldOf({ ...item, ...sides, transaction });
  // The source account is in RUB, so USD can only come from the destination.
  expect(factsIn(order!)[0]).toEqual(['Amount', 'USD\u00a0100,00']);
});

// The two amounts tell which currency the rate is for. 785 HKD against 100 USD is 7.85 for one
// USD, near the told 7.8; with the amounts swapped, the unit is HKD. Without the second amount it
// can't be told, and the bare rate is shown.
it.each([
  ['785', '100', '1 USD = 7,8 HKD'],
  ['100', '785', '1 HKD = 7,8 USD'],
  ['780', undefined, '7,8'],
])('says for HKD %s and USD %s of which currency the rate is', (sold, bought, expected) => {
  // The rate comes as a number here and as a string elsewhere; both have to be read.
  const [order] = toldOf({
    ...item,
    sourceAccount: { currencyCode: 'HKD', amount: sold },
    destinationAccount: { currencyCode: 'USD', amount: bought },
    fxTrade: { buySellIndicator: 'SELL', settlementForeignExchangeRate: 7.8 },
  });
  expect(factsIn(order!)).toContainEqual(['Rate', expected]);
});

it.each([
  ['8550', 'RUB\u00a08\u00a0550,00', 'RUB\u00a08\u00a0550,00'],
  ['100', 'USD\u00a0100,00', 'RUB\u00a08\u00a0550,00'],
])('names an exchange over %s in the currency that this is of', (transactionAmount, whole, paid) => {
  const wording = { texts, notation: TestBed.inject(Notation) };
  const [order] = toldOf({ ...item, ...sides, transaction: { transactionAmount }, fxTrade: {} });
  // 8550 is the amount of the RUB side and 100 that of the USD side, and this decides the currency
  // of the whole. What is paid stays 8550 RUB in both cases. An empty fxTrade is enough to make
  // the order an exchange.
  expect(amountOf(order!, wording)).toBe(whole);
  expect(fromLines(order!, wording).map(({ value }) => value)).toEqual(['••••7718', paid]);
});

it.each([
  ['••••7718', []],
  ['••••0042', ['Savings account', '••••7718 (RUB)']],
])('says who pays for a deposit in the account %s', (displayBellquayNumber, expected) => {
  const { sourceAccount } = sides;
  const [order] = toldOf({ ...item, sourceAccount, bellquayBooking: { displayBellquayNumber } });
  const facts = factsOf(order!, texts, TestBed.inject(Notation));
  // A missing row becomes an empty list, so the first case demands that an account paying into
  // itself has no such row.
  expect(facts.find(({ label }) => label === texts.Lbl_AppvlMgr_Tran_From)?.lines ?? []).toEqual(expected);
});

it('keeps what the bank leaves out when it tells the rate anew', () => {
  // Details with little more than the reference and the rate, in the same two shapes and the same
  // order as `exchanges`, so that `place` finds the partner of each.
  const detailsWith = (rate: string) =>
    toldOf(
      { ...item, fxOrderWatch: { fxOrderLeg: [{ targetRate: rate }] } },
      { orderDetails: item.orderDetails, fxTrade: { settlementForeignExchangeRate: rate } },
    );
  for (const [place, order] of exchanges.entries()) {
    // 85.50 and 85.5 are the same rate written in two ways and must count as the same deal; 86
    // must not.
    const [same, moved] = ['85.50', '86'].map((rate) => refreshed(order, detailsWith(rate)[place]!));
    expect([isSameDeal(same!, order), isSameDeal(moved!, order)]).toEqual([true, false]);
    // Only the text of the rate may differ. Amounts, accounts and the order date are missing from
    // the new details and have to come from the earlier order.
    expect(factsIn(moved!)).toEqual(
      factsIn(order).map(([label, line]) => [label, line?.replace('85,5 RUB', '86 RUB')]),
    );
  }
});

it('leaves out what an order comes to at a rate that has moved, until the bank says it', () => {
  const transaction = { ...item.transaction, transactionAmount: '100' };
  const [order, told] = toldOf(
    {
      ...item,
      ...sides,
      transaction,
      fxTrade: { buySellIndicator: 'BUY', settlementForeignExchangeRate: '85.5' },
    },
    { orderDetails: item.orderDetails, fxTrade: { settlementForeignExchangeRate: '86' } },
  );
  // The order is for 100 USD, and 8550 RUB was its worth at 85.5. At 86 it would be 8600, so the
  // old amount has to go, and the account's name moves up to the first line.
  expect(factsIn(refreshed(order!, told!)).slice(0, 3)).toEqual([
    ['You buy', 'USD\u00a0100,00'],
    ['You sell', 'Savings account'],
    ['Rate', '1 USD = 86 RUB'],
  ]);
});

it('dates what is decided by its order, and says what arrives in the other currency', () => {
  const side = { productCode: 'savings', displayAccountNumber: '••••7718' };
  const sold = {
    ...item,
    transaction: { ...item.transaction, transactionAmount: '100' as Decimal },
    sourceAccount: { ...side, currencyCode: 'USD' },
    destinationAccount: { ...side, currencyCode: 'RUB', amount: '8550' as Decimal },
  };
  const wording = { texts, notation: TestBed.inject(Notation) };
  const valuesOf = (one: TransactionItem) => toLines(one, wording).map(({ value }) => value);
  // Status '3' is that of an approved order here, for which the order's time is added as the last
  // line.
  const approved = { ...sold, transaction: { ...sold.transaction, transactionPostingStatus: '3' } };
  expect(valuesOf(sold)).toEqual(['RUB\u00a08\u00a0550,00', '••••7718']);
  expect(valuesOf(approved).at(-1)).toBe('05 Mar, 02:07 pm');
  // Takes the amount out of the destination, leaving the account as it is.
  const { amount: _, ...destinationAccount } = sold.destinationAccount;
  // The 100 is in USD, so it must not pass for what arrives in RUB. With no amount to show, the
  // account names its currency instead. Either an fxTrade or the product reference is enough for
  // this.
  expect(valuesOf({ ...sold, destinationAccount, fxTrade: {} })).toEqual(['••••7718 (RUB)']);
  expect(valuesOf({ ...sold, destinationAccount, productReference: 'FXT' })).toEqual(['••••7718 (RUB)']);
});

it.each([
  [false, ['5 Mar 2024', '05 MAR, 02:07 PM', '05 Mar, 02:07 pm', '']],
  [true, ['03/05/2024', '03/05/2024, 02:07 PM', '03/05/2024, 02:07 pm', '']],
])('writes days and times in one way, in digits: %s', (ifDateFormat, expected) => {
  // Set before this test asks for Notation, so the setting is there whether it is read on creation
  // or on each call.
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ functionsEligible: { ifDateFormat } }));
  // The functions are taken off the service and called on their own, as facts.ts does too, so they
  // have to work without it in front.
  const { showDay, showMoment, showOrderTime } = TestBed.inject(Notation);
  const time = '2024-03-05T14:07:00';
  expect([showDay('2024-03-05'), showMoment(time), showOrderTime(time), showMoment(undefined)]).toEqual(
    expected,
  );
});

it.each([
  [true, { bellquayBooking: { displayBellquayNumber: '••••7718' } }],
  [true, { productReference: 'FXT', fxTrade: { buySellIndicator: 'SELL' } }],
  [true, { productReference: 'FXOW' }],
  [false, { productReference: 'FT' }],
] as const)('asks each time: %s, whatever the bank leaves out of %o', (expected, kind) => {
  const orderDetails = { orderReferenceNumber: 'AP1' };
  // The second entry has empty details and must not stop the reading of the first.
  const [order] = ordersIn([{ orderDetails, ...kind }, { orderDetails: {} }]);
  expect(needsAgreement(order!, true)).toBe(expected);
  // No gap in the bank's data may show as a dash; a row without content has to be missing
  // altogether.
  expect(factsOf(order!, texts, TestBed.inject(Notation)).flatMap(({ lines }) => lines)).not.toContain('–');
});

it('knows of no order where the bank leaves out the list', () => {
  expect(ordersIn(undefined)).toEqual([]);
  // A missing list means no orders, but an entry without any details is an error and not an order
  // to skip.
  expect(() => ordersIn([{}])).toThrow();
});

/**
 * The body of a failed call is text, from which the code and the message have to be read.
 */
const told = (code: string) => JSON.stringify({ code, errorMsg: 'The server is tired.' });

// Status 404 and no status at all give the general text, even though the body has a message. With
// 500 the server's own message shows, unless the code is 422, which has a text of its own.
it.each([
  [404, 'X', texts.Txt_AppvlMgrPlsTry],
  [null, 'X', texts.Txt_AppvlMgrPlsTry],
  [500, 'X', 'The server is tired.'],
  [500, '422', texts.TXT_IPP_PlsRejectMsg],
])('for status %s with code %s says "%s"', (status, code, expected) => {
  expect(noticeOf(new CallFailure(status, told(code)), texts).customMessage).toBe(expected);
});

it('leads to declining where a document of the order holds no longer', () => {
  // The code in the body counts even where the call itself came back with status 200.
  expect(reasonOf(new CallFailure(200, told('422')), texts)).toContain(texts.TXT_IPP_PlsRejectMsg);
});
