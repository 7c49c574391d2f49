/** What a merchant wants to know of his customer, as fields of a form. */
import type { SelectOption } from '#core/controls/custom-select';
import type { AxsMerchantDetail, RequiredDetail } from '../records';
import type { MerchantDisplay } from '../business-content';

export interface Field {
  readonly id: string;
  readonly fieldName: string;
  readonly inputType: 'dropdown' | 'number' | 'numberwithDot' | 'text';
  /** Two of them may read alike. */
  readonly listFieldValueArray?: readonly SelectOption[];
  /** 0: it may stay empty. */
  readonly fieldMinimumLength?: number;
  readonly fieldMaximumLength?: number;
  readonly allowedCharacters?: string;
  /** For what no list of characters tells. */
  readonly isSound?: (input: string) => boolean;
}

/** "A-Z|0-9|'.'" one by one. Ranges may be written with blanks. */
const charactersOf = (allowedCharacters = ''): readonly string[] =>
  allowedCharacters.split('|').map((part) => part.trim().replace(/^(\w) ?- ?(\w)$/, '$1-$2'));

/** For design-system pages: digits and nothing else, however often they are named. */
export function isNumeric({ inputType, allowedCharacters }: Field): boolean {
  const parts = charactersOf(allowedCharacters).filter(Boolean);
  return inputType === 'number' || (parts.length > 0 && parts.every((part) => part === '0-9'));
}

function inputTypeOf({ listFieldName, listFieldValue, fieldValue, allowedCharacters }: RequiredDetail) {
  if (listFieldName && listFieldValue) return 'dropdown';
  // Letter by letter: "0-9 " lets blanks stand between the digits.
  if (fieldValue === 'numeric' || allowedCharacters === '0-9') return 'number';
  return allowedCharacters === "0-9|'.'" ? 'numberwithDot' : 'text';
}

/** Five places, of which any may be empty: the account first, then four references. */
export const convertToRefDataArray = (merchant: AxsMerchantDetail): readonly (readonly Field[])[] =>
  [
    merchant.accountIdentifierData,
    merchant.billReferenceDataFirst,
    merchant.billReferenceDataSecond,
    merchant.billReferenceDataThird,
    merchant.billReferenceDataFour,
  ].map((place, refDataNo) =>
    (place ? [place].flat() : []).map((detail, index) => ({
      id: `${refDataNo}-${index}`,
      fieldName: detail.fieldName || detail.listFieldName || '',
      inputType: inputTypeOf(detail),
      listFieldValueArray: detail.listFieldValue?.split('|').map((value) => ({ value, label: value })),
      fieldMinimumLength: detail.fieldMinimumLength,
      fieldMaximumLength: detail.fieldMaximumLength,
      allowedCharacters: detail.allowedCharacters,
    })),
  );

/** In the order that the business content gives, or as they come. */
export const setInputDisplaySeq = (
  places: readonly (readonly Field[])[],
  { setup200_FieldDataSeq: order = [] }: MerchantDisplay = {},
): readonly Field[] => (order.length > 0 ? order.map((place) => places[place] ?? []) : places).flat();

/** "A-Z|0-9|'.'" as a pattern for the whole text. What can't be read forbids nothing. */
function patternOf(allowedCharacters?: string): RegExp | undefined {
  const parts = charactersOf(allowedCharacters).map((part) => /^(\w-\w|'(.)')$/.exec(part));
  if (parts.length === 0 || parts.some((part) => !part)) return undefined;
  const set = parts.map((part) => part?.[2]?.replace(/[\\\]^-]/, '\\$&') ?? part?.[1]).join('');
  const blank = /(^|\|) | (\||$)/.test(allowedCharacters ?? '') ? ' ' : '';
  return new RegExp(`^[${set}${blank}]*$`, 'u');
}

type Fault = 'missing' | 'tooShort' | 'wrong';

export function faultIn(
  { fieldMinimumLength = 1, allowedCharacters, inputType, isSound }: Field,
  input = '',
): Fault | undefined {
  const text = input.trim();
  if (!text) return fieldMinimumLength === 0 ? undefined : 'missing';
  if (inputType === 'dropdown') return undefined;
  if (text.length < fieldMinimumLength) return 'tooShort';
  const isAllowed = patternOf(allowedCharacters)?.test(text) ?? true;
  return isAllowed && (isSound?.(text) ?? true) ? undefined : 'wrong';
}
