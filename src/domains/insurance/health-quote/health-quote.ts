/** A partner's health insurance, and what it would cost the customer. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { needed, readBy, type ServiceReply } from '#core/calls/reply';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { PartnerContent, PartnerDocument, PartnerPlan, SmokerStatus } from '../shared/partner-cover';
import type { Section } from '../shared/section';

export interface HealthQuoteContent extends PartnerContent {
  /** What the insurance pays to somebody else. */
  readonly illustration: Section;
  readonly insurerPrivacy: PartnerDocument;
  /** The last one, while it holds. */
  readonly quotation?: Quotation;
}

export interface Quotation {
  readonly reference: string;
  readonly quotedOn: Day;
  readonly validUntil: Day;
  readonly insuredPerson: string;
  readonly age: number;
  readonly plan: PartnerPlan;
}

@Injectable({ providedIn: 'root' })
export class HealthQuoteApi extends ApiBase {
  /** `deeplinkParam`: the offer that has brought the customer here, if one has. */
  getQuotation(
    smokerStatus: SmokerStatus,
    deeplinkParam?: LinkParameters,
  ): Observable<ServiceReply<Quotation> | null> {
    return this.requestWithoutRow<Quotation>('healthQuote', 'getQuotation', {
      smokerStatus,
      deeplinkParam,
    }).pipe(readBy((quotation) => ({ ...quotation, plan: needed(quotation.plan) })));
  }
}
