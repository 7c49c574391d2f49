/*
 * Shows who pays for each half of a priced order and lets the customer change the payer, the days
 * of the plan and the offer. Nothing is drawn until the order has a fund and a review and the
 * texts have arrived. The template walks the halves, skips one without a payer, and works out fee,
 * taxes and missing money from the order and its review. A choice never alters the order here: it
 * goes out through `changed`, and the view follows once the parent hands in the changed order. The
 * one thing remembered here is which half was opened last.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { addDays, type Day, dayNumberOf, showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { A11YUtils } from '#core/texts/a11y-utils';
import { planInWords } from '../../shared/fund-lines';
import { costWithFees, feeOf, lackFor, taxesOf } from '../../shared/fund-costs';
import type { OrderChange, PricedOrder } from '../../shared/fund-draft';
import { lastPaymentOf, orderedHalves, withFirstDay } from '../../shared/fund-purchase';
import type { ReviewedPurchase, SettlementAccount } from '../../shared/fund-records';
import type { Half } from '../../shared/investment-methods';
import { loadTexts, type Texts } from '../texts';
import { OfferChoice } from './offer-choice';
import { OrderHalf } from './order-half';
import { PlanDates } from './plan-dates';
import { PlanDay } from './plan-day';

/** How an order will be paid: both halves, the days of a savings plan, and the offer. All of it can still be changed. */
@Component({
  selector: 'order-payment',
  imports: [AsyncPipe, controls, OfferChoice, OrderHalf, PlanDates, PlanDay],
  template: `
    @let fund = order.fund;
    @let reviewed = order.reviewed;
    @if (fund && reviewed && (texts$ | async); as texts) {
      <notice-box kind="warn" [text]="order.once.payer || order.monthly.payer ? '' : texts.Txt_NoPayer" />
      @for (one of orderedHalves(order); track one.half) {
        @if (one.payer) {
          @let cost = withFees ? costWithFees(reviewed, one.half, one.amount) : undefined;
          @let isMonthly = one.half === 'monthly';
          <order-half
            [isMonthly]="isMonthly"
            [fund]="fund"
            [amount]="one.amount"
            [cost]="cost"
            [spoken]="isMonthly ? spokenPlan(cost?.amount ?? one.amount, texts) : ''"
            [accounts]="one.payers"
            [payer]="one.payer"
            [fee]="feeOf(reviewed, one.half)"
            [taxes]="taxesOf(reviewed, one.half)"
            [isRefused]="!reviewed.takes[one.half]"
            [isOpen]="isOpen(one.half, reviewed)"
            (opened)="opened = one.half"
            [isShort]="lackFor(one.half, order) !== undefined"
            (payerChange)="choosePayer(one.half, $event)"
            (topUp)="topUp.emit()"
          >
            @if (isMonthly && showsCalendar) {
              <plan-dates [order]="order" [usualDay]="firstDay" (changed)="changed.emit($event)" />
            } @else if (isMonthly) {
              <div class="plan">
                <p>{{ texts.Lbl_Day }}</p>
                <my-scroll-bar
                  [label]="texts.Lbl_Day"
                  [selectedDate]="dayNumberOf(firstDay)"
                  (selectDateEvent)="changed.emit(withFirstDay(order, firstDayOn($event)))"
                />
                <p>{{ texts.Txt_RSPMFRecap_OfEveryMonth }}</p>
                <p>{{ planIn(texts) }}</p>
                @if (canEnd) {
                  <date-field
                    [label]="texts.Txt_RSPMFRecap_EndDate"
                    [day]="order.monthlyEndDate ?? ''"
                    [first]="addDays(firstDay, 1)"
                    (dayChange)="changed.emit({ monthlyEndDate: $event || undefined })"
                  />
                }
              </div>
            }
          </order-half>
        }
      }
      <offer-choice [order]="order" (applied)="changed.emit({ promoStatusFlag: $event })" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .plan {
      display: grid;
      gap: var(--space-2);
      padding-block: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class OrderPayment {
  private readonly a11y = inject(A11YUtils);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('orderPayment');
  /**
   * Strictly `true` is wanted, so a configuration without `mutualFund` or `rspDateEnhancement`
   * leads to the row of days and not to the calendar.
   */
  protected readonly showsCalendar =
    inject(AppStore).getGlobalConfig().functionsEligible.mutualFund?.rspDateEnhancement?.showCalendar ===
    true;
  /**
   * A template reaches only the members of its class, so the imported functions that it calls are
   * held as fields from here on.
   */
  protected readonly addDays = addDays;
  protected readonly dayNumberOf = dayNumberOf;
  protected readonly withFirstDay = withFirstDay;
  protected readonly feeOf = feeOf;
  protected readonly lackFor = lackFor;
  protected readonly orderedHalves = orderedHalves;
  protected readonly costWithFees = costWithFees;
  protected readonly taxesOf = taxesOf;
  /** The half that the customer has opened last. */
  protected opened?: Half;

  @Input({ required: true }) order!: PricedOrder;
  /** When its savings plan begins on a day of the month. */
  @Input({ required: true }) firstDayOn!: (day: number) => Day;
  /** A savings plan may have a last day from the beginning. */
  @Input() canEnd = inject(CommonService).isKrqFlow;
  /** Each half is headed by all that it takes. */
  @Input() withFees = false;
  /** Where halves can be closed, one is open at a time. */
  @Input() opensOne = false;
  /** To be priced anew. */
  @Output() readonly changed = new EventEmitter<OrderChange>();
  /** The customer wants to know what to do about money that is missing. */
  @Output() readonly topUp = new EventEmitter<void>();

  /**
   * Without `opensOne` both halves are open. With it, the half opened last wins, and until one is
   * opened the single payment comes first, if the bank takes it and it has an amount. Where
   * `takes.once` is false and nothing was opened yet, `monthly` is open and `once` is closed.
   */
  protected isOpen(half: Half, { takes }: ReviewedPurchase): boolean {
    const first = takes.once && this.order.once.amount ? 'once' : 'monthly';
    return !this.opensOne || half === (this.opened ?? first);
  }

  /**
   * The half becomes the key of the change: a choice for `monthly` emits `{ monthly: { payer } }`.
   * The amount of that half and the whole other half are left out of it.
   */
  protected choosePayer(half: Half, payer: SettlementAccount): void {
    this.changed.emit({ [half]: { payer } });
  }

  /**
   * An order without a start date counts from today. The row of days, the earliest end date, the
   * spoken plan and the line with the first payment all read this getter, so they agree on one
   * day.
   */
  protected get firstDay(): Day {
    return this.order.monthlyStartDate ?? today();
  }

  /**
   * The template passes the amount with fees where `withFees` yields a cost, and the bare amount
   * otherwise, so what is spoken matches the sum on screen. The amount is formatted with its
   * currency first, because the words are made from that formatted text.
   */
  protected spokenPlan(amount: Decimal, { Txt_RSPMFRecap_OnEvery: onEvery }: Texts['orderPayment']): string {
    const money = this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
    return planInWords(this.a11y.formatCurrencyToWordsHelper(money), onEvery, this.firstDay);
  }

  /**
   * Gives the first payment with its day, then either the last payment with its day or, where
   * `lastPaymentOf` finds none, the words for a plan that runs until it is cancelled.
   */
  protected planIn(texts: Texts['orderPayment']): string {
    const last = lastPaymentOf(this.order);
    return joined(
      ' ',
      texts.Txt_FirstPayment,
      showDay(this.firstDay),
      ...(last ? [texts.Txt_LastPayment, showDay(last)] : [texts.Txt_RSPMFRecap_UntillCancelled]),
    );
  }
}
