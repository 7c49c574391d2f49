import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import { finalize, map, type Observable } from 'rxjs';
import { LoansApi } from '#business/api/loans-api';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { LumoraController } from '#lumora/providers/lumora-controller';

interface Tenor {
  /** Months. */
  readonly eligibleTenor: string;
}

export interface TransactionDetail {
  readonly loanReferenceNumber: string;
  readonly merchantName: string;
  readonly transactionDate: Day;
  readonly currencyCode: string;
  readonly transactionAmount: Decimal;
  readonly loanProcessingFeeAmount: Decimal;
  readonly loanTenor: number;
  readonly remainingDueAmount: Decimal;
  readonly overdueAmount: Decimal;
  readonly nextDueDate?: Day;
  readonly nextDueAmount?: Decimal;
  readonly eligibleTenorList: readonly Tenor[];
}

export interface Purchases {
  /** Instalments of the next purchases, and how many they can be. */
  readonly loanTenor: number;
  readonly accountTenorList: readonly Tenor[];
  /** The latest first. */
  readonly purchases: readonly TransactionDetail[];
}

export interface Instalment {
  readonly dueDate: Day;
  readonly instalmentAmount: Decimal;
  /** What of it is not paid yet. */
  readonly openAmount: Decimal;
  readonly status: Heard<'PAID' | 'OVERDUE' | 'DUE'>;
}

export type PaymentOption = 'PAYMENT_FULL' | 'PAYMENT_OVERDUE';

export interface PlanReview {
  readonly controlFlowId: string;
  readonly loanTenor: number;
  /** Of a purchase; a plan for the next ones has no days yet. */
  readonly nextDueDate?: Day;
  readonly nextDueAmount?: Decimal;
  readonly lastDueDate?: Day;
}

export interface PaymentReview {
  readonly controlFlowId: string;
  readonly paymentAmount: Decimal;
  readonly payer?: string;
}

/** The next plan in length that is not the present one. */
export function eligibleTenorOf({ eligibleTenorList, loanTenor }: TransactionDetail): string | undefined {
  const others = eligibleTenorList
    .map((one) => one.eligibleTenor)
    .filter((tenor) => Number(tenor) !== loanTenor);
  return others.sort((one, other) => Number(one) - Number(other))[0];
}

/** The bank's services for what was bought with the card. */
@Injectable({ providedIn: 'root' })
export class BnplEppService {
  private readonly controller = inject(LumoraController);
  private readonly loans = inject(LoansApi);

  getPurchases(accountId: string) {
    return this.post<Purchases>('purchases', accountId);
  }

  /** One request for all who ask, until something is paid or changed. Nothing where the bank doesn't say. */
  repaymentScheduleAPI(
    accountId: string,
    loanReferenceNumber: string,
  ): Observable<readonly Instalment[] | null> {
    const reqParam = { uriParam: [accountId, loanReferenceNumber] };
    return this.loans.kept('repaymentSchedules', loanReferenceNumber, () =>
      this.controller
        .postAlt<ServiceReply<readonly Instalment[]>>('BNPL', 'repayment_schedules', {
          reqData: {},
          reqParam,
        })
        .pipe(map(rsData)),
    );
  }

  /** The plan of one purchase, or that of the account's next ones. */
  paymentPlanChangePreprocessAPI(
    accountId: string,
    change: {
      readonly tenorUpdateCategory: 'TRANSACTION' | 'ACCOUNT';
      readonly transactionIdentifier?: string;
      readonly requestedTenorUpdate: string;
    },
  ) {
    return this.post<PlanReview>('payment_plan_change_preprocess', accountId, change);
  }

  paymentPlanChangeConfirmationAPI(controlFlowId: string, loanReferenceNumber?: string) {
    const request = this.controller.post<ServiceReply<object>>('BNPL', 'payment_plan_change_confirmation', {
      controlFlowId,
    });
    return request.pipe(finalize(() => this.dropSchedule(loanReferenceNumber)));
  }

  adhocPaymentPreprocessAPI(
    accountId: string,
    payment: {
      readonly loanReferenceNumber: string;
      readonly paymentAmount: Decimal;
      readonly paymentOption: PaymentOption;
    },
  ) {
    return this.post<PaymentReview>('payment_preprocess', accountId, payment);
  }

  adhocPaymentConfirmationAPI(controlFlowId: string, loanReferenceNumber: string) {
    return this.controller
      .post<ServiceReply<{ readonly referenceNumber: string }>>('BNPL', 'payment_confirmation', {
        controlFlowId,
      })
      .pipe(finalize(() => this.dropSchedule(loanReferenceNumber)));
  }

  /** After a lost answer, too: only the bank knows then how things stand. */
  private dropSchedule(loanReferenceNumber?: string): void {
    if (loanReferenceNumber) this.loans.clear('repaymentSchedules', loanReferenceNumber);
  }

  private post<Data>(service: string, accountId: string, body: object = {}) {
    return this.controller.post<ServiceReply<Data>>('BNPL', service, body, { uriParam: [accountId] });
  }
}
