/** What a transfer has to say beside its amount, by where the money goes. */
import { plainNumber } from '../shared/typed';

/** Between the customer's own accounts, to an account here, to another bank, abroad. */
export type Flow = 'PT0' | 'PT1' | 'PT2' | 'PT5';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly transfers?: TransferRules;
  }
}

/** Patterns match anywhere in a text, unless they say otherwise. Where there is none, everything will do. */
export interface TransferRules {
  readonly fields?: Readonly<Partial<Record<string, string>>>;
  readonly messages?: Readonly<Partial<Record<Flow, string>>>;
  /** Their words, by what the bank takes. */
  readonly purposes?: Readonly<Partial<Record<Flow, Readonly<Record<string, string>>>>>;
}

interface Field {
  readonly isOptional?: true;
  /** It is chosen on a sheet. */
  readonly isChosen?: true;
  /** It may be written in groups. */
  readonly isNumber?: true;
  readonly maxLength?: number;
}

/** The table of all fields. Their words stand in the texts under the same names. */
const table = {
  pt2AdhocType: { isChosen: true },
  payeeBank: { isChosen: true },
  payeeName: { maxLength: 40 },
  accountNumber: { isNumber: true, maxLength: 26 },
  cardNumber: { isNumber: true, maxLength: 19 },

  transactionCurrencyCode: { isChosen: true },
  transferPurpose: { isChosen: true },
  paymentPriority: { isChosen: true },
  remarks: { isOptional: true, maxLength: 70 },
  additionalField: { maxLength: 10 },

  nationalID: { maxLength: 20 },
  beneAddress: { maxLength: 100 },
  bankCode: { maxLength: 11 },
  taxId: { maxLength: 20 },
} as const satisfies Readonly<Record<string, Field>>;

export type FieldId = keyof typeof table;
export type Answers = Readonly<Partial<Record<FieldId, string>>>;

export const fieldOf = (id: FieldId): Field => table[id];

/** Of the payee's bank and of the payee. Money that travels by the bank's partners needs them. */
export const farthreadFields = ['nationalID', 'beneAddress', 'bankCode', 'taxId'] as const;

/** Somebody who is paid without being saved. */
export const adhocFields = (flow: Flow, { pt2AdhocType }: Answers): readonly FieldId[] => {
  if (flow === 'PT1') return ['payeeName', 'accountNumber'];
  const number = pt2AdhocType === 'EXTERNAL_DOMESTIC_CREDITCARD' ? 'cardNumber' : 'accountNumber';
  return ['pt2AdhocType', 'payeeBank', 'payeeName', number];
};

export const transferFields = (flow: Flow, { purposes }: TransferRules): readonly FieldId[] => [
  ...(purposes?.[flow] ? ['transferPurpose' as const] : []),
  ...(flow === 'PT2' ? ['paymentPriority' as const] : []),
  'remarks',
  ...(flow === 'PT5' ? ['additionalField' as const] : []),
];

const patternFor = (id: FieldId, flow: Flow, { fields, messages }: TransferRules): string =>
  (id === 'remarks' ? messages?.[flow] : fields?.[id]) ?? '';

/** As the bank is to get it. */
export const plain = (id: FieldId, answer = ''): string =>
  fieldOf(id).isNumber ? plainNumber(answer) : answer.trim();

export function isValid(id: FieldId, answers: Answers, flow: Flow, rules: TransferRules): boolean {
  const text = plain(id, answers[id]);
  if (!text) return fieldOf(id).isOptional === true;
  return new RegExp(patternFor(id, flow, rules)).test(text);
}

/** The bank's notes on a payee may hold what his own bank asks for, between their first two hyphens. */
export function getAdditionalFieldValueFromRemark(payeeNotes = '', { fields }: TransferRules): string {
  const found = payeeNotes.split('-')[1]?.slice(0, fieldOf('additionalField').maxLength) ?? '';
  return found && new RegExp(fields?.['additionalField'] ?? '').test(found) ? found : '';
}
