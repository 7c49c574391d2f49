import type { Content } from './texts';

export type Question = Content['FAQ']['QuestionsList'][number];

/** The list begins with what customers ask most. */
export const oftenAsked = (questions: readonly Question[]): readonly Question[] => questions.slice(0, 3);

/** Questions that hold every word, in themselves or in their answer. The last word may be unfinished. */
export function search(questions: readonly Question[], text: string): readonly Question[] {
  const words = fold(text).split(/\s+/);
  return questions.filter(({ label, answer }) => {
    const content = fold(`${label} ${answer}`.replace(/<[^>]*>/g, ' '));
    return words.every((word) => content.includes(word));
  });
}

/** Without capitals, accents and apostrophes, which phones write in their own way. */
const fold = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\p{M}'’]/gu, '')
    .toLowerCase()
    .trim();
