/** The questionnaire with the customer's answers. Nothing here changes what it is given. */

export interface Question {
  /** The page that asks it. */
  readonly page: '200' | '230' | '260' | '300' | '330' | '360';
  readonly questionCategory: Category;
  /** Any number of answers can be true, or none. Otherwise it is one. */
  readonly isMultiple: boolean;
  /** Answers to earlier questions, one of which leads to this one. Without them everybody is asked. */
  readonly onlyAfter?: readonly string[];
  readonly answerDetails: readonly Answer[];
  /** The answer of who has chosen none of them. */
  readonly none?: string;
  /** For the bank, all these are one answer, with this text. */
  readonly whole?: Pick<Answer, 'answerId' | 'answerText'>;
  /** What the customer adds to all that he has chosen. */
  readonly details?: SubAnswer;
}

type Category =
  'ACADEMIC_QUALIFICATION' | 'EMPLOYMENT' | 'INVESTMENT_EXPERIENCE' | 'CUSTOMER_KNOWLEDGE_ASSESSMENT';

export interface Answer {
  readonly answerId: string;
  /** May hold markup. */
  readonly answerText: string;
  readonly selectedFlag: boolean;
  /** The first is what the customer writes. */
  readonly subAnswers: readonly SubAnswer[];
}

interface SubAnswer {
  readonly answerId: string;
  /** The label of what the customer writes. */
  readonly answerText: string;
  readonly remarks: string;
}

export const chosenIn = ({ answerDetails }: Question): readonly Answer[] =>
  answerDetails.filter(({ selectedFlag }) => selectedFlag);

/** Those that the customer's other answers lead to. */
export function askedIn(questions: readonly Question[]): readonly Question[] {
  const chosen = new Set<string>();
  return questions.filter((question) => {
    if (question.onlyAfter && !question.onlyAfter.some((id) => chosen.has(id))) return false;
    for (const { answerId } of chosenIn(question)) chosen.add(answerId);
    return true;
  });
}

const isFilled = ({ remarks }: SubAnswer): boolean => remarks.trim() !== '';

export function isAnswered(question: Question): boolean {
  const { isMultiple, details } = question;
  const chosen = chosenIn(question);
  if (chosen.length === 0) return isMultiple;
  return (!details || isFilled(details)) && chosen.every(({ subAnswers: [more] }) => !more || isFilled(more));
}

export const areAnswered = (questions: readonly Question[]): boolean => askedIn(questions).every(isAnswered);

export const choose = (question: Question, { answerId }: Answer, isChosen: boolean): Question => ({
  ...question,
  answerDetails: question.answerDetails.map((one) => ({
    ...one,
    selectedFlag: one.answerId === answerId ? isChosen : question.isMultiple && one.selectedFlag,
  })),
});

/** What the customer adds to one of his answers. */
export const remark = (question: Question, { answerId }: Answer, remarks: string): Question => ({
  ...question,
  answerDetails: question.answerDetails.map((one) =>
    one.answerId === answerId
      ? {
          ...one,
          subAnswers: one.subAnswers.map((more, place) => (place === 0 ? { ...more, remarks } : more)),
        }
      : one,
  ),
});
