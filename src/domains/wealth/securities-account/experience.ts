/** The review of an investor's experience: what shows that he can judge complex products. */
import type { Day } from '#base/days';
import { toggled } from '#lumora/primitives/core/selection';

/** What the bank wants to know of each. */
export const details = {
  education: ['qualification', 'major'],
  tradingExperience: ['product'],
  workExperience: ['work', 'employer'],
  onlineEducation: ['assessmentDate', 'score'],
} as const;

export type Criterion = keyof typeof details;
export type Detail = (typeof details)[Criterion][number];
/** "none": nothing of all that. */
export type Ticked = Criterion | 'none';

export const allCriteria = [...(Object.keys(details) as Criterion[]), 'none'] as const;

export interface Answers {
  readonly ticked: readonly Ticked[];
  /** As the customer has chosen or typed them. */
  readonly given: Readonly<Partial<Record<Detail, string>>>;
}

export interface Review {
  /** The lowest that counts, and the highest that there is. */
  readonly scoreRange: readonly [lowest: number, highest: number];
  /** Of the last review, if there was one. */
  readonly expiryDate?: Day;
}

/** Only what was ticked, with all its details. */
export type Experience = Readonly<Partial<Record<Criterion, Readonly<Record<string, string>>>>>;

export interface Reviewed {
  readonly expiryDate?: Day;
  /** He can buy complex products without further questions. */
  readonly qualifiedFlag?: boolean;
}

export function afterTap(ticked: readonly Ticked[], tapped: Ticked): readonly Ticked[] {
  const isAlone = (one: Ticked) => one === 'none';
  return toggled(
    ticked.filter((one) => isAlone(one) === isAlone(tapped)),
    tapped,
  );
}

/** In the order of the list, whatever the customer's. */
export const criteriaIn = ({ ticked }: Answers): readonly Criterion[] =>
  allCriteria.filter((one) => one !== 'none').filter((one) => ticked.includes(one));

export const detailsIn = (answers: Answers): readonly Detail[] =>
  criteriaIn(answers).flatMap((criterion) => details[criterion]);

export function scoreFault(score = '', [lowest, highest]: Review['scoreRange']): 'low' | 'high' | undefined {
  if (score.trim() === '') return undefined;
  if (Number(score) < lowest) return 'low';
  return Number(score) > highest ? 'high' : undefined;
}

export const isComplete = (answers: Answers, range: Review['scoreRange']): boolean =>
  answers.ticked.length > 0 &&
  detailsIn(answers).every((detail) => answers.given[detail]?.trim()) &&
  !(answers.ticked.includes('onlineEducation') && scoreFault(answers.given.score, range));

export const experienceIn = (answers: Answers): Experience =>
  Object.fromEntries(
    criteriaIn(answers).map((criterion) => [
      criterion,
      Object.fromEntries(details[criterion].map((detail) => [detail, answers.given[detail]?.trim() ?? ''])),
    ]),
  );
