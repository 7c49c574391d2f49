/*
 * Asks the bank whether a transaction can be disputed, and prepares the cancelling of one that is
 * under review. The first is a plain call whose failure is swallowed; the second is a plan, which
 * the sheet hands to its submission.
 */
import { isSet } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { type Card, type CardTransaction } from '#business/cards/records';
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
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  /** Empty where the bank can't say. */
  disputeEligibility(
    cardId: string,
    { transactionReferenceId }: CardTransaction,
  ): Observable<DisputeEligibility> {
    // A failed call ends as an empty object, so both flags are missing and the sheet offers
    // neither a dispute nor the way to earlier ones. The caller needs no error handling of its
    // own.
    return this.bank.call('cards/disputeEligibility', { body: { cardId, transactionReferenceId } }).pipe(
      map(({ eligibilityFlag, duplicateDisputeFlag }) => ({
        eligibilityFlag: isSet(eligibilityFlag),
        duplicateDisputeFlag: isSet(duplicateDisputeFlag),
      })),
      catchError(() => of({})),
    );
  }

  /**
   * The text whereToLook is passed in, because the words are loaded by the screen and not here.
   */
  cancellation(card: Card, { transactionReferenceId }: CardTransaction, whereToLook: string): Plan {
    const cardId = card.encodedCardNumber;
    // The bank looks into it no more once it is cancelled.
    return this.steps
      .given({ cardId, transactionReferenceId })
      .request((body) => this.bank.call('cards/cancelTransaction', { body }), {
        whereToLook: { text: whereToLook },
      });
  }
}
