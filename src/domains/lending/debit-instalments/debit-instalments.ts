/** Instalments for what was bought with a debit card. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { perSession } from '#base/session';
import type { Having } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { BookedLoan, ReviewedCardLoan } from '../shared/card-loans';
import type { RepaymentPlan } from '../shared/loans';
import { bookedIn, plansIn, reviewIn } from '../shared/readers';

/**
 * A purchase as the pages use it, built by `purchaseIn`. The date and the amount may be missing,
 * so whoever shows them must cope with that.
 */
export interface DebitPurchase {
  readonly transactionId: string;
  readonly transactionDescription: string;
  readonly transactionDate?: Day;
  readonly transactionAmount?: Decimal;
  readonly currencyCode: string;
  /** From which it was paid. */
  readonly accountName: string;
  readonly displayAccountNumber: string;
}

/**
 * Makes the calls for turning a purchase into a plan and remembers nothing but what was converted.
 * The steps build on each other: a purchase gives the id for the plans, a plan gives the tenor for
 * the review, and the review gives the id for the booking.
 */
@Injectable({ providedIn: 'root' })
export class DebitInstalments extends ApiBase {
  private readonly steps = inject(Steps);
  /** The ids of purchases with a plan: the bank may go on offering them for a while. */
  private readonly converted = perSession(() => new Set<string>());

  /** The latest first, without what he has converted. */
  getPurchases() {
    // Read when the method is called and not when the answer comes, so all purchases of one answer
    // are named from the same profile.
    const profile = this.appStore.getCustomerProfile();
    return this.call('debitepp/eligibleTransactions').pipe(
      map(({ transactions }) =>
        listed('transactionId', transactions)
          .filter(({ transactionId }) => !this.converted().has(transactionId))
          .map((told) => purchaseIn(told, profile)),
      ),
    );
  }

  /** The smallest instalment first. */
  getRepaymentPlans(transactionId: string) {
    // Nothing is sorted here; the order is the one `plansIn` gives.
    return this.call('debitepp/repaymentPlans', { uri: [transactionId] }).pipe(
      map((plans): readonly RepaymentPlan[] => plansIn(plans)),
    );
  }

  /**
   * The bank is sent just the id and the tenor. The other figures of the plan and the amount of
   * the purchase go to `reviewIn` beside the reply. The agreement is taken out first and put back
   * as it came.
   */
  review({ transactionId, transactionAmount: loanAmount }: DebitPurchase, plan: RepaymentPlan) {
    const { tenor } = plan;
    return this.call('debitepp/loanReview', { uri: [transactionId], body: { tenor } }).pipe(
      map(({ userAgreement, ...told }): ReviewedCardLoan => ({
        ...reviewIn(told, { ...plan, loanAmount }),
        userAgreement,
      })),
    );
  }

  /**
   * Call it once the booking has succeeded. It affects the next `getPurchases`; a list already
   * handed out keeps the purchase. Marking the same one twice changes nothing.
   */
  markConverted({ transactionId }: DebitPurchase): void {
    this.converted().add(transactionId);
  }

  /**
   * Returns a plan for the provider to send. The `controlFlowId` stands for what was reviewed, so
   * neither purchase nor tenor is named again.
   */
  booking({ controlFlowId }: ReviewedCardLoan): Plan<BookedLoan> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('DebitEppBooking')
      .request((body) => this.call('debitepp/bookLoan', { body }).pipe(map(bookedIn)), {
        whereToLook: 'accounts',
      });
  }
}

/**
 * One purchase of the reply, with its id certain to be there. `listed` provides for that, which is
 * why `purchaseIn` needs no default for the id.
 */
type Told = Having<'transactionId', EntryOf<Reply<'debitepp/eligibleTransactions'>['transactions']>>;

/**
 * The currency told with the purchase wins, and that of the account steps in when none is told: no
 * code and an account in HKD give HKD. A missing description becomes an empty string.
 */
function purchaseIn(
  { transactionId, transactionDescription = '', ...told }: Told,
  profile: CustomerProfile | undefined,
): DebitPurchase {
  const { accountName, accountNumber, currency } = knownBy(profile, told.accountId);
  return {
    transactionId,
    transactionDescription,
    transactionDate: told.transactionDate,
    transactionAmount: readDecimal(told.transactionAmount),
    currencyCode: told.currencyCode ?? currency,
    accountName,
    displayAccountNumber: accountNumber,
  };
}
