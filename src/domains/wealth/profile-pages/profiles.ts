/*
 * Exchanges an investor's profile with the bank. Replies pass through the readers, so callers get
 * the records of this folder rather than raw answers. `questionnaire` comes first, since `rate`
 * and `judgeKnowledge` need what it gives to word their bodies. Each of these two yields a
 * `Rated`, whose `sessionId` the matching confirmation sends back. Confirmations and updates are
 * returned as a `Plan` instead of being sent right here.
 */
import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, switchMap } from 'rxjs';
import type { Answers } from '#business/questions';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { RiskSummary } from '../shared/risk-summaries';
import { detailsOf } from './facts';
import { givenIn, inquiryIn, judgedIn, ratedIn } from './readers';
import type { Facts, Given, Inquiry, Rated } from './records';

/** The bank's side of the profile: it alone finds the rating. */
@Injectable({ providedIn: 'root' })
export class InvestorProfiles extends ApiBase {
  private readonly stepUp = inject(StepUp);
  private readonly steps = inject(Steps);

  inquire({ relationshipId, relationshipType }: RiskSummary): Observable<Inquiry> {
    return this.call('irpfna/irpfnaInquiry', { body: { relationshipId, relationshipType } }).pipe(
      map(inquiryIn),
    );
  }

  /** With all that he has ever answered, and so behind the step-up, which only the app has. */
  questionnaire(relationshipId?: string): Observable<Given> {
    const answer = this.call('irpknepi/irpKneInquiry', { body: { relationshipId } }).pipe(
      map((told) => {
        // With a relationship there must be a question, without one a product. The first entry of
        // an empty list is undefined, and that is what `needed` is asked about.
        const given = givenIn(told);
        // From the rest alone nothing would follow.
        needed((relationshipId ? given.questions : given.products)[0]);
        return given;
      }),
    );
    // `switchMap` subscribes to the answer only after the step-up has given something truthy.
    // Anything else is filtered out, so callers may see the stream end without a value and without
    // an error.
    return this.appStore.getGlobalConfig().getIsThick()
      ? this.stepUp.begin({ group: 'Interdiction', screen: 'IrpKne' }).pipe(
          filter(Boolean),
          switchMap(() => answer),
        )
      : answer;
  }

  /** @param countries on which he has been asked whether he pays taxes there. */
  rate(facts: Facts, given: Given, countries: readonly string[], relationshipId: string): Observable<Rated> {
    // `countries` decides which flags are sent: with US and CA, and CA chosen, US goes as false
    // and CA as true.
    const body = { relationshipId, ...detailsOf(facts, given, countries) };
    return this.call('irpknepi/irpPreprocess', { body }).pipe(map(ratedIn));
  }

  /** @param selectedRiskScore as the answers say, or lower. */
  confirmRisk({ sessionId }: Rated, selectedRiskScore: string, whereToLook: string): Plan {
    // The `sessionId` ties the confirmation to the answers that were rated, so a new rating needs
    // its own `Rated` here.
    return this.steps
      .given({ sessionId, selectedRiskScore, keyFactConsentFlag: true })
      .request((body) => this.call('irpknepi/irpConfirm', { body }), { whereToLook: { text: whereToLook } });
  }

  judgeKnowledge(facts: Facts, given: Given): Observable<Rated> {
    // No countries are passed, as knowledge doesn't ask for them; without a `residence` section
    // the customer's flags are left out.
    return this.call('irpknepi/knePreprocess', { body: detailsOf(facts, given) }).pipe(map(judgedIn));
  }

  confirmKnowledge({ sessionId }: Rated, whereToLook: string): Plan {
    return this.steps
      .given({ sessionId, keyfactConsentFlag: true })
      .request((body) => this.call('irpknepi/kneConfirm', { body }), { whereToLook: { text: whereToLook } });
  }

  /**
   * Expects `maritalStatus` to be answered already, because it is turned into text as it is.
   */
  updateIrpfna(relationshipId: string, { maritalStatus, needs }: Answers, whereToLook: string): Plan {
    // A single need becomes a list of one, and no need an empty list.
    return this.steps
      .given({ relationshipId, maritalStatus: String(maritalStatus), needs: [needs ?? []].flat() })
      .request((body) => this.call('irpfna/irpfnaUpdate', { body }), { whereToLook: { text: whereToLook } });
  }
}
