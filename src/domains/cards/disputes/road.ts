import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { transactionsRoute } from '#domains/cards/transactions/public';
import type { Disputed, DisputeReceipt } from './dispute-service';
import type { Questionnaire } from './questionnaire';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The customer has tapped it to dispute it. Whoever opens the questionnaire takes it from here. */
    transactionToDispute: Disputed;
  }
}

/** What the customer does at each address. */
export const steps = {
  questions: 'postlogin/disputes/questionnaire_500',
  summary: 'postlogin/disputes/summary_600',
  result: 'postlogin/disputes/result_700',
  error: 'postlogin/disputes/error_900',
} as const;

interface Visit {
  /** Missing while the customer has still to find the transaction. */
  disputed?: Disputed;
  /** Address of the screen on which he has tapped it, and finds it again. */
  begunAt: string;
  questionnaire?: Questionnaire;
  /** Why the bank takes no dispute. */
  hindrance?: string;
  readonly submission: Submission<DisputeReceipt>;
}

export const disputeRoad = new Road(
  (scope): Visit => ({ begunAt: transactionsRoute, submission: new Submission(scope) }),
  steps.questions,
  // Whoever asks the bank first comes back to his answers.
  ['/help/'],
);

/** Stands in place of the screens before where the phone has a dashboard of its own. */
const emptyAddress = '/none';

/** Another transaction, or a dispute that was sent, begins the road anew. */
export const takeTapped: CanActivateFn = () => {
  const store = inject(AppStore);
  const router = inject(Router);
  const { url } = router;
  const disputed = store.getCustStore('transactionToDispute');
  store.addCustStore('transactionToDispute');
  // Whoever goes back from the result has no more questions to answer.
  const goesBack = router.currentNavigation()?.trigger !== 'imperative';
  if (goesBack && !disputed && disputeRoad.state.submission.isSpent)
    return router.parseUrl(disputeRoad.state.begunAt);
  if (disputed || disputeRoad.state.submission.isSpent) {
    disputeRoad.end();
    disputeRoad.state.disputed = disputed;
    if (disputed && url !== emptyAddress) disputeRoad.state.begunAt = url;
  }
  return true;
};
