/** What partners insure: read of here, priced by the bank, taken out with a specialist or at the partner's own site. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { Received } from '#bank/fields';
import type { partnerContent, partnerPlan } from '#bank/records/insurance';
import { type Decimal, readDecimal } from '#base/money';
import { listedOrNone } from '#base/told';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { type Section, sectionsIn } from './section';

/** The bank's names for them. */
export type PartnerGroup = 'healthQuote' | 'incomeGuard';

export type SmokerStatus = 'smoker' | 'non-smoker';

export interface PartnerDocument {
  readonly title: string;
  readonly address: string;
}

/** What the customer's cover costs, at his age and with this status. */
export interface PartnerPlan {
  readonly planName?: string;
  readonly currency?: string;
  readonly sumAssured?: Decimal;
  readonly monthly?: Decimal;
  readonly yearly?: Decimal;
  readonly smokerStatus?: Heard<SmokerStatus>;
}

interface PartnerQuestion {
  readonly question: string;
  readonly answer: string;
}

export interface PartnerContent {
  /** By which a talk about it is asked for. */
  readonly contentId?: string;
  /** The product's, where the bank gives it one of its own. */
  readonly name?: string;
  readonly plan?: PartnerPlan;
  /** What the plan is good for. */
  readonly benefits: readonly Section[];
  /** All else about the product. */
  readonly sections: readonly Section[];
  readonly documents: readonly PartnerDocument[];
  /** Who gets to know what of the customer: addresses of the bank's paper, and of the insurer's. */
  readonly privacy?: string;
  readonly insurerPrivacy?: string;
  readonly questions: readonly PartnerQuestion[];
}

@Injectable({ providedIn: 'root' })
export class PartnerCovers extends ApiBase {
  /** The bank reckons with this status from now on. */
  updatePlan(group: PartnerGroup, smokerStatus: SmokerStatus) {
    return this.call(`${group}/updatePlan`, { body: { smokerStatus } }).pipe(map(planIn));
  }
}

export const planIn = (told: Received<typeof partnerPlan>): PartnerPlan => ({
  planName: told.planName,
  currency: told.currencyCode,
  sumAssured: readDecimal(told.sumAssuredAmount),
  monthly: readDecimal(told.monthlyPremiumAmount),
  yearly: readDecimal(told.yearlyPremiumAmount),
  smokerStatus: told.smokerStatus,
});

/** What the bank leaves out leaves out its own part of the page. */
export const partnerContentIn = (
  told: Received<typeof partnerContent>,
  questions: readonly Partial<PartnerQuestion>[] = [],
): PartnerContent => ({
  contentId: told.contentId,
  plan: told.plan && planIn(told.plan),
  benefits: sectionsIn(told.benefits),
  sections: sectionsIn(told.sections),
  documents: listedOrNone('address', told.Productdocuments?.documents).map(
    ({ address, title = address }) => ({
      title,
      address,
    }),
  ),
  privacy: told.Spk_With_Us?.Txt_Speak_With_Us_Pdf,
  insurerPrivacy: told.Spk_With_Us?.Txt_Speak_With_Us_Pdf2,
  questions: questions.map(({ question = '', answer = '' }) => ({ question, answer })),
});
