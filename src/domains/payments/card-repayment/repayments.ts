/** Cards that are paid by direct debit: from where, and how much of each statement. */
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { SourceAccount } from '../shared/source-account';

/** A card, with how its direct debit stands if it has one. */
export interface Enrolment {
  readonly creditorDetails: { readonly accountId: string };
  readonly productName: string;
  readonly displayCardNumber: string;
  readonly currencyCode: string;
  readonly creditLimit: Decimal;
  readonly registrationReferenceId?: string;
  /** "PENDING": the other bank has not agreed yet. */
  readonly registrationStatus?: string;
}

export interface Enrolments {
  readonly enrollList: readonly Enrolment[];
  /** Those that can pay. */
  readonly debitAccounts: readonly SourceAccount[];
}

/** In the order in which they are offered, with the ending of their texts' names. */
export const paymentOptions = {
  CURRENT_AMOUNT_DUE: 'FullPymnt',
  MINIMUM_DUE_AMOUNT: 'MinPymnt',
  STATEMENT_PERCENTAGE: 'PercntPymnt',
} as const;
export type PaymentOption = keyof typeof paymentOptions;

export interface PaymentPlan {
  readonly amountPaymentOption: PaymentOption;
  readonly paymentPercentage?: string;
}

export interface EnrolmentDetail {
  readonly registrationReferenceId: string;
  readonly registrationStatus: string;
  readonly debitFrom: string;
  readonly paymentPlan: PaymentPlan;
  /** Of an account at another bank there is neither. */
  readonly debitAccountId?: string;
  readonly maximumAmount?: Decimal;
  /** That account, for whoever changes the plan only. */
  readonly otherBank?: {
    readonly bankIdentifierCode: string;
    readonly bankName: string;
    readonly accountNumber: string;
  };
}

export interface RepaymentRequest {
  /** The card's. */
  readonly accountId: string;
  /** Of the one that is changed. */
  readonly registrationReferenceId?: string;
  readonly debitFrom:
    | { readonly accId: string; readonly maximumAmount: Decimal }
    | { readonly bankIdentifierCode: string; readonly accountNumber: string };
  readonly paymentPlan: PaymentPlan;
}

export type Registration = Partial<Pick<EnrolmentDetail, 'registrationReferenceId' | 'registrationStatus'>>;

export const isPending = ({ registrationStatus }: Registration): boolean =>
  registrationStatus?.toUpperCase() === 'PENDING';

/** The text has the percentage's place in braces, and in them what stands there while there is none. */
export const planText = (text: string, percentage?: string): string =>
  text.replace(/\{(.*?)\}/, (_, words: string) => (percentage ? `${Number(percentage)}%` : words));

/** Whole percents, as the bank reads them. */
export const readPercentage = (typed: string): string | undefined =>
  /^\s*0*([1-9]\d?|100)\s*%?\s*$/.exec(typed)?.[1];

const screen = 'EddaCardRepayment';

@Injectable({ providedIn: 'root' })
export class CardRepaymentApi extends ApiBase {
  private readonly steps = inject(Steps);

  getEnrollList(): Observable<ServiceReply<Enrolments> | null> {
    return this.requestWithoutRow('eddaServices', 'cardRepaymentList');
  }

  retrieveDirectDebitFulfillmentArrangementDetail({
    registrationReferenceId,
    creditorDetails: { accountId },
  }: Enrolment): Observable<ServiceReply<EnrolmentDetail> | null> {
    return this.requestWithoutRow('eddaServices', 'retrieveDirectDebitFulfillmentArrangementDetail', {
      registrationReferenceId,
      accountId,
    });
  }

  setUp(request: RepaymentRequest, whereToLook: string): Plan<Registration> {
    return this.steps
      .given(request)
      .stepUp(screen)
      .request((given) => this.requestWithoutRow<Registration>('eddaServices', 'setUpCardRepayment', given), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Only the one that the customer has in front of him. */
  DeletedDirectDebitConfirmation(
    { creditorDetails: { accountId } }: Enrolment,
    { registrationReferenceId }: EnrolmentDetail,
    whereToLook: string,
  ): Plan {
    return this.steps
      .given({ accountId, registrationReferenceId })
      .stepUp(screen)
      .request((given) => this.requestWithoutRow('eddaServices', 'deleteCardRepayment', given), {
        whereToLook: { text: whereToLook },
      });
  }
}
