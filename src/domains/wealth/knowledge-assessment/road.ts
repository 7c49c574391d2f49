import type { CanActivateFn } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Declared, Evaluation } from './cka-service';
import { askedIn, type Question } from './questions';

/** What the customer does at each address. */
export const steps = {
  overview: 'cka/declare-cka-130',
  /** Before he changes an assessment that the bank has. */
  beforeReview: 'cka/declare-cka-160',
  /** Followed by the question's page. */
  question: 'cka/cka-questionnaire-',
  review: 'cka/declare-cka-600',
  result: 'cka/declare-cka-700',
} as const;

interface Visit {
  /** With his answers. None before he has begun. */
  questions: readonly Question[];
  /** He has no assessment yet. */
  isFirst: boolean;
  /** He has come from the review to change an answer, and goes back there. These are the answers that he saw. */
  reviewed?: readonly Question[];
  /** What the bank has made of the questions as they are now, if it has been asked. */
  evaluation?: Evaluation;
  readonly declaration: Submission<Declared>;
}

/** One assessment, from the one that the bank has to the new one. */
export const ckaRoad = new Road(
  (scope): Visit => ({
    questions: [],
    isFirst: false,
    declaration: new Submission(scope),
  }),
  steps.overview,
);

/** Whoever comes back to the start begins anew. */
export const beginAnew: CanActivateFn = () => {
  ckaRoad.end();
  return true;
};

/** The guard of the screen that asks this question. */
export const asks = (page: string): CanActivateFn =>
  ckaRoad.step(
    ({ questions, declaration }) =>
      !declaration.isSpent && askedIn(questions).some((question) => question.page === page),
  );

/** Who goes back to the review in the middle of a change finds his answers as they were. */
export const undoHalfChange: CanActivateFn = () => {
  const { state } = ckaRoad;
  state.questions = state.reviewed ?? state.questions;
  return true;
};

/**
 * After the question on this page. Whoever changes an answer is asked what he has not been asked before, and goes back
 * to the review.
 */
export function stepAfter(
  page: string,
  questions: readonly Question[],
  reviewed?: readonly Question[],
): string {
  const asked = askedIn(questions);
  const before = new Set(reviewed && askedIn(reviewed).map((question) => question.page));
  const next = asked
    .slice(asked.findIndex((question) => question.page === page) + 1)
    .find((question) => !before.has(question.page));
  return next ? steps.question + next.page : steps.review;
}
