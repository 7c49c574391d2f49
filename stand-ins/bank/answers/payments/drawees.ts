/*
 * Keeps a customer's list of accounts at other banks and collects money from them. Adding an
 * account and collecting both take two steps: the first checks the form and stores the finished
 * object with orders, the second confirms that stored object and acts on it instead of reading the
 * form again. Adding passes through askForCode, collecting through a retyped password. The list
 * belongs to the customer and is changed in place, and the calls that change it answer with the
 * list as it then stands.
 */
import type Big from 'big.js';
import type { DescribedField } from '#base/described-field';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { bankWithCode, localBanks, mostFromOtherBanks } from '#stand-ins/bank/books/banks';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Drawee, drawees, removeDrawee } from '#stand-ins/bank/books/drawees';
import type { Account } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { accountField, bankField, takeDescribed, textField } from '#stand-ins/bank/described';
import { orders } from '#stand-ins/bank/orders';
import { searchBanks } from '#stand-ins/bank/payee-flows';
import { describe, masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';

/**
 * One description with three uses: list sends it as it is, verify reads the sent fields by it, and
 * filled returns it with values. Its field keys have to agree with the names used in those two.
 */
const form = [
  bankField,
  accountField,
  textField('NICKNAME', 'What you call this account', { MaxLength: '20' }),
];

/**
 * The bank appears by its name here, although verify reads SORTCODE as a code.
 */
const filled = ({ name, number, bank }: Omit<Drawee, 'id'>): readonly DescribedField[] => {
  const values: Readonly<Record<string, string>> = {
    SORTCODE: bank.name,
    ACCOUNTNUMBER: number,
    NICKNAME: name,
  };
  // Each field is copied because form is shared by all calls and must not take on one customer's
  // values.
  return form.map((field) => ({ ...field, fieldValue: values[field.fieldKey] }));
};

/** The preferred account comes first. */
function list({ customer }: FormCall) {
  const { all, preferred } = drawees(customer);
  // The preferred account is left out of the rest by identity, so it must be the very object that
  // is in the list. With A, B and C and B preferred, the order is B, A, C.
  const inOrder = preferred ? [preferred, ...all.filter((one) => one !== preferred)] : all;
  return {
    fieldType: form,
    drawees: inOrder.map((drawee) => ({
      accountUUID: drawee.id,
      accountName: drawee.name,
      accountNumber: masked(drawee),
      bankName: drawee.bank.name,
      preferredAccount: drawee === preferred ? 'Y' : 'N',
    })),
  };
}

/**
 * Searches this customer's list only, and throws if the ID isn't there, so callers need no check
 * of their own.
 */
function draweeIn({ customer, fields }: FormCall): Drawee {
  const drawee = drawees(customer).all.find(({ id }) => id === fields['accountUUID']);
  if (!drawee) throw new Refusal('NO_SUCH_ACCOUNT', 'This account is no longer on your list.');
  return drawee;
}

/**
 * The accounts sent along are those that money can be collected to: reviewCollection looks up the
 * destination among the same cash accounts.
 */
function tellDetails(call: FormCall) {
  const { customer } = call;
  const drawee = draweeIn(call);
  return {
    transID: 'NavigateToDraweeDetails',
    fieldType: filled(drawee),
    accountLevelDetails: {
      accountUUID: drawee.id,
      accountName: drawee.name,
      preferredAccount: drawee === drawees(customer).preferred ? 'Y' : 'N',
    },
    accounts: cashAccounts(call).map((account) => describe(customer.books, account)),
  };
}

/**
 * Holds a new entry between verify and add. It has no id yet, since one is drawn only at the
 * confirmation.
 */
const added = orders<Omit<Drawee, 'id'>>();

function verify(call: FormCall) {
  const { SORTCODE = '', ACCOUNTNUMBER = '', NICKNAME = '' } = takeDescribed(form, call.fields);
  const drawee = { name: NICKNAME, number: ACCOUNTNUMBER, bank: bankWithCode(SORTCODE, localBanks) };
  // The same number at another bank is a different account. Banks are compared as objects, which
  // relies on bankWithCode returning the same object as it did for the saved entry.
  if (drawees(call.customer).all.some(({ number, bank }) => number === ACCOUNTNUMBER && bank === drawee.bank))
    throw new Refusal('ACCOUNT_EXISTS', 'This account is on your list already.');
  added.review(call, drawee);
  return { fieldType: filled(drawee) };
}

/**
 * The confirmation is handed over as a function, so the account joins the list only when
 * askForCode runs it.
 */
const add = (call: FormCall) =>
  askForCode(call, () =>
    added.confirm(call, (drawee) => {
      const { books } = call.customer;
      drawees(call.customer).all.push({ id: books.newId(), ...drawee });
      return list(call);
    }),
  );

function change(call: FormCall) {
  const kept = drawees(call.customer);
  const drawee = draweeIn(call);
  // There is one place for the preferred account, so 'Y' replaces the former one. Any other value
  // clears it only if this account held it: with A preferred, sending 'N' for B changes nothing.
  if (call.fields['preferredAccount'] === 'Y') kept.preferred = drawee;
  else if (kept.preferred === drawee) kept.preferred = undefined;
  return list(call);
}

function remove(call: FormCall) {
  removeDrawee(call.customer, draweeIn(call));
  return list(call);
}

/**
 * Account and amount are already resolved here, so what collect posts is what the customer was
 * shown.
 */
interface Collection {
  readonly drawee: Drawee;
  readonly to: Account;
  readonly amount: Big;
}

const collections = orders<Collection>();

const told = ({ customer, market }: FormCall, { drawee, to, amount }: Collection) => ({
  source: { accountName: drawee.name, accountNumber: masked(drawee), bankName: drawee.bank.name },
  destination: describe(customer.books, to),
  amount: decimalText(amount, market.currency),
});

function reviewCollection(call: FormCall) {
  const { fields, market } = call;
  const to = oneOf(cashAccounts(call), fields['destuuid']);
  const amount = amountOf(fields['AMOUNT'], market.currency);
  // An amount equal to the maximum still passes.
  if (amount.gt(mostFromOtherBanks(market)))
    throw new Refusal('TOO_MUCH', 'This is more than we can collect from another bank at a time.');
  const collection = { drawee: draweeIn(call), to, amount };
  collections.review(call, collection);
  return told(call, collection);
}

function collect(call: FormCall) {
  // Comes before the confirmation, so if the password is refused, the stored collection isn't
  // touched.
  checkRetyped(call, 'password');
  return collections.confirm(call, (collection) => {
    const { drawee, to, amount } = collection;
    const from = drawee.bank.name;
    // The source is only the name of the other bank, as the money comes from no account in these
    // books. The order is posted as pending in every case.
    const order = { from, to, amount, description: `From ${drawee.name}`, isPending: true };
    const referenceNo = call.customer.books.post(order);
    return { referenceNo, ...told(call, collection) };
  });
}

/** Customers register their accounts at other banks, and have money collected from there. */
export const draweeAccounts: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Accounts at other banks',
      key: 'PNT_ManagePayees',
      isLegacy: true,
      taps: ['Accounts elsewhere Your own accounts at other banks'],
      shows: 'Accounts elsewhere',
    },
  ],
  forms: {
    'draweeAccDetails/ktro_common_noForm': { '': list },
    'draweeAccDetails/ktro_dmt_draweeListAccess': {
      getDraweeDetails: tellDetails,
      bankSearch: (call) => searchBanks(call, false),
      verify,
      confirm: add,
      confirmEdit: change,
      remove,
      setUpTransfer: reviewCollection,
      authorize: collect,
    },
  },
  pages: { draweeAccDetails: { action: 'PNT/drawees/flow.action' } },
};
