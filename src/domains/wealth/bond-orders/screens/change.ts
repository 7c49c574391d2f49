/*
 * Lets the customer change a waiting order and has the bank check it before the review. Loading
 * fetches the bond and the days on offer together; the form then writes straight into the change's
 * terms on bondOrdersRoad. goToReview sends these terms, keeps the answer aside and starts the
 * warnings, and only when those are passed does showReview put the answer on the road and move on.
 * A refusal goes to the warnings first, and to order-refusal if they don't take it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, finalize, forkJoin, map, type Observable, of, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { OrderRefusal, OrderWarnings } from '../../bond-buy/public';
import { BondCalculator } from '../../bond-detail/public';
import { type BondSide, isLarge, isPossible, wholeOf } from '../../shared/bond-limits';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import type { BondOrderRecord, BondOrderWish, ReviewedBondChange } from '../../shared/bond-records';
import { BondsApi } from '../../shared/bonds-api';
import { OrderForm } from '../parts/order-form';
import { PriceNow } from '../parts/price-now';
import { isChanged } from '../placed-orders';
import { bondOrdersRoad, hear, type OrderChange, reviewStepOf } from '../road';
import { orderTags } from '../tags';
import { loadTexts } from '../texts';

type Calculated = Pick<BondOrderWish, 'quantity' | 'customerPrice'>;

/** What the customer changes of an order that waits. */
@Component({
  selector: 'bond-modify-input',
  imports: [AsyncPipe, BondCalculator, controls, OrderForm, OrderRefusal, OrderWarnings, PriceNow],
  template: `
    @let texts = texts$ | async;
    @let order = visit.order;
    @let change = visit.change;
    @if (texts && order && change) {
      @let side = change.side;
      <zorv-page>
        <page-header [title]="texts.Hdr_Change" (back)="goBack()" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (days.value && change.bond; as bond) {
            <div class="card">
              <div list-row>
                {{ order.securityName }}
                <small>{{ texts.Sides[side] }}</small>
              </div>
              <price-now
                [side]="side"
                [bond]="bond"
                (pressed)="tags.tap('refreshChange')"
                (bondChange)="change.bond = $event"
              />
              <button type="button" list-row icon="cash" (click)="goCalculate(change)">
                {{ texts.Btn_Calculator }}
              </button>
            </div>
            <order-form
              [side]="side"
              [bond]="bond"
              [terms]="change.terms"
              [isChange]="true"
              [whole]="wholeOf(order)"
              [days]="days.value"
              [isTried]="isTried"
              (entered)="tags.enter('Modify', $event)"
            />
            <bond-calculator [bond]="bond" [changed]="order" />
          } @else {
            <loading-state [of]="days" [failure]="texts.Err_Load" />
          }
        </main>
        @if (days.value && change.bond; as bond) {
          <div class="page-actions">
            <order-refusal
              [of]="why"
              [isChange]="true"
              [relationshipId]="visit.account?.relationshipId"
              (solved)="goToReview(order, change)"
            />
            <zorv-button
              [text]="
                side === 'BUY'
                  ? texts.Btn_eBondsModifyBuy_ReviewOrder
                  : texts.Btn_eBondsModifySelll_SellReviewOrder
              "
              [disabled]="
                !isChanged(change) ||
                !isPossible(bond, side, change.terms.amounts, wholeOf(order)) ||
                isLarge(bond, side, change.terms.amounts.quantity)
              "
              [spinnerBtn]="isAsking"
              (onTapEmitter)="goToReview(order, change)"
            />
          </div>
        }
        <order-warnings
          [side]="side"
          [isChange]="true"
          [relationshipId]="visit.account?.relationshipId"
          (passed)="showReview(change)"
          (insisted)="goToReview(order, change, $event)"
        />
      </zorv-page>
    }
  `,
})
export class BondModifyInputScreen {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(BondsApi);
  private readonly orders = inject(BondOrdersApi);
  private readonly destroyed = inject(DestroyRef);
  protected readonly tags = orderTags();
  protected readonly texts$ = loadTexts('eBondsModifyInputContent');
  protected readonly isChanged = isChanged;
  protected readonly isLarge = isLarge;
  protected readonly isPossible = isPossible;
  protected readonly wholeOf = wholeOf;
  /**
   * The form replaces values in visit.change.terms, while before keeps those it began with.
   * isChanged compares the two, so an entry that is put back to its old value counts as no change.
   */
  protected readonly visit = bondOrdersRoad.state;
  protected isTried = false;
  protected isAsking = false;
  /**
   * The last failure that the warnings didn't take, shown by order-refusal and cleared at the next
   * attempt.
   */
  protected why?: unknown;
  /** Until when the order can wait. */
  protected readonly days = new Loading(() =>
    forkJoin([
      this.bonds.getProductDetails(this.visit.order?.securityCode ?? ''),
      this.orders.getDaysToWait(
        this.visit.change?.before.goodTillDate,
        this.visit.change?.terms.goodTillDate,
      ),
    ]).pipe(
      tap(([bond]) => {
        // Runs before the days are handed on, so the bond is in place when days.value appears; the
        // template needs both. As forkJoin fails with either request, there is no form with days
        // but without a bond.
        if (this.visit.change) this.visit.change.bond = bond;
      }),
      map(([, offered]) => offered),
    ),
  );

  /**
   * Stands inside the block that needs the bond and the days, so it is undefined until they have
   * loaded. Hence the optional calls.
   */
  @ViewChild(BondCalculator) private readonly calculator?: BondCalculator;
  @ViewChild(OrderWarnings) private readonly warnings?: OrderWarnings;

  /** Kept from the review until he has heard all warnings: nothing can change in between. */
  private reviewed?: ReviewedBondChange;

  /**
   * Without a reviewed change, isReviewed leads the review address back to this step until
   * showReview has stored a new answer.
   */
  constructor() {
    // The way forward leads to no review of what he is about to change.
    if (this.visit.change) this.visit.change.reviewed = undefined;
  }

  /** With what he has entered, as far as it goes. */
  protected goCalculate({ terms }: OrderChange): void {
    const { quantity, customerPrice } = terms.amounts;
    this.tags.tap('calculate');
    // The calculator gets both figures or none: a quantity without a price opens it with
    // undefined.
    this.calculator?.open(quantity && customerPrice ? { quantity, customerPrice } : undefined);
  }

  /** @param known The codes by which the bank has refused it before: he wants it all the same. */
  protected goToReview(order: BondOrderRecord, change: OrderChange, known: readonly string[] = []): void {
    // Reached from the button, from a solved refusal and from a customer who insists. Only the
    // last brings codes in known; the others start with an empty list.
    const { amounts, goodTillDate, nightOrderFlag, specialTransactionTypes } = change.terms;
    const { quantity, customerPrice } = amounts;
    this.tags.tap('reviewChange');
    // Set before the early return below, so the form learns of the attempt even if nothing can be
    // sent yet.
    this.isTried = true;
    this.why = undefined;
    // The button's disabled state doesn't cover the calls from order-refusal and order-warnings,
    // so a running request and missing figures are checked here as well.
    if (this.isAsking || !quantity || !customerPrice) return;
    this.isAsking = true;
    // Only what the customer has settled goes out: an unchosen day is sent as an empty string, an
    // unknown night flag as false, and an empty list of special transactions is left out
    // altogether.
    const reviewed = this.orders.bondsModifyPreprocess({
      known,
      orderReferenceId: order.orderReferenceId,
      newNominalAmount: quantity,
      newCustomerPrice: customerPrice,
      goodTillDate: this.isDayChosen(order, change) ? goodTillDate : '',
      nightOrderFlag: nightOrderFlag === true,
      ...(specialTransactionTypes.length > 0 && { specialTransactionTypes }),
    });
    // Both requests run side by side, and the review comes through only when both have answered.
    // couponFor turns its own failure into undefined, so only a failed review ends in the error
    // branch.
    forkJoin([reviewed, this.couponFor(order, change.side, { quantity, customerPrice })])
      .pipe(
        map(([review, estimatedAnnualCouponAmount]) => ({ ...review, estimatedAnnualCouponAmount })),
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (review) => {
          // Stored before the warnings begin, so showReview finds it whenever they report that
          // they are passed.
          this.reviewed = review;
          this.warnings?.begin(review);
        },
        error: (why: unknown) => {
          // hear comes first, so the order on the road is marked as ended if the failure says so,
          // whoever shows the message afterwards.
          hear(why);
          if (!this.warnings?.warn(why)) this.why = why;
        },
      });
  }

  /**
   * A day that isn't on offer can only be the one until which the order waits already. One for a day of dealing may be
   * for the next: without a day of the customer's choice, it stays so.
   */
  private isDayChosen({ goodTillDate: told }: BondOrderRecord, { before, terms }: OrderChange): boolean {
    const { goodTillDate } = terms;
    // Example: the bank has told no day for a DAY order, so the form begins with today, say
    // 2026-03-05. Left alone, it gives false and no day is sent. If he picks 2026-03-12 and that
    // is on offer, the next line gives true.
    if (!told && goodTillDate === before.goodTillDate) return false;
    // The comparison with true also covers days that haven't loaded, where includes gives
    // undefined.
    return this.days.value?.includes(goodTillDate) === true;
  }

  /** What the buyer will get in a year. That is for the calculator to say: the review does without it, too. */
  private couponFor(
    order: BondOrderRecord,
    side: BondSide,
    wish: Calculated,
  ): Observable<Decimal | undefined> {
    // Sellers and zero-coupon bonds have no yearly coupon to show, so no request is made.
    // of(undefined) still emits, which forkJoin needs to deliver the review.
    if (side === 'SELL' || order.securitySubtype === 'ZERO_COUPON') return of(undefined);
    return this.orders.viewBondsCalculator(order, { orderTransactionType: side, ...wish }).pipe(
      map((reply) => reply.estimatedAnnualCouponAmount),
      catchError(() => of(undefined)),
    );
  }

  protected showReview(change: OrderChange): void {
    // Must come before the navigation: the guard of the review step looks for reviewed on the road
    // and would send him back here without it.
    change.reviewed = this.reviewed;
    this.animation.routingService('forward', '', reviewStepOf(change));
  }

  protected goBack(): void {
    this.tags.tap('leaveChange');
    this.animation.routingService('backward', '', '');
  }
}
