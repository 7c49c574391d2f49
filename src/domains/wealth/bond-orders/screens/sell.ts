/*
 * Lets the customer pick a holding, enter the terms of its sale and choose the account for the
 * money, then has the bank check the order. Holdings, accounts and days are loaded together, and a
 * holding is settled on before the accounts are sorted for it. Choices go straight into the shared
 * sale of bondSaleRoad, where the review screen finds them. The answer to reviewOrder goes through
 * the warnings part, which either leads on to showReview or has the order sent again with the
 * warnings already known.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import Big from 'big.js';
import { finalize, forkJoin, map, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { foremost, proposed } from '#base/told';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { accountBy } from '#core/stores/customer-profile';
import { OrderRefusal, OrderWarnings, preferring } from '../../bond-buy/public';
import { accountRow, type Payer } from '../../shared/account-row';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import { isLarge, isPossible } from '../../shared/bond-limits';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import { showNominal } from '../../shared/bond-prices';
import type { BondHolding, BondRecord, ReviewedBondOrder } from '../../shared/bond-records';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { ownFirst } from '../../shared/relationships';
import { OrderForm } from '../parts/order-form';
import { PriceNow } from '../parts/price-now';
import { bondSaleRoad, steps } from '../road';
import { orderTags } from '../tags';
import { loadTexts } from '../texts';

/**
 * Carries the holding along with its label, so that the template can pass the chosen row's holding
 * straight to chooseBond.
 */
interface Row extends SelectorRow {
  readonly holding: BondHolding;
}

/** What the customer sells of his bonds, at what price and until when, and where the money goes. */
@Component({
  selector: 'bond-sell-input',
  imports: [AsyncPipe, controls, OrderForm, OrderRefusal, OrderWarnings, PriceNow],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Sell" (back)="wayBack.leave()" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (form.value; as form) {
            @if (sale.holding; as holding) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Bond"
                  [options]="form.rows"
                  [chosen]="chosenIn(form.rows)"
                  (chosenChange)="chooseBond($event.holding, form.accounts)"
                />
                <zorv-label-value
                  [labelValue]="texts.Txt_eBondsInpBuySell_Available"
                  [contentValue]="whole(holding, holding.sellable)"
                />
                <price-now
                  side="SELL"
                  [bond]="holding.bondsDetails"
                  (pressed)="tags.tap('refreshSale')"
                  (bondChange)="renew($event)"
                />
              </div>
              @if (isOrdered(holding)) {
                <notice-box [text]="texts.Txt_Ordered" />
                <zorv-button quiet [text]="texts.Btn_Orders" (onTapEmitter)="showOrders(holding)" />
              } @else {
                <order-form
                  side="SELL"
                  [bond]="holding.bondsDetails"
                  [terms]="sale.terms"
                  [whole]="holding.sellable"
                  [days]="form.days"
                  [isTried]="isTried"
                  (entered)="tags.enter('Sell', $event)"
                />
                @if (form.accounts.length) {
                  <div class="card">
                    <choice-row
                      [label]="texts.Lbl_CreditTo"
                      [options]="form.accounts"
                      [chosen]="creditedIn(form.accounts)"
                      (chosenChange)="creditTo($event)"
                    />
                  </div>
                } @else {
                  <notice-box kind="warn" [text]="texts.Txt_NoAccount" />
                }
              }
            } @else if (form.rows.length) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Bond"
                  [options]="form.rows"
                  [prompt]="texts.Txt_Choose"
                  (chosenChange)="chooseBond($event.holding, form.accounts)"
                />
              </div>
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="form" [failure]="texts.Err_Load" />
          }
        </main>
        @if (form.value && sale.holding; as holding) {
          @if (!isOrdered(holding)) {
            <div class="page-actions">
              <notice-box
                kind="bad"
                [text]="
                  isTooMuch(holding)
                    ? fillIn(texts.Err_TooMuch, { amount: whole(holding, holding.sellable) })
                    : ''
                "
              />
              <order-refusal [of]="why" />
              <zorv-button
                [text]="texts.Txt_eBondsInpBuySell_SellReviewOrder"
                [disabled]="
                  !sale.settlementAccount ||
                  isLarge(holding.bondsDetails, 'SELL', sale.terms.amounts.quantity)
                "
                [spinnerBtn]="isAsking"
                (onTapEmitter)="reviewOrder(holding)"
              />
            </div>
          }
        }
        <order-warnings side="SELL" (passed)="showReview()" (insisted)="resend($event)" />
      </zorv-page>
    }
  `,
})
export class BondSellInputScreen {
  private readonly animation = inject(AnimationService);
  private readonly investors = inject(BondInvestorsApi);
  private readonly orders = inject(BondOrdersApi);
  private readonly destroyed = inject(DestroyRef);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly investor = inject(ChosenInvestor);
  /** Of the bond that he has come to sell. */
  private readonly securityCode = inject(ActivatedRoute).snapshot.queryParamMap.get('securityCode');
  protected readonly tags = orderTags();
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsBuySell_100');
  protected readonly fillIn = fillIn;
  protected readonly isLarge = isLarge;
  protected readonly sale = bondSaleRoad.state;
  /**
   * Set by the first press on the review button and handed to the order form; choosing another
   * bond resets it.
   */
  protected isTried = false;
  /**
   * True while the bank checks the order. It makes the form inert, spins the button and stops
   * reviewOrder from sending a second time.
   */
  protected isAsking = false;
  protected why?: unknown;

  /**
   * forkJoin emits once, when all three calls have completed, and fails if one of them fails. The
   * tap has to stand before the map: propose settles the holding, and sorted then orders the
   * accounts by that holding's owners and currency.
   */
  protected readonly form = new Loading(() =>
    forkJoin([
      this.investors.getHoldings(),
      this.investors.getSettlementAccounts(),
      this.orders.getDaysToWait(this.sale.terms.goodTillDate),
    ]).pipe(
      tap(([holdings, , days]) => {
        this.propose(holdings);
        const { terms } = this.sale;
        // A kept date that is no longer offered gives way to the last one in the list: with days
        // A, B and C, a kept D becomes C. An empty list leaves an empty string.
        if (!days.includes(terms.goodTillDate)) terms.goodTillDate = days.at(-1) ?? '';
      }),
      map(([holdings, payees, days]) => {
        const accounts = this.sorted(payees.map((account) => accountRow(account, this.utils)));
        // The test compares objects. creditedIn looks up the kept account by its id among the new
        // rows, so just the row it finds passes; with nothing kept, none does.
        this.sale.settlementAccount = proposed(accounts, (one) => one === this.creditedIn(accounts));
        const rows: Row[] = holdings.map((holding) => ({
          label: holding.bondsDetails.securityName,
          note: accountLabel(holding.account),
          holding,
        }));
        return { rows, accounts, days };
      }),
    ),
  );

  /**
   * The warnings part stands inside the block that waits for the texts, so it is undefined until
   * they have come. That is why it is called with a question mark.
   */
  @ViewChild(OrderWarnings) private readonly warnings?: OrderWarnings;

  /** Kept from the review until he has heard all warnings: nothing can change in between. */
  private reviewed?: ReviewedBondOrder;

  constructor() {
    // The way forward leads to no review of what he is about to change.
    this.sale.reviewed = undefined;
    this.tags.open('sell');
  }

  /**
   * Goes by security and account instead of by object, because renew puts a copy of the holding
   * into the sale while the rows keep the earlier one.
   */
  protected chosenIn(rows: readonly Row[]): Row | undefined {
    return rows.find(({ holding }) => isSame(holding, this.sale.holding));
  }

  /**
   * Returns the caller's own kind of row, or undefined if no account is kept or the kept one is
   * not in the list.
   */
  protected creditedIn<Account extends { readonly accountId: string }>(
    accounts: readonly Account[],
  ): Account | undefined {
    return accounts.find(({ accountId }) => accountId === this.sale.settlementAccount?.accountId);
  }

  /** It may have another currency, or other owners, and so another account for the money. */
  protected chooseBond(holding: BondHolding, accounts: readonly Payer[]): void {
    // Must come before choose, which replaces the holding it compares with. If the owners are the
    // same, an account that the customer picked himself stays, even if the new bond has another
    // currency.
    if (this.ownersOf(holding) !== this.ownersOf(this.sale.holding)) this.sale.hasChosenAccount = false;
    // Must come before the accounts are sorted, since sorted reads the holding from the sale.
    this.choose(holding);
    if (!this.sale.hasChosenAccount) this.sale.settlementAccount = foremost(this.sorted(accounts));
  }

  protected creditTo(settlementAccount: Payer): void {
    this.tags.enter('Sell', 'Settlement Account');
    // The flag marks the account as the customer's own choice, so that chooseBond leaves it alone
    // for another bond of the same owners.
    Object.assign(this.sale, { settlementAccount, hasChosenAccount: true });
  }

  /** Those of the bond's owners stand on top, and of these the ones in its currency, or else in the market's own. */
  private sorted<Account extends Payer>(accounts: readonly Account[]): readonly Account[] {
    const { holding } = this.sale;
    const currencies = [holding?.bondsDetails.securityCurrencyCode, this.utils.getLocalCurrency()];
    // Runs before ownFirst so that ownership has the last word. The other way round, an account in
    // the right currency but of another owner could come out on top.
    const sorted = preferring(accounts, currencies);
    return ownFirst(sorted, this.store.getCustomerProfile(), this.ownersOf(holding));
  }

  /**
   * Undefined without a holding, or if its account is not found in the profile. Two holdings that
   * both give undefined count as having the same owners in chooseBond.
   */
  private ownersOf(holding?: BondHolding): string | undefined {
    return accountBy(this.store.getCustomerProfile(), holding?.account.accountId)?.cloakedRelNo;
  }

  /** Another bond has another price. */
  private choose(holding: BondHolding): void {
    const { bidPrice: customerPrice } = holding.bondsDetails;
    this.sale.holding = holding;
    // Replaces the amounts as a whole, so a quantity typed for the previous bond goes too, and the
    // price starts at the new bond's bid price. The other terms, such as goodTillDate, stay.
    this.sale.terms.amounts = { customerPrice };
    this.isTried = false;
    this.why = undefined;
  }

  /** What he has typed stays. He may have chosen another bond in the meantime. */
  protected renew(bondsDetails: BondRecord): void {
    // Only the bond's details change, in a copy of the holding; the terms and the sellable amount
    // are left as they are. Details that arrive for another security code are dropped.
    const { holding } = this.sale;
    if (holding?.bondsDetails.securityCode === bondsDetails.securityCode)
      this.sale.holding = { ...holding, bondsDetails };
  }

  protected whole({ bondsDetails }: BondHolding, amount: Decimal): string | undefined {
    return showNominal(bondsDetails.securityCurrencyCode, amount, this.utils);
  }

  /** All of it waits to be sold already. */
  protected isOrdered({ sellable }: BondHolding): boolean {
    // Compared as a number, so that "0" and "0.00" both mean that nothing is left. The template
    // then shows a notice and the way to the orders in place of the form.
    return new Big(sellable).eq(0);
  }

  protected showOrders({ account }: BondHolding): void {
    this.wayBack.leadOn(`${steps.orders}?accountId=${account.accountId}`);
  }

  protected isTooMuch({ sellable }: BondHolding): boolean {
    const { quantity } = this.sale.terms.amounts;
    // Selling exactly what is there is allowed: of 1000 sellable, 1000 passes and 1001 is too
    // much. While no quantity is set the answer is false, so no message shows too early.
    return quantity !== undefined && new Big(quantity).gt(sellable);
  }

  /** He wants what the bank has refused. */
  protected resend(known: readonly string[]): void {
    // Takes the same way as the first try, with all its checks, and differs only in the warnings
    // that it passes as known.
    if (this.sale.holding) this.reviewOrder(this.sale.holding, known);
  }

  protected reviewOrder(holding: BondHolding, known: readonly string[] = []): void {
    const { terms, settlementAccount } = this.sale;
    const { quantity, customerPrice } = terms.amounts;
    const { account, bondsDetails: bond } = holding;
    this.tags.tap('reviewSale');
    // Set before the checks below, so that a press with something still missing also counts as a
    // try for the form.
    this.isTried = true;
    this.why = undefined;
    // The first condition keeps a second press from sending the order twice while an answer is
    // pending. The others make sure that the request has an account, a quantity and a price.
    if (this.isAsking || !settlementAccount || !quantity || !customerPrice) return;
    // isTooMuch is also what puts Err_TooMuch on the screen, so an order is not sent while that
    // message applies.
    if (!isPossible(bond, 'SELL', terms.amounts, holding.sellable) || this.isTooMuch(holding)) return;
    this.isAsking = true;
    // finalize runs on success, on failure and when the screen is destroyed, so isAsking cannot
    // stay true. In the request, a nightOrderFlag that is not set goes out as false.
    this.orders
      .preprocess({
        known,
        securityCode: bond.securityCode,
        orderTransactionType: 'SELL',
        quantity,
        customerPrice,
        goodTillDate: terms.goodTillDate,
        nightOrderFlag: terms.nightOrderFlag === true,
        specialTransactionTypes: terms.specialTransactionTypes,
        accountId: account.accountId,
        settlementAccountId: settlementAccount.accountId,
      })
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (reviewed) => {
          // Stored before begin is called, so that showReview finds it even if the warnings part
          // lets the order pass at once.
          this.reviewed = reviewed;
          this.warnings?.begin(reviewed);
        },
        error: (why: unknown) => {
          // A failure that the warnings part takes on is not shown as a refusal as well. The
          // reason is set before the form loads again, because propose reads it to decide whether
          // it may choose a bond by itself.
          if (!this.warnings?.warn(why)) this.why = why;
          // He has sold some of it elsewhere: the form says how much is left.
          if (why instanceof CallFailure && why.customCode === 'NOT_HELD') this.form.again();
        },
      });
  }

  protected showReview(): void {
    const { account, bondsDetails } = this.sale.holding ?? {};
    const queryParams = { securityCode: bondsDetails?.securityCode, accountId: account?.accountId };
    // Set before the navigation, since the review screen draws nothing without it. Until this
    // point the sale has no reviewed order, as the constructor clears it.
    this.sale.reviewed = this.reviewed;
    this.animation.routingService('forward', '', steps.reviewSale, { queryParams });
  }

  /** What he has chosen before, or has come for. Only who has come for none finds the first that he can sell. */
  private propose(all: readonly BondHolding[]): void {
    // Finds the kept holding in the new list, so that its sellable amount is up to date. It is
    // then assigned without choose, which would discard the quantity and price already entered.
    const known = all.find((one) => isSame(one, this.sale.holding));
    const named = all.filter(
      ({ bondsDetails }) => !this.securityCode || bondsDetails.securityCode === this.securityCode,
    );
    const theirs = this.investor.theirsAmong(named, ({ account }) => account);
    // If a code was asked for but theirsAmong leaves none of its holdings, all holdings with that
    // code are considered. Without a code there is no such fallback, and the customer may have to
    // choose from the rows.
    const possible = this.securityCode && theirs.length === 0 ? named : theirs;
    const first = proposed(possible, (one) => !this.isOrdered(one));
    if (known) this.sale.holding = known;
    // Where the refused one is gone, he chooses another himself.
    else if (first && !this.why) this.choose(first);
    else this.sale.holding = undefined;
  }
}

/**
 * The same security can lie in more than one account, so both must agree. Without another holding
 * the first comparison already fails, and other.account is not read.
 */
const isSame = ({ bondsDetails, account }: BondHolding, other?: BondHolding): boolean =>
  bondsDetails.securityCode === other?.bondsDetails.securityCode &&
  account.accountId === other.account.accountId;
