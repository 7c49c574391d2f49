import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { needsAddress } from '../shared/asides';
import { isAllQuesAnswered } from './questions';
import type { Question, RiskProfileSummaryEntry } from './records';

/** What the customer does at each address. */
export const steps = {
  profiles: 'risk-profile-krq/investment-profiling-100-krq',
  products: 'risk-profile-krq/product-knowledge-krq',
  review: 'risk-profile-krq/risk-profile-600-krq',
  result: 'risk-profile-krq/risk-profile-700-krq',
} as const;

interface Visit {
  /** The step-up is good until he leaves. */
  isProven: boolean;
  /** He was sent here for this relationship only. */
  relationshipId?: string;
  /** Whose profile he renews. */
  entry?: RiskProfileSummaryEntry;
  /** Address of the profiles from which he has begun. */
  begunAt: string;
  /** With the answers that he has given so far. */
  questions?: readonly Question[];
  hasChanged: boolean;
  /** The question that he has opened from the review. */
  opened?: string;
  /** After a renewal he is asked once what he needs his money for. */
  isNeedsOfferDue: boolean;
  readonly update: Submission;
}

/** One visit to the investment profiles of digital wealth. Who leaves a renewal keeps the old profile. */
export const profilingRoad = new Road(
  (scope): Visit => ({
    isProven: false,
    begunAt: steps.profiles,
    hasChanged: false,
    isNeedsOfferDue: false,
    update: new Submission(scope),
  }),
  steps.profiles,
  [needsAddress],
);

export const isAnswering = ({ questions, update }: Visit): boolean =>
  questions !== undefined && !update.isSpent;

export const isReviewing = ({ questions, update }: Visit): boolean =>
  questions !== undefined && isAllQuesAnswered(questions) && !update.isSpent;

export const stepOf = ({ page }: Question): string => `risk-profile-krq/risk-profile-${page}-krq`;

/** The page of the next question, or the review. */
export function stepAfter(page: number): string {
  const next = profilingRoad.state.questions?.find((one) => one.page > page);
  return next ? stepOf(next) : steps.review;
}

/** Whoever changes one answer from the review goes back there. */
export const inReview = { queryParams: { review: true } };
