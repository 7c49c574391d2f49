/** The kinds of payee, and what the bank has to know of each. */
import { isDeepStrictEqual } from 'node:util';
import type { DescribedField } from '#base/described-field';
import { accountField, bankField, choicesIn, takeDescribed, textField } from '../described';
import { masked } from '../profile';
import { Refusal } from '../refusal';
import { type Bank, bankWithCode } from './banks';
import type { Market } from '../markets';
import type { Books } from './books';
import type { Payee, Scheduled } from './records';

export interface PayeeType {
  readonly code: string;
  readonly name: string;
  /** The number by which the app knows such payments. */
  readonly subAppId: number;
  readonly kind: Payee['kind'];
  readonly fields: readonly DescribedField[];
}

/** As long as anybody's, and with any characters: the newer pages keep payees, too, and take them so. */
const name = textField('PAYEENAME', 'Name', { MinLength: '2' });
const nickname = { ...textField('NICKNAME', 'What you call this payee', {}), isOptional: true };
const foreignAccount = textField('ACCOUNTNUMBER', 'Account number or IBAN', {
  MinLength: '8',
  MaxLength: '34',
  ValidChars: 'A-Za-z0-9',
  UpperCase: 'true',
});
const customerNumber = textField('ACCOUNTNUMBER', 'Your customer number', {
  MinLength: '6',
  MaxLength: '12',
  ValidChars: '0-9',
});

const types = {
  1: {
    name: 'Someone with an account here',
    subAppId: 1,
    kind: 'person',
    fields: [name, accountField, nickname],
  },
  2: {
    name: 'Someone with another bank',
    subAppId: 2,
    kind: 'person',
    fields: [name, bankField, accountField, nickname],
  },
  3: {
    name: 'A company that sends you bills',
    subAppId: 3,
    kind: 'biller',
    fields: [name, customerNumber, nickname],
  },
  4: {
    name: 'Someone abroad',
    subAppId: 4,
    kind: 'person',
    fields: [name, bankField, foreignAccount, nickname],
  },
} satisfies Record<string, Omit<PayeeType, 'code'>>;

const listed = (table: Readonly<Record<string, Omit<PayeeType, 'code'>>>): readonly PayeeType[] =>
  Object.entries(table).map(([code, type]) => ({ code, ...type }));

export const payeeTypes = listed(types);

const cardNumber: DescribedField = {
  ...textField('ACCOUNTNUMBER', 'Card number', { MinLength: '16', MaxLength: '16', ValidChars: '0-9' }),
  fieldDispType: 'CARD',
};
const branches: Readonly<Record<string, string>> = { MAIN: 'Market Street', HARBOUR: 'Harbour Road' };
/** How a cheque gets to him. */
const delivery: DescribedField = {
  fieldKey: 'DELIVERY',
  fieldLabel: 'How do we send the cheque?',
  fieldDispType: 'TOGGLE',
  options: [
    {
      key: 'POST',
      value: 'By post',
      fieldList: [
        textField('ADDRESS', 'Street and town', { MinLength: '5', MaxLength: '60' }),
        textField('ZIP', 'ZIP code', { MinLength: '5', MaxLength: '9', ValidChars: '0-9' }),
      ],
    },
    {
      key: 'BRANCH',
      value: 'At a branch',
      fieldList: [
        {
          fieldKey: 'BRANCH',
          fieldLabel: 'Branch',
          fieldDispType: 'DROPDOWN',
          values: choicesIn(branches),
        },
      ],
    },
  ],
};

/** Where payees go by what is paid, too: credit cards, merchants, and whoever gets a cheque. */
const byInstitution = listed({
  6: {
    name: "Someone's credit card here",
    subAppId: 1,
    kind: 'person',
    fields: [name, cardNumber, nickname],
  },
  7: {
    name: 'A credit card of another bank',
    subAppId: 2,
    kind: 'person',
    fields: [name, bankField, cardNumber, nickname],
  },
  8: {
    name: 'A credit card abroad',
    subAppId: 4,
    kind: 'person',
    fields: [name, bankField, cardNumber, nickname],
  },
  9: { name: "A shop's own card", subAppId: 2, kind: 'person', fields: [name, cardNumber, nickname] },
  10: { name: 'A merchant', subAppId: 3, kind: 'biller', fields: [name, customerNumber, nickname] },
  11: { name: 'Someone who gets a cheque', subAppId: 1, kind: 'person', fields: [name, delivery, nickname] },
});

/** The pages take ZIP codes of five or nine digits only, so cheques go by post where there are such. */
export const payeeTypesIn = ({ name }: Market): readonly PayeeType[] =>
  name === 'TH' ? [...payeeTypes, ...byInstitution] : payeeTypes;

/** Nothing for payees of other services: a mobile phone, or a proxy such as a telephone number. */
export function payeeTypeOf({ type: own, kind, bank }: Payee): PayeeType | undefined {
  if (own) return byInstitution.find(({ code }) => code === own);
  const place = bank?.country ? 4 : bank ? 2 : 1;
  const code = { person: place, biller: 3, proxy: 0, topUp: 0 }[kind];
  return payeeTypes.find((type) => type.code === String(code));
}

/** People with an account at another bank of the country. */
export const atOtherBank: PayeeType = { code: '2', ...types[2] };

export const isAtOtherBank = (payee: Payee): boolean => payeeTypeOf(payee)?.code === atOtherBank.code;

export const isAbroad = (type?: PayeeType): boolean => type?.subAppId === 4;

/** Nothing where the form asks for none. */
export function bankFor(type: PayeeType, code?: string): Bank | undefined {
  const bank = code ? bankWithCode(code) : undefined;
  if (bank && isAbroad(type) !== Boolean(bank.country))
    throw new Refusal(
      'OTHER_COUNTRY',
      `Please choose a bank ${isAbroad(type) ? 'abroad' : 'in this country'}.`,
    );
  return bank;
}

/** As the customer reads it before he pays. Nobody needs to see the whole of a card's. */
export const shownNumber = (number: string, type?: PayeeType): string =>
  type?.fields.includes(cardNumber) ? masked({ number }) : number;

/** The form of his type, with what the bank knows of him. */
export function filledFields(type: PayeeType, payee: PayeeFields): readonly DescribedField[] {
  const { name, number, bank, nickname, details } = payee;
  const known: Readonly<Record<string, string | undefined>> = {
    ...details,
    PAYEENAME: name,
    ACCOUNTNUMBER: number,
    SORTCODE: bank?.code,
    NICKNAME: nickname,
  };
  const fill = (all: readonly DescribedField[]): readonly DescribedField[] =>
    all.map((field) => ({
      ...field,
      fieldValue: known[field.fieldKey],
      ...(field.fieldDispType === 'BANK' && bank && { values: [{ key: bank.code, value: bank.name }] }),
      ...(field === cardNumber && { values: [{ key: number, value: shownNumber(number, type) }] }),
      ...(field.options && {
        options: field.options.map((set) => ({ ...set, fieldList: fill(set.fieldList) })),
      }),
    }));
  return fill(type.fields);
}

type PayeeFields = Omit<Payee, 'id' | 'status'>;

/** Who gets a cheque has no account. This tells him from others of his name. */
const chequeTo = ({ ADDRESS, BRANCH = '' }: Readonly<Record<string, string>>) =>
  ADDRESS ? `cheque by post to ${ADDRESS}` : `cheque at ${branches[BRANCH]}`;

/** A payee as the form of his type describes him. No account is listed twice; who is being changed may keep his. */
export function describedPayee(
  books: Books,
  type: PayeeType,
  sent: Readonly<Record<string, string>>,
  changed?: Payee,
): PayeeFields {
  const { code, kind } = type;
  const taken = takeDescribed(type.fields, sent);
  const { PAYEENAME = '', SORTCODE, NICKNAME, ACCOUNTNUMBER: account, ...details } = taken;
  const ACCOUNTNUMBER = account ?? chequeTo(details);
  const isSame = (payee: Payee) =>
    payee.kind === kind &&
    payee.number === ACCOUNTNUMBER &&
    payee.bank?.code === SORTCODE &&
    (account !== undefined || payee.name === PAYEENAME) &&
    isDeepStrictEqual(payee.details ?? {}, details);
  if (books.payees.some((payee) => payee !== changed && isSame(payee)))
    throw new Refusal(
      'PAYEE_EXISTS',
      'You have saved this payee already. To pay, choose it from your payees.',
    );
  return {
    kind,
    name: PAYEENAME,
    number: ACCOUNTNUMBER,
    bank: bankFor(type, SORTCODE),
    nickname: NICKNAME ?? PAYEENAME,
    ...(byInstitution.some((type) => type.code === code) && { type: code, details }),
  };
}

/** He has to be activated before he can be paid. */
export function addPayee(books: Books, type: PayeeType, sent: Readonly<Record<string, string>>): Payee {
  const payee: Payee = { id: books.newId(), ...describedPayee(books, type, sent), status: 'inactive' };
  books.payees.push(payee);
  return payee;
}

/** By what a planned payment tells its payee from others of his name. */
export const payeeOfPlan = ({
  id,
  number,
}: Partial<Pick<Payee, 'id'>> & Pick<Payee, 'number'>): Pick<Scheduled, 'payeeId' | 'fields'> =>
  id ? { payeeId: id } : { fields: { ACCOUNTNUMBER: number } };

/** By whose id the app can pay him anew. Nothing for a payee who is gone, and for what is no transfer. */
export function targetOf({ payees }: Books, { to, payeeId, isOfService, fields }: Scheduled) {
  if (isOfService) return undefined;
  if (typeof to !== 'string')
    return ['current', 'savings', 'card'].includes(to.kind) ? { destuuid: to.id } : undefined;
  // Whom he pays once may have the name of a payee, and another account.
  const number = fields?.['ACCOUNTNUMBER'];
  const isMeant = (one: Payee) =>
    one.name === to && payeeTypeOf(one) !== undefined && (!number || one.number === number);
  const payee = payees.find((one) => (payeeId ? one.id === payeeId : isMeant(one)));
  return payee && { payeeInstanceID: payee.id };
}
