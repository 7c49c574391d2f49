/*
 * Tells whether the paying accounts still have too little for the order, and offers the ways out.
 * On opening it asks for the price again, and lack weighs that answer, the last refusal, the
 * balances and what topUp noted before he left. Nothing is ordered here: the buttons lead back to
 * the page before, to the amounts or to a transfer.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { isMoreThan } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { FundPurchases } from '../fund-purchases';
import { eachOnce } from '../../shared/fund-accounts';
import { shortHalfOf } from '../../shared/fund-costs';
import { lackOfMoney, lacksMoneyFor } from '../../shared/fund-purchase';
import type { SettlementAccount } from '../../shared/fund-records';
import { amountsStep, fundPurchaseRoad } from '../road';
import { tellLowerAmount, tellLowFunds, tellTopUp } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * The account that is to pay has too little. Nothing was ordered: another can pay, the order becomes smaller, or the
 * customer moves money there and comes back.
 */
@Component({
  selector: 'fund-low-funds',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (pricing.value) {
            <result-message
              [hasFailed]="lack !== undefined"
              [title]="lack ? texts.Hdr_LowFunds : texts.Hdr_Enough"
              [text]="lack ? lackIn(texts) : ''"
            />
          } @else {
            <loading-state [of]="pricing" [failure]="texts.Err_Load" />
          }
        </main>
        @if (pricing.value) {
          <div class="page-actions">
            @if (lack) {
              <zorv-button [text]="texts.Btn_TopUp" (onTapEmitter)="topUp()" />
              @if (order.once.payers.length > 1 || order.monthly.payers.length > 1) {
                <zorv-button quiet [text]="texts.Btn_Other" (onTapEmitter)="goBack()" />
              }
              <zorv-button quiet [text]="texts.Btn_Lower" (onTapEmitter)="lowerAmount()" />
              @if (lack === 'uncertain') {
                <zorv-button quiet [text]="texts.Btn_Order" (onTapEmitter)="goBack()" />
              }
            } @else {
              <zorv-button [text]="texts.Btn_Order" (onTapEmitter)="goBack()" />
            }
          </div>
        }
      </zorv-page>
    }
  `,
})
export class FundLowFunds {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly purchases = inject(FundPurchases);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('lowFunds');
  protected readonly order = fundPurchaseRoad.state;
  /** An order that the account can't pay need not have a price. */
  protected readonly pricing = new Loading(() =>
    this.purchases.price().pipe(
      map(() => ({ isRefused: false })),
      catchError((why: unknown) => {
        // Other failures are thrown on, so that the page shows its loading error and not a lack of
        // money.
        if (!lacksMoneyFor(why)) throw why;
        return of({ isRefused: true });
      }),
    ),
  );

  constructor() {
    if (this.common.isKrqFlow) tellLowFunds(this.analytics, this.order);
  }

  /**
   * "sure": the bank has said so, and there is no more money since, or the balance says it. "uncertain": only the bank can
   * tell whether an account has enough by now, such as one in another currency, or without a balance.
   */
  protected get lack(): 'sure' | 'uncertain' | undefined {
    const { fund, purchase, toppedUp } = this.order;
    const { hasMoreMoney } = this;
    const wasRefused = purchase.refusal?.customCode === lackOfMoney;
    // Without a top-up, after is undefined, so a refusal counts as it stands. After one, the same
    // refusal counts only if the balances are known not to have grown, while a newer refusal
    // counts in any case.
    const isStill = purchase.refusal !== toppedUp?.after || hasMoreMoney === false;
    if (this.pricing.value?.isRefused || (wasRefused && isStill) || shortHalfOf(this.order)) return 'sure';
    const isForeign = this.payers.some(({ currencyCode }) => currencyCode !== fund?.fundCurrencyCode);
    // Say the bank refused for lack of money and he has moved some since. A higher balance in the
    // fund's currency gives undefined, and he can order. An unknown balance, or a payer in another
    // currency, gives "uncertain".
    return wasRefused && (!hasMoreMoney || isForeign) ? 'uncertain' : undefined;
  }

  /** Than before he went to move some there. Nothing where nobody knows. */
  private get hasMoreMoney(): boolean | undefined {
    const moneyIn = (account?: SettlementAccount) => ({
      amount: account?.availableBalance,
      currency: account?.currencyCode,
    });
    const found = this.payers.map((account) => {
      const before = this.order.toppedUp?.payers.find(({ accountId }) => accountId === account.accountId);
      return isMoreThan(moneyIn(account), moneyIn(before));
    });
    // One account with more is enough: true and unknown give true. False and unknown give
    // undefined, and false is left for when no payer has more and all are known.
    return found.includes(true) || (found.includes(undefined) ? undefined : false);
  }

  private get payers(): readonly SettlementAccount[] {
    const { once, monthly } = this.order;
    // A half without a payer adds nothing to the list.
    return eachOnce([once, monthly].flatMap(({ payer }) => payer ?? []));
  }

  protected lackIn({ Txt_LowFunds, Txt_Refused }: Texts['lowFunds']): string {
    const { account, cost } = shortHalfOf(this.order) ?? {};
    // No half is short by its balance, so the lack comes from the bank alone. It names no amount,
    // and the text lists the paying accounts instead.
    if (!account) return fillIn(Txt_Refused, { account: this.payers.map(accountLabel).join(', ') });
    const amount = this.utils.formatCurrencyHelper(account.currencyCode, cost);
    return fillIn(Txt_LowFunds, { account: account.accountName, amount });
  }

  /** The way back from there leads here, where the bank is asked anew. */
  protected topUp(): void {
    tellTopUp(this.analytics, this.order);
    // Noted before he leaves, because lack and hasMoreMoney compare with it once he is back.
    this.order.toppedUp = { after: this.order.purchase.refusal, payers: this.payers };
    this.app.navigateWithDeeplink('LUMORA_TRANSFER');
  }

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }

  protected lowerAmount(): void {
    if (this.common.isKrqFlow) tellLowerAmount(this.analytics, this.order);
    // The fund stays the same, so beginAmounts leaves his amounts in place for him to lower.
    this.animation.returnTo(amountsStep(this.common));
  }
}
