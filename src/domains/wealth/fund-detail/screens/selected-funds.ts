/*
 * Lists the funds recommended for a purchase under way and lets the customer take one. The state
 * of the purchase road is shared with this page: the relationship in it decides which funds are
 * asked for, and the fund taken is written back to it. At first one fund is shown, and the others
 * follow when the customer asks for them. Taking a fund loads its full record, adds it to the
 * order with its accounts and holders, and then moves on to the amounts. A failure on the way ends
 * in a notice, and the customer stays here.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { memberAt } from '#base/member-at';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { isOffline } from '#core/market/error-notices';
import { AnimationService } from '#core/routing/animation-service';
import { amountsStep, fundPurchaseRoad } from '../../fund-buy/public';
import { withAccountsFor, withHolders } from '../../shared/fund-accounts';
import type { FundRow } from '../../shared/fund-records';
import { FundsApi } from '../../shared/funds-api';
import { showReturn } from '../../shared/percent';
import { selectedFundsPage } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** Which fund the bank recommends to these investors, and which others would do. */
@Component({
  selector: 'fund-selected-for-you',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Selected" />
        <main class="page-body">
          @if (funds.value; as all) {
            @for (fund of order.showsAlternatives ? all : all.slice(0, 1); track fund.fundCode) {
              @if ($index < 2) {
                <p>{{ $first ? texts.Txt_Selected : texts.Txt_Alternatives }}</p>
              }
              <section class="card">
                <div>
                  <h2>{{ fund.fundName }}</h2>
                  <small>{{ fund.fundHouseName }}</small>
                </div>
                @if (fund.fundRank; as rank) {
                  <small>{{ fillIn(texts.Txt_Rank, { rank }) }}</small>
                }
                @if (fund.oneYearReturn) {
                  <p>
                    <strong>{{ showReturn(fund.oneYearReturn, utils.format) }}</strong>
                    {{ texts.Txt_LastYear }}
                  </p>
                }
                <zorv-button
                  [text]="texts.Btn_InvestNow"
                  [a11yAria]="texts.Btn_InvestNow + ', ' + fund.fundName"
                  [spinnerBtn]="chosen === fund"
                  (onTapEmitter)="showInvestNowEvent(fund, texts)"
                />
                <button type="button" class="link" (click)="goToFundDetail(fund)">
                  {{ texts.Btn_Information }}<span class="visually-hidden">, {{ fund.fundName }}</span>
                </button>
              </section>
            } @empty {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
            @if (all.length > 1 && !order.showsAlternatives) {
              <button type="button" class="link" (click)="showAlternativesEvent()">
                {{ texts.Link_MACFundInfo_ViewAlternatives }}
              </button>
            }
          } @else {
            <loading-state [of]="funds" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    .card {
      display: grid;
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-l);
    }

    small,
    .card p {
      color: var(--ink-soft);
    }

    strong {
      color: var(--ink);
      font-size: var(--text-l);
    }
  `,
})
export class FundSelectedForYouComponent {
  private readonly fundsApi = inject(FundsApi);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly destroyed = inject(DestroyRef);
  /**
   * This is the road's own state object and not a copy, so the methods below change it in place.
   * Since showsAlternatives lives on it too, that choice doesn't depend on this component staying
   * alive.
   */
  protected readonly order = fundPurchaseRoad.state;
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('selectedFunds');
  protected readonly fillIn = fillIn;
  protected readonly showReturn = showReturn;
  /** Its details are on their way. */
  protected chosen?: FundRow;

  /** The best comes first. */
  protected readonly funds = new Loading(() =>
    this.fundsApi.getFundDetailList(this.order.relationship?.relationshipId ?? ''),
  );

  constructor() {
    this.analytics.openPage(selectedFundsPage('Fund Selected For You'));
  }

  protected showAlternativesEvent(): void {
    // Makes the template list every fund instead of the first alone. It also takes away the link
    // that led here, so the page view below isn't sent again by a second tap.
    this.order.showsAlternatives = true;
    this.analytics.openPage(selectedFundsPage('Other Multi Asset Fund'));
  }

  protected showInvestNowEvent(fund: FundRow, texts: Texts['selectedFunds']): void {
    // One fund at a time: as long as a record is on its way, taps on any of the cards do nothing.
    if (this.chosen) return;
    // The template compares by identity, so the spinner turns on the button of this very row.
    this.chosen = fund;
    // finalize clears the choice on success, on failure and when the page goes away, so no button
    // is left spinning. takeUntilDestroyed drops an answer that comes after the customer has left,
    // which would otherwise still change the order and route him onwards.
    this.fundsApi
      .getFundToBuy(fund.fundCode, fund.isinCode)
      .pipe(
        finalize(() => (this.chosen = undefined)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (record) => {
          const { relationship } = this.order;
          // Without a relationship this stays undefined, and spreading undefined adds nothing, so
          // the order then gets the fund alone.
          const halves = relationship && withHolders(withAccountsFor(relationship, record), this.order);
          // The order is filled before the routing below, so that the fund is already on it when
          // the next step opens.
          Object.assign(this.order, { fund: record, ...halves });
          this.animation.routingService('forward', '', amountsStep(this.common));
        },
        // The texts come from the template, because the class itself holds them as a stream and
        // not as a value.
        error: (why: CallFailure) => this.tellFailure(why, texts),
      });
  }

  /** The market may have words for just this failure, title and text. */
  private tellFailure(
    why: CallFailure,
    { api_service_Err: usual, preprocessErr }: Texts['selectedFunds'],
  ): void {
    // Being offline has nothing to do with the market's codes, so the failure goes to the notice
    // as it is.
    if (isOffline(why)) return this.utils.notifyError(why);
    // Looks up two keys made from status and custom code. A status of 409 with code 12, for
    // example, asks for Err_409_12_Title and Err_409_12_Text.
    const [customTitle, customMessage] = ['Title', 'Text'].map((part) =>
      memberAt(preprocessErr, `Err_${String(why.status)}_${why.customCode}_${part}`),
    );
    // The special words count only as a pair. If either is missing, both title and message fall
    // back to the usual ones, so the two don't get mixed.
    this.utils.notifyError(
      typeof customTitle === 'string' && typeof customMessage === 'string'
        ? { customTitle, customMessage }
        : { customTitle: usual.Txt_API_ErrTitle, customMessage: usual.Txt_API_ErrMsg },
    );
  }

  /**
   * Hands over the two codes and not the row. It leaves the order untouched, so reading about a
   * fund doesn't choose it.
   */
  protected goToFundDetail({ fundCode, isinCode }: FundRow): void {
    this.animation.routingService('forward', '', 'mutual-fund/mac-trade-350', {
      queryParams: { fundCode, isinCode },
    });
  }
}
