/** Merchants and companies that cards can pay, and what each wants to know of its customer. */
import type { Answer } from '#bank/calls';
import { Refusal } from '../refusal';
import { billers as companies, house } from './billers';

/**
 * The rows below hold their fields in the shape of the answer, without its merchantDetails.
 * axsMerchantWith builds that part from the row's own number and name, so that neither is written
 * down twice.
 */
type Details = Omit<Answer<'payments/crdCardPaymentsMerchantDetailsInq'>, 'merchantDetails'>;

interface AxsMerchant {
  readonly merchantId: string;
  readonly merchantName: string;
  readonly merchantCategory: string;
}

/**
 * Without a maximum the length is exact: digits('MCST number', 4) asks for four digits, and
 * digits('Block number', 1, 4) for one to four.
 */
const digits = (fieldName: string, fieldMinimumLength: number, fieldMaximumLength = fieldMinimumLength) => ({
  fieldName,
  fieldValue: 'numeric',
  fieldMinimumLength,
  fieldMaximumLength,
});
/**
 * The choices travel as one text, such as 'Income tax|Property tax'. None may contain the bar
 * itself, or it could no longer be told from the separator.
 */
const oneOf = (listFieldName: string, ...choices: readonly string[]) => ({
  listFieldName,
  listFieldValue: choices.join('|'),
});

/**
 * Each merchantId must be unique, as the lookup takes the first that fits. A detail may be one
 * field or a list of them, and both forms are handed on as they stand here.
 */
const merchants: readonly (AxsMerchant & { readonly details: Details })[] = [
  {
    merchantId: '20010002',
    merchantName: 'Revenue Office',
    merchantCategory: 'TAX',
    details: {
      accountIdentifierData: {
        fieldName: 'Tax reference number',
        allowedCharacters: 'A-Z|0-9',
        fieldMinimumLength: 9,
        fieldMaximumLength: 9,
      },
      billReferenceDataFirst: oneOf('Tax type', 'Income tax', 'Property tax'),
    },
  },
  {
    merchantId: '30010007',
    merchantName: 'Condominium fees',
    merchantCategory: 'MCST',
    details: {
      accountIdentifierData: digits('MCST number', 4),
      billReferenceDataFirst: {
        fieldName: 'Unit number',
        allowedCharacters: "0-9|'-'",
        fieldMinimumLength: 3,
        fieldMaximumLength: 8,
      },
      billReferenceDataSecond: digits('Block number', 1, 4),
    },
  },
  {
    merchantId: '40010011',
    merchantName: 'City Power',
    merchantCategory: 'Electricity',
    details: {
      accountIdentifierData: [digits('Account number', 8, 10)],
      billReferenceDataFirst: [
        oneOf('Kind of bill', 'Monthly bill', 'Final bill'),
        {
          fieldName: 'Meter reading, if you know it',
          allowedCharacters: "0-9|'.'",
          fieldMinimumLength: 0,
          fieldMaximumLength: 9,
        },
      ],
    },
  },
  {
    merchantId: '40010026',
    merchantName: 'Fairwater Insurance',
    merchantCategory: 'Insurance',
    details: {
      accountIdentifierData: [digits('Policy number', 8)],
      billReferenceDataFirst: [
        { fieldName: 'Name of the insured', fieldMinimumLength: 2, fieldMaximumLength: 40 },
      ],
    },
  },
];

/**
 * Made once, when the module loads. The details stay out, so whoever needs the fields of one
 * merchant has to ask axsMerchantWith for them.
 */
export const axsMerchants: readonly AxsMerchant[] = merchants.map(
  ({ merchantId, merchantName, merchantCategory }) => ({ merchantId, merchantName, merchantCategory }),
);

/**
 * Takes whatever a request carries. The comparison is strict, so the text '20010002' finds its
 * merchant and the number 20010002 ends in the refusal.
 */
export function axsMerchantWith(id: unknown): Answer<'payments/crdCardPaymentsMerchantDetailsInq'> {
  const found = merchants.find(({ merchantId }) => merchantId === id);
  if (!found)
    throw new Refusal(
      'NO_SUCH_MERCHANT',
      'This company takes no payments by card any more. Please choose another one.',
    );
  const { merchantId, merchantName, details } = found;
  // The details are spread beside merchantDetails and not inside it. Their type has no
  // merchantDetails, so they can't replace the one that is built here. The category isn't part of
  // this answer.
  return { merchantDetails: { merchantId, merchantName }, ...details };
}

/** By the number of the corporation that manages them. */
const condominiums: Readonly<Record<string, { condominiumName: string; estateManagementName: string }>> = {
  '2048': { condominiumName: 'Harbour View', estateManagementName: 'Harbour View Estate' },
  '3117': { condominiumName: 'The Elms', estateManagementName: 'Elm Court Management' },
};

/**
 * A call without a number ends in the same refusal as one with an unknown number, so callers
 * always get a condominium or an exception.
 */
export function condominiumWith(number = '') {
  // Only the table's own keys count. A plain lookup would also find what every object inherits,
  // and take a word like 'constructor' for a condominium.
  const found = Object.hasOwn(condominiums, number) ? condominiums[number] : undefined;
  if (!found) throw new Refusal('NO_SUCH_CONDOMINIUM', 'There is no condominium with this number.');
  return found;
}

interface CardBiller {
  /**
   * billTypesByCard searches all kinds at once by this number and stops at the first match, so it
   * has to be unique across the kinds and not just within one.
   */
  readonly merchantNumber: string;
  readonly merchantName: string;
  /** The bills that it tells apart. One without a name is none for cards. */
  readonly bills?: readonly (readonly [code: string, name?: string])[];
}

/** Companies that are paid by the number on their bill, by kind. */
const billers: Readonly<Record<string, readonly CardBiller[]>> = {
  HOUSE: companies
    .filter(({ group }) => group === house.group)
    .map(({ id, name }) => ({ merchantNumber: id, merchantName: name })),
  EDU: [
    {
      merchantNumber: '6114',
      merchantName: 'Willow Lane Academy',
      bills: [
        ['01', 'School fees'],
        ['02', 'School bus'],
      ],
    },
  ],
  GOV: [{ merchantNumber: '6120', merchantName: 'Harbour Rates Office', bills: [] }],
  CLUB: [
    {
      merchantNumber: '6133',
      merchantName: 'Lantern Bay Sailing Club',
      bills: [['01', 'Membership'], ['09']],
    },
  ],
};

/**
 * No kind, or one that the table lacks, such as 'SHOP', gives an empty list and no refusal. The
 * bills are left out; billTypesByCard tells them for one company.
 */
export const billersOf = (kind: string | null) =>
  (billers[kind ?? ''] ?? []).map(({ merchantNumber, merchantName }) => ({ merchantNumber, merchantName }));

/** Nothing for a company whose bills can be paid from accounts, too. */
export const billTypesByCard = (id: string) =>
  Object.values(billers)
    .flat()
    .find(({ merchantNumber }) => merchantNumber === id)?.bills;
