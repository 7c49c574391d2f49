import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { BridgeService } from '#core/bridge/bridge-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { type Answers, filterJointRelationships } from './answers';
import type { CustomerRelationship, PreprocessReply, RiskProfile } from './records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever has a new risk profile is asked what he needs his money for. */
    enable_IRP_eFNA: boolean;
  }
}

interface Carousel {
  readonly carouselId: string;
  readonly carouselDisplayName: string;
}

const group = 'riskProfile';

/** The bank's side of risk profiles: it evaluates all answers, and finds the rating. */
@Injectable({ providedIn: 'root' })
export class RiskProfileService {
  private readonly bank = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly phone = inject(BridgeService);
  private readonly steps = inject(Steps);

  apiCustomerRelationshipList(): Observable<readonly CustomerRelationship[]> {
    return this.ask<{ readonly customerRelationship?: readonly CustomerRelationship[] }>(
      'getRelationshipList',
    ).pipe(map(({ customerRelationship = [] }) => filterJointRelationships(customerRelationship)));
  }

  getProfile({ relationshipId }: CustomerRelationship): Observable<RiskProfile> {
    return this.ask('inquiry', { relationshipId });
  }

  /** Changes nothing yet. */
  apiRiskProfileUpdatePreprocess(
    { relationshipId }: CustomerRelationship,
    { otherIncome, cashFlow, netWorth, choices, ...lists }: Answers,
  ): Observable<PreprocessReply> {
    return this.ask('updatePreprocess', {
      relationshipId,
      ...lists,
      financialInfo: {
        otherSourceOfIncomeDescription: otherIncome.trim(),
        netCashFlowAmount: cashFlow,
        liquidNetWorthAmount: netWorth,
      },
      profilingAnswers: Object.entries(choices).map(([questionId, answerId]) => ({ questionId, answerId })),
    });
  }

  riskProfileUpdate({ controlFlowId, riskRating }: PreprocessReply, whereToLook: string): Plan {
    return this.steps
      .given({ controlFlowId, riskRating })
      .stepUp('RiskProfiling')
      .request((order) => this.post('updateConfirm', order), { whereToLook: { text: whereToLook } });
  }

  /** Whether the customer has yet to say what he needs his money for. Nothing where the bank can't tell. */
  getFNAStatus(): Observable<boolean | undefined> {
    return this.ask<{ readonly carousels?: readonly Carousel[] }>('eFNAStatus', {
      containerId: 'FNA_STATUS',
    }).pipe(
      map(({ carousels }) =>
        carousels?.some(
          ({ carouselId, carouselDisplayName }) =>
            carouselId === 'financialNeedsAnalysisStatus' && carouselDisplayName === 'N',
        ),
      ),
      catchError(() => of(undefined)),
    );
  }

  /** Once the bank knows of it, the outside wealth platform goes on with the customer. */
  completeChallenge(flow: string, contextId: string, whereToLook: string): Plan {
    return this.steps
      .given({ contextId })
      .request((challenge) => this.post('actionChallengeCompleted', challenge), {
        whereToLook: { text: whereToLook },
        afterwards: () => {
          const relayState = (this.store.getCustStore('actionChallengeRelayState') ?? '') + contextId;
          this.store.addCustStore('actionChallengeRelayState');
          return of(this.phone.callTQLMF({ flow, contextId, relayState }));
        },
      });
  }

  private ask<Data>(operation: string, body = {}): Observable<Data> {
    return this.post<Data>(operation, body).pipe(map(rsData));
  }

  private post<Data>(operation: string, body: object) {
    return this.bank.post<ServiceReply<Data>>(group, operation, body);
  }
}
