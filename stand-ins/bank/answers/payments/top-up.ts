import Big from 'big.js';
import type { DescribedField } from '#base/described-field';
import { showAmount } from '#base/money';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/cash-accounts';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Account, Payee } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { takeDescribed } from '#stand-ins/bank/described';
import { pay } from '#stand-ins/bank/payments';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { remember } from '#stand-ins/bank/sessions';
import { stepsBy } from '#stand-ins/bank/steps';

interface Operator {
  readonly code: string;
  readonly name: string;
  /** What it sells, at the first market's prices; else any amount between two. */
  readonly amounts?: readonly number[];
  readonly range?: readonly [least: number, most: number];
}

const operators: readonly Operator[] = [
  { code: 'BBM', name: 'Bluebell Mobile', amounts: [300, 650, 1000] },
  { code: 'SKY', name: 'Skylark Mobile', range: [100, 5000] },
];

interface Order {
  readonly from: Account;
  readonly operator: Operator;
  readonly phoneNumber: string;
  readonly name: string;
  /** Nothing for a number that was typed. */
  readonly payee?: Payee;
  /** In the market's money. */
  readonly amount: Big;
}

const kept = remember((): { order?: Order; done?: Order } => ({}));

const sourcesOf = ({ customer }: FormCall) =>
  customer.books
    .accounts('current', 'savings')
    .filter(({ status, silence }) => status === 'active' && !silence);

const payeesOf = ({ customer }: FormCall) => customer.books.payees.filter(({ kind }) => kind === 'topUp');

const operatorOf = ({ name }: Payee) => operators.find((operator) => operator.name === name);

function start(call: FormCall): object {
  if (sourcesOf(call).length === 0) throw new Refusal('NO_ACCOUNT', 'You have no account to pay from.');
  return { transID: 'mtuSetup', ...lists(call) };
}

const lists = (call: FormCall) => ({
  accounts: sourcesOf(call).map((account) => describe(call.customer.books, account)),
  payees: payeesOf(call).map(({ id, nickname, number, name }) => ({
    payeeId: id,
    payeeDesc: nickname,
    phoneNumber: number,
    operator: name,
  })),
});

const operatorField = (fieldKey: string, offered = operators): DescribedField => ({
  fieldKey,
  fieldLabel: 'Operator',
  fieldDispType: 'DROPDOWN',
  values: offered.map(({ code, name }) => ({ key: code, value: name })),
});

const numberField = (fieldKey: string): DescribedField => ({
  fieldKey,
  fieldLabel: 'Phone number',
  validation: [
    { key: 'MinLength', value: '7' },
    { key: 'MaxLength', value: '12' },
    { key: 'ValidChars', value: '0-9' },
  ],
});

const nameField = (fieldKey: string): DescribedField => ({
  fieldKey,
  fieldLabel: 'What you call this phone',
  validation: [
    { key: 'MaxLength', value: '20' },
    { key: 'ValidChars', value: "\\p{L}0-9 .'-" },
  ],
});

function amountField({ amounts, range }: Operator, { market }: FormCall): DescribedField {
  const atHome = (figure: number) => decimalText(new Big(figure).times(market.priceLevel), market.currency);
  const field = { fieldKey: 'transactionAmount', fieldLabel: 'Amount' };
  if (amounts)
    return {
      ...field,
      fieldDispType: 'DROPDOWN',
      values: amounts.map(atHome).map((amount) => ({
        key: amount,
        value: `${showAmount(amount, market.money)} ${market.currency}`,
      })),
    };
  const [least = 0, most = 0] = range ?? [];
  return {
    ...field,
    fieldDispType: 'AMOUNT',
    validation: [
      { key: 'Min', value: atHome(least) },
      { key: 'Max', value: atHome(most) },
    ],
  };
}

/** What is to be entered for this phone: for one that is saved, only the amount. */
function fieldsFor(call: FormCall, payee?: Payee): readonly DescribedField[] {
  const offered = payee && operatorOf(payee);
  const chosen = offered ?? operators.find(({ code }) => code === call.fields['MOBILEOPERATORmtu']);
  return [
    ...(payee ? [] : [numberField('PHONENUMBERmtu')]),
    operatorField('MOBILEOPERATORmtu', offered && [offered]),
    ...(chosen ? [amountField(chosen, call)] : []),
    {
      fieldKey: 'EMAILmtu',
      fieldLabel: 'Tell somebody by e-mail',
      fieldDispType: 'EMAIL',
      isOptional: true,
    },
  ];
}

const payeeIn = (call: FormCall) => {
  const id = call.fields['selectedPayeeId'];
  return id ? call.customer.books.payee(id) : undefined;
};

const selectPayee = (call: FormCall) => ({
  transID: 'mtuFields',
  fieldType: fieldsFor(call, payeeIn(call)),
});

function review(call: FormCall): object {
  const payee = payeeIn(call);
  const { currency } = call.market;
  const fields = takeDescribed(fieldsFor(call, payee), call.fields, currency);
  const operator = operators.find(({ code }) => code === fields['MOBILEOPERATORmtu']);
  if (!operator) throw new Refusal('NO_OPERATOR', 'Please choose the operator of the phone.');
  const order: Order = {
    from: oneOf(sourcesOf(call), call.fields['srcAccountId']),
    operator,
    phoneNumber: payee?.number ?? fields['PHONENUMBERmtu'] ?? '',
    name: payee?.nickname ?? '',
    payee,
    amount: amountOf(fields['transactionAmount'], currency),
  };
  call.customer.books.checkFunds(order.from, debitOf(order, currency));
  kept(call.flow).order = order;
  return { transID: 'mtuVerify', ...told(call, order), asks: asked(call) };
}

const debitOf = ({ from, amount }: Order, currency: string) => exchange(amount, currency, from.currency);

const asked = ({ customer }: FormCall): readonly 'pin'[] =>
  customer.books.debitCards.length > 0 ? ['pin'] : [];

function told(call: FormCall, order: Order) {
  const { from, phoneNumber, name, operator, amount } = order;
  const { currency, money } = call.market;
  const isForeign = from.currency !== currency;
  return {
    source: describe(call.customer.books, from),
    phone: [name, phoneNumber].filter(Boolean).join(', '),
    operator: operator.name,
    credit: { amount: decimalText(amount, currency), currency },
    ...(isForeign && {
      debit: { amount: decimalText(debitOf(order, currency), from.currency), currency: from.currency },
      exchangeRate: `1 ${from.currency} = ${showAmount(exchange(new Big(1), from.currency, currency), money)} ${currency}`,
    }),
  };
}

function confirm(call: FormCall): object {
  const flow = kept(call.flow);
  const { order } = flow;
  if (!order) throw new Refusal('NO_OPEN_ORDER', 'This has been confirmed already.', { status: 410 });
  checkRetyped(call, ...asked(call));
  const referenceNo = pay(call, {
    from: order.from,
    to: order.operator.name,
    amount: debitOf(order, call.market.currency),
    description: `Top-up ${order.phoneNumber}`,
  });
  Object.assign(flow, { order: undefined, done: order });
  return { transID: 'mtuConfirm', ...told(call, order), referenceNo };
}

function save(call: FormCall, operator: Operator, number: string, nickname: string): Payee {
  if (payeesOf(call).some((payee) => payee.number === number))
    throw new Refusal('PAYEE_EXISTS', 'You have saved this phone already.');
  const { books } = call.customer;
  const payee: Payee = {
    id: books.newId(),
    kind: 'topUp',
    name: operator.name,
    number,
    nickname,
    status: 'active',
  };
  books.payees.push(payee);
  return payee;
}

function saveOneTimePayee(call: FormCall): object {
  const { done } = kept(call.flow);
  if (!done || done.payee) throw new Refusal('NOTHING_TO_SAVE', 'There is no new phone to save.');
  const { PAYEENAMEmtu = '' } = takeDescribed([nameField('PAYEENAMEmtu')], call.fields);
  save(call, done.operator, done.phoneNumber, PAYEENAMEmtu);
  return { transID: 'mtuPayeeSaved' };
}

const newPayee = [
  operatorField('MOBILEOPERATORmtp'),
  numberField('PHONENUMBERmtp'),
  nameField('PAYEENAMEmtp'),
];

function addPayee(call: FormCall): object {
  const fields = takeDescribed(newPayee, call.fields);
  const operator = operators.find(({ code }) => code === fields['MOBILEOPERATORmtp']) ?? operators[0];
  return askForCode(call, () => {
    const { id } = save(
      call,
      operator as Operator,
      fields['PHONENUMBERmtp'] ?? '',
      fields['PAYEENAMEmtp'] ?? '',
    );
    return { transID: 'mtpAdded', ...lists(call), addedPayeeId: id };
  });
}

/** Credit for mobile phones. */
export const topUp: Answers = {
  rules: { globalConfig: { coToggleConst: { topUpMobile: 'topUpMobile' } } },
  ways: [
    {
      group: 'Payments',
      label: 'Top up a phone',
      key: 'topUpMobile',
      isLegacy: true,
      shows: 'Top up a phone',
    },
  ],
  pages: {
    mtuSetUp: {
      action: 'QXZ/mtu/mtuSetUp.action',
      formName: 'mtuForm',
      transitions: [{ name: 'mtuSetup', view: 'kettro-mtuSetUp', animation: 'slide' }],
      step: stepsBy({
        initMtu: start,
        selectPayee,
        getFxRate: review,
        confirm,
        saveOneTimePayee,
        toMTPayee: () => ({ transID: 'mtpSetup', fieldType: newPayee }),
        addMTPayee: addPayee,
      }),
    },
  },
};
