/*
 * Runs one legacy flow in which customers transfer between their own accounts, pay by templates,
 * keep templates, and pay fines and taxes. Whatever is asked for ends up as an order: review
 * checks the funds, stores it and shows it, and authorize takes it back, runs the remaining checks
 * and books it. Forms built by setUp, editTemplate or chargeForm are remembered for the flow, and
 * verify reads the entered fields against that same form. Templates live in one array for each
 * customer, which is changed in place.
 */
import Big from 'big.js';
import type { DescribedField } from '#base/described-field';
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, rounded, withAmountRead } from '#stand-ins/bank/books/amounts';
import { type Bank, banks, bankWithCode } from '#stand-ins/bank/books/banks';
import { notYours, oneOf } from '#stand-ins/bank/books/books';
import { payableCards } from '#stand-ins/bank/books/card-bills';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Charge, findCharges } from '#stand-ins/bank/books/charges';
import { isNewcomer } from '#stand-ins/bank/books/customers';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { cardStatementsOf } from '#stand-ins/bank/card-ledger';
import { askForCode } from '#stand-ins/bank/code-by-message';
import {
  bankField as anyBank,
  checkWhole,
  choicesIn,
  rulesFor,
  takeDescribed,
  textField,
} from '#stand-ins/bank/described';
import { orders } from '#stand-ins/bank/orders';
import { searchBanks } from '#stand-ins/bank/payee-flows';
import { checkPayment, checkSignature, pay, type Payment } from '#stand-ins/bank/payments';
import { describe, labelOf, masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { remember } from '#stand-ins/bank/sessions';
import { outOfOrder } from '#stand-ins/bank/steps';

interface Recipient {
  readonly name: string;
  /** Of his account, or his card. */
  readonly number: string;
  readonly bank?: Bank;
  readonly isCard?: boolean;
}

/**
 * Whoever is paid is stored in the template itself and not looked up among the payees. The paying
 * account is missing from the templates a customer starts with, and set on those saved through the
 * form.
 */
interface Template {
  readonly id: string;
  readonly name: string;
  readonly kind: Kind;
  readonly to: Recipient;
  readonly amount: Big;
  readonly currency: string;
  readonly purpose: string;
  readonly from?: Account;
}

/**
 * One shape for transfers, payments, charges and templates. An order can pay, keep a template, or
 * do both: isPayment governs the first, the presence of a template the second.
 */
interface Order {
  readonly from: Account;
  readonly to: Account | Recipient;
  readonly amount: Big;
  readonly currency: string;
  readonly purpose: string;
  /** The money moves now. */
  readonly isPayment: boolean;
  /** To somebody whom the bank doesn't know from a template. */
  readonly isAdHoc?: boolean;
  /** Is kept, in place of the one that it changes. */
  readonly template?: Template;
  /**
   * The very object out of the customer's list, not a copy, as it is later compared by identity.
   */
  readonly changes?: Template;
  readonly charge?: Charge;
  /** What else the form has asked for. */
  readonly details?: readonly DescribedField[];
}

/** What the customer is about to do. */
interface Work {
  /** What the form is for: a charge of the state's, or whoever has this account or card. */
  form?: FormOf;
  /** What he has been shown of the state's charges. */
  charges: readonly Charge[];
  /**
   * Set by the search for charges and read when the form is built, where it adds a field for the
   * taxpayer's name.
   */
  isForOthers: boolean;
}

type FormOf =
  | { readonly charge: Charge }
  | {
      /**
       * Lets a plain test of charge tell the two forms apart. Without a kind the form is for a
       * single payment, and no template comes of it.
       */
      readonly charge?: undefined;
      readonly kind?: Kind;
      readonly number: string;
      readonly isCard: boolean;
      readonly template?: Template;
    };

const reviewed = orders<Order>();
/**
 * Belongs to the flow and not to the customer, so two flows don't share a form or a list of
 * charges.
 */
const workIn = remember((): Work => ({ charges: [], isForOthers: false }));

const templateName = textField('TEMPLATENAME', 'Name of the template', { MaxLength: '20' });
const payeeName = textField('PAYEENAME', 'Name of the payee', { MaxLength: '40' });
const purpose = textField('PAYMENTDETAILS', 'What it is for', { MaxLength: '60' });
/**
 * Used as one shared object: fieldsOf recognises it by identity when it adds the known bank as a
 * choice, so a copy in its place would get none.
 */
const bankField: DescribedField = { ...anyBank, fieldKey: 'BIC' };
const amountField: DescribedField = { fieldKey: 'AMOUNT', fieldLabel: 'Amount', fieldDispType: 'AMOUNT' };

/** Whom a template can be for. */
const kinds = {
  PT2: { label: 'A person', fields: [payeeName] },
  PT3: { label: 'A company', fields: [{ ...payeeName, fieldLabel: 'Name of the company' }] },
} satisfies Record<string, { label: string; fields: readonly DescribedField[] }>;

type Kind = keyof typeof kinds;

/**
 * Amounts are for a price level of 1 and are scaled when the templates are made: at level 10 the
 * rent becomes 180,000.
 */
const usual: readonly (readonly [
  name: string,
  kind: Kind,
  to: Recipient,
  amount: number,
  purpose: string,
])[] = [
  [
    'Rent',
    'PT3',
    { name: 'Elm Court Lettings', number: '40702915530', bank: banks.fernhill },
    18_000,
    'Rent',
  ],
  [
    'Piano lessons',
    'PT2',
    { name: 'Ada Brook', number: '40817220452', bank: banks.tidewater },
    2400,
    'Four lessons',
  ],
  [
    'Garden',
    'PT3',
    { name: 'Fernhill Garden Works', number: '40702118064', bank: banks.market },
    1450,
    'Garden work',
  ],
  [
    'Pocket money',
    'PT2',
    { name: 'Robbie Marsh', number: '5106001122334455', isCard: true },
    500,
    'Pocket money',
  ],
];

const kept = remember((): { templates?: Template[] } => ({}));

/**
 * The array is made on the first call and returned again later, which is why ids stay the same and
 * why keep and deleteTemplate can change it directly. A newcomer starts with an empty one, and
 * since that isn't null or undefined it is not filled later.
 */
const templatesOf = ({ customer, market: { currency, priceLevel } }: FormCall): Template[] =>
  (kept(customer).templates ??= (isNewcomer(customer) ? [] : usual).map(([name, kind, to, amount, why]) => ({
    id: customer.books.newId(),
    name,
    kind,
    to,
    amount: rounded(new Big(amount).times(priceLevel), currency),
    currency,
    purpose: why,
  })));

const templateOf = (call: FormCall): Template => oneOf(templatesOf(call), call.fields['templateId']);

/**
 * Cards can receive money here but aren't among the sources. The paying accounts appear on both
 * sides, hence the test for equal accounts in quickTransfer.
 */
const targetsOf = (call: Call) => [...payingAccounts(call), ...payableCards(call.customer)];

const money = (amount: Big, currency: string) => ({ amount: decimalText(amount, currency), currency });

/** As the card's statement has it. */
function leastDueOn({ customer, market }: Call, card: Account): string | undefined {
  // Takes the first statement in the list; a card that has none yet gets no amount.
  const [latest] = cardStatementsOf(customer.books, card, market);
  return latest && `${card.currency} ${latest.minimumDueAmount}`;
}

function landing(call: FormCall) {
  const { customer, market } = call;
  const list = (accounts: readonly Account[]) =>
    accounts.map((account) => ({
      ...describe(customer.books, account),
      ...(account.kind === 'card' && { StmtPayDueAmt: leastDueOn(call, account) }),
    }));
  if (payingAccounts(call).length === 0) throw new Refusal('NO_ACCOUNT', 'You have no account to pay from.');
  // A template's source is given as srcuuid only while it is still among the paying accounts.
  // Otherwise it is left undefined, and the customer has to choose one.
  return {
    accounts: list(payingAccounts(call)),
    ownTargets: list(targetsOf(call)),
    currency: market.currency,
    templates: templatesOf(call).map(({ id, name, to, amount, currency, purpose: why, from }) => ({
      templateId: id,
      templateName: name,
      PAYEENAME: to.name,
      accountNumber: masked(to),
      bankName: to.bank?.name,
      purpose: why,
      srcuuid: payingAccounts(call).find((one) => one === from)?.id,
      ...money(amount, currency),
    })),
    paymentTypes: Object.entries(kinds).map(([key, { label: value }]) => ({ key, value })),
    govPaymentTypes: market.name === 'RU' ? (['govPaymentTypeGIBDD', 'govPaymentTypeTaxes'] as const) : [],
  };
}

const sourceOf = (call: FormCall) => oneOf(payingAccounts(call), call.fields['srcuuid']);

/** In the money of one of the two sides. */
function sumIn({ fields }: FormCall, from: Account, theirs: string): Pick<Order, 'amount' | 'currency'> {
  // The choice is between the currency of the paying account and theirs, the other side's. From an
  // account in EUR to one in USD, either will do, but GBP is refused, and so is a missing choice.
  // The amount is then read in the chosen currency.
  const currency = fields['CURRENCYOPTIONS'] ?? '';
  if (![from.currency, theirs].includes(currency))
    throw new Refusal('BAD_CURRENCY', 'Please choose the currency of one of the two accounts.');
  return { amount: amountOf(fields['AMOUNT'], currency), currency };
}

function quickTransfer(call: FormCall) {
  const from = sourceOf(call);
  const to = oneOf(targetsOf(call), call.fields['destuuid']);
  if (from === to) throw new Refusal('SAME_ACCOUNT', 'Please choose two different accounts.');
  return review(call, { from, to, ...sumIn(call, from, to.currency), purpose: 'Transfer', isPayment: true });
}

/**
 * The recipient comes from the stored template, while source, amount and purpose are those of the
 * form. Changing them here leaves the template as it was.
 */
function payTemplate(call: FormCall) {
  const { to } = templateOf(call);
  const from = sourceOf(call);
  const { PAYMENTDETAILS = '' } = takeDescribed([purpose], call.fields);
  const sum = sumIn(call, from, call.market.currency);
  return review(call, { from, to, ...sum, purpose: PAYMENTDETAILS, isPayment: true });
}

/** Cards from abroad can be paid, but the bank keeps no templates for them. */
const isForeignCard = (number: string) => /^[36]/.test(number);

/** The account or card that the new template is for. */
function setUp(call: FormCall) {
  const { paymentType = '', 'pntt-accNumber': account = '', 'pntt-cardNumber': card = '' } = call.fields;
  // An account number needs 8 to 20 digits and takes precedence if both are sent. Without one, the
  // card number must have exactly 16, so leaving both empty is refused as well.
  if (account ? !/^\d{8,20}$/.test(account) : !/^\d{16}$/.test(card))
    throw new Refusal('BAD_NUMBER', 'Please check this number.');
  // PT1 stands outside the kinds: it pays once and keeps nothing.
  const isOnce = paymentType === 'PT1';
  // The empty answer carries no form, and none is remembered either. The same card passes with
  // PT1.
  if (card && isForeignCard(card) && !isOnce) return {};
  // Testing own keys keeps inherited names such as toString from passing for a kind.
  const kind = Object.hasOwn(kinds, paymentType) ? (paymentType as Kind) : undefined;
  if (!kind && !isOnce) throw new Refusal('NO_TYPE', 'Please choose whom the template is for.');
  return showForm(call, { kind, number: account || card, isCard: !account });
}

function editTemplate(call: FormCall) {
  const template = templateOf(call);
  const { kind, to } = template;
  return showForm(call, { kind, number: to.number, isCard: to.isCard === true, template });
}

function showForm(call: FormCall, form: FormOf) {
  // Has to be remembered before the fields are sent, because verify looks for the form here and
  // refuses to go on without one.
  workIn(call.flow).form = form;
  return { fieldType: fieldsOf(call, form) };
}

/** What the form has to say, with what is known already. */
function fieldsOf({ flow, market }: FormCall, form: FormOf): readonly DescribedField[] {
  // A charge brings its own fields; everything below is for accounts and cards.
  if (form.charge) return chargeFields(form.charge, workIn(flow).isForOthers, market.currency);
  const { kind, isCard, template } = form;
  // A one-off payment asks for the payee but for no template name, and a card needs no bank. With
  // a kind and an account number, all five fields appear.
  const fields = [
    ...(kind ? [templateName, ...kinds[kind].fields] : [payeeName]),
    ...(isCard ? [] : [bankField]),
    amountField,
    purpose,
  ];
  if (!template) return fields;
  const { name, to, amount, currency, purpose: why } = template;
  // Keyed by the field keys of the form, so a field added above needs an entry here to show its
  // earlier value when a template is edited.
  const known: Readonly<Record<string, string | undefined>> = {
    TEMPLATENAME: name,
    PAYEENAME: to.name,
    BIC: to.bank?.code,
    AMOUNT: decimalText(amount, currency),
    PAYMENTDETAILS: why,
  };
  return fields.map((field) => ({
    ...field,
    fieldValue: known[field.fieldKey],
    ...(field === bankField && to.bank && { values: [{ key: to.bank.code, value: to.bank.name }] }),
  }));
}

/** The state says what it wants. */
function chargeFields({ kind, amount }: Charge, others = false, currency: string): readonly DescribedField[] {
  // Smallest and largest amount are both the charge itself, so a fine of 500 can be paid with 500
  // and nothing else.
  const value = decimalText(amount, currency);
  return [
    {
      ...amountField,
      fieldValue: value,
      validation: rulesFor({ Min: value, Max: value }),
    },
    ...(kind === 'tax'
      ? [
          {
            fieldKey: 'KPP',
            fieldLabel: 'Tax office (KPP)',
            fieldDispType: 'DROPDOWN' as const,
            values: choicesIn({
              '770401001': '770401001, Central district',
              '771501001': '771501001, Northern district',
            }),
          },
        ]
      : []),
    ...(others ? [textField('PAYERNAME', 'Name of the taxpayer', { MaxLength: '60' })] : []),
  ];
}

/** What the customer has entered in the form: a template, a payment, or both. */
function verify(call: FormCall) {
  // The form says what the fields mean. It is taken from the flow, so the customer can't switch to
  // another number or charge by sending different fields.
  const { form } = workIn(call.flow);
  if (!form) throw outOfOrder();
  return review(call, form.charge ? chargeOrder(call, form.charge) : templateOrder(call, form));
}

function chargeOrder(call: FormCall, charge: Charge): Order {
  const { amount, payee, number, description } = charge;
  const { currency } = call.market;
  const fields = fieldsOf(call, { charge });
  // The fields are built again as they were shown, and the entries are read against them. The
  // order still takes its amount from the charge and not from this result.
  const entered = takeDescribed(fields, call.fields, currency);
  return {
    from: sourceOf(call),
    to: { name: payee, number },
    amount,
    currency,
    purpose: description,
    isPayment: true,
    charge,
    details: fields
      .filter((field) => field.fieldKey !== amountField.fieldKey)
      .map((field) => ({ ...field, fieldValue: entered[field.fieldKey] })),
  };
}

function templateOrder(call: FormCall, form: Exclude<FormOf, { charge: Charge }>): Order {
  const { kind, number, isCard, template: earlier } = form;
  const from = sourceOf(call);
  const sum = sumIn(call, from, call.market.currency);
  const fields = fieldsOf(call, form);
  // An edited template was shown with values filled in, so the whole form has to come back. A new
  // one has nothing to compare with.
  if (earlier) checkWhole(fields, call.fields);
  const entered = takeDescribed(fields, call.fields, sum.currency);
  const { TEMPLATENAME: name = '', PAYEENAME = '', BIC, PAYMENTDETAILS = '' } = entered;
  const bank = BIC ? bankWithCode(BIC) : undefined;
  // A bank that carries a country is one abroad.
  if (bank?.country) throw new Refusal('ABROAD', 'Please choose a bank in this country.');
  // The template being edited is left out of the comparison, so it can keep its own name. One-off
  // payments have no name to clash.
  if (kind && templatesOf(call).some((one) => one !== earlier && one.name === name))
    throw new Refusal('NAME_TAKEN', 'You have a template of this name already.');
  const order = { from, to: { name: PAYEENAME, number, bank, isCard }, ...sum, purpose: PAYMENTDETAILS };
  // A form without a kind has nothing to keep, so it is a payment in any case. With a kind, a
  // template is saved, and money moves only if the form asks for that too.
  return {
    ...order,
    isPayment: !kind || call.fields['isPayment'] === 'true',
    isAdHoc: true,
    changes: earlier,
    template: kind && { ...order, id: earlier?.id ?? call.customer.books.newId(), name, kind },
  };
}

/**
 * Accounts have a kind and recipients don't. Giving Recipient a field of that name would make
 * strangers look like the customer's own accounts.
 */
const isOwn = (to: Order['to']): to is Account => 'kind' in to;

/** What leaves the account, and what arrives in one of the customer's own. */
function paymentOf({ from, to, amount, currency, purpose: description, isAdHoc, charge }: Order): Payment {
  // An entered 100 USD, paid from an EUR account to the customer's own USD account, becomes a
  // debit of its worth in EUR and a receipt in USD. To others just the debit is known. The limit
  // goes by the first case that fits: a charge, then an ad hoc payee, then a template's recipient
  // at a named bank; what remains, own accounts among it, uses the last.
  return {
    from,
    to: isOwn(to) ? to : to.name,
    amount: exchange(amount, currency, from.currency),
    received: isOwn(to) ? exchange(amount, currency, to.currency) : undefined,
    description,
    limit: charge ? 'TAXPAY' : isAdHoc ? 'ADHOC' : !isOwn(to) && to.bank ? 'FASTTRANDL' : 'DOMXFERONL',
  };
}

function review(call: FormCall, order: Order) {
  const { books } = call.customer;
  // Tested in the currency of the account, after the exchange. Saving a template without paying
  // needs no funds.
  if (order.isPayment) books.checkFunds(order.from, paymentOf(order).amount);
  reviewed.review(call, order);
  return reviewOf(call, order);
}

/**
 * Serves both the review and the final receipt, where book adds the reference. Since amounts are
 * worked out from the order each time, both show the same entered sum.
 */
function reviewOf(call: FormCall, order: Order) {
  const { from, to, amount, currency, purpose: why, isPayment, isAdHoc, template, charge, details } = order;
  const { amount: debit, received } = paymentOf(order);
  return {
    source: describe(call.customer.books, from),
    beneficiary: isOwn(to) ? labelOf(to) : [to.name, to.bank?.name, to.bank?.code].filter(Boolean).join(', '),
    beneficiaryNumber: isOwn(to) ? undefined : to.isCard ? masked(to) : to.number,
    payeeAccount: isAdHoc ? to.number : undefined,
    payeeName: to.name,
    payment: money(amount, currency),
    debit: money(debit, from.currency),
    received: received && isOwn(to) ? money(received, to.currency) : undefined,
    purpose: isOwn(to) ? undefined : why,
    templateName: template?.name,
    ordinanceNumber: charge?.number,
    fieldType: details,
    isPayment,
    isAdHocPayeeFlow: isAdHoc && isPayment,
    isToOther: !isOwn(to),
    asks: isOwn(to) ? [] : (['password'] as const),
  };
}

function authorize(call: FormCall) {
  // Looks the order up for the checks; the booking itself waits for confirm below.
  const order = reviewed.find(call);
  const { to, template, isPayment, isAdHoc, charge } = order;
  // Own accounts need no password, which matches the empty asks of the review.
  if (!isOwn(to)) checkRetyped(call, 'password');
  // A charge can be paid by another order after this one was reviewed, as book marks the charge
  // object they share.
  if (charge?.isPaid) throw new Refusal('PAID_ALREADY', 'This has been paid already.');
  if (isPayment) checkPayment(call, paymentOf(order));
  // Covers payments to somebody entered by hand. Paying by a stored template skips this, and so do
  // charges.
  if (isPayment && isAdHoc && !isOwn(to)) checkSignature(call, to, order.amount);
  const confirm = () => reviewed.confirm(call, (one) => book(call, one));
  // Keeping a template takes a code by message on top, whether or not money moves as well. Plain
  // payments are booked at once.
  return template ? askForCode(call, confirm) : confirm();
}

function book(call: FormCall, order: Order) {
  const { template, charge, isPayment, changes } = order;
  // The template may have been deleted between review and booking. This is tested before the
  // payment, so that no money moves for a change that can't be kept.
  if (changes && !templatesOf(call).includes(changes)) throw notYours();
  // Paid before the charge is marked and the template kept: if the payment throws, neither
  // happens.
  const referenceNo = isPayment ? pay(call, paymentOf(order)) : undefined;
  if (charge) charge.isPaid = true;
  if (template) keep(templatesOf(call), template);
  return { ...reviewOf(call, order), referenceNo };
}

function keep(all: Template[], template: Template): void {
  // A changed template has the id of its forerunner and takes its place. With three templates, a
  // change to the second calls splice(1, 1, template), and a new one, not found, calls splice(3,
  // 0, template) and lands at the end.
  const place = all.findIndex(({ id }) => id === template.id);
  all.splice(place < 0 ? all.length : place, place < 0 ? 0 : 1, template);
}

function deleteTemplate(call: FormCall) {
  const all = templatesOf(call);
  // Alters the remembered array itself, so the landing answer that follows is already without it.
  all.splice(all.indexOf(templateOf(call)), 1);
  return landing(call);
}

function searchCharges(call: FormCall) {
  const { fields, market, flow } = call;
  // Whatever isn't the type for taxes is searched as a fine, also when no type was sent.
  const charges = findCharges(market, {
    kind: fields['govPaymentType'] === 'govPaymentTypeTaxes' ? 'tax' : 'fine',
    licence: fields['drivingLicence'],
    vehicle: fields['carCertificateNumber'],
    taxpayer: fields['INN'],
    number: fields['UIN'],
  });
  // A new search replaces the charges of the last one, and with them what chargeForm will accept.
  Object.assign(workIn(flow), { charges, isForOthers: fields['payForOthers'] === 'payForOthers' });
  return {
    finesTaxesList: charges.map(({ number, description, date, amount }) => ({
      ordinanceNumber: number,
      description,
      date,
      ...money(amount, market.currency),
    })),
  };
}

/** Only what the customer has been shown. */
function chargeForm(call: FormCall) {
  const { ordinanceNumber, gosuslugiFlag, adhocFlow } = call.fields;
  // The charge is found among those remembered, so its amount and payee come from the search and
  // not from the request. An ordinance number from outside that list is refused.
  const charge = workIn(call.flow).charges.find(({ number }) => number === ordinanceNumber);
  if (!charge || gosuslugiFlag !== 'true' || adhocFlow !== 'true') throw notYours();
  return showForm(call, { charge });
}

/** Customers pay by templates, move money between what they have, and pay fines and taxes. */
export const paymentTemplates: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Payment templates',
      key: 'PNT_PaymentTemplates',
      isLegacy: true,
      shows: 'Payment templates',
    },
    {
      group: 'Payments',
      label: 'Traffic fines',
      key: 'PNT_PaymentTemplates',
      isLegacy: true,
      taps: ['Traffic fines'],
      shows: 'Traffic fines',
      markets: ['RU'],
      notIn: ['TW', 'UK'],
    },
  ],
  forms: {
    'PNT_Flow_Template/ktro_common_postsignonflow': { '': landing },
    'PNT_Flow_Template/ktro_common_noForm': {
      // The three steps that take an amount pass through withAmountRead first, before the amount
      // is parsed further on.
      quickTransfer: (call) => quickTransfer(withAmountRead(call)),
      payTemplate: (call) => payTemplate(withAmountRead(call)),
      setUp,
      bankSearch: (call) => searchBanks(call, false),
      editTemplate,
      deleteTemplate,
      searchCharges,
      chargeForm,
      verify: (call) => verify(withAmountRead(call)),
      authorize,
      error: authorize,
    },
  },
  pages: { PNT_Flow_Template: { action: 'PNT/payments/templates.action', formName: 'pntt-form' } },
};
