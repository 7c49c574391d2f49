/** What partners insure: read of here, priced by the bank, taken out with a specialist or at the partner's own site. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { Section } from './section';

/** The bank's names for them. */
export type PartnerGroup = 'healthQuote' | 'incomeGuard';

export type SmokerStatus = 'smoker' | 'non-smoker';

export interface PartnerDocument {
  readonly title: string;
  readonly address: string;
}

/** What the customer's cover costs, at his age and with this status. */
export interface PartnerPlan {
  readonly planName: string;
  readonly currency: string;
  readonly sumAssured: Decimal;
  readonly monthly: Decimal;
  readonly yearly: Decimal;
  readonly smokerStatus: SmokerStatus;
}

export interface PartnerContent {
  /** By which a talk about it is asked for. */
  readonly contentId: string;
  readonly name: string;
  readonly text: string;
  readonly plan: PartnerPlan;
  /** What the plan is good for. */
  readonly benefits: readonly Section[];
  /** All else about the product. */
  readonly sections: readonly Section[];
  readonly documents: readonly PartnerDocument[];
  /** Who gets to know what of the customer. */
  readonly privacy: PartnerDocument;
  readonly questions: readonly { readonly question: string; readonly answer: string }[];
}

@Injectable({ providedIn: 'root' })
export class PartnerCovers extends ApiBase {
  getContent<Content extends PartnerContent>(group: PartnerGroup): Observable<ServiceReply<Content> | null> {
    return this.requestWithoutRow(group, 'getContent');
  }

  /** The bank reckons with this status from now on. */
  updatePlan(group: PartnerGroup, smokerStatus: SmokerStatus): Observable<ServiceReply<PartnerPlan> | null> {
    return this.requestWithoutRow(group, 'updatePlan', { smokerStatus });
  }
}
