import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { catchError, map, type Observable, of, switchMap, throwError } from 'rxjs';
import type { Decimal } from '#base/money';
import { LoansApi } from '#business/api/loans-api';
import type { CardTransaction, Statement } from '#business/cards/records';
import { StatementService } from '#business/cards/statement-service';
import { TransService } from '#business/cards/trans-service';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { AutoNavigationService } from '#core/routing/auto-navigation-service';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import {
  type Booking,
  type Conversion,
  type EppPlan,
  type EppPlans,
  idsOf,
  type Review,
  type ScheduleRow,
} from './plans';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The bank's older system works out the plans. */
    enableEppPlanSearchApiHostSupportedFlag: boolean;
  }
}

/** The `customCode` of a refusal for want of the agreement. */
export const agreementNotStored = 'AGREEMENT_NOT_STORED';

export interface EppInsight {
  readonly currencyCode: string;
  readonly fromAmount: Decimal;
}

type Rates = Pick<EppPlan, 'effectiveInterestRate' | 'annualPercentageRate'>;

interface ConvertibleTransactions {
  /** The latest first. */
  readonly eppTxnList: readonly CardTransaction[];
  /** Those that the shops have not settled yet. */
  readonly pendingTxnList: readonly CardTransaction[];
}

/** A plan that is offered, or one that is booked. */
export type ScheduleOf =
  | { readonly conversion: Conversion; readonly tenor: string }
  | { readonly cardId: string; readonly loanReferenceId: string };

/** What the bank is asked when purchases or a statement are to be paid by instalments. */
@Injectable({ providedIn: 'root' })
export class EppBookingService {
  private readonly controller = inject(AppController);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly trans = inject(TransService);
  private readonly statements = inject(StatementService);
  private readonly loans = inject(LoansApi);
  private readonly steps = inject(Steps);
  private readonly navigation = inject(AutoNavigationService);
  private readonly phone = inject(BridgeService);
  private readonly logger = inject(LoggerService).prettyLogger('EppBookingService');

  /** Of the offer by which the bank has led the customer here. */
  @Lasts('session') offerId = '';

  getConvertibleTransactions(cardId: string): Observable<ConvertibleTransactions> {
    return this.post('eligibleTransactions', cardId);
  }

  /** What the customer could pay a month for his largest purchase. Nothing where none can be converted. */
  getEPPInsightOffers(cardId: string): Observable<EppInsight | undefined> {
    return this.getConvertibleTransactions(cardId).pipe(
      switchMap(({ eppTxnList }) => {
        const [largest] = [...eppTxnList].sort(
          (one, other) => Number(other.transactionAmount) - Number(one.transactionAmount),
        );
        if (!largest) return of(null);
        return this.getEasyPaymentPlans(false, largest.transactionAmount, idsOf([largest]), false).pipe(
          map((plans) => plans && { largest, from: plans.eppOffers[0] }),
        );
      }),
      map(
        (found) =>
          found?.from && {
            currencyCode: found.largest.currencyCode,
            fromAmount: found.from.installmentAmount,
          },
      ),
    );
  }

  /** What he could pay a month for all that is left of the latest statement. */
  getStatementInsight(cardId: string): Observable<EppInsight | undefined> {
    return this.getConvertibleStatement(cardId).pipe(
      switchMap((statement) => {
        const most = statement?.eligibleForEqualPaymentPlans[0]?.maximumAmount;
        if (!statement || !most) return of(undefined);
        return this.getEasyPaymentPlans(true, most, '', false).pipe(
          map((plans) => {
            const [from] = plans?.eppOffers ?? [];
            return from && { currencyCode: statement.currencyCode, fromAmount: from.installmentAmount };
          }),
        );
      }),
    );
  }

  /** The card's latest statement, if enough of it is left to convert. */
  getConvertibleStatement(cardId: string): Observable<Statement | undefined> {
    return this.statements.getDefaultStatement(cardId).pipe(
      map((latest) => {
        const [terms] = latest?.eligibleForEqualPaymentPlans ?? [];
        const isOffered = terms?.eligibleForEqualPaymentPlan !== 'NOT_ELIGIBLE';
        return terms && isOffered && Number(terms.maximumAmount) >= Number(terms.minimumAmount)
          ? latest
          : undefined;
      }),
    );
  }

  /** Plans on the current card, for ids that are joined by commas. Nothing where the bank offers none, or can't say. */
  getEasyPaymentPlans(
    isStatement: boolean,
    loanAmount: Decimal,
    transactionReferenceIds: string,
    isPending: boolean,
  ): Observable<EppPlans | null> {
    const hostSupportedFlag = this.common.getFeatureRuleByKey('enableEppPlanSearchApiHostSupportedFlag');
    const request = {
      ...{ isStatement, isPending, loanAmount, transactionReferenceIds },
      ...{ offerId: this.offerId, hostSupportedFlag },
    };
    const cardId = this.trans.getCurrentCard()?.encodedCardNumber ?? '';
    return this.post<Partial<EppPlans> | undefined>('easyPaymentPlans', cardId, request).pipe(
      map((answer) => ({
        offerIndicator: '',
        ...answer,
        eppOffers: (answer?.eppOffers ?? []).toSorted(bySmallestInstalment),
      })),
      catchError((error: unknown) => {
        this.logger.error('getEasyPaymentPlans()', error);
        return of(null);
      }),
    );
  }

  getRates(conversion: Conversion, tenor: string): Observable<Rates> {
    return this.post('effectiveInterestRate', conversion.cardId, requestOf(conversion, tenor));
  }

  getRepaymentSchedule(of: ScheduleOf): Observable<readonly ScheduleRow[]> {
    const [cardId, request] =
      'conversion' in of
        ? [of.conversion.cardId, requestOf(of.conversion, of.tenor)]
        : [of.cardId, { loanReferenceId: of.loanReferenceId }];
    return this.post<{ repaymentSchedule: readonly ScheduleRow[] }>(
      'repaymentSchedule',
      cardId,
      request,
    ).pipe(map(({ repaymentSchedule }) => repaymentSchedule));
  }

  review(conversion: Conversion, tenor: string): Observable<Review> {
    return this.post('loanReview', conversion.cardId, requestOf(conversion, tenor));
  }

  /** What was reviewed. With an agreement, that is handed in first, and the customer proves that it is he. */
  booking(cardId: string, review: Review, whereToLook: string): Plan<Booking> {
    const uriParam = [cardId];
    const reviewed = this.steps.given(review);
    const agreed = review.userAgreement
      ? reviewed
          .prepare((agreement) => this.uploadPdfToFilenet(cardId, agreement))
          .stepUp('eppLoanBooking', { group: 'EPP' })
      : reviewed;
    return agreed.request(
      ({ controlFlowId }) =>
        this.controller.post<ServiceReply<Booking>>('EPP', 'eppLoanBooking', { controlFlowId }, { uriParam }),
      { whereToLook: { text: whereToLook } },
    );
  }

  /**
   * After a booking, or one whose answer was lost: what is known of the card's transactions may be untrue, and
   * the customer has not gone back to where he began.
   */
  forget(): void {
    this.navigation.storeAutoNavigationObj({ needAutoNav: false });
    this.store.addCustStore('isEppFromApp');
    this.loans.refreshLoansApi();
    this.clearTargetedOffer();
  }

  private uploadPdfToFilenet(cardId: string, agreement: Review): Observable<object> {
    return this.post<object>('userAgreement', cardId, agreement).pipe(
      catchError((cause: unknown) =>
        throwError(() => new CallFailure(200, JSON.stringify({ code: agreementNotStored }), cause)),
      ),
    );
  }

  /** The phone's own dashboard shows the offer until it asks for the accounts anew. */
  private clearTargetedOffer(): void {
    if (!this.common.appSource.endsWith('_NATIVE') || this.common.isCoreDashboardFlow) return;
    this.offerId = '';
    this.phone.setAccountRefresh({ refreshCustInfo: 'false', accountRefreshAPI: 'true' });
  }

  isLumoraOrKrqFlow(): boolean {
    return this.common.isLumoraFlow || this.common.isKrqFlow;
  }

  /** The customer has gone without a plan. Nobody waits for the answer. */
  bigDataEPPDropOffEvent(
    eventType: string,
    screenId: string,
    amount: string,
    tenor: string,
    businessFunctionId: string,
    functionId: string,
    subFunctionId: string,
  ): void {
    const cardNumber = this.store.getCustStore('CURRENT_CARD_ID');
    const body = {
      eventType,
      screenId,
      amount,
      tenor,
      businessFunctionId,
      functionId,
      subFunctionId,
      cardNumber,
    };
    this.controller.call('uvro/customerEventTriggering', { body }).subscribe({
      error: (error: unknown) => this.logger.error('bigDataEPPDropOffEvent()', error),
    });
  }

  private post<Data>(service: string, cardId: string, request: object = {}): Observable<Data> {
    return this.controller
      .post<ServiceReply<Data>>('EPP', service, request, { uriParam: [cardId] })
      .pipe(map(rsData));
  }
}

const bySmallestInstalment = (one: EppPlan, other: EppPlan) =>
  new Big(one.installmentAmount).cmp(other.installmentAmount);

const requestOf = (conversion: Conversion, tenor: string) => ({
  isStatement: conversion.isStatement,
  isPending: conversion.isPending,
  loanAmount: conversion.loanAmount,
  transactionReferenceIds: idsOf(conversion.transactions),
  tenor,
});
