import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** "false": the customer wanted to buy something that he doesn't know yet. */
    KNEValid: 'true' | 'false';
  }
}

/** What the customer knows of one kind of product. */
export interface KneProductEntry {
  readonly productCode: string;
  readonly productCategoryDescription: string;
  readonly productComplexity: 'TIER1_NON_COMPLEX' | 'TIER2_COMPLEX';
  readonly knowledgeFlag: boolean;
  readonly sourceOfKnowledge: string;
  readonly sourceOfKnowledgeText: string;
  readonly transactionCount: number;
}

export interface KneProfile {
  readonly products: readonly KneProductEntry[];
  readonly sourceOfKnowledge: readonly { readonly id: string; readonly text: string }[];
}

/** What the outside platform for investments has sent the customer with. Empty where he comes from elsewhere. */
export interface Challenge {
  kneTQFlow: string;
  contextId: string;
}

export const filterTierProducts = (
  products: readonly KneProductEntry[],
  tier: KneProductEntry['productComplexity'],
): readonly KneProductEntry[] =>
  products.filter(({ knowledgeFlag, productComplexity }) => knowledgeFlag && productComplexity === tier);

/** Who says that he has traded in something has done so at least once. */
export const isExplained = ({ sourceOfKnowledge, transactionCount }: KneProductEntry): boolean =>
  sourceOfKnowledge !== '' && (sourceOfKnowledge !== 'TRADING' || transactionCount > 0);

/**
 * What the customer wanted to buy, and does not say that he knows. Certificates of deposit are bonds; whoever comes
 * from elsewhere was buying a fund.
 */
export const missingIn = (
  products: readonly KneProductEntry[],
  { KNEValid, fromECD }: { readonly KNEValid?: string; readonly fromECD: boolean },
): KneProductEntry | undefined =>
  KNEValid === 'false'
    ? products.find(
        ({ productCode, knowledgeFlag }) => !knowledgeFlag && productCode === (fromECD ? 'BND' : 'MFD'),
      )
    : undefined;

/** The bank's side of what a customer knows of its products. */
@Injectable({ providedIn: 'root' })
export class KneService {
  private readonly bank = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly phone = inject(BridgeService);
  private readonly steps = inject(Steps);

  profile(): Observable<KneProfile> {
    return this.bank.post<ServiceReply<KneProfile>>('knowledge', 'products').pipe(map(rsData));
  }

  /** @param whereToLook for who can't be told whether it was saved. */
  update(products: readonly KneProductEntry[], whereToLook: string): Plan {
    const known = products
      .filter(({ knowledgeFlag }) => knowledgeFlag)
      .map(({ productCode, sourceOfKnowledge, transactionCount }) => ({
        productCode,
        sourceOfKnowledge,
        transactionCount,
      }));
    return this.steps
      .given({ products: known })
      .request((request) => this.bank.post<ServiceReply>('knowledge', 'updateProducts', request), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Back to the outside platform, which waits for the bank's word. Said twice, it changes nothing. */
  triggerActionChallenge({ kneTQFlow: flow, contextId }: Challenge): Observable<unknown> {
    return this.bank.post<ServiceReply>('knowledge', 'completeChallenge', { contextId }).pipe(
      map(rsData),
      tap(() => {
        const relayState = `${this.store.getCustStore('actionChallengeRelayState') ?? ''}${contextId}`;
        this.store.addCustStore('actionChallengeRelayState');
        this.phone.callTQLMF({ flow, contextId, relayState });
      }),
    );
  }
}
