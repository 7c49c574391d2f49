/** A partner's health insurance, and what it would cost the customer. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import { numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import {
  type PartnerContent,
  partnerContentIn,
  type PartnerPlan,
  planIn,
  type SmokerStatus,
} from '../shared/partner-cover';
import { type Section, sectionsIn } from '../shared/section';

type Told = Reply<'healthQuote/getContent'>;

export interface HealthQuoteContent extends PartnerContent {
  /** The bank's own words, where it has any. */
  readonly landing: NonNullable<Told['landing']>;
  /** He finds the papers on his data beside the quotation, too. */
  readonly hasPapersInDrawer: boolean;
  /** What the insurance pays to somebody else. */
  readonly illustration?: Section;
  /** The last one, while it holds. */
  readonly quotation?: Quotation;
}

interface Quotation {
  readonly reference?: string;
  readonly quotedOn?: Day;
  readonly validUntil?: Day;
  readonly insuredPerson?: string;
  readonly age?: number;
  readonly plan: PartnerPlan;
}

@Injectable({ providedIn: 'root' })
export class HealthQuoteApi extends ApiBase {
  getContent() {
    return this.call('healthQuote/getContent').pipe(map(contentIn));
  }

  /** `campaignId`: of the offer that has brought the customer here, if one has. */
  getQuotation(smokerStatus: SmokerStatus, campaignId?: string) {
    return this.call('healthQuote/getQuotation', { body: { smokerStatus, campaignId } }).pipe(
      map(quotationIn),
    );
  }
}

const contentIn = (told: Told): HealthQuoteContent => ({
  ...partnerContentIn(told, told.faq?.FAQList),
  name: told.landing?.Hdr_AIASIG_Header,
  landing: told.landing ?? {},
  hasPapersInDrawer: told.Spk_With_Us?.enablePDFinDrawer !== false,
  illustration: sectionsIn(told.illustration && [told.illustration])[0],
  quotation: told.quotation && quotationIn(told.quotation),
});

const quotationIn = ({
  insuredPersonDetails: { insuredName, age } = {},
  plan = {},
  ...told
}: Reply<'healthQuote/getQuotation'>): Quotation => ({
  reference: told.reference,
  quotedOn: readDay(told.quotedOn),
  validUntil: readDay(told.validUntil),
  insuredPerson: insuredName,
  age: numberIn(age),
  plan: planIn(plan),
});
