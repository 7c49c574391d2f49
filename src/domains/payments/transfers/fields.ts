/** What a transfer has to say beside its amount, by where the money goes. */
import { readPattern } from '#base/pattern';
import type { LumoraRules } from '#core/stores/global-config';
import { plainNumber } from '../shared/typed';

/** Between the customer's own accounts, to an account here, to another bank, abroad. */
export type Flow = 'PT0' | 'PT1' | 'PT2' | 'PT5';

interface Pattern {
  readonly regex?: string;
}

/** Labels of buttons, for analytics. */
export interface ButtonLabels {
  readonly cancel?: string;
  readonly confirm?: string;
  readonly show?: string;
  readonly hide?: string;
}

/** Of the transfers that go to one kind of account. */
export interface FlowRules {
  readonly detailsPage?: {
    /** The name of the text that tells of the customer's limit. */
    readonly transferLimitTooltip?: string;
    readonly paymentDetailsSection?: {
      readonly message?: Pattern;
      /** When the money is there: by "C01", "C02", "C03" and "CHATS", on a later day, and repeatedly. */
      readonly date?: Readonly<
        Partial<
          Record<
            | 'immediateDesc'
            | 'immediateDesc1'
            | 'immediateDesc2'
            | 'immediateDesc3'
            | 'futureDateDesc'
            | 'recurringLabel',
            string
          >
        >
      >;
    };
  };
  readonly scDetails?: Readonly<
    Partial<
      Record<'common' | 'calendarScreen' | 'recurringScreen' | 'reviewScreen' | 'confirmScreen', ButtonLabels>
    >
  >;
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly transfers?: Pick<TransferRules, 'fields' | 'purposes'>;
    readonly paymentRule?: {
      readonly pt0?: FlowRules;
      readonly pt1?: FlowRules;
      readonly pt2?: FlowRules;
      readonly pt5?: { readonly fields?: { readonly messageInput?: Pattern } };
      readonly farthreadFields?: {
        readonly fields?: Readonly<Partial<Record<(typeof farthreadFields)[number], Pattern>>>;
      };
      /** The names of the texts that say why the bank has refused a transfer, by its codes. */
      readonly pageErrorList?: Readonly<Partial<Record<string, string>>>;
      /** Customers are warned of the fee for a way on which the money is no sooner there. */
      readonly fpsFixImplementationFlag?: boolean;
    };
  }
}

/** Patterns match anywhere in a text, unless they say otherwise. Where there is none, everything will do. */
export interface TransferRules {
  readonly fields?: Readonly<Partial<Record<string, string>>>;
  readonly messages?: Readonly<Partial<Record<Flow, string>>>;
  /** Their words, by what the bank takes. */
  readonly purposes?: Readonly<Partial<Record<Flow, Readonly<Record<string, string>>>>>;
  readonly additionalField?: AdditionalField;
}

/** What a payee's bank abroad asks for. */
export interface AdditionalField {
  /** Characters. */
  readonly least?: number;
  readonly most?: number;
  /** The name of the text that says so. */
  readonly errorLabel?: string;
}

export function transferRulesIn({ transfers, paymentRule = {} }: LumoraRules): TransferRules {
  const { pt0, pt1, pt2, pt5, farthreadFields: partners } = paymentRule;
  const messageOf = (rules?: FlowRules) => rules?.detailsPage?.paymentDetailsSection?.message?.regex;
  return {
    purposes: transfers?.purposes,
    fields: {
      ...transfers?.fields,
      ...Object.fromEntries(farthreadFields.map((id) => [id, partners?.fields?.[id]?.regex])),
    },
    messages: {
      PT0: messageOf(pt0),
      PT1: messageOf(pt1),
      PT2: messageOf(pt2),
      PT5: pt5?.fields?.messageInput?.regex,
    },
  };
}

interface Field {
  readonly isOptional?: true;
  /** It is chosen on a sheet. */
  readonly isChosen?: true;
  /** It may be written in groups, and takes any number of digits: one that is cut is somebody else's. */
  readonly isNumber?: true;
  readonly maxLength?: number;
}

/**
 * The table of all fields. Their words stand in the texts under the same names. How long most can be, their patterns say:
 * what is cut on its way in is somebody else's.
 */
const table = {
  pt2AdhocType: { isChosen: true },
  payeeBank: { isChosen: true },
  payeeName: { maxLength: 40 },
  accountNumber: { isNumber: true },
  cardNumber: { isNumber: true },

  transactionCurrencyCode: { isChosen: true },
  transferPurpose: { isChosen: true },
  paymentPriority: { isChosen: true },
  remarks: { isOptional: true },
  additionalField: {},

  nationalID: {},
  beneAddress: {},
  bankCode: {},
  taxId: {},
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

export const transferFields = (
  flow: Flow,
  { purposes, additionalField }: TransferRules,
): readonly FieldId[] => [
  ...(purposes?.[flow] ? ['transferPurpose' as const] : []),
  ...(flow === 'PT2' ? ['paymentPriority' as const] : []),
  'remarks',
  ...(flow === 'PT5' && isAsked(additionalField) ? ['additionalField' as const] : []),
];

/** Not every bank abroad wants to know more. */
const isAsked = ({ least, most, errorLabel }: AdditionalField = {}): boolean =>
  Boolean(least ?? most ?? errorLabel);

const patternFor = (id: FieldId, flow: Flow, { fields, messages }: TransferRules): string =>
  (id === 'remarks' ? messages?.[flow] : fields?.[id]) ?? '';

/** As the bank is to get it. */
export const plain = (id: FieldId, answer = ''): string =>
  fieldOf(id).isNumber ? plainNumber(answer) : answer.trim();

export function isValid(id: FieldId, answers: Answers, flow: Flow, rules: TransferRules): boolean {
  const text = plain(id, answers[id]);
  const pattern = patternFor(id, flow, rules);
  const isMatch = readPattern(pattern)?.test(text) !== false;
  if (!text)
    return (
      fieldOf(id).isOptional === true ||
      // The bank's partners may do without some of what they ask for.
      (pattern !== '' && isMatch && farthreadFields.some((one) => one === id))
    );
  return isMatch && (id !== 'additionalField' || isLongEnough(text, rules.additionalField));
}

const isLongEnough = ({ length }: string, { least = 0, most = Infinity }: AdditionalField = {}): boolean =>
  length >= least && length <= most;

/** The bank's notes on a payee may hold what his own bank asks for, between their first two hyphens. */
export function getAdditionalFieldValueFromRemark(payeeNotes = '', rules: TransferRules): string {
  if (!isAsked(rules.additionalField)) return '';
  const found = payeeNotes.split('-')[1]?.slice(0, rules.additionalField?.most) ?? '';
  return isValid('additionalField', { additionalField: found }, 'PT5', rules) ? found : '';
}
