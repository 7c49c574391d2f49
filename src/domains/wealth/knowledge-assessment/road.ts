import type { CanActivateFn } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Declared } from './cka-service';
import { askedIn, isAnswered, type Question } from './questions';

/** What the customer does at each address. */
export const steps = {
  overview: 'cka/declare-cka-130',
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

export const areAnswered = (questions: readonly Question[]): boolean =>
  questions.length > 0 && askedIn(questions).every(isAnswered);

/** One answer can ask for another. Who goes back to the review without it finds his answers as they were. */
export const undoHalfChange: CanActivateFn = () => {
  const { state } = ckaRoad;
  if (state.reviewed && !areAnswered(state.questions)) state.questions = state.reviewed;
  return true;
};

/** After the question on this page: the next one, or the next that a change has left open. */
export function stepAfter(page: string, { questions, reviewed }: Visit): string {
  const asked = askedIn(questions);
  const next = reviewed
    ? asked.find((question) => !isAnswered(question))
    : asked[asked.findIndex((question) => question.page === page) + 1];
  return next ? steps.question + next.page : steps.review;
}
