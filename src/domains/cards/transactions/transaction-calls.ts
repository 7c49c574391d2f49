import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { unlessDone } from '#business/api/answers';
import { type Card, type CardTransaction, currencyShown } from '#business/cards/records';
import { AppController } from '#core/calls/app-controller';
import { havingOrNone, isSet, rsData } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

export interface DisputeEligibility {
  readonly eligibilityFlag?: boolean;
  /** The customer has disputed it before. */
  readonly duplicateDisputeFlag?: boolean;
}

/** What a customer does with a transaction. */
@Injectable({ providedIn: 'root' })
export class TransactionCalls {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  /** Empty where the bank can't say. */
  disputeEligibility(
    cardId: string,
    { transactionReferenceId }: CardTransaction,
  ): Observable<DisputeEligibility> {
    return this.bank.call('cards/disputeEligibility', { body: { cardId, transactionReferenceId } }).pipe(
      map(rsData),
      map(({ eligibilityFlag, duplicateDisputeFlag }) => ({
        eligibilityFlag: isSet(eligibilityFlag),
        duplicateDisputeFlag: isSet(duplicateDisputeFlag),
      })),
      catchError(() => of({})),
    );
  }

  cancellation(card: Card, { transactionReferenceId }: CardTransaction, whereToLook: string): Plan {
    const cardId = card.encodedCardNumber;
    const query = { cardIds: [cardId], currencyCode: currencyShown(card), transactionReferenceId };
    // The bank looks into it no more once it is cancelled.
    const isCancelled = this.bank.call('cards/transactions', { body: query }).pipe(
      map(rsData),
      map(
        ({ transactions }) =>
          !havingOrNone('transactionReferenceId', transactions).some(
            (one) =>
              one.transactionReferenceId === transactionReferenceId &&
              one.transactionStatus === 'UNDER_REVIEW',
          ),
      ),
    );
    return this.steps
      .given({ cardId, transactionReferenceId })
      .request((body) => this.bank.call('cards/cancelTransaction', { body }).pipe(unlessDone(isCancelled)), {
        whereToLook: { text: whereToLook },
      });
  }
}
