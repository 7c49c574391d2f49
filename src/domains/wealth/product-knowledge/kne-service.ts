import { isSet, numberIn } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { map, type Observable, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { listed } from '#core/calls/reply';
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
  readonly productCategory: string;
  readonly productCategoryDescription: string;
  readonly productComplexity: 'TIER1_NON_COMPLEX' | 'TIER2_COMPLEX';
  readonly knowledgeFlag: boolean | undefined;
  /** In the words of the texts. */
  readonly sourceOfKnowledgeText: string;
  /** Missing where nobody has said it. */
  readonly transactionCount?: number;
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

const productOf = (fromECD: boolean) => (fromECD ? 'BND' : 'MFD');

/**
 * What the customer wanted to buy, and does not say that he knows. Certificates of deposit are bonds; whoever comes
 * from elsewhere was buying a fund. Of several kinds, he has to know one.
 */
export function missingIn(
  products: readonly KneProductEntry[],
  { KNEValid, fromECD }: { readonly KNEValid?: string; readonly fromECD: boolean },
): KneProductEntry | undefined {
  if (KNEValid !== 'false') return undefined;
  const wanted = products.filter(({ productCategory }) => productCategory === productOf(fromECD));
  return wanted.some(({ knowledgeFlag }) => knowledgeFlag) ? undefined : wanted[0];
}

const productsIn = ({
  knowledgeAndExperienceDetail,
}: Reply<'kne/knowledgeAndExperienceInquiry'>): readonly KneProductEntry[] =>
  listed((given) => {
    const productCategory = String(given.productCategory ?? given.productCategoryDescription ?? '');
    if (!productCategory) return [];
    return {
      productCategory,
      productCategoryDescription: given.productCategoryDescription ?? productCategory,
      productComplexity:
        given.productComplexity === 'TIER1_NON_COMPLEX' ? 'TIER1_NON_COMPLEX' : 'TIER2_COMPLEX',
      knowledgeFlag: isSet(given.knowledgeFlag),
      sourceOfKnowledgeText: given.sourceOfKnowledgeText ?? '',
      transactionCount: numberIn(given.transactionCount),
    };
  }, knowledgeAndExperienceDetail);

/** The bank's side of what a customer knows of its products. */
@Injectable({ providedIn: 'root' })
export class KneService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly phone = inject(BridgeService);
  private readonly steps = inject(Steps);

  products(): Observable<readonly KneProductEntry[]> {
    return this.bank.call('kne/knowledgeAndExperienceInquiry').pipe(map(productsIn));
  }

  /** @param whereToLook for who can't be told whether it was saved. */
  update(products: readonly KneProductEntry[], whereToLook: string): Plan {
    const knowledgeAndExperienceDetail = products.map(
      ({ productCategory, knowledgeFlag, sourceOfKnowledgeText, transactionCount }) => ({
        productCategory,
        knowledgeFlag,
        sourceOfKnowledgeText,
        transactionCount,
      }),
    );
    return this.steps
      .given({ knowledgeAndExperienceDetail })
      .request((body) => this.bank.call('kne/knowledgeAndExperienceUpdate', { body }), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Back to the outside platform, which waits for the bank's word. Said twice, it changes nothing. */
  triggerActionChallenge({ kneTQFlow: flow, contextId }: Challenge): Observable<unknown> {
    return this.bank.call('kne/actionChallengeCompleted', { body: { contextId } }).pipe(
      tap(() => {
        const relayState = `${this.store.getCustStore('actionChallengeRelayState') ?? ''}${contextId}`;
        this.store.addCustStore('actionChallengeRelayState');
        this.phone.callTQLMF({ flow, contextId, relayState });
      }),
    );
  }
}
