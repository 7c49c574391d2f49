/** A field of a form that the bank describes, since it differs by payee, card or market. */
export interface DescribedField {
  /** Names the field in the form, and is its id. */
  readonly fieldKey: string;
  readonly fieldLabel: string;
  readonly fieldValue?: string;
  /**
   * "DROPDOWN" is chosen from its `values`, "BANK" is searched for, and a "TOGGLE" brings the fields of whichever of its
   * `options` is chosen. "CARD" is the number of one, which is hidden while nobody types it. "LONG_TEXT" has lines. Without one it is a text.
   */
  readonly fieldDispType?:
    'AMOUNT' | 'BANK' | 'CARD' | 'DATE' | 'DROPDOWN' | 'EMAIL' | 'LONG_TEXT' | 'TEXT' | 'TOGGLE';
  readonly fieldHelp?: string;
  /** Where it may stay empty. */
  readonly isOptional?: boolean;
  readonly validation?: readonly FieldRule[];
  /** Where the customer reads something else than what the field stands for, both. */
  readonly values?: readonly KeyAndValue[];
  readonly options?: readonly FieldSet[];
}

export interface FieldSet extends KeyAndValue {
  readonly fieldList: readonly DescribedField[];
}

export interface KeyAndValue {
  readonly key: string;
  readonly value: string;
}

/**
 * "Min" and "Max" are the least and the largest amount, or the first and the last day. Texts have a least and a largest
 * number of characters, and "ValidChars", the body of a character class. "UpperCase" is "true" for capitals only.
 */
interface FieldRule extends KeyAndValue {
  readonly key: 'Min' | 'Max' | 'MinLength' | 'MaxLength' | 'ValidChars' | 'UpperCase' | 'REQUIRED';
}

export const ruleOf = ({ validation = [] }: DescribedField, name: FieldRule['key']): string | undefined =>
  validation.find(({ key }) => key === name)?.value;
