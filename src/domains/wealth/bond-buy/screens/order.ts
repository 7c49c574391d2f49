/*
 * Gathers a purchase order in the state object of bondPurchaseRoad, which the review and result
 * screens read as well, so the template writes each choice straight into it. The form loads first
 * and may send a customer without an account elsewhere. From then on goToReview asks the bank,
 * holds its answer back in this screen and hands it to the warnings. Only when these report that
 * they have passed does showReview put the answer into the shared order and move on. A refusal
 * that the warnings do not take ends up in the refusal box instead.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, finalize } from 'rxjs';
import { getDateString } from '#base/dates';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { BondAmountFields } from '../../shared/bond-amounts';
import { BondDuration } from '../../shared/bond-duration';
import { isLarge, isPossible, priceTimeOf } from '../../shared/bond-limits';
import { showPrice } from '../../shared/bond-prices';
import type { ReviewedBondOrder } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { SpecialTransactions } from '../../shared/special-transactions';
import { BondPurchases, type OrderForm } from '../bond-purchases';
import { OrderRefusal } from '../parts/order-refusal';
import { OrderWarnings } from '../parts/order-warnings';
import { addressOf, bondPurchaseRoad, steps } from '../road';
import { orderTags } from '../tags';
import { loadTexts } from '../texts';

/** How much of a bond the customer buys, at what price, until when, and from where he pays. */
@Component({
  selector: 'bond-order',
  imports: [
    AsyncPipe,
    BondAmountFields,
    BondDuration,
    controls,
    OrderRefusal,
    OrderWarnings,
    SpecialTransactions,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Buy" (back)="goBack()" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (order.bond && form.value; as form) {
            @let bond = order.bond;
            @if (order.isAccountNew) {
              <notice-box [text]="fillIn(texts.Txt_AccountOpened, { account: accountIn(form.accounts) })" />
            }
            <div class="card">
              <div list-row>
                {{ bond.securityName }}
                <small>{{ bond.issuerName }}</small>
              </div>
              <div list-row>
                <small>{{ fillIn(texts.Lbl_AskPrice, { time: time }) }}</small>
                {{ showPrice(bond.securityCurrencyCode, bond.askPrice, utils) }}
                <button end type="button" class="link" [disabled]="isRefreshing" (click)="refreshDate()">
                  {{ texts.Btn_Refresh }}
                </button>
              </div>
            </div>
            <notice-box kind="bad" [text]="hasNoPrice ? texts.Err_Refresh : ''" />
            <bond-amounts
              side="BUY"
              [bond]="bond"
              [value]="order.amounts"
              [isTried]="isTried"
              (valueChange)="order.amounts = $event"
            />
            <bond-duration
              side="BUY"
              [offered]="form.days"
              [day]="order.goodTillDate"
              [isNightOrder]="order.nightOrderFlag"
              (dayChange)="order.goodTillDate = $event; tags.choose('Good Till Date')"
              (isNightOrderChange)="order.nightOrderFlag = $event; tags.choose('Night Order')"
            />
            @if (form.payers.length) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_From"
                  [options]="form.payers"
                  [chosen]="chosenIn(form.payers, order.settlementAccount)"
                  (chosenChange)="order.settlementAccount = $event; tags.choose('Settlement Account')"
                />
                <choice-row
                  [label]="texts.Lbl_Into"
                  [options]="form.accounts"
                  [chosen]="chosenIn(form.accounts, order.account)"
                  (chosenChange)="order.account = $event; tags.choose('Investment Account')"
                />
              </div>
            } @else {
              <notice-box kind="warn" [text]="texts.Txt_NoPayer" />
            }
            <special-transactions
              [chosen]="order.specialTransactionTypes"
              (chosenChange)="order.specialTransactionTypes = $event; tags.choose('Special Transaction')"
            />
          } @else {
            <loading-state [of]="form" [failure]="texts.Err_Load" />
          }
        </main>
        @if (order.bond && form.value) {
          <div class="page-actions">
            <order-refusal [of]="why" [relationshipId]="order.relationshipId" (solved)="goToReview()" />
            <zorv-button
              [text]="texts.Txt_eBondsInpBuySell_ReviewOrder"
              [disabled]="
                !order.account ||
                !order.settlementAccount ||
                isLarge(order.bond, 'BUY', order.amounts.quantity)
              "
              [spinnerBtn]="isAsking"
              (onTapEmitter)="tags.tap('reviewOrder'); goToReview()"
            />
          </div>
        }
        <order-warnings
          side="BUY"
          [relationshipId]="order.relationshipId"
          (passed)="showReview()"
          (insisted)="goToReview($event)"
        />
      </zorv-page>
    }
  `,
})
export class BondBuyInputScreen {
  private readonly animation = inject(AnimationService);
  private readonly destroyed = inject(DestroyRef);
  private readonly purchases = inject(BondPurchases);
  private readonly rules = inject(BondRules);
  private readonly wayBack = inject(WayBack);
  protected readonly tags = orderTags();
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ebondsInputBuyContent');
  protected readonly fillIn = fillIn;
  protected readonly isLarge = isLarge;
  protected readonly showPrice = showPrice;
  /**
   * Not a copy: what the template assigns here is at once what the later screens see, and it is
   * still there if he comes back.
   */
  protected readonly order = bondPurchaseRoad.state;
  /**
   * Turns true at the first attempt to go on and stays so, which tells the amount fields that he
   * has tried.
   */
  protected isTried = false;
  /**
   * While it is true the page body is inert and goToReview turns back, so neither the order nor
   * the request can change under way.
   */
  protected isAsking = false;
  protected isRefreshing = false;
  protected hasNoPrice = false;
  protected why?: unknown;
  /**
   * A form that hasAccount turns down is filtered out, so it never becomes the value of the
   * loading and the template shows no fields while the way leads elsewhere.
   */
  protected readonly form = new Loading(() =>
    this.purchases.form().pipe(filter((form) => this.hasAccount(form))),
  );

  /**
   * The warnings stand inside the block that waits for the texts, so there are none until these
   * have come. That is why each call to them is optional.
   */
  @ViewChild(OrderWarnings) private readonly warnings?: OrderWarnings;

  /** Kept from the review until he has heard all warnings: he may close one and change the order. */
  private reviewed?: ReviewedBondOrder;

  constructor() {
    // The way forward leads to no review of what he is about to change.
    this.order.reviewed = undefined;
    this.tags.open('order');
  }

  /**
   * Who has none opens one first, or hears that his new one shows later. The way back from there leads to where he has
   * found the bond.
   */
  private hasAccount({ accounts }: OrderForm): boolean {
    // An empty list only diverts him where the rules let accounts be opened. Elsewhere the form
    // passes with no accounts to choose from.
    if (accounts.length > 0 || !this.rules.opensAccounts) return true;
    // With an empty list, isAccountNew tells the two cases apart: if he has just opened an account
    // he is led to its result, not asked to open a second one.
    this.wayBack.replace(addressOf(this.order.isAccountNew ? steps.accountResult : steps.openAccount));
    return false;
  }

  /** Of the price. */
  protected get time(): string {
    // The empty record stands in while the order has no bond, so that the getter can be read at
    // any time.
    return getDateString(priceTimeOf(this.order.bond ?? {}, 'BUY'), 'HH:mm');
  }

  /**
   * Finds the row by its id and not by identity, because the order may hold an account object from
   * an earlier load while the rows are from the latest one. With nothing chosen, no row matches.
   * The type parameter hands the row back in its full type, which lets accountIn read the label.
   */
  protected chosenIn<Row extends { readonly accountId: string }>(
    rows: readonly Row[],
    chosen?: { readonly accountId: string },
  ): Row | undefined {
    return rows.find(({ accountId }) => accountId === chosen?.accountId);
  }

  protected accountIn(accounts: readonly { readonly accountId: string; readonly label: string }[]): string {
    // The label comes from the loaded rows, so an account that is not among them gets an empty
    // one.
    return this.chosenIn(accounts, this.order.account)?.label ?? '';
  }

  /** What he has typed stays. */
  protected refreshDate(): void {
    this.tags.tap('refresh');
    this.isRefreshing = true;
    // Cleared before asking, so that the notice of an earlier failure does not stay beside a new
    // attempt.
    this.hasNoPrice = false;
    // The finalizer runs after success, failure and leaving alike, so the button never stays
    // disabled. Ending with the screen also keeps a late price from changing the order behind a
    // later screen.
    this.purchases
      .bond()
      .pipe(
        finalize(() => (this.isRefreshing = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (bond) => (this.order.bond = bond),
        // The bond and its old price stay on show beside the notice, and he can go on with them.
        error: () => (this.hasNoPrice = true),
      });
  }

  /** @param known The codes by which the bank has refused it before: he wants it all the same. */
  protected goToReview(known: readonly string[] = []): void {
    // Three ways lead here: the button, a refusal that has been solved, and a warning he insists
    // against. Only the last brings codes; the others ask with an empty list.
    const { bond, amounts } = this.order;
    // Set ahead of the check below, so that an attempt stopped by impossible amounts still reaches
    // the amount fields.
    this.isTried = true;
    this.why = undefined;
    // The bank is asked only for a bond with amounts that are possible for a purchase, and only
    // once at a time.
    if (this.isAsking || !bond || !isPossible(bond, 'BUY', amounts)) return;
    this.isAsking = true;
    this.purchases
      .review(known)
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (reviewed) => {
          // Kept before the warnings begin, since they may pass at once and showReview then reads
          // it. An empty answer begins no warnings, so he stays here.
          this.reviewed = reviewed;
          if (reviewed) this.warnings?.begin(reviewed);
        },
        error: (why: unknown) => {
          // A true answer means that the warnings show this failure themselves. The refusal box
          // then stays empty, and he goes on by insisting, which calls goToReview again with the
          // codes.
          if (this.warnings?.warn(why)) return;
          this.why = why;
          this.form.lookAgain();
        },
      });
  }

  /** What he has agreed to before was another order. */
  protected showReview(): void {
    // The three belong together: a new review with an old tick would count as agreed to. With both
    // ticks gone, the review screen keeps its confirm button disabled until he has ticked anew.
    Object.assign(this.order, { reviewed: this.reviewed, hasAgreed: false, knowsSpecial: false });
    this.animation.routingService('forward', '', addressOf(steps.review));
  }

  /**
   * Leaves the shared order as it is; nothing typed here is cleared on the way out.
   */
  protected goBack(): void {
    this.tags.tap('cancel');
    this.animation.routingService('backward', '', '');
  }
}
