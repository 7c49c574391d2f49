/*
 * Tops up mobile phones, either one that the customer has saved or a number typed for the
 * occasion. The form is described from here: selectPayee tells the fields for the phone and
 * operator chosen so far, and review reads the entries against the same description. What passes
 * is kept as an order, which confirm books after checking the password or PIN. The flow then
 * remembers the order, so that a typed phone can be saved from it; addPayee saves one without any
 * payment, against a code.
 */
import Big from 'big.js';
import type { DescribedField } from '#base/described-field';
import { showAmount } from '#base/money';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { tellPayee } from '#stand-ins/bank/books/customers';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Account, Payee } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { rulesFor, takeDescribed, textField } from '#stand-ins/bank/described';
import { orders } from '#stand-ins/bank/orders';
import { pay } from '#stand-ins/bank/payments';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { remember } from '#stand-ins/bank/sessions';

interface Operator {
  readonly code: string;
  readonly name: string;
  /** What it sells, at the first market's prices. Where it has a range, these are only the usual ones. */
  readonly amounts: readonly number[];
  /**
   * Decides how the amount is asked for: with a range as a figure within it, without one as a
   * choice from the amounts.
   */
  readonly range?: readonly [least: number, most: number];
}

const operators: readonly Operator[] = [
  { code: 'BBM', name: 'Bluebell Mobile', amounts: [300, 650, 1000] },
  { code: 'SKY', name: 'Skylark Mobile', amounts: [250, 500, 1000], range: [100, 5000] },
];

interface Order {
  readonly from: Account;
  readonly operator: Operator;
  readonly phoneNumber: string;
  readonly name: string;
  /** Who is told of it. */
  readonly email?: string;
  /** Nothing for a number that was typed. */
  readonly payee?: Payee;
  /** In the market's money. */
  readonly amount: Big;
}

const reviewed = orders<Order>();
const last = remember((): { order?: Order } => ({}));

/** By phone: who is usually told. */
const noticesFor = remember((_: Payee): { email?: string } => ({}));

/** There, customers keep no phones. */
const adHocOnlyIn = 'SG';
const isAdHocOnly = ({ market }: FormCall) => market.lineage.includes(adHocOnlyIn);

const payeesOf = ({ customer }: FormCall) => customer.books.payees.filter(({ kind }) => kind === 'topUp');

/**
 * A saved phone holds its operator by name, not by code, as save writes it. An operator given
 * another name here would no longer be found for phones saved before.
 */
const operatorOf = ({ name }: Payee) => operators.find((operator) => operator.name === name);

function start(call: FormCall) {
  if (payingAccounts(call).length === 0) throw new Refusal('NO_ACCOUNT', 'You have no account to pay from.');
  return lists(call);
}

/**
 * Stands apart from start because addPayee answers with it too, without asking again for a paying
 * account.
 */
const lists = (call: FormCall) => ({
  accounts: payingAccounts(call).map((account) => describe(call.customer.books, account)),
  payees: payeesOf(call).map(({ id, nickname, number, name }) => ({
    payeeId: id,
    payeeDesc: nickname,
    phoneNumber: number,
    operator: name,
  })),
});

const operatorField = (fieldKey: string, offered = operators, chosen?: Operator): DescribedField => ({
  fieldKey,
  fieldLabel: 'Operator',
  fieldDispType: 'DROPDOWN',
  fieldValue: chosen?.code,
  values: offered.map(({ code, name }) => ({ key: code, value: name })),
});

const numberField = (fieldKey: string) =>
  textField(fieldKey, 'Phone number', { MinLength: '7', MaxLength: '12', ValidChars: '0-9' });

const nameField = (fieldKey: string) =>
  textField(fieldKey, 'What you call this phone', { MaxLength: '20', ValidChars: "\\p{L}0-9 .'-" });

const emailField = (fieldKey: string, fieldValue?: string): DescribedField => ({
  fieldKey,
  fieldLabel: 'Tell somebody by e-mail',
  fieldDispType: 'EMAIL',
  fieldValue,
  isOptional: true,
});

/**
 * Gives text in the market's money, used as key and as limit alike: at a priceLevel of 2, a figure
 * of 300 is offered as 600.
 */
const atHome = (figure: number, { market }: FormCall) =>
  decimalText(new Big(figure).times(market.priceLevel), market.currency);

function amountField({ amounts, range }: Operator, call: FormCall): DescribedField {
  const { currency } = call.market;
  const field = { fieldKey: 'transactionAmount', fieldLabel: 'Amount' };
  // The key of each choice is the scaled amount itself, which review hands to amountOf as it would
  // a typed one.
  if (!range)
    return {
      ...field,
      fieldDispType: 'DROPDOWN',
      values: amounts
        .map((figure) => atHome(figure, call))
        .map((amount) => ({ key: amount, value: moneyText(amount, currency, call.market) })),
    };
  const [least, most] = range;
  return {
    ...field,
    fieldDispType: 'AMOUNT',
    validation: rulesFor({ Min: atHome(least, call), Max: atHome(most, call) }),
  };
}

/**
 * For a saved phone the operator in the form is not looked at. With neither a payee nor a choice
 * there is none, and callers have to cope with that.
 */
const operatorFor = ({ fields }: FormCall, payee?: Payee) =>
  payee ? operatorOf(payee) : operators.find(({ code }) => code === fields['MOBILEOPERATORmtu']);

/** What is to be entered for this phone: for one that is saved, only the amount. */
function fieldsFor(call: FormCall, payee?: Payee): readonly DescribedField[] {
  const operator = operatorFor(call, payee);
  const isNamed = !payee && !isAdHocOnly(call);
  const name = {
    ...nameField('PAYEENAMEmtu'),
    fieldLabel: 'Name',
    fieldHelp: 'If you want to save the phone',
  };
  // The fields grow with what is known. Without an operator there is no amount field, since its
  // kind and limits hang on the operator; once one is chosen, the next call adds it. A saved phone
  // is offered just its own operator.
  return [
    ...(isNamed ? [{ ...name, isOptional: true }] : []),
    ...(payee ? [] : [numberField('PHONENUMBERmtu')]),
    operatorField('MOBILEOPERATORmtu', payee && operator ? [operator] : operators, operator),
    ...(operator ? [amountField(operator, call)] : []),
    emailField('EMAILmtu', payee && noticesFor(payee).email),
  ];
}

const payeeIn = (call: FormCall) => {
  const id = call.fields['selectedPayeeId'];
  return id ? call.customer.books.payee(id) : undefined;
};

function selectPayee(call: FormCall) {
  const payee = payeeIn(call);
  // The usual amounts are sent only along with a range, beside a field for any figure; without a
  // range the dropdown holds them already.
  const { range, amounts = [] } = operatorFor(call, payee) ?? {};
  return {
    fieldType: fieldsFor(call, payee),
    amounts: range && amounts.map((figure) => atHome(figure, call)),
  };
}

function review(call: FormCall) {
  const payee = payeeIn(call);
  const { currency } = call.market;
  // Amounts are read in the market's money from here on, so a form that names another currency is
  // refused first.
  if (call.fields['currency'] !== currency)
    throw new Refusal('OTHER_CURRENCY', `Phones here are topped up in ${currency}.`);
  // Fills in the operator of a saved phone in case the form leaves it out; a value that the form
  // does send goes over it.
  const known = payee && { MOBILEOPERATORmtu: operatorFor(call, payee)?.code ?? '' };
  const fields = takeDescribed(fieldsFor(call, payee), { ...known, ...call.fields }, currency);
  const operator = operators.find(({ code }) => code === fields['MOBILEOPERATORmtu']);
  if (!operator) throw new Refusal('NO_OPERATOR', 'Please choose the operator of the phone.');
  const order: Order = {
    from: oneOf(payingAccounts(call), call.fields['srcAccountId']),
    operator,
    phoneNumber: payee?.number ?? fields['PHONENUMBERmtu'] ?? '',
    name: payee?.nickname ?? fields['PAYEENAMEmtu'] ?? '',
    email: fields['EMAILmtu'],
    payee,
    amount: amountOf(fields['transactionAmount'], currency),
  };
  call.customer.books.checkFunds(order.from, debitOf(order, currency));
  reviewed.review(call, order);
  return { ...told(call, order), asks: asked(call) };
}

/**
 * Turns the market's money into the account's: if 1 of the account's is worth 8 of the market's, a
 * top-up of 400 takes 50.
 */
const debitOf = ({ from, amount }: Order, currency: string) => exchange(amount, currency, from.currency);

/** Who has no card with a PIN has his password. */
const asked = ({ customer }: FormCall): readonly ('password' | 'pin')[] =>
  customer.books.debitCards.length > 0 ? ['pin'] : ['password'];

function told(call: FormCall, order: Order) {
  const { from, phoneNumber, name, operator, amount, email } = order;
  const { currency, money } = call.market;
  // Debit and rate are told only when the two currencies differ. The rate runs the other way from
  // debitOf: one unit of the account's money, in the market's.
  const isForeign = from.currency !== currency;
  return {
    source: describe(call.customer.books, from),
    phone: [name, phoneNumber].filter(Boolean).join(', '),
    operator: operator.name,
    email,
    credit: { amount: decimalText(amount, currency), currency },
    ...(isForeign && {
      debit: { amount: decimalText(debitOf(order, currency), from.currency), currency: from.currency },
      exchangeRate: `1 ${from.currency} = ${showAmount(exchange(new Big(1), from.currency, currency), money)} ${currency}`,
    }),
  };
}

const confirm = (call: FormCall) => reviewed.confirm(call, (order) => book(call, order));

function book(call: FormCall, order: Order) {
  // Checks what review announced in asks, and has to stand before pay, so that it is settled
  // before money moves.
  checkRetyped(call, ...asked(call));
  const description = `Top-up ${order.phoneNumber}`;
  const referenceNo = pay(call, {
    from: order.from,
    // The number is part of the name: credit for another phone is no second payment of the kind.
    to: `${order.operator.name} ${order.phoneNumber}`,
    amount: debitOf(order, call.market.currency),
    description,
    limit: 'RBPLIMIT',
  });
  tellPayee(call.customer, order.email, description);
  // Kept only after pay has returned, so a top-up that failed offers no phone to save.
  last(call.flow).order = order;
  return { ...told(call, order), referenceNo };
}

function save(call: FormCall, operator: Operator, number: string, nickname: string): Payee {
  // The number alone counts: the same number with another operator is refused too.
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
  const { order: done } = last(call.flow);
  // The order stays after it has been saved, so a second try gets past this line and is stopped by
  // save, which finds the number.
  if (!done || done.payee) throw new Refusal('NOTHING_TO_SAVE', 'There is no new phone to save.');
  // Only the name comes from the form; number, operator and e-mail address are those of the paid
  // order. Unlike in fieldsFor, the name is not marked as optional here.
  const { PAYEENAMEmtu = '' } = takeDescribed([nameField('PAYEENAMEmtu')], call.fields);
  noticesFor(save(call, done.operator, done.phoneNumber, PAYEENAMEmtu)).email = done.email;
  return {};
}

/**
 * Made once, as these fields depend on no call. Their keys end in mtp, those of a top-up in mtu,
 * and addPayee has to read the former.
 */
const newPayee = [
  operatorField('MOBILEOPERATORmtp'),
  numberField('PHONENUMBERmtp'),
  nameField('PAYEENAMEmtp'),
  emailField('EMAILmtp'),
];

const operatorList = operators.map(({ code, name }) => ({ code, Value: name }));

function addPayee(call: FormCall): object {
  const fields = takeDescribed(newPayee, call.fields);
  const operator = operators.find(({ code }) => code === fields['MOBILEOPERATORmtp']) ?? operators[0];
  // The fields are read before the code is asked for; whether the number is saved already comes
  // out only afterwards, in save.
  return askForCode(call, () => {
    const payee = save(
      call,
      operator as Operator,
      fields['PHONENUMBERmtp'] ?? '',
      fields['PAYEENAMEmtp'] ?? '',
    );
    // The address is held beside the payee, not in it, and fieldsFor fills it in at the next
    // top-up.
    noticesFor(payee).email = fields['EMAILmtp'];
    return lists(call);
  });
}

/** Credit for mobile phones. */
export const topUp: Answers = {
  rules: {
    globalConfig: { coToggleConst: { topUpMobile: 'topUpMobile', enableTopupMobile: 'true' } },
    legacy: {
      pageTexts: {
        'top-up': {
          termsText:
            "The credit reaches the phone within a few minutes. A top-up can't be taken back. Please check the number before you confirm.",
        },
      },
    },
  },
  markets: { [adHocOnlyIn]: { legacy: { adHocMobileTopUpRules: { isAdHocOnly: 'true' } } } },
  ways: [
    {
      group: 'Payments',
      label: 'Top up a phone',
      key: 'topUpMobile',
      isLegacy: true,
      shows: 'Top up a phone',
    },
  ],
  forms: {
    'mtuSetUp/ktro_common_noForm': { '': start },
    'mtuSetUp/ktro_mbtpup_destSelection': { selectPayee, toMTPayee: () => ({ operatorList }) },
    'mtuSetUp/ktro_mbtpup_addPayee': { addMTPayee: addPayee },
    'mtuSetUp/ktro_mbtpup_confirmation': { getFxRate: review },
    'mtuSetUp/ktro_mbtpup_confirm': { confirm, error: confirm },
    'mtuSetUp/ktro_mbtpup_saveOneTimePayee': { saveOneTimePayee },
  },
  pages: {
    mtuSetUp: {
      action: 'QXZ/mtu/mtuSetUp.action',
      formName: 'mtuForm',
      transitions: [{ name: 'mtPayeeSetUp', view: 'kettro-mtPayeeSetUp', is_default: true }],
    },
  },
};
