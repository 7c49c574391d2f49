import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { catchError, map, type Observable, of, switchMap, tap, throwError } from 'rxjs';
import { type Decimal, readDecimal } from '#base/money';
import { perSession } from '#base/session';
import { LoansApi } from '#business/api/loans-api';
import { CardManageService } from '#business/cards/card-manage-service';
import { type Card, type CardTransaction, isConvertible, type Statement } from '#business/cards/records';
import { StatementService } from '#business/cards/statement-service';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { allPages } from '#core/calls/pages';
import { needed, listed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { AutoNavigationService } from '#core/routing/auto-navigation-service';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { knownBy } from '#core/stores/customer-profile';
import {
  type Booking,
  type Conversion,
  type EppPlan,
  type EppPlans,
  idsOf,
  type Review,
  type ScheduleRow,
} from './plans';
import { planIn, purchasesIn, scheduleRowIn } from './readers';
import { instalmentRules } from './rules';
import { limitsOf, partOf, withinReach } from './selection';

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

/** From how little a month purchases could be paid, and which of them can be converted. */
interface PurchaseInsight extends EppInsight {
  readonly eppTxnList: readonly CardTransaction[];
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
  | { readonly conversion: Conversion; readonly plan: EppPlan }
  | { readonly cardId: string; readonly loanReferenceId: string };

/** What the bank is asked when purchases or a statement are to be paid in instalments. */
@Injectable({ providedIn: 'root' })
export class EppBookingService {
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly cards = inject(CardManageService);
  private readonly statements = inject(StatementService);
  private readonly loans = inject(LoansApi);
  private readonly steps = inject(Steps);
  private readonly navigation = inject(AutoNavigationService);
  private readonly phone = inject(BridgeService);
  private readonly rules = instalmentRules();
  private readonly logger = inject(LoggerService).prettyLogger('EppBookingService');

  /** Of the offer by which the bank has led the customer here. */
  @Lasts('session') offerId = '';
  /** The ids of purchases with a plan: the bank may go on offering them for a while. */
  private readonly converted = perSession(() => new Set<string>());

  getConvertibleTransactions(cardId: string): Observable<ConvertibleTransactions> {
    return this.bank.call('EPP/eligibleTransactions', { uri: [cardId] }).pipe(
      map(({ eppTxnList: settled, pendingTxnList }) => {
        const currency = this.currencyOf(cardId);
        // Whoever has pending ones can choose among those, also where the others can't be read.
        const eppTxnList = pendingTxnList?.length
          ? purchasesIn(settled, currency)
          : listed((one) => purchasesIn([one], currency), settled);
        return {
          eppTxnList: withinReach(this.unconverted(eppTxnList), this.rules),
          pendingTxnList: this.unconverted(purchasesIn(pendingTxnList, currency)).map(pending),
        };
      }),
    );
  }

  /** From how little a month the card's purchases could be paid. Nothing where none can be converted. */
  getEPPInsightOffers(cardId: string): Observable<PurchaseInsight | undefined> {
    return this.bank.call('EPP/eppInsights', { query: { cardId } }).pipe(
      map((insight) => {
        const fromAmount = readDecimal(insight.fromAmount);
        const currencyCode = this.currencyOf(cardId);
        const eppTxnList = this.unconverted(purchasesIn(insight.eppTxnList, currencyCode));
        return fromAmount && { currencyCode, fromAmount, eppTxnList };
      }),
    );
  }

  /** What he could pay a month for all that is left of the latest statement. */
  getStatementInsight(cardId: string): Observable<EppInsight | undefined> {
    return this.getConvertibleStatement(cardId).pipe(
      switchMap((statement) => {
        const { most } = statement ? limitsOf(statement) : {};
        if (!statement || !most) return of(undefined);
        return this.getEasyPaymentPlans(partOf(statement, cardId, most)).pipe(
          map((plans) => {
            const [from] = needed(plans).eppOffers;
            return from && { currencyCode: statement.currencyCode, fromAmount: from.installmentAmount };
          }),
        );
      }),
    );
  }

  /** The card's latest statement, if enough of it is left to convert. */
  getConvertibleStatement(cardId: string): Observable<Statement | undefined> {
    return this.statements.getDefaultStatement(cardId).pipe(map(ifConvertible));
  }

  /**
   * The card that a link names, with its latest statement if that can be converted. Without a name it is the first card
   * that has such a statement. The card is the current one from then on. A link that names another's card finds none.
   */
  findConvertibleStatement(
    cardId?: string,
  ): Observable<{ readonly card?: Card; readonly statement?: Statement }> {
    return this.cards.chooseCard(cardId).pipe(
      switchMap((card) => {
        if (!card) return of({});
        const others = this.cards.cards.filter((one) => one.encodedCardNumber !== card.encodedCardNumber);
        const all = cardId ? [card] : [card, ...others];
        return this.statements.getDefaultStatements(all.map((one) => one.encodedCardNumber)).pipe(
          map((latest) => all.map((one, place) => ({ card: one, statement: ifConvertible(latest[place]) }))),
          map((found) => found.find(({ statement }) => statement) ?? { card, statement: undefined }),
          switchMap((found) => this.cards.chooseCard(found.card.encodedCardNumber).pipe(map(() => found))),
        );
      }),
    );
  }

  /** Nothing where the bank can't say. */
  getEasyPaymentPlans(conversion: Conversion): Observable<EppPlans | null> {
    const { cardId, isStatement, isPending, loanAmount, transactions } = conversion;
    const hostSupportedFlag = this.common.getFeatureRuleByKey('enableEppPlanSearchApiHostSupportedFlag');
    const body = {
      isStatement,
      isPending,
      loanAmount,
      selectedTxnRefIds: idsOf(transactions),
      offerId: this.offerId,
      hostSupportedFlag,
    };
    return this.bank.call('EPP/easyPaymentPlans', { uri: [cardId], body }).pipe(
      map(({ offerIndicator = '', eppOffers }) => ({
        offerIndicator,
        eppOffers: listed(planIn, eppOffers).toSorted(bySmallestInstalment),
      })),
      catchError((error: unknown) => {
        this.logger.error('getEasyPaymentPlans()', error);
        return of(null);
      }),
    );
  }

  getRates(conversion: Conversion, plan: EppPlan): Observable<Rates> {
    const body = requestOf(conversion, plan);
    return this.bank.call('EPP/effectiveInterestRate', { uri: [conversion.cardId], body }).pipe(
      map((told) => {
        const effectiveInterestRate = readDecimal(told.effectiveInterestRate);
        const annualPercentageRate = readDecimal(told.annualPercentageRate);
        // What isn't said again stays as the plan has it.
        return {
          ...(effectiveInterestRate && { effectiveInterestRate }),
          ...(annualPercentageRate && { annualPercentageRate }),
        };
      }),
    );
  }

  getRepaymentSchedule(of: ScheduleOf): Observable<readonly ScheduleRow[]> {
    const [cardId, body] =
      'conversion' in of
        ? [of.conversion.cardId, requestOf(of.conversion, of.plan)]
        : [of.cardId, { loanReferenceId: of.loanReferenceId }];
    const ask = (nextStartIndex?: string) =>
      this.bank.call('EPP/repaymentSchedule', { uri: [cardId], query: { nextStartIndex }, body });
    return allPages(ask).pipe(
      map((pages) => pages.flatMap(({ repaymentSchedule }) => needed(repaymentSchedule)).map(scheduleRowIn)),
    );
  }

  /** Where the market wants an agreement, there is nothing to confirm without one. */
  review(conversion: Conversion, plan: EppPlan): Observable<Review> {
    const body = requestOf(conversion, plan);
    return this.bank.call('EPP/loanReview', { uri: [conversion.cardId], body }).pipe(
      map(({ controlFlowId, userAgreement }) => ({
        controlFlowId: needed(controlFlowId),
        transactions: conversion.transactions,
        ...(this.rules.takesAgreement && { userAgreement: needed(userAgreement || undefined) }),
      })),
    );
  }

  /** What was reviewed. With an agreement, that is handed in first, and the customer proves that it is he. */
  booking(cardId: string, review: Review, whereToLook: string): Plan<Booking> {
    const uri = [cardId] as const;
    const reviewed = this.steps.given(review);
    const agreed = this.rules.takesAgreement
      ? reviewed
          .ask((agreement) => this.uploadPdfToFilenet(cardId, agreement))
          .stepUp('eppLoanBooking', { group: 'EPP' })
      : reviewed;
    return agreed.request(
      ({ controlFlowId }) =>
        this.bank.call('EPP/eppLoanBooking', { uri, body: { controlFlowId } }).pipe(
          map(({ loanReferenceId, ...booked }) => ({
            loanReferenceId,
            installmentAmount: readDecimal(booked.installmentAmount),
            initialInterestAmount: readDecimal(booked.initialInterestAmount),
          })),
          tap(() => this.markConverted(review.transactions)),
        ),
      { whereToLook: { text: whereToLook } },
    );
  }

  /**
   * After a booking, or one whose answer was lost: what is known of the card's transactions may be untrue, and
   * the customer has not gone back to where he began.
   */
  forget(): void {
    this.navigation.leave();
    this.store.addCustStore('isEppFromApp');
    this.loans.refreshLoansApi();
    this.clearTargetedOffer();
  }

  private markConverted(purchases: readonly CardTransaction[]): void {
    for (const { transactionReferenceId } of purchases) this.converted().add(transactionReferenceId);
  }

  /** In this session, as far as the app knows. */
  isConverted({ transactionReferenceId }: CardTransaction): boolean {
    return this.converted().has(transactionReferenceId);
  }

  private unconverted(purchases: readonly CardTransaction[]): readonly CardTransaction[] {
    return purchases.filter((purchase) => !this.isConverted(purchase));
  }

  private currencyOf(cardId: string): string {
    return knownBy(this.store.getCustomerProfile(), cardId).currency;
  }

  private uploadPdfToFilenet(
    cardId: string,
    { controlFlowId, userAgreement = '' }: Review,
  ): Observable<object> {
    const body = { controlFlowId, userAgreement };
    return this.bank.call('EPP/userAgreement', { uri: [cardId], body }).pipe(
      map(() => ({})),
      catchError((cause: unknown) =>
        throwError(() => new CallFailure(200, JSON.stringify({ code: agreementNotStored }), cause)),
      ),
    );
  }

  /** The phone's own dashboard shows the offer until it asks for the accounts anew. */
  private clearTargetedOffer(): void {
    if (!this.common.hasPhoneScreens || this.common.isCoreDashboardFlow) return;
    this.offerId = '';
    this.phone.setAccountRefresh({ refreshCustInfo: 'false', accountRefreshAPI: 'true' });
  }

  isLumoraOrKrqFlow(): boolean {
    return this.common.isLumoraFlow || this.common.isKrqFlow;
  }

  /** The customer has seen the plans for his statement, and gone without one. Nobody waits for the answer. */
  bigDataEPPDropOffEvent(amount: string): void {
    const body = {
      eventType: 'EPPDropOff',
      screenId: 'EPP_Statement_PlanSelection',
      amount,
      tenor: ' ',
      businessFunctionId: 'StatementEPP',
      functionId: 'R47EPPDropOffPostLogin',
      subFunctionId: 'StatementEPP',
      cardNumber: this.store.getCustStore('CURRENT_CARD_ID'),
    };
    this.bank.call('uvro/customerEventTriggering', { body }).subscribe({
      error: (error: unknown) => this.logger.error('bigDataEPPDropOffEvent()', error),
    });
  }
}

const ifConvertible = (latest: Statement | undefined): Statement | undefined =>
  latest && isConvertible(latest) ? latest : undefined;

const bySmallestInstalment = (one: EppPlan, other: EppPlan) =>
  new Big(one.installmentAmount).cmp(other.installmentAmount);

/** The list says so, where the purchase doesn't. */
const pending = (purchase: CardTransaction): CardTransaction => ({
  ...purchase,
  transactionStatus: 'PENDING',
});

const requestOf = (conversion: Conversion, { tenor, selectedRepaymentPlanIndex }: EppPlan) => ({
  isStatement: conversion.isStatement,
  isPending: conversion.isPending,
  loanAmount: conversion.loanAmount,
  selectedTxnRefIds: idsOf(conversion.transactions),
  tenor,
  selectedRepaymentPlanIndex,
});
