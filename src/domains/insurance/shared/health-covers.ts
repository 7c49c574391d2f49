/** Health insurance that is taken out in the app: the health plan, and health protection. */
import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { LinkParameters } from '#core/app/lumora-pages';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Payer, ReviewedPolicy, TakenOut } from './policy';

/** The bank's names for them. */
export type CoverGroup = 'healthPlan' | 'healthProtection';

export const frequencies = ['monthly', 'yearly'] as const;
export type Frequency = (typeof frequencies)[number];

interface Fact {
  readonly title: string;
  readonly note?: string;
}

export interface CoverDocument {
  readonly title: string;
  readonly url: string;
}

export interface Question {
  readonly questionId: string;
  readonly question: string;
  readonly answers: readonly { readonly key: string; readonly title: string }[];
}

export interface CoverPlan {
  readonly planCode: string;
  readonly planName: string;
  /** It can be offered to this customer. */
  readonly preferedPlanFlag: boolean;
  readonly sumAssured: Decimal;
  readonly premium: Readonly<Record<Frequency, Decimal>>;
  readonly benefits: string;
}

export interface NumberedPayer extends Payer {
  /** Masked. */
  readonly number: string;
}

export interface CoverContent {
  readonly productCode: string;
  readonly currencyCode: string;
  readonly benefits: readonly Fact[];
  readonly exclusions: readonly Fact[];
  /** The first is the product summary. */
  readonly documents: readonly [CoverDocument, ...CoverDocument[]];
  readonly riskQuestionnaire: readonly Question[];
  /** Whoever has one of these talks to somebody first. */
  readonly conditions: readonly string[];
  readonly planDetails: readonly CoverPlan[];
  /** Why none of the plans can be offered. */
  readonly hardStop?: Heard<'TOO_YOUNG' | 'HAS_COVER' | 'NO_PAYER'>;
  readonly cards: readonly NumberedPayer[];
  readonly bankAccounts: readonly NumberedPayer[];
}

export interface Declaration {
  readonly productCode: string;
  readonly answers: Readonly<Record<string, string>>;
  readonly hasCondition: boolean;
}

export interface CoverWish {
  readonly productCode: string;
  readonly planCode: string;
  readonly frequency: Frequency;
  readonly payerId: string;
}

export interface ReviewedCover extends ReviewedPolicy {
  readonly planName: string;
  readonly sumAssured: Decimal;
  readonly frequency: Heard<Frequency>;
}

export const preferredPlans = (plans: readonly CoverPlan[] = []): readonly CoverPlan[] =>
  plans.filter(({ preferedPlanFlag }) => preferedPlanFlag);

/** Which kinds are on offer. Whoever can pay in one way only has nothing to choose. */
export function payersToChoose({ cards, bankAccounts }: Pick<CoverContent, 'cards' | 'bankAccounts'>) {
  const hasChoice = cards.length + bankAccounts.length > 1;
  return { byCard: hasChoice && cards.length > 0, fromAccount: hasChoice && bankAccounts.length > 0 };
}

@Injectable({ providedIn: 'root' })
export class HealthCovers extends ApiBase {
  private readonly steps = inject(Steps);

  /** The product is the one that the link names, else the one on sale. */
  getContent(
    group: CoverGroup,
    { productCode }: LinkParameters,
  ): Observable<ServiceReply<CoverContent> | null> {
    return this.requestWithoutRow(group, 'content', { productCode: productCode || undefined });
  }

  /** The plans, as they are for somebody with these answers. */
  declare(
    group: CoverGroup,
    declaration: Declaration,
  ): Observable<ServiceReply<Pick<CoverContent, 'planDetails'>> | null> {
    return this.requestWithoutRow(group, 'declare', declaration);
  }

  review(group: CoverGroup, wish: CoverWish): Observable<ServiceReply<ReviewedCover> | null> {
    return this.requestWithoutRow(group, 'review', wish);
  }

  takeOut(group: CoverGroup, { controlFlowId }: ReviewedCover): Plan<TakenOut> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('HealthCoverPurchase')
      .request((cover) => this.requestWithoutRow<TakenOut>(group, 'takeOut', cover), {
        whereToLook: 'accounts',
      });
  }

  /** Somebody answers by e-mail. */
  ask(group: CoverGroup, message: string): Observable<ServiceReply | null> {
    return this.requestWithoutRow(group, 'chat', { message });
  }
}
