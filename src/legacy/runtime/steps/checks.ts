import { KT } from '../../record/record';
import { clearText, fieldWithId, type TextField } from '../fields/field';
import { commonTexts } from '../texts';

/** What a field has to be beyond what its attributes say. Each check answers what is wrong, for the customer. */
const checks: Readonly<Record<string, (value: string, field: TextField) => string | undefined>> = {
  password: (value) =>
    KT.getPasswordRegexRules()?.find(({ regex }) => !new RegExp(regex).test(value))?.hintsContent,

  /** The field `data-repeats` has been typed first. */
  repeated(value, { dataset }) {
    const first = fieldWithId(dataset['repeats'] ?? '');
    return value === first?.value ? undefined : dataset['error'];
  },

  birthDate(value) {
    const latest = new Date();
    latest.setFullYear(latest.getFullYear() - Number(KT.getDobMinAge()));
    if (new Date(value) <= latest) return undefined;
    return KT.MinimumDOBContent.getDisplayText() || commonTexts.checkDate;
  },
};

export const problemOf = (field: TextField): string | undefined =>
  checks[field.dataset['check'] ?? '']?.(clearText(field), field);
