/** Insurance of partners for which customers enrol in the app: the bundle, and what they do and own. */
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Payer, ReviewedPolicy, TakenOut } from './policy';

/** The bank's names for them. */
export type EnrolmentGroup = 'insuranceBundle' | 'lifestyleInsurance' | 'homeInsurance';

export interface EnrolmentCover {
  readonly title: string;
  readonly note: string;
  readonly sumAssured: Decimal;
}

export interface Disclaimer {
  readonly payload: number;
  readonly text: string;
}

export interface EnrolmentOffer {
  readonly productCode: string;
  readonly isEligibilitySuccess: boolean;
  /** Why not, such as "HAS_COVER". */
  readonly hindrance?: string;
  readonly Drawer_Image?: string;
  readonly currencyCode: string;
  /** Each month. */
  readonly premium: Decimal;
  readonly covers: readonly EnrolmentCover[];
  readonly exclusions: readonly string[];
  readonly faqs: readonly { readonly question: string; readonly answer: string }[];
  readonly terms: string;
  /** Whoever can't deny all of them talks to somebody first. */
  readonly declarations: readonly string[];
  readonly disclaimers: readonly Disclaimer[];
  /** Their names have the masked numbers. */
  readonly payers: readonly Payer[];
  readonly email: string;
  readonly phone: string;
}

export interface EnrolmentWish {
  readonly payerId: string;
  /** Those to which he has agreed. */
  readonly disclaimers: readonly number[];
  readonly hasDeclared: boolean;
}

export interface Enrolled extends ReviewedPolicy {
  readonly productName: string;
}

@Injectable({ providedIn: 'root' })
export class Enrolments extends ApiBase {
  private readonly steps = inject(Steps);

  getOffer(group: EnrolmentGroup): Observable<ServiceReply<EnrolmentOffer> | null> {
    return this.requestWithoutRow(group, 'content', {});
  }

  /** Behind a step-up. Nothing is paid yet. */
  enrol(group: EnrolmentGroup, wish: EnrolmentWish): Observable<ServiceReply<Enrolled> | null> {
    return this.requestWithoutRow(group, 'enrol', wish);
  }

  confirm(group: EnrolmentGroup, { controlFlowId }: Enrolled): Plan<TakenOut> {
    return this.steps
      .given({ controlFlowId })
      .request((enrolled) => this.requestWithoutRow<TakenOut>(group, 'reviewAndConfirm', enrolled), {
        whereToLook: 'accounts',
      });
  }
}
