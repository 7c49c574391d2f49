import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { KneService } from '../product-knowledge/public';
import type { Answers } from './answers';
import { filterJointRelationships, lacksNeeds, profileIn, ratedIn } from './readers';
import type { CustomerRelationship, PreprocessReply, RiskProfile } from './records';
import { loadQuestionTexts } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever has a new risk profile is asked what he needs his money for. */
    enable_IRP_eFNA: boolean;
  }
}

/** The bank's side of risk profiles: it evaluates all answers, and finds the rating. */
@Injectable({ providedIn: 'root' })
export class RiskProfileService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly knowledge = inject(KneService);
  private readonly steps = inject(Steps);
  private readonly texts$ = loadQuestionTexts();

  /** The customer has a new profile, and has not been asked yet what he needs his money for. */
  @Lasts('session') irpSuccessfullyDone = false;

  apiCustomerRelationshipList(): Observable<readonly CustomerRelationship[]> {
    return this.bank
      .call('riskProfile/getRelationshipList')
      .pipe(map((reply) => filterJointRelationships(reply, this.store.getCustomerProfile())));
  }

  getProfile({ relationshipId }: CustomerRelationship): Observable<RiskProfile> {
    const rules = this.store.getGlobalConfig().functionsEligible.riskProfile ?? {};
    return forkJoin([
      this.bank.call('riskProfile/riskProfileInquiry', { body: { relationshipId } }),
      this.texts$,
    ]).pipe(map(([reply, texts]) => profileIn(reply, texts, rules)));
  }

  /** Changes nothing yet. What the bank hasn't asked stays as it is. */
  apiRiskProfileUpdatePreprocess(
    { relationshipId }: CustomerRelationship,
    { otherIncome, cashFlow, netWorth, choices, ...answers }: Answers,
  ): Observable<PreprocessReply> {
    const body = {
      relationshipId,
      ...(answers.sourcesOfIncome.length > 0 && { sourceOfIncome: answers.sourcesOfIncome }),
      ...(answers.employmentStatus && { employmentStatus: answers.employmentStatus }),
      ...(answers.currencies.length > 0 && { investmentCurrencies: answers.currencies }),
      financialInfo: {
        otherSourceOfIncomeDescription: otherIncome,
        netCashFlowAmount: cashFlow,
        liquidNetWorthAmount: netWorth,
      },
      profilingQuestionaire: Object.entries(choices).map(([questionId, answerId]) => ({
        questionId,
        answerId,
      })),
    };
    return this.bank.call('riskProfile/riskProfilePreprocess', { body }).pipe(map((reply) => ratedIn(reply)));
  }

  riskProfileUpdate({ controlFlowId, riskRating }: PreprocessReply, whereToLook: string): Plan {
    return this.steps
      .given({ controlFlowId, riskRating })
      .stepUp('RiskProfiling')
      .request((body) => this.bank.call('riskProfile/riskProfileConfirm', { body }), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Whether the customer has yet to say what he needs his money for. Nothing where the bank can't tell. */
  getFNAStatus(): Observable<boolean | undefined> {
    return this.bank.call('riskProfile/eFNAStatus', { body: { containerId: 'FNA_STATUS' } }).pipe(
      map(lacksNeeds),
      catchError(() => of(undefined)),
    );
  }

  /** The outside wealth platform goes on with the customer. */
  triggerActionChallenge(flow: string, contextId: string): Observable<unknown> {
    return this.knowledge.triggerActionChallenge({ kneTQFlow: flow, contextId });
  }
}
