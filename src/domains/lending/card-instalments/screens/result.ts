/*
 * Presents the last entry of EPP_CONFIRM_RESPONSE as the plan just booked, with its figures, its
 * repayment schedule, what is still due on the statement and further purchases to convert. The
 * entry is read once, while the fields are initialised, and the conversion, the schedule's key and
 * both streams build on it. If either stream fails, it ends without a value, so its part of the
 * page stays away and the rest still works. A further selection leads to the choice of a plan, and
 * the Done button leads home.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import Big from 'big.js';
import { catchError, EMPTY, filter, switchMap } from 'rxjs';
import { showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { ProfileApi } from '#business/api/profile-api';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Statement } from '#business/cards/records';
import { StatementService } from '#business/cards/statement-service';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { PeekWindow } from '#core/controls/peek-window';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { SessionExtService } from '#core/session/session-ext-service';
import { AppStore } from '#core/stores/app-store';
import { EppBookingService, type ScheduleOf } from '../epp-booking-service';
import { NextOffers } from '../parts/next-offers';
import { PlanFigures } from '../parts/plan-figures';
import { RepaymentSchedule } from '../parts/repayment-schedule';
import { TransactionSelection } from '../parts/transaction-selection';
import type { BookedInstalments, Conversion } from '../plans';
import { convert, steps } from '../road';
import { InstalmentTags } from '../tags';
import { type Content, loadTexts } from '../texts';

type Texts = Content['Result'];

/** The plan that was booked last, and what else can be paid in instalments. */
@Component({
  selector: 'EPPBooking_500',
  imports: [AsyncPipe, controls, NextOffers, PlanFigures, RepaymentSchedule, TransactionSelection],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        @let more = more$ | async;
        <main class="page-body" [class.peeked]="!!more">
          <result-message
            [title]="texts.Hdr_Booked"
            [text]="
              fillIn(texts.Txt_Booked, {
                amount: amount(booked.loanAmount),
                count: booked.chosenEPPPlan.tenor,
                instalment: amount(booked.monthlyInstalments),
              })
            "
          />
          @if (conversion.isPending) {
            <notice-box
              [title]="texts.Txt_EPPBkSuccessMsg_pendingTxn"
              [text]="texts.Txt_EPPBkSuccessMsg_pendingTxn_Desc1"
            />
          }
          <div class="card">
            <plan-figures
              [plan]="booked.chosenEPPPlan"
              [screen]="conversion.isStatement ? 'result' : 'multiple'"
              [currencyCode]="conversion.currencyCode"
            />
            <button type="button" class="link" (click)="viewRepaymentPlan()">{{ texts.Btn_Schedule }}</button>
          </div>
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="routeToDashboard()" />
          @if (statement$ | async; as statement) {
            <notice-box [text]="stillDue(texts, statement) | safeMarkup: 'content'" />
          }
          <next-offers [cardId]="conversion.cardId" />
          @if (more) {
            <zorv-peek-window #peek [a11yAria]="texts.Hdr_More">
              <h2>{{ texts.Hdr_More }}</h2>
              <epp-booking2-125
                [cardId]="conversion.cardId"
                [cardName]="cardName"
                [eppTxnList]="more.eppTxnList"
                [pendingTxnList]="more.pendingTxnList"
                (chosen)="convertMore($event)"
              />
            </zorv-peek-window>
          }
        </main>
        <repayment-schedule
          [showTable]="showTable"
          [of]="scheduleOf"
          [currencyCode]="conversion.currencyCode"
          (closeTableEmitter)="showTable = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    /* What looks in from below covers nothing. */
    .peeked {
      padding-bottom: 9rem;
    }

    .link {
      margin-top: var(--space-2);
    }

    zorv-peek-window h2 {
      margin-bottom: var(--space-4);
    }
  `,
})
export class BookedPlan {
  private readonly bookings = inject(EppBookingService);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly app = inject(AppService);
  private readonly wayBack = inject(WayBack);
  private readonly animation = inject(AnimationService);
  private readonly tags = inject(InstalmentTags);
  protected readonly texts$ = loadTexts('Result');
  protected readonly fillIn = fillIn;
  /**
   * The whole list is kept because its length tells the constructor whether plans were booked
   * before this one.
   */
  private readonly all = this.store.getCustStore('EPP_CONFIRM_RESPONSE') ?? [];
  /** The route's guard has seen to it that there is one. */
  protected readonly booked = this.all.at(-1) as BookedInstalments;
  /**
   * Has to stay below booked and above scheduleOf and more$: fields are initialised from top to
   * bottom, and those two read it at once.
   */
  protected readonly conversion = this.booked.conversion;
  /** The bank may have told no name of the plan: then it is known by what it converts. */
  protected readonly scheduleOf: ScheduleOf = this.booked.loanReferenceId
    ? { cardId: this.conversion.cardId, loanReferenceId: this.booked.loanReferenceId }
    : { conversion: this.conversion, plan: this.booked.chosenEPPPlan };
  protected showTable = false;

  /** What else can be converted. */
  protected readonly more$ = this.bookings.getConvertibleTransactions(this.conversion.cardId).pipe(
    filter(({ eppTxnList }) => eppTxnList.length > 0),
    catchError(() => EMPTY),
  );
  /**
   * Injected into a field because inject works only while the component is being made, and the
   * switchMap callback below may run later than that.
   */
  private readonly statements = inject(StatementService);
  /** The profile completes it, and has the amounts from before the booking until it is renewed. */
  protected readonly statement$ = inject(ProfileApi)
    .updateCustomer()
    .pipe(
      switchMap(() => this.statements.getDefaultStatement(this.conversion.cardId)),
      catchError(() => EMPTY),
    );
  protected readonly cardName: string;

  @ViewChild('peek') protected readonly peek?: PeekWindow;

  constructor() {
    inject(SessionExtService).extendSession();
    const card = inject(CardManageService).getCardDetailByCardId(this.conversion.cardId);
    // Without card details the name is empty, so that the selection list doesn't show the word
    // undefined.
    this.cardName = card ? `${card.cardName} ${card.cardNumber}` : '';
    // The list already holds the plan shown here, so a length of 1 means a first booking and 2 or
    // more a further one. Spreading false adds nothing, so the detail is reported for further
    // bookings alone.
    const isFurther = this.all.length > 1;
    this.tags.opened('Successfully Converted', this.conversion.isStatement, {
      ...(isFurther && { self_serv_type_detail: 'EPP Unbilled:Multiple' }),
    });
  }

  protected viewRepaymentPlan(): void {
    this.tags.tapped('View Repayment Schedule', 'Successfully Converted', this.conversion.isStatement);
    this.showTable = true;
  }

  /**
   * The selection list has already made the Conversion. It is handed to convert before the route
   * changes, so that it isn't late for a page that reads it while being made.
   */
  protected convertMore(conversion: Conversion): void {
    convert(conversion);
    this.animation.routingService('forward', '', steps.choosePlan);
  }

  /** What the plan has left to pay of the statement. Nothing: no word of it. */
  protected stillDue(texts: Texts, statement: Statement): string {
    // A minimum that is undefined counts as '0', which makes hasMinimum false below.
    const { outstandingBalance, minimumDueAmount = '0' as Decimal, paymentDueDate, currencyCode } = statement;
    // Catches a missing or empty balance. The string '0' is truthy and passes, and is dealt with
    // once both amounts have been compared.
    if (!outstandingBalance) return '';
    const values = {
      outstanding: this.utils.formatCurrencyHelper(currencyCode, outstandingBalance),
      minimum: this.utils.formatCurrencyHelper(currencyCode, minimumDueAmount),
      date: showDay(paymentDueDate),
    };
    // The pieces are joined first and filled in at the end, so the names in braces have to match
    // the keys of values. The template passes the result through safeMarkup because of the bold
    // tags.
    const onlyOutstanding = [
      texts.Txt_EPPBkOutStndngOnly_Desc1,
      texts.Txt_EPPBkOutStndngOnly_Desc2,
      '{outstanding}',
      texts.Txt_EPPBkOutStndngOnly_Desc3,
      '<b>{date}</b>',
    ];
    const onlyMinimum = [
      texts.Txt_EPPBkMinDueOnly_Desc1,
      texts.Txt_EPPBkMinDueOnly_Desc2,
      '<b>{minimum}</b>',
      texts.Txt_EPPBkMinDueOnly_Desc3,
      '<b>{date}</b>',
    ];
    // Two questions pick the text. With 900 outstanding and a minimum of 100 both amounts are
    // named; with 900 and 0 only the balance; with 100 and 100 only the minimum; with 0 and 0
    // nothing is said. Big compares the amounts as numbers, whereas as strings '900' would come
    // after '1000'.
    const hasMore = new Big(outstandingBalance).gt(minimumDueAmount);
    const hasMinimum = Number(minimumDueAmount) > 0;
    if (!hasMore && !hasMinimum) return '';
    // Comes before the choice of text, so a missed date outranks the three other wordings. A
    // payment due today isn't past due yet, since the comparison is strict.
    if (paymentDueDate < today()) return fillIn(texts.Txt_PastDue, values);
    const text =
      hasMore && hasMinimum ? texts.Txt_BothDue : (hasMore ? onlyOutstanding : onlyMinimum).join(' ');
    return fillIn(text, values);
  }

  /**
   * In that flow the refreshes are requested before the page is left, with a second one for the
   * card when a statement was converted. Leaving for home happens in either case.
   */
  protected routeToDashboard(): void {
    if (this.bookings.isLumoraOrKrqFlow()) {
      this.app.lumoraDataRefresh({ refreshKey: 'EPPSuccessDataRefresh', payload: { clearDataReq: false } });
      if (this.conversion.isStatement)
        this.app.lumoraDataRefresh({
          refreshKey: 'EPPSuccessDataRefreshStatement',
          payload: { cardId: this.store.getCustStore('CURRENT_CARD_ID') },
        });
    }
    this.wayBack.leave(home);
  }

  /**
   * For amounts of the plan, which are in the currency of the conversion. stillDue uses the
   * statement's own currency instead, as the two can differ: a purchase in USD may stand on a
   * statement in HKD.
   */
  protected amount(amount: string): string {
    return this.utils.formatCurrencyHelper(this.conversion.currencyCode, amount);
  }
}
