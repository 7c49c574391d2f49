/*
 * Shows one placed bond order: its progress, its facts and, while it is still open, the buttons to
 * change or cancel it. The order comes from the shared state of bondOrdersRoad, which has to be
 * filled before this screen opens, and what is written back there is what the next screen finds.
 * The facts come from a second source, instruction, which gives either that same order or the
 * order overlaid with a change under way. Cancelling puts a new order into the shared state, and
 * instruction then has to be read again, because the template compares the two by identity.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { accountLabel } from '#base/text';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import {
  BondFacts,
  type BondWords,
  type Fact,
  fact,
  loadBondWords,
  yieldsOf,
} from '../../bond-detail/public';
import { showBondDay } from '../../shared/bond-days';
import type { BondSide } from '../../shared/bond-limits';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import { showExactPrice, showNominal } from '../../shared/bond-prices';
import type { BondOrderRecord } from '../../shared/bond-records';
import { isBeingChanged, mayWait, stageOf } from '../../shared/bond-stages';
import { couponOf, statusOf, validityOf, valueDateOf, withInstruction } from '../placed-orders';
import { bondOrdersRoad, hear, newChange, questions, steps } from '../road';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type Words = Texts['eBondsOrderDetails_100'];

/** One order, whole. As long as it waits, the customer can change or cancel it. */
@Component({
  selector: 'bond-order-detail',
  imports: [AsyncPipe, BondFacts, controls],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @let bondWords = bondWords$ | async;
    @let statusTexts = statusTexts$ | async;
    @let order = visit.order;
    @if (texts && words && bondWords && statusTexts && order) {
      @let stage = stageOf(order);
      @let isOpen = mayWait(order) && !order.hasEnded;
      @let remark =
        order.dealerRemarks && texts.Txt_eBondsOrderDetails_Dealer_remarks + ': ' + order.dealerRemarks;
      <zorv-page>
        <page-header [title]="texts.Hdr_eBondsOrderDetails" />
        <main class="page-body" [attr.inert]="cancellation.isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ order.securityName }}
              <small>{{ couponOf(order, words, texts, utils.format) }}</small>
            </div>
          </div>
          <ol class="card" [attr.aria-label]="texts.Lbl_Progress">
            <li list-row icon="tick">
              {{ texts.Txt_Received }}<small>{{ showBondDay(order.tradeDate) }}</small>
            </li>
            <li
              list-row
              [icon]="stage === 'waits' ? 'calendar' : 'tick'"
              [attr.aria-current]="stage === 'waits' ? 'step' : null"
            >
              {{ texts.Txt_InProcess }}
              @if (stage === 'waits') {
                <small>{{ validityOf(order, words) }}</small>
                @if (remark) {
                  <small>{{ remark }}</small>
                }
              }
            </li>
            @if (stage === 'waits') {
              <li list-row class="ahead">{{ texts.Txt_Done }}</li>
            } @else if (stage === 'done' ? texts.Txt_Done : statusOf(order, statusTexts); as news) {
              <li list-row [icon]="icons[stage ?? 'unknown']">
                {{ news }}
                @if (remark) {
                  <small>{{ remark }}</small>
                }
              </li>
            }
          </ol>
          @if (instruction.value; as instruction) {
            <notice-box [text]="instruction === order ? '' : texts.Txt_Pending" />
            <div class="card">
              <bond-facts [facts]="facts(instruction, texts, words, bondWords)" />
            </div>
          } @else {
            <loading-state [of]="instruction" [failure]="texts.Err_Load" />
          }
          <div class="card">
            <button type="button" list-row icon="help" (click)="goViewQuestion()">
              {{ texts.Btn_Questions }}
            </button>
          </div>
        </main>
        @if (error || isOpen) {
          <div class="page-actions">
            <notice-box kind="bad" [text]="error" />
            @if (isOpen) {
              @let side = order.orderTransactionType;
              @if (side && !isBeingChanged(order)) {
                <zorv-button
                  [text]="texts.Btn_Modify"
                  [disabled]="cancellation.isBusy"
                  (onTapEmitter)="modify(order, side)"
                />
              }
              <zorv-button
                quiet
                [text]="texts.Btn_Cancel"
                [spinnerBtn]="cancellation.isBusy"
                (onTapEmitter)="isAsked = true"
              />
            }
          </div>
        }
        <question-sheet
          [status]="isAsked"
          [title]="texts.Hdr_Cancel"
          [text]="lookUp(texts.Txt_Cancel, order.orderTransactionType, texts.Txt_Cancel.OTHER)"
          [yesText]="texts.Btn_CancelYes"
          [noText]="texts.Btn_CancelNo"
          (yes)="cancel(order, texts)"
          (no)="keep()"
        />
      </zorv-page>
    }
  `,
  styles: `
    ol {
      margin: 0;
      list-style: none;
    }

    /* In line with those that have a sign. */
    .ahead {
      padding-inline-start: 3.5rem;
      color: var(--ink-soft);
    }
  `,
})
export class BondOrderDetailScreen {
  private readonly animation = inject(AnimationService);
  private readonly orders = inject(BondOrdersApi);
  private readonly tags = orderTags();
  private readonly wayBack = inject(WayBack);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('eBondsOrderDetails_100');
  protected readonly words$ = loadTexts('eBondsOrderFacts');
  protected readonly statusTexts$ = loadTexts('eBondsOrderStatus_100');
  protected readonly bondWords$ = loadBondWords('facts');
  protected readonly couponOf = couponOf;
  /**
   * Signs for the last step of the progress list. The stage 'waits' has no entry because the
   * template takes another branch for it, and an order without a stage falls back to 'unknown', so
   * it gets 'info'.
   */
  protected readonly icons = { done: 'tick', over: 'close', unknown: 'info' } as const;
  protected readonly isBeingChanged = isBeingChanged;
  protected readonly lookUp = lookUp;
  protected readonly mayWait = mayWait;
  protected readonly showBondDay = showBondDay;
  protected readonly stageOf = stageOf;
  protected readonly statusOf = statusOf;
  protected readonly validityOf = validityOf;
  /**
   * The live state and not a copy of it: modify() and cancel() write to it, and the template reads
   * the order from it anew each time it is drawn.
   */
  protected readonly visit = bondOrdersRoad.state;
  /**
   * While this is busy the page body is inert, Modify is disabled and Cancel shows its spinner, so
   * no change of the order can be started here during its cancellation.
   */
  protected readonly cancellation = screenSubmission();
  protected isAsked = false;
  protected error = '';
  /** An order that is about to be changed shows as it will be. */
  protected readonly instruction = new Loading(() => this.viewInstruction());

  /**
   * The state may hold no order, so that is tested before isBeingChanged() is asked about it.
   */
  constructor() {
    if (this.visit.order && isBeingChanged(this.visit.order)) this.tags.open('nextDay');
  }

  /**
   * The template passes the value of instruction here and not visit.order. For an order with a
   * pending change the rows therefore show the new terms, while the heading and the progress above
   * them still read the placed order.
   */
  protected facts(
    order: BondOrderRecord,
    texts: Words,
    words: Texts['eBondsOrderFacts'],
    bondWords: BondWords['facts'],
  ): readonly Fact[] {
    const {
      securityCurrencyCode: currency,
      orderTransactionType: side,
      orderQuantity,
      orderPriceAmount,
    } = order;
    // A missing price goes to fact() unformatted. The final flat() makes one list of it all,
    // whether a helper gives a single fact or, like yieldsOf(), may give several.
    return [
      fact(texts.Side, lookUp(texts.Sides, side, undefined)),
      fact(words.Amount, showNominal(currency, orderQuantity, this.utils)),
      fact(words.Price, orderPriceAmount && showExactPrice(currency, orderPriceAmount, this.utils)),
      yieldsOf(order, bondWords, this.utils),
      fact(words.ValueDate, valueDateOf(order, texts.Txt_eBondsOrderDetails_To)),
      fact(lookUp(texts.Account, side, texts.Account.OTHER), accountLabel(order.settlementAccount)),
      fact(
        texts.Lbl_eBondsOrderDetails_TxnClass,
        lookUp(texts.Classifications, order.transactionClassification, undefined),
      ),
      fact(texts.Reference, order.orderReferenceId),
    ].flat();
  }

  /**
   * The side is a parameter of its own because the order may lack one: the template offers the
   * button after it has found a side, which gives newChange() a definite BondSide.
   */
  protected modify(order: BondOrderRecord, side: BondSide): void {
    this.tags.tap('changeOrder');
    // Has to be stored before routing, since the review of the change reads it from the shared
    // state. It starts from the placed order the template passes in, not from the overlaid
    // instruction.
    this.visit.change = newChange(order, side, bondOrdersRoad.scope);
    this.animation.routingService('forward', '', steps.change);
  }

  /**
   * Closes the question. The tap is recorded if the question was still open; when cancel() has
   * already closed it, a late "no" from the sheet counts for nothing.
   */
  protected keep(): void {
    if (this.isAsked) this.tags.tap('keepOrder');
    this.isAsked = false;
  }

  /**
   * Closes the question, clears the message of an earlier attempt and sends the cancellation. The
   * outcome is one of three: done rewrites the order here, unknown leaves the screen, refused
   * stays and says why.
   */
  protected cancel(order: BondOrderRecord, texts: Words): void {
    this.tags.tap('cancelOrder');
    this.isAsked = false;
    this.error = '';
    const plan = this.orders.orderCancel(order, { text: texts.Txt_WhereToLook });
    this.cancellation.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // A new object instead of a change to the old one, which the list may still hold. An order
        // with status NEW and a value date becomes a copy with status CANCELLED and no value
        // dates. Since instruction still holds an object that is not this copy, the template would
        // show the pending notice until again() has run.
        this.visit.order = {
          ...order,
          orderStatus: 'CANCELLED',
          valueDate: undefined,
          maxValueDate: undefined,
        };
        // Its change is not made any longer.
        this.instruction.again();
      }
      // Nobody can tell here whether the order still stands, so the screen is left rather than
      // showing a state that may be untrue.
      if (outcome.kind === 'unknown') this.animation.routingService('backward', '', '');
      if (outcome.kind !== 'refused') return;
      // Must come before the comparison below: the shared order may be another object once the
      // refusal has been heard.
      hear(outcome.why);
      // Compares with the order this cancellation began with. If the state now holds another one,
      // the facts on show belong to the old object and are loaded again; otherwise they can stay.
      if (this.visit.order !== order) this.instruction.again();
      // A refusal that the texts can explain is shown in those words. Without such a reason it is
      // tagged as 'wrong' and the general Err_Cancel is shown. The message stays visible even if
      // the order is no longer open, as the action area appears for either.
      const reason = reasonIn(outcome.why, texts);
      if (!reason) this.tags.open('wrong');
      this.error = reason ?? texts.Err_Cancel;
    });
  }

  protected goViewQuestion(): void {
    this.wayBack.leadOn(questions);
  }

  /**
   * Chooses what the facts are drawn from. Returning the very object in visit.order is the signal
   * for "nothing pending"; any other object makes the template add the Txt_Pending notice. A copy
   * of an unchanged order would thus wrongly announce a change.
   */
  private viewInstruction(): Observable<BondOrderRecord> {
    const { order } = this.visit;
    // Guards the precondition that an order was chosen first; the template, too, draws nothing
    // without one.
    if (!order) throw new Error('No order is open');
    // The bank is asked if the order is being changed and also carries an instructionFlag. In the
    // other cases the order is its own instruction and no request is made.
    if (!isBeingChanged(order) || !order.instructionFlag) return of(order);
    // A failed request falls back to the placed order, so the customer sees its old terms without
    // the pending notice instead of a failure in place of the facts.
    return this.orders.viewInstruction(order.orderReferenceId).pipe(
      map((reply) => withInstruction(order, reply)),
      catchError(() => of(order)),
    );
  }
}
