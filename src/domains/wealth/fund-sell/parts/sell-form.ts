import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, map, switchMap, takeWhile, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { joined } from '#base/text';
import { foremost } from '#base/told';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import { type FundHolding, FundSellOrderService, mayBe } from '../../shared/fund-sales';
import {
  changeSale,
  chooseHolding,
  fundSaleRoad,
  isSame,
  offerAccounts,
  proposeHolding,
  steps,
} from '../road';
import { loadTexts, type Texts } from '../texts';
import { worthOf } from '../units';

interface Row {
  readonly label: string;
  readonly note: string;
  readonly holding: FundHolding;
}

/**
 * The page on which a sale begins: what the customer sells, and the button that leads to the review once the bank has
 * said what it brings. In between stands whatever he says of how much it is.
 */
@Component({
  selector: 'sell-form',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="title" [backLabel]="texts.Txt_Aria_Back" (back)="wayBack.leave()" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (holdings.value; as all) {
            @if (all.length) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Fund"
                  [options]="all"
                  [chosen]="chosenIn(all)"
                  [prompt]="sale.namesFund ? texts.Txt_NoneLeft : texts.Txt_ChooseFund"
                  (chosenChange)="choose($event.holding)"
                />
              </div>
              <ng-content />
            } @else {
              <p class="empty-list">{{ none }}</p>
            }
          } @else {
            <loading-state [of]="holdings" [failure]="texts.Err_Load" />
          }
        </main>
        @if (holdings.value?.length) {
          <div class="page-actions">
            <notice-box kind="bad" [text]="error" />
            <zorv-button
              [text]="texts.Txt_Aria_Next"
              [disabled]="!units"
              [spinnerBtn]="isAsking"
              (onTapEmitter)="goNext(texts)"
            />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: ':host { display: contents; }',
})
export class SellForm {
  private readonly animation = inject(AnimationService);
  private readonly destroyed = inject(DestroyRef);
  private readonly investors = inject(FundInvestorsApi);
  private readonly sales = inject(FundSellOrderService);
  private readonly utils = inject(AppUtils);
  private readonly investor = inject(ChosenInvestor);
  protected readonly sale = fundSaleRoad.state;
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('sellForm');
  protected isAsking = false;
  protected error = '';

  @Input({ required: true }) title!: string;
  /** For whoever has nothing to sell. */
  @Input({ required: true }) none!: string;
  /** Without it, funds of all kinds. */
  @Input() assetType?: string;
  /** What he sells. Nothing while it can't be sold. */
  @Input({ required: true }) units: Decimal | undefined;
  /** It is known which fund he sells: at first, and when he chooses another. */
  @Output() readonly proposed = new EventEmitter<void>();
  @Output() readonly chosen = new EventEmitter<void>();
  @Output() readonly pressed = new EventEmitter<void>();

  /** A link can name what is to be sold. */
  protected readonly holdings = loadingByAddress((address) =>
    this.sales.getHoldings().pipe(
      map((held) => held.filter((one) => !this.assetType || mayBe(this.assetType, one))),
      tap((all) => {
        const fundCode = address.get('fundCode');
        // Where nothing is left to sell of the one that he has tapped, he is not to sell another by mistake.
        const meant = all.filter((one) => (fundCode ? one.fundCode === fundCode : this.isOfKind(one)));
        proposeHolding(
          all,
          foremost(this.investor.theirsAmong(meant, ({ mfAccountId: accountId }) => ({ accountId }))),
        );
        this.proposed.emit();
      }),
      map((all) => all.map((holding) => this.rowFor(holding))),
    ),
  );

  /** Of one whose kind nobody knows, only the customer can say that he means it. */
  private isOfKind({ fundAssetTypeCode }: FundHolding): boolean {
    return !this.assetType || fundAssetTypeCode === this.assetType;
  }

  protected chosenIn(rows: readonly Row[]): Row | undefined {
    return rows.find(({ holding }) => isSame(holding, this.sale.fundDetail));
  }

  protected choose(holding: FundHolding): void {
    chooseHolding(holding);
    this.error = '';
    this.chosen.emit();
  }

  /** The bank proposes the account that gets the money, unless he has chosen one. */
  protected goNext(texts: Texts['sellForm']): void {
    const { sale, units: unitsToRedeem } = this;
    const { fundDetail: fund } = sale;
    if (!fund || !unitsToRedeem || this.isAsking) return;
    this.pressed.emit();
    this.error = '';
    this.isAsking = true;
    // Meanwhile, a link can have named another: he is not to sell that at this one's price.
    const isStillSold = () => isSame(fund, sale.fundDetail);
    this.investors
      .getSettlementAccoutsList(fund.mfAccountId, fund.currencyCode)
      .pipe(
        takeWhile(isStillSold),
        switchMap((accounts) => {
          offerAccounts(accounts);
          const { settlementAccount } = sale;
          if (!settlementAccount) return [texts.Err_NoAccount];
          return this.sales.preconfirm(fund, settlementAccount, unitsToRedeem);
        }),
        takeWhile(isStillSold),
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (answer) => {
          if (typeof answer === 'string') return void (this.error = answer);
          changeSale({ unitsToRedeem, preConfirmation: answer });
          this.animation.routingService('forward', '', steps.review);
        },
        error: (why: unknown) => {
          this.error = reasonIn(why, texts) ?? texts.Err_Preconfirm;
          this.holdings.lookAgain();
        },
      });
  }

  private rowFor(holding: FundHolding): Row {
    const worth = worthOf(holding);
    const money = worth && this.utils.formatCurrencyHelper(holding.currencyCode, worth);
    return { label: holding.fundName, note: joined(', ', holding.displayAccountNumber, money), holding };
  }
}
