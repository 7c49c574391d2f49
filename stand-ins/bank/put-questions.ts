/** Questions for a chat that the app draws, and what the bank takes for answers to them. */
import { currencyDecimals } from '#base/money';
import type { Answers, ChatQuestion } from '#business/questions';
import { amountOf } from './books/amounts';
import { Refusal } from './refusal';

/**
 * The makers below spread this last, so a caller can replace any of their defaults.
 */
type More = Partial<ChatQuestion>;
/**
 * From the value that comes back as the answer to the words that the customer sees.
 */
export type Names = Readonly<Record<string, string>>;

const optionsOf = (names: Names) => Object.entries(names).map(([value, name]) => ({ value, name }));

/** Answered by a tap. */
export const choice = (fieldId: string, fieldTitle: string, names: Names, more?: More): ChatQuestion => ({
  fieldId,
  fieldTitle,
  options: optionsOf(names),
  ...more,
});

export const yesOrNo = (fieldId: string, fieldTitle: string, more?: More) =>
  choice(fieldId, fieldTitle, { Y: 'Yes', N: 'No' }, more);

/**
 * The type is what lets isAllowed take a list of answers.
 */
export const several = (fieldId: string, fieldTitle: string, names: Names, more?: More) =>
  choice(fieldId, fieldTitle, names, {
    type: 'checkbox',
    mandatory: 'true',
    buttonLabelName: 'That is all',
    errorMsg: 'Please choose at least one.',
    ...more,
  });

export const list = (fieldId: string, fieldTitle: string, title: string, names: Names, more?: More) =>
  choice(fieldId, fieldTitle, names, { type: 'dropdown', title, mandatory: 'true', ...more });

/**
 * The pattern is tested as it stands, so it needs its own ^ and $ if it is to cover the whole
 * answer.
 */
export const line = (
  fieldId: string,
  fieldTitle: string,
  title: string,
  regex: string,
  more?: More,
): ChatQuestion => ({
  fieldId,
  type: 'input',
  fieldTitle,
  title,
  regex,
  mandatory: 'true',
  errorMsg: 'Please check what you have entered.',
  ...more,
});

/** In the market's money. */
export const amount = (
  fieldId: string,
  fieldTitle: string,
  title: string,
  currencyCode: string,
  more?: More,
): ChatQuestion =>
  line(fieldId, fieldTitle, title, '', {
    currencyCode,
    fixedPoint: currencyDecimals(currencyCode),
    disableZeroValue: true,
    errorMsg: 'Please enter an amount.',
    ...more,
  });

function isAllowed(
  { type, options, regex = '', prefix = '', lastDay, currencyCode, alone, most }: ChatQuestion,
  answer: unknown,
): boolean {
  // A list given to any other type stays one value, which matches no option and is no text, so it
  // is refused.
  const all: readonly unknown[] = type === 'checkbox' && Array.isArray(answer) ? answer : [answer];
  // Without `most` the number is compared with itself and passes. The answer in `alone` can't
  // stand beside others.
  if (all.length > (most ?? all.length) || (all.length > 1 && all.includes(alone))) return false;
  if (options) return all.length > 0 && all.every((one) => options.some(({ value }) => value === one));
  if (typeof answer !== 'string' || !answer.startsWith(prefix)) return false;
  if (currencyCode) return amountOf(answer, currencyCode).gt(0);
  // Dates written like this sort as text: "2026-03-02" comes before "2026-03-10".
  if (type === 'date') return /^\d{4}-\d\d-\d\d$/.test(answer) && answer <= (lastDay ?? answer);
  // A prefix with nothing but spaces after it counts as no answer.
  const text = answer.slice(prefix.length).trim();
  return text !== '' && new RegExp(regex).test(text);
}

/** As strictly as the questions were put. Where all are through, none may be missing. */
export function takeAnswers(
  questions: readonly ChatQuestion[],
  given: unknown,
  isComplete: boolean,
): Answers {
  // Each answer is taken out once its question comes up, so what remains at the end was never
  // asked.
  const answers = new Map(Object.entries((given ?? {}) as Answers));
  const taken: Record<string, Answers[string]> = {};
  for (const question of questions) {
    // Looks only at answers already taken, so a question must stand after those it depends on. All
    // its conditions must hold, each by any one of the wanted answers.
    const isAsked = Object.entries(question.askedWhen ?? {}).every(([fieldId, wanted]) =>
      [taken[fieldId] ?? []].flat().some((answer) => wanted.includes(answer)),
    );
    if (!isAsked) continue;
    for (const line of (question.fieldGroup ?? [question]) as readonly ChatQuestion[]) {
      const answer = answers.get(line.fieldId);
      answers.delete(line.fieldId);
      // Before the end a gap is fine, but an answer that is there is still checked.
      if (answer === undefined && !isComplete) continue;
      if (answer === undefined || !isAllowed(line, answer))
        throw new Refusal('BAD_ANSWER', `Please check your answer to "${line.fieldTitle}"`);
      taken[line.fieldId] = answer;
    }
  }
  // This also catches answers to questions that were skipped because their condition didn't hold.
  if (answers.size > 0) throw new Refusal('NOT_ASKED', 'Nobody has asked for some of these answers.');
  return taken;
}
