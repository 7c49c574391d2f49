/** What customers ask of bonds. The market may have its own questions, with pictures, and any part of one can be missing. */
import type { Texts } from './texts';

type QuestionTexts = Texts['eBondsFAQ'];

export interface BondQuestion {
  readonly queryId: string;
  readonly categoryId: string;
  readonly categoryTitle: string;
  /** With markup, as the answer. */
  readonly queryTxt: { readonly queryTxt1: string; readonly queryTxt2?: string };
  /** Spelt so. */
  readonly qnswerTxt: {
    readonly ansTxt1: string;
    readonly ansTxt2?: string;
    readonly ansTxt3?: string;
    readonly ansTxt4?: string;
  };
  /** Their addresses. */
  readonly queryVideo?: string;
  readonly queryImg?: string;
}

export interface QuestionCategory {
  readonly categoryId: string;
  readonly categoryTitle: string;
  readonly questions: readonly BondQuestion[];
}

/** One without its question or its answer is left out. */
export const questionsIn = ({ Questions }: Pick<QuestionTexts, 'Questions'>): readonly BondQuestion[] =>
  (Questions as readonly Partial<BondQuestion>[]).filter((one): one is BondQuestion =>
    Boolean(one.queryTxt?.queryTxt1 && one.qnswerTxt?.ansTxt1),
  );

export const questionOf = ({ queryTxt: { queryTxt1, queryTxt2 = '' } }: BondQuestion): string =>
  `${queryTxt1} ${queryTxt2}`.trim();

export const answerOf = ({ qnswerTxt }: BondQuestion): string => Object.values(qnswerTxt).join(' ');

/** Each category stands where its first question does. */
export function categoriesOf(questions: readonly BondQuestion[]): readonly QuestionCategory[] {
  const ids = [...new Set(questions.map(({ categoryId }) => categoryId))];
  return ids.map((id) => {
    const own = questions.filter(({ categoryId }) => categoryId === id);
    const categoryTitle = own.find((one) => one.categoryTitle)?.categoryTitle ?? '';
    return { categoryId: id, categoryTitle, questions: own };
  });
}

/** So many characters show of a long answer. */
const glance = 200;

/** Of a long answer its beginning; nothing of one that shows at once. */
export const beginningOf = ({ qnswerTxt }: BondQuestion): string | undefined =>
  JSON.stringify(Object.values(qnswerTxt)).length > glance
    ? `${qnswerTxt.ansTxt1.slice(0, glance)}...`
    : undefined;
