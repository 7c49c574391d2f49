/** What the bank asks of an investor where it doesn't review his experience. */
import type { Application, Question } from './securities-accounts';

export type Answers = Readonly<Partial<Record<Question, readonly string[]>>>;

/** Who knows none of the products. It goes with no other answer. */
export const NEITHER = 'NEITHER';

const questions: readonly Question[] = ['invest_obj', 'invest_exp', 'product', 'knowledge', 'annual_income'];

const knowsSome = ({ product = [] }: Answers): boolean => product.length > 0 && !product.includes(NEITHER);

/** How he knows the products is asked only of who knows some. */
export const questionsFor = (answers: Answers): readonly Question[] =>
  questions.filter((question) => question !== 'knowledge' || knowsSome(answers));

export const isAnswered = (answers: Answers): boolean =>
  questionsFor(answers).every((question) => answers[question]?.length);

/** As the bank takes them. */
export function answersIn(answers: Answers): Application['answers'] {
  const single = (question: Question) => answers[question]?.[0] ?? '';
  return {
    invest_obj: single('invest_obj'),
    invest_exp: single('invest_exp'),
    annual_income: single('annual_income'),
    product: answers.product ?? [],
    knowledge: knowsSome(answers) ? single('knowledge') : undefined,
  };
}

interface Options {
  readonly fields: Readonly<
    Record<Question, { readonly options: readonly { readonly key: string; readonly title: string }[] }>
  >;
}

/** What he has answered, in the words of the form. */
export const titlesOf = (question: Question, answers: Answers, { fields }: Options, between = ', '): string =>
  fields[question].options
    .filter(({ key }) => answers[question]?.includes(key))
    .map(({ title }) => title)
    .join(between);
