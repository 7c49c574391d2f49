import { holdsWords } from '#base/text';
import type { Content } from './texts';

export type Question = Content['FAQ']['QuestionsList'][number];

/** The list begins with what customers ask most. */
export const oftenAsked = (questions: readonly Question[]): readonly Question[] => questions.slice(0, 3);

/** Those that hold what is typed, in themselves or in their answer. */
export const search = (questions: readonly Question[], text: string): readonly Question[] =>
  questions.filter(({ label, answer }) => holdsWords(`${label} ${answer}`.replace(/<[^>]*>/g, ' '), text));
