/** Health insurance that is taken out in the app: the health plan, and health protection. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { isYes, listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import {
  type Payer,
  type Payers,
  payersIn,
  type ReviewedPolicy,
  reviewedPolicyIn,
  type TakenOut,
} from './policy';

/** The bank's names for them. */
export type CoverGroup = 'healthPlan' | 'healthProtection';

export const frequencies = ['monthly', 'yearly'] as const;
export type Frequency = (typeof frequencies)[number];

type Told = Reply<`${CoverGroup}/content`>;

interface Fact {
  readonly title: string;
  readonly note?: string;
}

export interface CoverDocument {
  readonly title: string;
  readonly url: string;
}

interface Question {
  readonly questionId: string;
  readonly question: string;
  readonly answers: readonly { readonly key: string; readonly title: string }[];
}

/** One that can be offered to this customer. */
export interface CoverPlan {
  readonly planCode?: string;
  readonly planName?: string;
  readonly sumAssured?: Decimal;
  readonly premium: Readonly<Partial<Record<Frequency, Decimal>>>;
  readonly benefits?: string;
}

export interface CoverContent extends Payers {
  readonly productCode?: string;
  readonly productName?: string;
  readonly currency: string;
  readonly benefits: readonly Fact[];
  readonly exclusions: readonly Fact[];
  /** The first is the product summary. */
  readonly documents: readonly CoverDocument[];
  readonly riskQuestionnaire: readonly Question[];
  /** Whoever has one of these talks to somebody first. */
  readonly conditions: readonly string[];
  readonly plans: readonly CoverPlan[];
  /** Why none of the plans can be offered. */
  readonly hardStop?: Told['hardStop'];
}

interface Declaration {
  readonly productCode?: string;
  readonly answers: readonly { readonly questionId: string; readonly key: string }[];
  readonly hasCondition: boolean;
}

interface CoverWish {
  readonly productCode?: string;
  readonly planCode?: string;
  readonly frequency: Frequency;
  readonly accountId: string;
}

/** As he has asked for it, and the insurer's terms. */
export interface ReviewedCover extends ReviewedPolicy {
  readonly plan: CoverPlan;
  readonly frequency: Frequency;
  readonly payer: Payer;
}

/** Which kinds are on offer. Whoever can pay in one way only has nothing to choose. */
export function payersToChoose({ cards, bankAccounts }: Payers) {
  const hasChoice = cards.length + bankAccounts.length > 1;
  return { byCard: hasChoice && cards.length > 0, fromAccount: hasChoice && bankAccounts.length > 0 };
}

/** For health protection the bank always names who can pay. */
const nobody = { cards: [], bankAccounts: [] };

@Injectable({ providedIn: 'root' })
export class HealthCovers extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly utils = inject(AppUtils);

  /** The product is the one that the link names, else the one on sale. */
  getContent(group: CoverGroup, productCode?: string) {
    const profile = this.appStore.getCustomerProfile();
    const currency = this.utils.getLocalCurrency();
    const unnamed = { productCode, currencyCode: currency, ...(group === 'healthProtection' && nobody) };
    return this.call(`${group}/content`, { body: { productCode } }).pipe(
      map((told) => contentIn({ ...unnamed, ...told }, profile)),
    );
  }

  /** The plans, as they are for somebody with these answers. Nothing where these change none. */
  declare(group: CoverGroup, declaration: Declaration) {
    return this.call(`${group}/declare`, { body: declaration }).pipe(
      map(({ planData }) => planData?.planDetails && { plans: plansIn(planData) }),
    );
  }

  review(group: CoverGroup, wish: CoverWish) {
    return this.call(`${group}/review`, { body: wish }).pipe(map(reviewedPolicyIn));
  }

  takeOut(group: CoverGroup, { controlFlowId }: ReviewedCover): Plan<TakenOut> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('HealthCoverPurchase')
      .request((body) => this.call(`${group}/takeOut`, { body }), { whereToLook: 'accounts' });
  }

  /** Somebody answers by e-mail. */
  ask(group: CoverGroup, message: string) {
    return this.call(`${group}/chat`, { body: { message } });
  }
}

function contentIn(
  told: Told & { readonly currencyCode: string },
  profile: CustomerProfile | undefined,
): CoverContent {
  const payers = payersIn(told, profile, told.currencyCode);
  const canPay = payers.cards.length + payers.bankAccounts.length > 0;
  return {
    productCode: told.productCode,
    productName: told.productDetails?.productName,
    currency: told.currencyCode,
    benefits: listedOrNone('title', told.benefits),
    exclusions: listedOrNone('title', told.exclusions),
    documents: listedOrNone('url', told.documents).map(({ url, title = url }) => ({ title, url })),
    // Nobody could answer one without answers.
    riskQuestionnaire: listedOrNone('questionId', told.riskQuestionnaire)
      .map(({ questionId, question = '', answers }) => ({
        questionId,
        question,
        answers: listedOrNone('key', answers).map(({ key, title = key }) => ({ key, title })),
      }))
      .filter(({ answers }) => answers.length > 0),
    conditions: told.conditions ?? [],
    plans: canPay ? plansIn(told.planData) : [],
    hardStop: told.hardStop ?? (canPay ? undefined : 'NO_PAYER'),
    ...payers,
  };
}

/**
 * Those that the bank marks as ones that he can have. Of several without a code, nobody could tell the bank which one he
 * wants: the first is the product's own.
 */
export const plansIn = ({ planDetails = [] }: NonNullable<Told['planData']> = {}): readonly CoverPlan[] =>
  planDetails
    .filter(({ preferedPlanFlag }) => isYes(preferedPlanFlag))
    .filter(({ planCode }, place, all) => planCode || all.findIndex((one) => !one.planCode) === place)
    .map(({ planCode, planName = planCode, sumAssuredAmount, premium, benefits }) => ({
      planCode,
      planName,
      sumAssured: readDecimal(sumAssuredAmount),
      premium: { monthly: readDecimal(premium?.monthly), yearly: readDecimal(premium?.yearly) },
      benefits,
    }));
