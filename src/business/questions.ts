/** The questions as the bank describes them: which of them are asked, and what they take for an answer. */
import { type Day, readDay, showDay } from '#base/days';
import { readTyped, showAmount, type Signs } from '#base/money';
import { readPattern } from '#base/pattern';
import type { Line } from '#lumora/providers/views';
import type { StepReport } from '#lumora/widgets/wizard/reports';
import { answerLines, chosen, isAnswered, type Question, type Step } from '#lumora/widgets/wizard/step';

/** A sheet that opens before an answer holds. */
export interface Guard {
  readonly title: string;
  /** Above the text: a picture, or an icon's name. */
  readonly imageSrc?: string;
  readonly text: string;
  readonly accept: string;
  readonly decline: string;
  /** Whoever stands by this answer can't open an account here. */
  readonly ends?: boolean;
}

export interface ChatQuestion extends Step {
  readonly fieldId: string;
  /** It is asked while each of these fields has one of these answers. */
  readonly askedWhen?: Readonly<Record<string, readonly string[]>>;
  /** What the sign beside the question explains. */
  readonly help?: string;
  /** The latest day that will do. */
  readonly lastDay?: Day;
  /** Of several that can be chosen, the answer that goes with no other. */
  readonly alone?: string;
  /** The last one that is chosen stays. */
  readonly keepsOne?: boolean;
  /** So many can be chosen. */
  readonly most?: number;
  /** By answer. */
  readonly guards?: Readonly<Record<string, Guard>>;
  /** Of a long list: the step wizard reports "dropdownClicked", and the page has a sheet to search in. */
  readonly isSearched?: boolean;
}

/** By field, and without the questions that are not asked. */
export type Answers = Readonly<Record<string, string | readonly string[]>>;

const typedDay = 'DD/MM/YYYY';
const isTrue = (flag: unknown) => flag === true || flag === 'true';

const answersIn = ({ values, value = [] }: Question): readonly string[] =>
  values?.length ? values : [value].flat().filter(Boolean);

/** With those that are asked marked as such: one after the other, and what was answered stays in sight. */
export function asked(questions: readonly ChatQuestion[]): ChatQuestion[] {
  const known = new Map<string, readonly string[]>();
  let isWaiting = false;
  return questions.map((question) => {
    const isDue = Object.entries(question.askedWhen ?? {}).every(([fieldId, wanted]) =>
      known.get(fieldId)?.some((answer) => wanted.includes(answer)),
    );
    const isGiven = isAnswered(question);
    const showWidget = isDue && (isGiven || !isWaiting);
    if (isDue && isGiven) known.set(question.fieldId, answersIn(question));
    isWaiting ||= isDue && !isGiven;
    return { ...question, showWidget };
  });
}

/** What is typed after the prefix or the currency, which the pattern knows nothing of. */
const bare = (value: string, { prefix, currencyCode }: Step): string => {
  const lead = prefix ?? currencyCode ?? '';
  return value.startsWith(lead) ? value.slice(lead.length).trimStart() : value;
};

export function validateField(field: Step & Pick<ChatQuestion, 'lastDay' | 'most'>): boolean {
  const { type, value = '', values = [], regex, lastDay, most = values.length } = field;
  if (!isTrue(field.showWidget)) return true;
  if (values.length > most) return false;
  const isMissing = [value].flat().join('').trim() === '';
  if (isMissing)
    return !isTrue(field.mandatory) || !['input', 'date', 'checkbox', 'dropdown'].includes(type ?? '');
  if (typeof value !== 'string') return true;
  if (type === 'input' && regex) return readPattern(regex)?.test(bare(value, field)) !== false;
  return type !== 'date' || lastDay === undefined || (readDay(value, typedDay) ?? '') <= lastDay;
}

const flag = (isValid: boolean) => String(isValid);

/** What is wrong is asked again, with what is wrong about it. */
function recheck(question: ChatQuestion): ChatQuestion {
  const fieldGroup =
    question.type === 'multiple' && isTrue(question.showWidget)
      ? question.fieldGroup?.map((entry) => ({
          ...entry,
          isValid: flag(validateField({ type: 'input', showWidget: true, ...entry })),
        }))
      : undefined;
  const isValid = fieldGroup
    ? !fieldGroup.some((entry) => entry.isValid === 'false')
    : validateField(question);
  return {
    ...question,
    ...(fieldGroup && { fieldGroup }),
    ...(!isValid && { isInputGiven: 'false' }),
    isValid: flag(isValid),
  };
}

export function formValidation(questions: readonly ChatQuestion[]) {
  const fields = asked(questions).map(recheck);
  return { fields, isFormValid: fields.every(({ isValid }) => isValid === 'true') };
}

/** Of what was chosen just now. */
export function guardOf(question?: ChatQuestion, before?: ChatQuestion): Guard | undefined {
  const known = before ? answersIn(before) : [];
  const added = question ? answersIn(question).filter((answer) => !known.includes(answer)) : [];
  return added.map((answer) => question?.guards?.[answer]).find(Boolean);
}

/** As the step wizard shows them, with a button once all are answered. */
export function conversationOf(questions: readonly ChatQuestion[], buttonLabelName: string): Step[] {
  const shown = asked(questions).map((question) => ({
    isChoiceChip: true,
    ...question,
    ...(question.isSearched && { value: answerLines(question), values: undefined }),
    ...(question.help && { infoIcon: 'c-info' }),
    // Boxes have no place of their own for what is wrong.
    ...(question.type === 'checkbox' && question.isValid === 'false' && { messageText: question.errorMsg }),
    // Chips forget a choice that did not hold when they get their options anew.
    options: question.isSearched ? undefined : question.options && [...question.options],
  }));
  return [...shown, { type: 'submit', fieldId: 'next', buttonLabelName, showWidget: isComplete(shown) }];
}

/** Whichever of the two was chosen later stands: the answer that goes with no other, or the others. */
function withoutClash(question: ChatQuestion, before: ChatQuestion): ChatQuestion {
  const { alone } = question;
  const answers = answersIn(question);
  if (!alone || answers.length < 2 || !answers.includes(alone)) return question;
  const left = answersIn(before).includes(alone) ? answers.filter((answer) => answer !== alone) : [alone];
  return { ...question, ...chosen(question, left) };
}

/** Nobody takes out the last answer of a question that keeps one. */
const withLast = (question: ChatQuestion, before: ChatQuestion): ChatQuestion =>
  question.keepsOne && answersIn(question).length === 0
    ? { ...question, ...chosen(question, answersIn(before)) }
    : question;

/** With what the step wizard has reported. An answer is looked at once it is given. */
export const withReport = (
  questions: readonly ChatQuestion[],
  { fields, fieldId }: StepReport,
): ChatQuestion[] =>
  questions.map((question) => {
    const report = fields[question.fieldId];
    // Its choice is made in the sheet.
    if (question.isSearched) return { ...question, isInputGiven: report?.isInputGiven };
    const given = { ...question, ...report, fieldId: question.fieldId };
    const reported = withLast(withoutClash(given, question), question);
    return question.fieldId === fieldId && isAnswered(reported) ? recheck(reported) : reported;
  });

export const isComplete = (questions: readonly ChatQuestion[]): boolean =>
  asked(questions).every((question) => !question.showWidget || isAnswered(question));

/** As the bank takes them: days are calendar days, and the lines of a group stand by their own names. */
export const answersOf = (questions: readonly ChatQuestion[]): Answers =>
  Object.fromEntries(
    asked(questions)
      .filter((question) => question.showWidget && isAnswered(question))
      .flatMap((question): [string, string | readonly string[]][] => {
        const { fieldId, type, fieldGroup, value = '' } = question;
        if (fieldGroup) return fieldGroup.map((entry) => [entry.fieldId ?? '', String(entry.value ?? '')]);
        if (type === 'checkbox') return [[fieldId, answersIn(question)]];
        const text = String(value);
        return [[fieldId, type === 'date' ? (readDay(text, typedDay) ?? '') : text]];
      }),
  );

/** The questions with what was answered before. */
export const withAnswers = (questions: readonly ChatQuestion[], answers: Answers): ChatQuestion[] =>
  questions.map((question) => {
    const { fieldId, type, fieldGroup } = question;
    if (fieldGroup?.some((entry) => (entry.fieldId ?? '') in answers))
      return {
        ...question,
        isInputGiven: 'true',
        fieldGroup: fieldGroup.map((entry) => ({ ...entry, value: answers[entry.fieldId ?? ''] })),
      };
    const answer = answers[fieldId];
    if (answer === undefined) return question;
    const shown = type === 'date' ? showDay(String(answer), typedDay) : answer;
    return {
      ...question,
      ...(question.options ? chosen(question, shown) : { value: shown }),
      isInputGiven: 'true',
    };
  });

/** Amounts are typed in the market's notation, and kept in the bank's. */
const withAmounts = (
  fields: readonly ChatQuestion[],
  answers: Answers,
  change: (amount: string, field: ChatQuestion) => string | undefined,
): Answers =>
  Object.fromEntries(
    Object.entries(answers).map(([fieldId, answer]) => {
      const field = fields.find((one) => one.fieldId === fieldId);
      return [fieldId, field?.currencyCode ? (change(String(answer), field) ?? '') : answer];
    }),
  );

export const given = (fields: readonly ChatQuestion[], signs: Signs): Answers =>
  withAmounts(fields, answersOf(fields), (typed) => readTyped(typed, signs));

export const filledIn = (fields: readonly ChatQuestion[], answers: Answers, signs: Signs): ChatQuestion[] =>
  withAnswers(
    fields,
    withAmounts(fields, answers, (amount, { fixedPoint }) => showAmount(amount, signs, fixedPoint)),
  );

/** What was answered, for a summary. */
export const linesOf = (fields: readonly ChatQuestion[], answers: Answers, signs: Signs): Line[] =>
  filledIn(fields, answers, signs)
    .filter(({ fieldId }) => fieldId in answers)
    .map((field) => {
      const title = field.title ?? field.fieldTitle ?? '';
      if (field.type === 'date') return { title, value: showDay(String(answers[field.fieldId])) };
      const [value, ...more] = answerLines(field);
      return more.length > 0 ? { title, note: [value, ...more].join(', ') } : { title, value };
    });
