/** What the customer has answered so far. */
import type { Signs } from '#base/money';
import { formValidation, isComplete, linesOf, withAnswers } from '#business/questions';
import type { Facts, Section } from './records';
import type { QuestionnaireTexts } from './texts';
import { withoutZeros } from './worth';

/** What another road has taken for an answer may be none here, such as more currencies than he can choose. */
export function hasAnswered({ name, kind, fields }: Section, facts: Facts): boolean {
  const answers = facts[name];
  if (!answers) return false;
  if (kind === 'amounts') return fields.every(({ fieldId, mandatory }) => !mandatory || fieldId in answers);
  const answered = withAnswers(fields, answers);
  return isComplete(answered) && formValidation(answered).isFormValid;
}

/** In his words, or that something is missing. */
export function answersTo(
  section: Section,
  facts: Facts,
  { Txt_Nothing, Txt_Missing }: Pick<QuestionnaireTexts, 'Txt_Nothing' | 'Txt_Missing'>,
  signs: Signs,
): string {
  const { name, kind, fields } = section;
  const answers = facts[name] ?? {};
  const lines = linesOf(fields, kind === 'amounts' ? withoutZeros(answers, fields) : answers, signs);
  const said = lines.map((line) => {
    const value = line.value ?? line.note ?? '';
    return fields.length === 1 ? value : `${line.title}: ${value}`;
  });
  const nothing = kind === 'amounts' ? Txt_Nothing : '';
  return hasAnswered(section, facts) ? said.join(' · ') || nothing : Txt_Missing;
}
