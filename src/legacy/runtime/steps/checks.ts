import Big from 'big.js';
import { type Day, today, yearsBetween } from '#base/days';
import { readDecimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '../../record/record';
import { clearText, fieldWithId, type TextField } from '../fields/field';
import { commonTexts } from '../texts';
import { passwordProblem } from './new-password';

/** What a field has to be beyond what its attributes say. Each check answers what is wrong, for the customer. */
const checks: Readonly<Record<string, (value: string, field: TextField) => string | undefined>> = {
  password: (value) =>
    KT.getPasswordRegexRules()?.find(({ regex }) => !new RegExp(regex).test(value))?.hintsContent ??
    passwordProblem(value),

  /** The field `data-repeats` has been typed first. */
  repeated(value, { dataset }) {
    const first = fieldWithId(dataset['repeats'] ?? '');
    return value === first?.value ? undefined : dataset['error'];
  },

  /** Short or long, and nothing between. */
  zipCode: ({ length }, { minLength, maxLength, dataset: { longest = maxLength } }) =>
    length === minLength || length === Number(longest) ? undefined : commonTexts.checkZipCode,

  /** Above zero, within the field's limits, and a multiple of its `data-lot`. */
  amount(value, { dataset: { error, tooLow, tooHigh, noLots, ...bounds } }) {
    const amount = new Big(readDecimal(value) ?? 0);
    const [min, max, lot] = [bounds['min'], bounds['max'], bounds['lot']].map(readDecimal);
    const limit = (text: string, bound: string) =>
      fillIn(text, { limit: showAmount(bound, KT.getMoneyFormat()) });
    if (amount.lte(0)) return error ?? commonTexts.checkAmount;
    if (min && amount.lt(min)) return limit(tooLow ?? commonTexts.amountTooLow, min);
    if (max && amount.gt(max)) return limit(tooHigh ?? commonTexts.amountTooHigh, max);
    return lot && !amount.mod(lot).eq(0) ? limit(noLots ?? commonTexts.noWholeLots, lot) : undefined;
  },

  /** For an amount that is no payment, such as a limit: zero will do. */
  anyAmount: () => undefined,

  birthDate(value) {
    // Not every market has a least age.
    const leastAge = Number(KT.getDobMinAge()) || 0;
    if (yearsBetween(value, today()) >= leastAge && !isBornTooLate(value)) return undefined;
    return (leastAge && KT.MinimumDOBContent.getDisplayText()) || commonTexts.checkDate;
  },
};

/** Markets can also name the latest day of birth that they take. */
function isBornTooLate(birth: Day): boolean {
  const latest = KT.getDobMax() ? KT.getDobMaxValues() : undefined;
  if (!latest?.dobMaxYear) return false;
  return birth > [latest.dobMaxYear, latest.dobMaxMonth, latest.dobMaxDay].join('-');
}

/** Nothing is wrong with an empty field but, where it is required, that. */
export function problemOf(field: TextField): string | undefined {
  const value = clearText(field);
  return value && checks[field.dataset['check'] ?? '']?.(value, field);
}
