/*
 * Makes the bank calls for card repayments: listing the cards, reading one arrangement, setting
 * one up and deleting it. The two reads return mapped replies, while the two changes return a Plan
 * with a step-up, which the caller has to submit.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { detailIn, enrolmentsIn, registrationIn } from './readers';
import {
  type Enrolment,
  type EnrolmentDetail,
  type Enrolments,
  type Registration,
  type RepaymentRequest,
} from './repayments';

/**
 * Both changes use this same step-up screen.
 */
const screen = 'EddaCardRepayment';

@Injectable({ providedIn: 'root' })
export class EddaManageApiService extends ApiBase {
  private readonly steps = inject(Steps);

  /** All his cards: which of them are paid by direct debit, the bank says. */
  getEnrollList(): Observable<Enrolments> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('eddaServices/enrollList').pipe(map((reply) => enrolmentsIn(reply, profile)));
  }

  /**
   * The card's creditorId is sent as accountId. An enrolment without a reference is still asked
   * for, with an empty one.
   */
  retrieveDirectDebitFulfillmentArrangementDetail({
    registrationReferenceId = '',
    creditorId,
  }: Enrolment): Observable<EnrolmentDetail> {
    const body = { registrationReferenceId, accountId: creditorId };
    return this.call('eddaServices/retrieveDirectDebitFulfillmentArrangementDetail', { body }).pipe(
      map(detailIn),
    );
  }

  setUp(request: RepaymentRequest, whereToLook: string): Plan<Registration> {
    return this.steps
      .given(request)
      .stepUp(screen)
      .request((body) => this.call('eddaServices/directDebitSetup', { body }).pipe(map(registrationIn)), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Only the one that the customer has in front of him. */
  DeletedDirectDebitConfirmation(
    { creditorId: accountId }: Enrolment,
    { registrationReferenceId }: EnrolmentDetail,
    whereToLook: string,
  ): Plan {
    // The account comes from the enrolment and the reference from the detail, so both arguments
    // must belong to the same card.
    return this.steps
      .given({ accountId, registrationReferenceId })
      .stepUp(screen)
      .request((body) => this.call('eddaServices/DeletedDirectDebitConfirmation', { body }), {
        whereToLook: { text: whereToLook },
      });
  }
}
