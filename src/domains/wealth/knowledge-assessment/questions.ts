/** A questionnaire as the bank describes it, with the customer's answers. Nothing here changes what it is given. */

export interface Question {
  /** The page that asks it. */
  readonly page: string;
  readonly questionCategory: string;
  readonly questionText: string;
  readonly explanations?: readonly string[];
  readonly isMultiple?: boolean;
  /** Answers to earlier questions, one of which leads to this one. Without them everybody is asked. */
  readonly onlyAfter?: readonly string[];
  readonly answerDetails: readonly Answer[];
}

export interface Answer {
  readonly answerId: string;
  readonly answerText: string;
  readonly selectedFlag: boolean;
  /** It goes with no other answer. */
  readonly isAlone?: boolean;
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

export function isAnswered(question: Question): boolean {
  const chosen = chosenIn(question);
  return (
    chosen.length > 0 &&
    chosen.every(({ subAnswers }) => subAnswers.every(({ remarks }) => remarks.trim() !== ''))
  );
}

export function choose(question: Question, answer: Answer, isChosen: boolean): Question {
  const gives = (other: Answer) =>
    isChosen && (!question.isMultiple || Boolean(answer.isAlone) || Boolean(other.isAlone));
  return {
    ...question,
    answerDetails: question.answerDetails.map((one) => ({
      ...one,
      selectedFlag: one.answerId === answer.answerId ? isChosen : one.selectedFlag && !gives(one),
    })),
  };
}

/** What the customer adds to an answer. */
export const remark = (question: Question, answerId: string, remarks: string): Question => ({
  ...question,
  answerDetails: question.answerDetails.map((one) =>
    one.answerId === answerId
      ? { ...one, subAnswers: one.subAnswers.map((more) => ({ ...more, remarks })) }
      : one,
  ),
});

/** As the bank reads them: each answer with what was added to it. */
export const answersTo = (questions: readonly Question[]): Readonly<Record<string, string>> =>
  Object.fromEntries(
    askedIn(questions)
      .flatMap(chosenIn)
      .map(({ answerId, subAnswers }) => [
        answerId,
        subAnswers.map(({ remarks }) => remarks.trim()).join(', '),
      ]),
  );
