/** Whom customers pay by transfers: their own accounts, payees, companies, and whoever is paid once. */
import type { FormCall } from '#stand-ins/bank/answer';
import type { Bank } from '#stand-ins/bank/books/banks';
import { type Biller, billers } from '#stand-ins/bank/books/billers';
import { type Bill, billWith } from '#stand-ins/bank/books/bills';
import { oneOf } from '#stand-ins/bank/books/books';
import { payableCards } from '#stand-ins/bank/books/card-bills';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { bankFor, isAbroad, type PayeeType, payeeTypeOf, payeeTypes } from '#stand-ins/bank/books/payees';
import type { Account } from '#stand-ins/bank/books/records';
import { choicesIn, takeDescribed } from '#stand-ins/bank/described';
import { Refusal } from '#stand-ins/bank/refusal';

/** Whoever gets the money. */
export interface Target {
  /** An account of the customer's. */
  readonly own?: Account;
  readonly id?: string;
  readonly type?: PayeeType;
  readonly name: string;
  readonly number: string;
  readonly bank?: Bank;
  /** He was found by its bar code. */
  readonly bill?: Bill;
}

/** Of the customer's own, to which he can move money. */
export const ownTargetsOf = (call: FormCall) => [...payingAccounts(call), ...payableCards(call.customer)];

/** The kinds of people and companies whom customers pay once. */
export const adHocTypes = () => ({
  types: payeeTypes.map(({ code, name, kind }) => ({
    type: code,
    label: name,
    subTypes: kind === 'biller' ? Object.entries(companyKinds).map(([type, label]) => ({ type, label })) : [],
  })),
});

/** What a company delivers says how it knows its customers. */
const companyKinds: Readonly<Record<string, string>> = {
  ...Object.fromEntries(billers.map(({ group }) => [group, group])),
  OTHER: 'Another company',
};

/** Somebody whom the customer pays once. A company of a known kind is chosen from a list. */
function adHocTypeIn({ fields }: FormCall): PayeeType | undefined {
  const type = payeeTypes.find(({ code }) => code === fields['adhocPayeeType']);
  if (type?.kind !== 'biller') return type;
  const kind = fields['adhocPayeeSubType'] ?? '';
  const companies = billers.filter(({ group }) => group === kind);
  const [first] = companies;
  if (!first) return kind in companyKinds ? type : undefined;
  const names = Object.fromEntries(companies.map(({ name }) => [name, name]));
  return {
    ...type,
    fields: [
      {
        fieldKey: 'PAYEENAME',
        fieldLabel: 'Company',
        fieldDispType: 'DROPDOWN',
        values: choicesIn(names),
      },
      { ...first.reference, fieldKey: 'ACCOUNTNUMBER' },
    ],
  };
}

export function companyIn({ fields }: FormCall, field: string): Biller {
  const company = billers.find(({ id }) => id === fields[field]);
  if (!company) throw new Refusal('NO_BILLER', 'Please choose a company.');
  return company;
}

/** The customer has chosen it among his payees, and pays it without adding it. */
function companyOf(call: FormCall): Target {
  const { name, reference } = companyIn(call, 'Label1');
  const type = payeeTypes.find(({ kind }) => kind === 'biller');
  const fields = [{ ...reference, fieldKey: 'ACCOUNTNUMBER' }];
  return { type: type && { ...type, fields }, name, number: '' };
}

/** By the number on the bill. The customer may have chosen the payee already. */
function billerOf({ fields, customer, market }: FormCall): Target {
  const bill = billWith(market, fields['barcodeValue']);
  const payee = fields['payeeInstanceID'] && customer.books.payee(fields['payeeInstanceID']);
  if (payee && payee.name !== bill.name)
    throw new Refusal('OTHER_BILLER', `This bill is from ${bill.name}, not from ${payee.name}.`);
  const type = payeeTypes.find(({ kind }) => kind === 'biller');
  return { id: payee ? payee.id : undefined, type, name: bill.name, number: bill.number, bill };
}

/** As the form has named him. */
export function targetOf(call: FormCall): Target {
  const { fields, customer } = call;
  if (fields['barcodeValue']) return billerOf(call);
  if (fields['destuuid']) {
    const own = oneOf(ownTargetsOf(call), fields['destuuid']);
    return { own, name: own.name, number: own.number };
  }
  if (fields['payeeInstanceID']) {
    const payee = customer.books.payee(fields['payeeInstanceID']);
    if (payee.status !== 'active') throw new Refusal('PAYEE_INACTIVE', 'Please activate this payee first.');
    return { ...payee, type: payeeTypeOf(payee) };
  }
  if (fields['Label1']) return companyOf(call);
  const type = adHocTypeIn(call);
  if (!type) throw new Refusal('NO_PAYEE', 'Please choose whom you want to pay.');
  return { type, name: '', number: '' };
}

/** An ad hoc payee is described in the form itself. */
export function completed(target: Target, fields: FormCall['fields']): Target {
  if (target.number || !target.type) return target;
  const {
    PAYEENAME = target.name,
    ACCOUNTNUMBER = '',
    SORTCODE,
  } = takeDescribed(adHocFields(target.type), fields);
  return {
    ...target,
    name: PAYEENAME,
    number: ACCOUNTNUMBER,
    bank: bankFor(target.type, SORTCODE),
  };
}

export const adHocFields = ({ fields }: PayeeType) =>
  fields.filter(({ fieldKey }) => fieldKey !== 'NICKNAME');

export const isAdHocTarget = ({ own, id, bill }: Target) => !own && !id && !bill;

export const currencyOf = ({ own, bank }: Target, call: FormCall) =>
  own?.currency ?? bank?.currency ?? call.market.currency;

export const targetView = (call: FormCall, to: Target) => ({
  payeeDesc: `${to.name}: ${to.number}`,
  payeeInstanceID: to.id,
  payeeName: to.name,
  payeeAccount: to.number,
  additionalPayeeInfo: isAbroad(to.type) ? [{ key: 'LOCALCUR', value: currencyOf(to, call) }] : [],
});
