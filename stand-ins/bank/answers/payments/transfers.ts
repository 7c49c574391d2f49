import Big from 'big.js';
import type { DescribedField, KeyAndValue } from '#base/described-field';
import { addDays, addMonths, type Day, showDay, today } from '#base/days';
import { showAmount } from '#base/money';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, rounded, withAmountRead } from '#stand-ins/bank/books/amounts';
import { type Bill, checkUnpaid, markPaid, openBillsOf } from '#stand-ins/bank/books/bills';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { accountsElsewhere } from '#stand-ins/bank/books/drawees';
import { notYours, oneOf, referenceFrom } from '#stand-ins/bank/books/books';
import { tellPayee } from '#stand-ins/bank/books/customers';
import { isAbroad, shownNumber, targetOf as plannedTargetOf } from '#stand-ins/bank/books/payees';
import {
  nextOf,
  recurrenceFields,
  recurrenceIn,
  recurrenceText,
  removePlan,
  withoutEnd,
} from '#stand-ins/bank/books/planned';
import { exchange, rateBetween } from '#stand-ins/bank/books/prices';
import type { Account, Scheduled } from '#stand-ins/bank/books/records';
import type { LimitType } from '#stand-ins/bank/books/transfer-limits';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { payingCards } from '#stand-ins/bank/cards';
import { checkWhole, choicesIn, rulesFor, takeDescribed, textField } from '#stand-ins/bank/described';
import { orders } from '#stand-ins/bank/orders';
import { activatePayees, listPayees, searchBanks } from '#stand-ins/bank/payee-flows';
import { isDue, longestMessage } from '#stand-ins/bank/payment-terms';
import { checkPayment, checkPlanned, checkSignature, pay, type Payment } from '#stand-ins/bank/payments';
import { describe, labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { remember } from '#stand-ins/bank/sessions';
import {
  adHocFields,
  adHocTypes,
  companyIn,
  completed,
  currencyOf,
  isAdHocTarget,
  ownTargetsOf,
  type Target,
  targetOf,
  targetView,
} from '#stand-ins/bank/transfer-targets';

/** What one of the dearer currency costs in the other. Money is exchanged at just this price, as the customer reads it. */
interface Rate {
  readonly dear: string;
  readonly cheap: string;
  readonly price: Big;
}

interface Order {
  readonly from: Account;
  readonly to: Target;
  readonly isAdHoc: boolean;
  /** In the currency that the customer has chosen. */
  readonly amount: Big;
  readonly currency: string;
  /** Nothing where the account and the target have the same currency. */
  readonly rate?: Rate;
  /** Large amounts have a rate that changes while the customer thinks. */
  readonly isRateFirm: boolean;
  readonly fee: Big;
  readonly date: Day;
  readonly fields: Readonly<Record<string, string>>;
}

const reviewed = orders<Order>();

/** The planned payment that the flow changes. */
const changed = remember((): { plan?: Scheduled } => ({}));

/** Accounts, for who has none here those at other banks, and cards, from which only bills can be paid. */
function sourcesOf(call: FormCall): readonly Account[] {
  const accounts = payingAccounts(call);
  return [...(accounts.length > 0 ? accounts : accountsElsewhere(call)), ...payingCards(call)];
}

function start(call: FormCall) {
  const { books } = call.customer;
  const list = (accounts: readonly Account[]) =>
    accounts.map((account) => {
      const view = describe(books, account);
      // Nobody here knows what is in an account at another bank, only in what money.
      return books.accounts().includes(account)
        ? view
        : { ...view, balInfo: [{ balanceCurrency: account.currency }] };
    });
  if (sourcesOf(call).length === 0) throw new Refusal('NO_ACCOUNT', 'You have no account to pay from.');
  return {
    accounts: list(sourcesOf(call)),
    ownAccounts: list(ownTargetsOf(call)),
    payees: listPayees(call.customer),
  };
}

const chargeTypes = { OUR: 'I pay all charges', SHA: 'We share the charges', BEN: 'The payee pays them' };
const speeds = { '001': 'Telegraphic transfer, 2 days', '002': 'Express, same day' };

/** Customers of a company are debited at night: those of today have gone. A single bill is paid at once. */
const earliestFor = ({ type, bill }: Target) => addDays(today(), type?.kind === 'biller' && !bill ? 1 : 0);

/** What a payment from there to there has to say. */
function describedFor(call: FormCall, from: Account, to: Target): readonly DescribedField[] {
  if (to.bill) return billFields(to.bill, from, call);
  const { books } = call.customer;
  const { CURRENCYOPTIONS: currency = from.currency, TRANSFERDATE: date = earliestFor(to) } = call.fields;
  const isAdHoc = isAdHocTarget(to);
  // Where an ad hoc payee has his account shows only later.
  const theirs = isAdHoc && isAbroad(to.type) ? ['EUR', 'GBP', 'USD'] : [currencyOf(to, call)];
  const currencies = [...new Set([from.currency, ...theirs])];
  const dropdown = (
    fieldKey: string,
    fieldLabel: string,
    values: readonly KeyAndValue[],
  ): DescribedField => ({
    fieldKey,
    fieldLabel,
    fieldDispType: 'DROPDOWN',
    values,
  });
  return [
    ...(isAdHoc && to.type ? adHocFields(to.type) : []),
    {
      fieldKey: 'AMOUNT',
      fieldLabel: 'Amount',
      fieldDispType: 'AMOUNT',
      // What the account holds limits nothing but its own currency, and what is paid today.
      validation:
        currency === from.currency && date <= today()
          ? rulesFor({ Max: decimalText(books.available(from), currency) })
          : [],
    },
    ...(currencies.length > 1
      ? [
          {
            ...dropdown(
              'CURRENCYOPTIONS',
              'Currency',
              currencies.map((code) => ({ key: code, value: code })),
            ),
            fieldValue: from.currency,
          },
        ]
      : []),
    ...(isAbroad(to.type)
      ? [
          dropdown('TRANSFERTYPE', 'Charges', choicesIn(chargeTypes)),
          dropdown('TRANSFEROPTIONSTTSTPKT', 'How it is sent', choicesIn(speeds)),
        ]
      : []),
    ...(to.type?.subAppId === 2
      ? [dropdown('TRANSFERTYPE', 'Charges', choicesIn({ OUR: chargeTypes.OUR }))]
      : []),
    ...recurrenceFields(changed(call.flow).plan),
    {
      fieldKey: 'TRANSFERDATE',
      fieldLabel: 'Date',
      fieldDispType: 'DATE',
      fieldValue: earliestFor(to),
      validation: rulesFor({ Min: today(), Max: addMonths(today(), 12) }),
    },
    ...(to.own
      ? []
      : [
          {
            ...textField('PAYMENTDETAILS', 'Message', {
              MaxLength: String(longestMessage[isAbroad(to.type) ? 'abroad' : 'here']),
            }),
            isOptional: true,
          },
          {
            fieldKey: 'PAYEEEMAIL',
            fieldLabel: 'Tell the payee by e-mail',
            fieldDispType: 'EMAIL' as const,
            isOptional: true,
          },
        ]),
  ];
}

/** The bill says what it costs. */
function billFields(
  { amount }: Bill,
  from: Account | undefined,
  { market: { currency } }: FormCall,
): readonly DescribedField[] {
  const value = decimalText(amount, currency);
  const sum: DescribedField = {
    fieldKey: 'AMOUNT',
    fieldLabel: 'Amount',
    fieldDispType: 'AMOUNT',
    fieldValue: value,
    validation: rulesFor({ Min: value, Max: value }),
  };
  const unit: DescribedField = {
    fieldKey: 'CURRENCYOPTIONS',
    fieldLabel: 'Currency',
    fieldDispType: 'DROPDOWN',
    values: [{ key: currency, value: currency }],
  };
  return from?.currency === currency ? [sum] : [sum, unit];
}

const isPlannedFor = ({ own, bill, id, name }: Target, { to, payeeId }: Scheduled): boolean =>
  own ? own === to : !bill && (payeeId ? payeeId === id : name === to);

/** What the bank calls payments of which the customer says nothing. */
const plainNames = ['Payment', 'Transfer', 'Card payment'];

/** As the customer has filled it in. Of what he has planned elsewhere, less is known. */
function filledIn({ from, amount, description, fields }: Scheduled, { currency }: Account) {
  const own = typeof from === 'string' ? currency : from.currency;
  const known: Readonly<Record<string, string | undefined>> = {
    AMOUNT: decimalText(amount, own),
    PAYMENTDETAILS: plainNames.includes(description) ? undefined : description,
    ...fields,
  };
  const { AMOUNT, CURRENCYOPTIONS = own, TRANSFERTYPE, TRANSFEROPTIONSTTSTPKT } = known;
  return {
    // It says nothing of what leaves an account in another currency.
    ...(currency === own && { AMOUNT, CURRENCYOPTIONS }),
    TRANSFERTYPE,
    TRANSFEROPTIONSTTSTPKT,
    PAYMENTDETAILS: known['PAYMENTDETAILS'],
    PAYEEEMAIL: known['PAYEEEMAIL'],
  };
}

/** In place of what the bank would propose, what the customer has planned. Somebody else only gets its date. */
function withPlan(
  fields: readonly DescribedField[],
  from: Account,
  to: Target,
  plan?: Scheduled,
): readonly DescribedField[] {
  if (!plan) return fields;
  const planned: Readonly<Record<string, string | undefined>> = {
    ...(isPlannedFor(to, plan) && filledIn(plan, from)),
    TRANSFERDATE: plan.date,
  };
  return fields.map((field) => ({ ...field, fieldValue: planned[field.fieldKey] ?? field.fieldValue }));
}

function checkSource(from: Account, to: Target): void {
  if (from.kind === 'card' && to.type?.kind !== 'biller')
    throw new Refusal('BILLS_ONLY', 'With a card you can only pay bills. Please choose an account.');
  if (from === to.own) throw new Refusal('SAME_ACCOUNT', 'Please choose two different accounts.');
}

const sourceOf = (call: FormCall) => oneOf(sourcesOf(call), call.fields['srcuuid']);

function selectPayee(call: FormCall) {
  const [from, to] = [sourceOf(call), targetOf(call)];
  checkSource(from, to);
  const { plan } = changed(call.flow);
  return {
    fieldType: withPlan(describedFor(call, from, to), from, to, plan),
    selectedPayee: targetView(call, to),
  };
}

/** Whose bill it is, and what it costs. The account may not be known yet. */
function findBill(call: FormCall) {
  const to = targetOf(call);
  const { srcuuid } = call.fields;
  return {
    ...(srcuuid
      ? selectPayee(call)
      : { selectedPayee: targetView(call, to), fieldType: to.bill && billFields(to.bill, undefined, call) }),
    headerTitle: 'Pay a bill',
  };
}

/** Begins with a company that the customer has chosen among his payees. */
function beginWithCompany(call: FormCall) {
  const { name } = companyIn(call, 'obpMerchantNum');
  return { ...start(call), headerTitle: 'Pay a bill', selectedPayee: { payeeDesc: name } };
}

/** Begins with what the customer has planned. */
function editScheduled(call: FormCall) {
  const { books } = call.customer;
  const plan = books.scheduled.find(({ id }) => id === call.fields['levelThreeReferenceNo']);
  const target = plan && plannedTargetOf(books, plan);
  if (!plan || !target || typeof plan.from === 'string') throw notYours();
  changed(call.flow).plan = plan;
  return { ...start(call), headerTitle: 'Change a payment', planned: { srcuuid: plan.from.id, ...target } };
}

function rateFor(one: string, other: string): Rate {
  const [dear, cheap] = rateBetween(one, other).gt(1) ? [one, other] : [other, one];
  return { dear, cheap, price: rateBetween(dear, cheap).round(4) };
}

const exchangeAt = ({ cheap, price }: Rate, amount: Big, into: string): Big =>
  rounded(into === cheap ? amount.times(price) : amount.div(price), into);

/** In the market's own money, at its prices. To banks here, money also goes for free. */
function feeFor(call: FormCall, from: Account, to: Target, fields: Order['fields']): Big {
  const [charges, speed] = [fields['TRANSFERTYPE'], fields['TRANSFEROPTIONSTTSTPKT']];
  const whole = isAbroad(to.type) ? (speed === '002' ? 900 : 450) : 0;
  const share = charges === 'BEN' ? 0 : charges === 'SHA' ? 0.5 : 1;
  const { currency, priceLevel } = call.market;
  return exchange(new Big(whole).times(share).times(priceLevel), currency, from.currency);
}

/** What leaves the account, and what arrives in the other. */
function sumsOf({ from, amount, currency, rate }: Order): { readonly debit: Big; readonly received?: Big } {
  if (!rate) return { debit: amount };
  const theirs = from.currency === rate.dear ? rate.cheap : rate.dear;
  return currency === theirs
    ? { debit: exchangeAt(rate, amount, from.currency), received: amount }
    : { debit: amount, received: exchangeAt(rate, amount, theirs) };
}

function verify(call: FormCall) {
  const { customer, fields: sent } = call;
  const from = sourceOf(call);
  const named = targetOf(call);
  const to = completed(named, sent);
  checkSource(from, to);
  const currency = sent['CURRENCYOPTIONS'] ?? from.currency;
  const described = describedFor(call, from, named);
  const { plan } = changed(call.flow);
  if (plan) checkWhole(withoutEnd(withPlan(described, from, named, plan), sent), sent);
  const fields = takeDescribed(described, sent, currency);
  if (to.bill) checkUnpaid(customer, to.bill);
  const theirs = currency === from.currency ? currencyOf(to, call) : currency;
  const date = fields['TRANSFERDATE'] ?? sent['paymentdate'] ?? today();
  if (date < earliestFor(to))
    throw new Refusal(
      'CUT_OFF',
      `${to.name} gets such payments at night, and today's have gone. We can send yours tomorrow.`,
      {
        details: { transID: 'cutOffDate', cutOffDate: showDay(earliestFor(to), 'DD/MM/YYYY') },
      },
    );
  const order: Order = {
    from,
    to,
    isAdHoc: isAdHocTarget(to),
    amount: amountOf(fields['AMOUNT'], currency),
    currency,
    rate: theirs === from.currency ? undefined : rateFor(from.currency, theirs),
    isRateFirm: false,
    fee: feeFor(call, from, to, fields),
    date,
    fields,
  };
  // The money for a later day may still have to come.
  if (date <= today()) customer.books.checkFunds(from, sumsOf(order).debit.plus(order.fee));
  return review(call, order);
}

/** By what the payment is worth at home: to others, a password always; more of it, a PIN and a code as well. */
const steps = { pin: 10_000, code: 50_000 };

function askedFor(call: FormCall, order: Order) {
  const { currency, priceLevel } = call.market;
  const worth = exchange(sumsOf(order).debit, order.from.currency, currency);
  const isFrom = (least: number) => !order.to.own && worth.gte(new Big(least).times(priceLevel));
  const asks: readonly ('password' | 'pin')[] = [
    ...(order.to.own ? [] : ['password' as const]),
    ...(isFrom(steps.pin) && call.customer.books.debitCards.length > 0 ? ['pin' as const] : []),
  ];
  return { asks, isCodeDue: isFrom(steps.code) };
}

function review(call: FormCall, order: Order) {
  reviewed.review(call, order);
  return { ...reviewOf(call, order), asks: askedFor(call, order).asks };
}

/** All that the customer is to know of it. */
function reviewOf(call: FormCall, order: Order) {
  const { from, to, amount, currency, rate, fee, date, fields, isAdHoc } = order;
  const { debit, received } = sumsOf(order);
  const theirs = currency === from.currency ? currencyOf(to, call) : currency;
  const money = (sum: Big, code: string) => ({ amount: decimalText(sum, code), currency: code });
  const price = rate && `1 ${rate.dear} = ${showAmount(rate.price, call.market.money, 4)} ${rate.cheap}`;
  const fieldType: readonly DescribedField[] = price
    ? [{ fieldKey: 'EXCHANGERATE', fieldLabel: 'Exchange rate', fieldValue: price }]
    : [];
  return {
    source: describe(call.customer.books, from),
    selectedPayee: targetView(call, to),
    beneficiary: to.own
      ? labelOf(to)
      : [to.name, shownNumber(to.number, to.type), to.bank?.name, to.bank?.code].filter(Boolean).join(', '),
    payment: money(amount, currency),
    debit: money(debit.plus(fee), from.currency),
    received: received && money(received, theirs),
    fee: money(fee, from.currency),
    fieldType,
    paymentdate: date,
    isToday: isDue(date),
    isToOther: !to.own,
    repeats: recurrenceText(recurrenceIn(fields)),
    charges: chargeTypes[fields['TRANSFERTYPE'] as keyof typeof chargeTypes],
    message: fields['PAYMENTDETAILS'],
    email: fields['PAYEEEMAIL'],
    isAdHocPayeeFlow: isAdHoc,
    appRatingSubappId: to.type?.subAppId ?? 0,
  };
}

/** For amounts whose rate is not firm, in the market's own money. */
const largeExchange = 20_000;

function authorize(call: FormCall) {
  const order = reviewed.find(call);
  const { asks, isCodeDue } = askedFor(call, order);
  checkRetyped(call, ...asks);
  refuseOldRate(call, order);
  if (order.fields['TRANSFEROPTIONSTTSTPKT'] === '002' && isDue(order.date))
    throw new Refusal('PAST_CUT_OFF', "Today's express transfers have gone. We can send yours tomorrow.", {
      details: { transID: 'pastCutOff' },
    });
  const check = isDue(order.date) ? checkPayment : checkPlanned;
  check(call, paymentOf(order));
  if (order.isAdHoc) checkSignature(call, order.to, order.amount);
  const confirm = () => reviewed.confirm(call, (one) => book(call, one));
  return isCodeDue ? askForCode(call, confirm) : confirm();
}

function refuseOldRate(call: FormCall, order: Order): void {
  const { from, rate, isRateFirm } = order;
  const { currency, priceLevel } = call.market;
  const worth = exchange(sumsOf(order).debit, from.currency, currency);
  if (!rate || isRateFirm || worth.lt(new Big(largeExchange).times(priceLevel))) return;
  const renewed = {
    ...order,
    rate: { ...rate, price: rate.price.times('1.002').round(4) },
    isRateFirm: true,
  };
  reviewed.review(call, renewed);
  throw new Refusal('NEW_RATE', 'The exchange rate has changed since you began.', {
    details: { transID: 'newRate', ...reviewOf(call, renewed) },
  });
}

function paymentOf(order: Order): Payment {
  const { from, to, fields } = order;
  const { debit, received } = sumsOf(order);
  return {
    from,
    to: to.own ?? to.name,
    amount: debit,
    received: to.own && received,
    description: fields['PAYMENTDETAILS'] ?? descriptionOf(to),
    limit: limitOf(order),
  };
}

const descriptionOf = ({ own }: Target) =>
  own ? (own.kind === 'card' ? 'Card payment' : 'Transfer') : 'Payment';

function limitOf({ to, isAdHoc }: Order): LimitType {
  if (isAdHoc) return 'ADHOC';
  if (to.type?.kind === 'biller') return 'RBPLIMIT';
  if (isAbroad(to.type)) return 'OVERSEADL';
  // Other banks in the country get their money by its fast scheme.
  return to.bank ? 'FASTTRANDL' : 'DOMXFERONL';
}

/** The bar code of the bill that it pays. The company may have sent that to the bank, and waits for just this amount. */
function billPaidBy({ customer, market }: FormCall, { to, amount, currency }: Order): string | undefined {
  if (to.bill || currency !== market.currency) return to.bill?.barcode;
  return openBillsOf(customer, market, to).find((bill) => bill.amount.eq(amount))?.barcode;
}

function book(call: FormCall, order: Order) {
  const { from, to, fee, date } = order;
  const { books } = call.customer;
  const { plan } = changed(call.flow);
  if (plan && !books.scheduled.includes(plan)) throw notYours();
  // The form has no message for his own accounts: what he has planned keeps its name.
  const description = plan && to.own && isPlannedFor(to, plan) ? plan.description : undefined;
  const payment = { ...paymentOf(order), ...(description && { description }) };
  const isToday = isDue(date);
  if (isToday) books.checkFunds(from, payment.amount.plus(fee));
  if (to.bill) checkUnpaid(call.customer, to.bill);
  // On the last day of a short month, whoever leaves the day alone may still mean the 31st.
  const monthDay = plan?.date === date ? plan.monthDay : undefined;
  const recurrence = { ...recurrenceIn(order.fields), monthDay };
  const reference = isToday && pay(call, payment);
  if (isToday && fee.gt(0)) books.post({ from, to: 'Quenlo', amount: fee, description: 'Payment fee' });
  // What was planned before gives way.
  if (plan) removePlan(books, plan);
  const bill = billPaidBy(call, order);
  if (isToday && bill) markPaid(call.customer, { barcode: bill });
  const payeeEmail = order.fields['PAYEEEMAIL'];
  if (isToday) tellPayee(call.customer, payeeEmail, payment.description);
  const next = isToday ? nextOf(recurrence, date) : { ...recurrence, date };
  const planned = next && {
    ...payment,
    ...next,
    id: books.newId(),
    payeeId: to.id,
    fields: order.fields,
    bill,
    fee,
    payeeEmail,
  };
  if (planned) books.scheduled.push(planned);
  return {
    ...reviewOf(call, order),
    referenceNo: reference || (planned && referenceFrom('S', planned.id)),
    l3refNum: planned?.id,
  };
}

/** The day has ended for this payment while the customer was thinking. He sends it on the next one. */
const onNextDay = (call: FormCall): Order => ({ ...reviewed.find(call), date: addDays(today(), 1) });

/** Bills there have three bar codes, which the phone asks for one by one. */
const billsInThirds = {
  gnmBarCodeContent: {
    content: {
      scanBarCode1Label1: 'Scan the first bar code',
      scanBarCode2Label1: 'Scan the second bar code',
      scanBarCode3Label1: 'Scan the third bar code',
    },
  },
};

/** Customers pay, and move money between their accounts. */
export const transfers: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Pay or transfer',
      key: 'PaymentAndTransfer',
      isLegacy: true,
      shows: 'Pay or transfer',
    },
    {
      group: 'Payments',
      label: 'Pay a bill by its bar code',
      key: 'gnm-enterScanBarcode',
      isLegacy: true,
      shows: 'Pay a bill by its bar code',
    },
  ],
  markets: { HK: { legacy: billsInThirds } },
  rules: { globalConfig: { coToggleConst: { pnt: 'PaymentAndTransfer' } } },
  forms: {
    'PNT_Flow/ktro_common_noForm': { initPnt: start, scheduleAnother: start, editScheduled },
    'PNT_Flow/ktro_obp_manualInput': { '': beginWithCompany },
    'PNT_Flow/ktro_pnt_populateExtrafields': { initPnt: findBill, getFieldInfo: findBill },
    'PNT_Flow/ktro_pnt_adHocPayee': { adHocPayee: adHocTypes },
    'PNT_Flow/ktro_pnt_selectPayee': { selectPayee },
    'PNT_Flow/ktro_pnt_bankSearch': {
      bankSearch: (call) => searchBanks(call, isAbroad(targetOf(call).type)),
    },
    'PNT_Flow/ktro_pnt_activatePayee': { activate: (call) => activatePayees(call, () => start(call)) },
    'PNT_Flow/ktro_pnt_verify': {
      verify: (call) => verify(withAmountRead(call)),
      cutoffTimeRecap: (call) => review(call, onNextDay(call)),
    },
    'PNT_Flow/ktro_pnt_cutoffYesClick': { cutoff: () => ({}) },
    'PNT_Flow/ktro_pnt_authorize': { authorize, error: authorize },
  },
  pages: { PNT_Flow: { action: 'PNT/payments/flow.action', formName: 'pt-dynamic-form' } },
};
