/** Fields for the numbers of accounts, cards and papers, which people copy with the spaces that are printed there. */
import { capitals, digitsOnly } from '#legacy/runtime/fields/allowed-characters';

interface NumberField {
  readonly id: string;
  readonly label: string;
  readonly help?: string;
  readonly shortest: number;
  readonly longest?: number;
  /** Capitals, too. */
  readonly hasLetters?: boolean;
  readonly cover?: string;
}

/** As the template "step-field" takes it. */
export const numberField = ({ shortest, longest = shortest, hasLetters, ...field }: NumberField) => ({
  ...field,
  input: {
    minlength: shortest,
    'data-longest': longest,
    ...(hasLetters ? { 'data-allowed': '0-9\\p{L}', ...capitals } : digitsOnly),
  },
});
