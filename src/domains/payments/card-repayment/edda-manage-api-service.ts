import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { unlessDone } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { readBy, rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { detailIn, enrolmentsIn, registrationIn } from './readers';
import {
  type Enrolment,
  type EnrolmentDetail,
  type Enrolments,
  isUnchanged,
  type Registration,
  type RepaymentRequest,
} from './repayments';

const screen = 'EddaCardRepayment';

@Injectable({ providedIn: 'root' })
export class EddaManageApiService extends ApiBase {
  private readonly steps = inject(Steps);

  /** All his cards: which of them are paid by direct debit, the bank says. */
  getEnrollList(): Observable<ServiceReply<Enrolments> | null> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('eddaServices/enrollList').pipe(readBy((reply) => enrolmentsIn(reply, profile)));
  }

  retrieveDirectDebitFulfillmentArrangementDetail({
    registrationReferenceId = '',
    creditorId,
  }: Enrolment): Observable<ServiceReply<EnrolmentDetail> | null> {
    const body = { registrationReferenceId, accountId: creditorId };
    return this.call('eddaServices/retrieveDirectDebitFulfillmentArrangementDetail', { body }).pipe(
      readBy(detailIn),
    );
  }

  /** In place of the one that the customer has looked at, if there is one. */
  setUp(
    card: Enrolment,
    before: EnrolmentDetail | undefined,
    request: RepaymentRequest,
    whereToLook: string,
  ): Plan<Registration> {
    return this.steps
      .given(request)
      .stepUp(screen)
      .request(
        (body) =>
          this.call('eddaServices/directDebitSetup', { body }).pipe(
            unlessDone(this.isSetUp(card, before)),
            readBy(registrationIn),
          ),
        { whereToLook: { text: whereToLook } },
      );
  }

  private isSetUp(card: Enrolment, before: EnrolmentDetail | undefined): Observable<boolean> {
    if (before)
      return this.retrieveDirectDebitFulfillmentArrangementDetail(card).pipe(
        map(rsData),
        map((now) => !isUnchanged(now, before)),
      );
    // Of one that waits for another bank, the card may be unknown.
    const isIt = ({ accountId }: Enrolment) => !accountId || accountId === card.accountId;
    return this.enrolled().pipe(map((all) => all.some(isIt)));
  }

  private enrolled(): Observable<readonly Enrolment[]> {
    return this.getEnrollList().pipe(
      map(rsData),
      map(({ enrollList }) => enrollList.filter((one) => one.registrationReferenceId)),
    );
  }

  /** Only the one that the customer has in front of him. */
  DeletedDirectDebitConfirmation(
    { creditorId: accountId }: Enrolment,
    { registrationReferenceId }: EnrolmentDetail,
    whereToLook: string,
  ): Plan {
    const isGone = this.enrolled().pipe(
      map((all) => !all.some((one) => one.registrationReferenceId === registrationReferenceId)),
    );
    return this.steps
      .given({ accountId, registrationReferenceId })
      .stepUp(screen)
      .request(
        (body) => this.call('eddaServices/DeletedDirectDebitConfirmation', { body }).pipe(unlessDone(isGone)),
        { whereToLook: { text: whereToLook } },
      );
  }
}
