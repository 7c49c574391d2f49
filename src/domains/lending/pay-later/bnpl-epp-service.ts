import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { finalize, map, type Observable, of, switchMap } from 'rxjs';
import type { EntryOf, Reply, Request } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal, type UnreadAmount } from '#base/money';
import { listedOrNone, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { LoansApi } from '#business/api/loans-api';
import { refusal } from '#core/calls/failure';
import { listed, needed } from '#core/calls/reply';
import { knownBy } from '#core/stores/customer-profile';

/** Months. */
type Tenor = string;

export interface TransactionDetail {
  readonly loanReferenceNumber: string;
  readonly merchantName: string;
  readonly transactionDate?: Day;
  readonly currencyCode: string;
  readonly transactionAmount?: UnreadAmount;
  readonly loanProcessingFeeAmount?: UnreadAmount;
  readonly loanTenor?: number;
  readonly remainingDueAmount?: Decimal;
  readonly overdueAmount?: Decimal;
  readonly nextDueDate?: Day;
  readonly nextDueAmount?: UnreadAmount;
  readonly eligibleTenorList: readonly Tenor[];
}

export interface Purchases {
  /** Instalments of the next purchases, and how many they can be. */
  readonly loanTenor?: number;
  readonly accountTenorList: readonly Tenor[];
  /** The latest first. */
  readonly purchases: readonly TransactionDetail[];
}

type Instalment = EntryOf<Reply<'BNPL/repayment_schedules'>>;
export type PaymentOption = 'PAYMENT_FULL' | 'PAYMENT_OVERDUE';

export interface PlanReview {
  readonly controlFlowId: string;
  readonly loanTenor: number;
  /** Of a purchase; a plan for the next ones has no days yet. */
  readonly nextDueDate?: Day;
  readonly nextDueAmount?: UnreadAmount;
  readonly lastDueDate?: Day;
}

export interface Payment {
  readonly loanReferenceNumber: string;
  readonly paymentAmount: Decimal;
  readonly paymentOption: PaymentOption;
}

/** The next plan in length that is not the present one. */
export const eligibleTenorOf = ({
  eligibleTenorList,
  loanTenor,
}: Pick<TransactionDetail, 'eligibleTenorList' | 'loanTenor'>): Tenor | undefined =>
  eligibleTenorList
    .filter((tenor) => Number(tenor) !== loanTenor)
    .sort((one, other) => Number(one) - Number(other))[0];

/** The bank's services for what was bought with the card. */
@Injectable({ providedIn: 'root' })
export class BnplEppService extends ApiBase {
  private readonly loans = inject(LoansApi);

  getPurchases(accountId: string) {
    const { currency } = knownBy(this.appStore.getCustomerProfile(), accountId);
    return this.call('BNPL/purchases', { uri: [accountId] }).pipe(
      map(({ loanTenor, accountTenorList, purchases }): Purchases => ({
        loanTenor: numberIn(loanTenor),
        accountTenorList: tenorsIn(accountTenorList),
        purchases: listed('loanReferenceNumber', purchases).map((one) => ({
          ...one,
          merchantName: one.merchantName || one.loanReferenceNumber,
          currencyCode: one.currencyCode ?? currency,
          loanTenor: numberIn(one.loanTenor),
          remainingDueAmount: readDecimal(one.remainingDueAmount),
          overdueAmount: readDecimal(one.overdueAmount),
          eligibleTenorList: tenorsIn(one.eligibleTenorList),
        })),
      })),
    );
  }

  /** One request for all who ask, until something is paid or changed. Nothing where the bank doesn't say. */
  repaymentScheduleAPI(
    accountId: string,
    loanReferenceNumber: string,
  ): Observable<readonly Instalment[] | null> {
    return this.loans.kept('repaymentSchedules', loanReferenceNumber, () =>
      this.call('BNPL/repayment_schedules', { uri: [accountId, loanReferenceNumber] }).pipe(
        map((schedule) => Array.from(schedule ?? [])),
      ),
    );
  }

  /** The plan of one purchase, or that of the account's next ones. */
  paymentPlanChangePreprocessAPI(
    accountId: string,
    change: Request<'BNPL/payment_plan_change_preprocess'>['body'],
  ) {
    return this.call('BNPL/payment_plan_change_preprocess', { uri: [accountId], body: change }).pipe(
      map(({ controlFlowId, loanTenor, ...days }): PlanReview => ({
        ...days,
        controlFlowId: needed(controlFlowId),
        loanTenor: numberIn(loanTenor) ?? Number(change.requestedTenorUpdate),
      })),
    );
  }

  paymentPlanChangeConfirmationAPI(controlFlowId: string, loanReferenceNumber?: string) {
    return this.call('BNPL/payment_plan_change_confirmation', { body: { controlFlowId } }).pipe(
      finalize(() => this.dropSchedule(loanReferenceNumber)),
    );
  }

  /** The bank's yes pays. Only where it gives a key does it wait for one more word, on the same amount. */
  adhocPaymentPreprocessAPI(accountId: string, payment: Payment) {
    return this.call('BNPL/payment_preprocess', { uri: [accountId], body: payment }).pipe(
      switchMap(({ controlFlowId, paymentAmount, referenceNumber }) => {
        if (!controlFlowId) return of({ referenceNumber });
        const amount = readDecimal(paymentAmount);
        if (amount && !new Big(amount).eq(payment.paymentAmount)) throw refusal({ code: 'NOT_DUE' });
        return this.call('BNPL/payment_confirmation', { body: { controlFlowId } });
      }),
      finalize(() => this.dropSchedule(payment.loanReferenceNumber)),
    );
  }

  /** After a lost answer, too: only the bank knows then how things stand. */
  private dropSchedule(loanReferenceNumber?: string): void {
    if (loanReferenceNumber) this.loans.clear('repaymentSchedules', loanReferenceNumber);
  }
}

const tenorsIn = (list: Reply<'BNPL/purchases'>['accountTenorList'] = []): readonly Tenor[] =>
  listedOrNone('eligibleTenor', list).map(({ eligibleTenor }) => String(eligibleTenor));
