/*
 * Lets customers list, add, change and remove payees through legacy form steps. An addition or a
 * change is first verified, which stores the entered fields as an order, and is then saved once
 * the code sent by message is given. Most steps that alter something answer with the fresh list.
 * Payments are tied to a payee by name and not by id, so former names are remembered, and
 * references can be forgotten when a payee goes.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { billers } from '#stand-ins/bank/books/billers';
import type { Books } from '#stand-ins/bank/books/books';
import {
  addPayee,
  describedPayee,
  filledFields,
  isAbroad,
  type PayeeType,
  payeeTypeOf,
  payeeTypesIn,
  targetOf,
} from '#stand-ins/bank/books/payees';
import type { Payee, Posting } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { checkWhole } from '#stand-ins/bank/described';
import { orders } from '#stand-ins/bank/orders';
import { activatePayees, listPayees, searchBanks } from '#stand-ins/bank/payee-flows';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Entered {
  readonly type: PayeeType;
  readonly fields: FormCall['fields'];
  /** Who is changed. Without him it is a new payee. */
  readonly changed?: Payee;
}

/**
 * Filled by verify and emptied by save, so what is saved are the fields that were verified, not
 * those sent along with the code.
 */
const verified = orders<Entered>();

/** References of payments that went with their payee. The accounts still show them. */
const forgotten = remember(() => new Set<string>());

const list = (call: FormCall) => ({
  payees: listPayees(call.customer),
  types: payeeTypesIn(call.market).map(({ code, name, fields }) => ({
    type: code,
    label: name,
    associatedFields: [{ fieldList: fields }],
  })),
  merchants: billers.map(({ id, name, group }) => ({ merchantNum: id, merchantName: name, group })),
});

/** By which he was paid before the customer has changed him. */
const formerNames = remember((_: Payee) => new Set<string>());

/**
 * Postings carry just the name of the other side, so a payee changed from Ann to Ann Lee is
 * searched under both names. Negative amounts are money that left. The newest come first, which
 * tellDetails needs, as it shows the first three.
 */
function paymentsTo({ customer }: FormCall, payee: Payee): readonly Posting[] {
  const { books } = customer;
  const names = [payee.name, ...formerNames(payee)];
  return books
    .accounts()
    .flatMap((account) => books.postings(account))
    .filter(({ counterpart, amount }) => names.includes(counterpart) && amount.lt(0))
    .filter(({ reference }) => !forgotten(customer).has(reference))
    .sort((one, other) => other.date.localeCompare(one.date));
}

/** Those of other services have forms of their own. */
function typeOf(payee: Payee): PayeeType {
  const type = payeeTypeOf(payee);
  if (!type) throw new Refusal('OTHER_SERVICE', 'This payee belongs to another service.');
  return type;
}

const payeeIn = ({ customer, fields }: FormCall): Payee => customer.books.payee(fields['pymUuid']);

function tellDetails(call: FormCall) {
  const payee = payeeIn(call);
  return {
    pymDisclaimer: 'Money that has reached the wrong account can only be returned by its holder.',
    payees: [
      {
        fieldType: filledFields(typeOf(payee), payee),
        payments: paymentsTo(call, payee)
          .slice(0, 3)
          .map(({ date, amount, account: { currency } }) => ({
            date,
            amount: decimalText(amount.neg(), currency),
            currency,
          })),
      },
    ],
  };
}

function chosenType({ fields, market }: FormCall): PayeeType {
  const type = payeeTypesIn(market).find(({ code }) => code === fields['payeeType']);
  if (!type) throw new Refusal('NO_TYPE', 'Please say first who it is.');
  return type;
}

/** Whoever is changed, or the type of a new payee. */
function meantIn(call: FormCall): Pick<Entered, 'type' | 'changed'> {
  // A filled pymUuid means a change, and then the type comes from the stored payee, whatever
  // payeeType says.
  const changed = call.fields['pymUuid'] ? payeeIn(call) : undefined;
  return { type: changed ? typeOf(changed) : chosenType(call), changed };
}

function verify(call: FormCall) {
  const { fields, customer } = call;
  const { type, changed } = meantIn(call);
  // A change has to send the whole form that was shown; a new payee has no earlier form to compare
  // with.
  if (changed) checkWhole(filledFields(type, changed), fields);
  // This describes the payee as he would be and fills the answer. The books are changed in save.
  const payee = describedPayee(customer.books, type, fields, changed);
  verified.review(call, { type, fields, changed });
  return { payeeType: type.code, fieldType: filledFields(type, payee) };
}

/** What is planned for him goes by his new name, too. */
function changePayee(books: Books, payee: Payee, type: PayeeType, fields: FormCall['fields']): Payee {
  // Collected before the payee is altered: plans name their target in their own field, which still
  // holds the old name at this point.
  const planned = books.scheduled.filter((plan) => {
    const target = targetOf(books, plan);
    return target && 'payeeInstanceID' in target && target.payeeInstanceID === payee.id;
  });
  // The old name has to be noted before the next line overwrites it, or paymentsTo would lose the
  // earlier payments.
  formerNames(payee).add(payee.name);
  // Changed in place, so that the former names, which are remembered by this very object, stay
  // with him.
  Object.assign(payee, describedPayee(books, type, fields, payee));
  for (const plan of planned) Object.assign(plan, { to: payee.name });
  return payee;
}

/** Whoever has given the code for a payee can pay him at once. */
const save = (call: FormCall) =>
  askForCode(call, () =>
    verified.confirm(call, ({ type, fields, changed }) => {
      // This runs inside both callbacks, thus after the code and with the order that verify has
      // stored.
      const { books } = call.customer;
      const payee = changed ? changePayee(books, changed, type, fields) : addPayee(books, type, fields);
      payee.status = 'active';
      return list(call);
    }),
  );

function remove(call: FormCall) {
  const { customer, fields } = call;
  const { books } = customer;
  const { payees } = books;
  const payee = payeeIn(call);
  // Anything but the exact text true drops the history. The references are remembered as
  // forgotten, and the postings themselves stay untouched.
  if (fields['pymSavePaymentHistory'] !== 'true')
    for (const { reference } of paymentsTo(call, payee)) forgotten(customer).add(reference);
  // Plans are kept but marked, and this is done while the payee is still in the list that a plan's
  // target may be looked up in.
  for (const plan of books.scheduled)
    if (targetOf(books, plan)?.payeeInstanceID === payee.id) plan.isPayeeGone = true;
  // The books' own array is shortened, so the list that is returned next no longer has him.
  payees.splice(payees.indexOf(payee), 1);
  return list(call);
}

/** Customers keep whom they pay. */
export const payees: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Payees',
      key: 'PNT_ManagePayees',
      isLegacy: true,
      taps: ['Payees People and companies that you pay'],
      shows: 'Payees',
    },
  ],
  markets: { UK: { legacy: { MultiplePayeeActivate: 'true' } } },
  forms: {
    'pdmUserDecision/ktro_pmt_draweeMenu': { '': () => ({}) },
    'pdmUserDecision/ktro_common_noForm': { '': () => ({}) },
    'payeeMgmt/ktro_pmt_viewPayee': {
      viewPayees: list,
      payeeDetails: tellDetails,
      // Whether banks abroad are searched follows from the type of the payee who is changed, or
      // else from the type chosen in the form.
      bankSearch: (call) => searchBanks(call, isAbroad(meantIn(call).type)),
      verify,
    },
    'payeeMgmt/ktro_pmt_payeemgmtInterdiction': {
      confirm: save,
      activate: (call) => activatePayees(call, () => list(call)),
    },
    'payeeMgmt/ktro_pmt_deletePayee': { delete: remove },
  },
  pages: {
    pdmUserDecision: { action: 'PNT/payees/decision.action' },
    payeeMgmt: { action: 'PNT/payees/flow.action', formName: 'payeeManagement' },
  },
};
