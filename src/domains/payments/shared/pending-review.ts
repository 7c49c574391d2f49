import { catchError, type Observable, of, throwError } from 'rxjs';
import { CallFailure } from '#core/calls/failure';

/** The bank's word for a payment that somebody there has to look at first. */
export const transactionPendingReview = 'transactionPendingReview';

/** To such a payment it may say no, though it has it. Sent again, it would be paid twice: so it counts as this receipt. */
export const orPending =
  <Receipt>(pending: Receipt) =>
  (answer: Observable<Receipt>): Observable<Receipt> =>
    answer.pipe(
      catchError((why: unknown) =>
        why instanceof CallFailure && why.customCode === transactionPendingReview
          ? of(pending)
          : throwError(() => why),
      ),
    );
