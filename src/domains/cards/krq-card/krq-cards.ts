import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

const group = 'krq_xsellcreditcard';

/** What the customer agrees to: the terms, and how the bank uses his data. */
export const ACQ_KRQ_XSELL = { TNC: 'TNC', PD: 'PD' } as const;

export interface Fact {
  readonly title: string;
  readonly value?: string;
  readonly note?: string;
}

/** The card, ready for him: the bank has prepared the application. */
export interface KrqOffer {
  readonly applicationId: string;
  readonly controlFlowId: string;
  readonly productName: string;
  readonly imageSrc: string;
  readonly summary: string;
  readonly benefits: readonly Fact[];
  readonly keyFacts: readonly Fact[];
  readonly currencyCode: string;
  readonly creditLimit: Decimal;
  readonly nameOnCard: string;
}

export interface Decision {
  /** "PENDING": somebody at the bank looks at it first. */
  readonly applicationStatus: Heard<'BOOKED' | 'PENDING'>;
  readonly displayAccountNumber?: string;
}

type Key = Pick<KrqOffer, 'applicationId' | 'controlFlowId'>;

/** The credit card for customers of digital wealth. */
@Injectable({ providedIn: 'root' })
export class KrqCards extends ApiBase {
  private readonly steps = inject(Steps);

  getOffer(): Observable<ServiceReply<KrqOffer> | null> {
    return this.request(group, 'krq_offer');
  }

  /** With the consents the bank has the application. It looks at it even if it hears no more from him. */
  applicationUpdate(
    { applicationId, controlFlowId }: Key,
    whereToLook: string,
  ): Plan<{ readonly decisionBy?: Day }> {
    const consentDetails = Object.values(ACQ_KRQ_XSELL).map((consentType) => ({
      consentType,
      consentGivenFlag: true,
    }));
    return this.steps
      .given({ controlFlowId, applicant: { consentDetails } })
      .request(
        (given) => this.request(group, 'krq_applicationupdate', given, { uriParam: [applicationId] }),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Asks it to decide at once. */
  applicationSubmit({ applicationId, controlFlowId }: Key): Observable<ServiceReply<Decision> | null> {
    return this.request(group, 'krq_applicationsubmit', { controlFlowId }, { uriParam: [applicationId] });
  }
}
