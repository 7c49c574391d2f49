/** The review of an investor's experience: what shows that he can judge complex products. */
import type { Request } from '#bank/calls';
import { toggled } from '#lumora/primitives/core/selection';

/** What the bank wants to know of each. */
const details = {
  financeQualification: ['financeQualification'],
  education: ['highestEducationQualification', 'majorHighestEducationQualification'],
  tradingExperience: ['tradingExperience'],
  workExperience: ['work', 'employer'],
  onlineEducation: ['assessmentDate', 'score'],
} as const;

export type Criterion = keyof typeof details;
export type Detail = (typeof details)[Criterion][number];
/** "none": nothing of all that. */
export type Ticked = Criterion | 'none';

export const allCriteria = [...(Object.keys(details) as Criterion[]), 'none'] as const;

/** Points in the course: the fewest that count, and the most that there are. */
export const scoreRange = [60, 100] as const;

export interface Answers {
  readonly ticked: readonly Ticked[];
  /** As the customer has chosen or typed them: several qualifications, but one of all else. */
  readonly given: Readonly<Partial<Record<Detail, readonly string[]>>>;
}

/** Only what was ticked, with all its details. */
export type Experience = NonNullable<Request<'servicing/submitCustomerAccountReview'>['body']>;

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

export function scoreFault([score = '']: readonly string[] = []): 'low' | 'high' | undefined {
  const [lowest, highest] = scoreRange;
  if (score === '') return undefined;
  if (Number(score) < lowest) return 'low';
  return Number(score) > highest ? 'high' : undefined;
}

export const isComplete = (answers: Answers): boolean =>
  answers.ticked.length > 0 &&
  detailsIn(answers).every((detail) => answers.given[detail]?.some((value) => value.trim())) &&
  !(answers.ticked.includes('onlineEducation') && scoreFault(answers.given.score));

export function experienceIn(answers: Answers): Experience {
  const { financeQualification = [], ...others } = answers.given;
  const the = (detail: Exclude<Detail, 'financeQualification'>) => others[detail]?.[0]?.trim() ?? '';
  const all: Required<Experience> = {
    financeQualification,
    education: {
      highestEducationQualification: the('highestEducationQualification'),
      majorHighestEducationQualification: the('majorHighestEducationQualification'),
    },
    tradingExperience: the('tradingExperience') === 'YES' ? 'YES' : 'NO',
    workExperience: { work: the('work'), employer: the('employer') },
    onlineEducation: { assessmentDate: the('assessmentDate'), score: Number(the('score')) },
  };
  return Object.fromEntries(criteriaIn(answers).map((criterion) => [criterion, all[criterion]]));
}
