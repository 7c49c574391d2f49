import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** What the customer agrees to: the terms, and how the bank uses his data. */
export const ACQ_KRQ_XSELL = { TNC: 'TNC', PD: 'PD' } as const;

/** The application that the bank has prepared for him. */
export interface KrqOffer {
  readonly applicationId: string;
  readonly controlFlowId: string;
  readonly currencyCode?: string;
  readonly creditLimit?: Decimal;
}

/** The credit card for customers of digital wealth. */
@Injectable({ providedIn: 'root' })
export class KrqCards extends ApiBase {
  private readonly steps = inject(Steps);

  getOffer() {
    return this.call('krq_xsellcreditcard/krq_offer').pipe(
      map(({ applicationId, controlFlowId, currencyCode, creditLimit }): KrqOffer => ({
        applicationId: needed(applicationId),
        controlFlowId: needed(controlFlowId),
        currencyCode,
        creditLimit: readDecimal(creditLimit),
      })),
    );
  }

  /** With the consents the bank has the application. It looks at it even if it hears no more from him. */
  applicationUpdate({ applicationId, controlFlowId }: KrqOffer, whereToLook: string): Plan {
    const consentDetails = Object.values(ACQ_KRQ_XSELL).map((consentType) => ({
      consentType,
      consentGivenFlag: true,
    }));
    // Once it has the application, it offers the card no more, or begins another one.
    return this.steps
      .given({ controlFlowId, applicant: { consentDetails } })
      .request(
        (body) => this.call('krq_xsellcreditcard/krq_applicationupdate', { uri: [applicationId], body }),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Asks it to decide at once. */
  applicationSubmit({ applicationId, controlFlowId }: KrqOffer) {
    return this.call('krq_xsellcreditcard/krq_applicationsubmit', {
      uri: [applicationId],
      body: { controlFlowId },
    });
  }
}
