/** Builds questions in a feature's own words, for the conversation that `questions.ts` runs. */
import { currencyDecimals } from '#base/money';
import type { ChatQuestion } from './questions';

export interface Words {
  readonly ask: string;
  /** What the answer is called in a summary. */
  readonly label: string;
  readonly options?: Readonly<Record<string, string>>;
}

/** For all questions of a feature: of the button below several choices, and of what is wrong. */
interface Phrases {
  readonly Btn_All: string;
  readonly Err_Missing: string;
  readonly Err_Answer: string;
  readonly Err_Amount: string;
}

type More = Partial<ChatQuestion>;

/** Answered by a tap. */
export const choice = (fieldId: string, { ask, label, options = {} }: Words, more?: More): ChatQuestion => ({
  fieldId,
  fieldTitle: ask,
  title: label,
  options: Object.entries(options).map(([value, name]) => ({ value, name })),
  ...more,
});

/** Those with a button, or a field. */
export function questionsIn(texts: Phrases, currency: string) {
  const several = (fieldId: string, words: Words, more?: More) =>
    choice(fieldId, words, {
      type: 'checkbox',
      mandatory: 'true',
      buttonLabelName: texts.Btn_All,
      errorMsg: texts.Err_Missing,
      ...more,
    });
  const line = (fieldId: string, { ask, label }: Words, regex: string, more?: More): ChatQuestion => ({
    fieldId,
    type: 'input',
    fieldTitle: ask,
    title: label,
    regex,
    mandatory: 'true',
    errorMsg: texts.Err_Answer,
    ...more,
  });
  const amount = (fieldId: string, words: Words, more?: More) =>
    line(fieldId, words, '', {
      currencyCode: currency,
      fixedPoint: currencyDecimals(currency),
      disableZeroValue: true,
      errorMsg: texts.Err_Amount,
      ...more,
    });
  return { several, line, amount };
}
