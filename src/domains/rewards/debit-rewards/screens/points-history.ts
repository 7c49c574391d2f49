/*
 * Shows a card's points in two lists, the earned and the used, behind a toggle. The history is
 * requested while the market's own wordings load, and once both are in they become one value that
 * holds the lists and the two functions that word their rows. The template draws from that value,
 * and the toggle only sets which list is drawn. A list missing from the answer is shown as a
 * failure to load, an empty one as having no entries.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin, map, of, take } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import type { ToggleButton } from '#core/controls/button-toggle';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { DebitRewardsApiService, type Earning, type Redemption } from '../debit-rewards';
import { debitRewardsRoad } from '../road';
import { loadTexts } from '../texts';

/**
 * Narrows the id to the two values the template works with. Whatever is not 'earned' falls to the
 * list of redemptions, so a third tab would need a branch of its own there.
 */
interface Tab extends ToggleButton {
  readonly id: 'earned' | 'used';
}

/** What has earned the points of a card, and what they have been given for. */
@Component({
  selector: 'points-history',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_History" />
        <main class="page-body">
          <zorv-button-toggle
            [attr.aria-label]="texts.Lbl_History"
            [buttonList]="(tabs$ | async) ?? []"
            (selectedOptionBtn)="tab = $event.id"
          />
          @if (history.value; as history) {
            <div class="card">
              @if (tab === 'earned') {
                @for (earning of history.earnings; track earning) {
                  <div list-row>
                    <small>{{ showDay(earning.transactionDate, 'DD.MM.YYYY') }}</small>
                    <span [markup]="history.describe(earning) | safeMarkup"></span>
                    <span end>
                      {{ utils.formatAmount(earning.earnedPoints, 0) }}
                      {{ texts.Txt_DebitRewardsEarn_Points }}
                    </span>
                  </div>
                } @empty {
                  <p class="empty-list">{{ history.earnings ? texts.Txt_NoEarnings : texts.Err_Load }}</p>
                }
              } @else {
                @for (redemption of history.redemptions; track redemption) {
                  <div list-row>
                    <small>{{ showDay(redemption.transactionDate, 'DD.MM.YYYY') }}</small>
                    {{ history.nameOf(redemption) }}
                    <span end>
                      {{ utils.formatAmount(redemption.redeemedPoints, 0) }}
                      {{ texts.Txt_DebitRewardsEarn_Points }}
                    </span>
                  </div>
                } @empty {
                  <p class="empty-list">
                    {{ history.redemptions ? texts.Txt_NoRedemptions : texts.Err_Load }}
                  </p>
                }
              }
            </div>
          } @else {
            <loading-state [of]="history" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class PointsHistory {
  private readonly api = inject(DebitRewardsApiService);
  /** The route's guard has seen to it that there is one. */
  private readonly card = debitRewardsRoad.state.card!;
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('DebitRewards');
  protected readonly showDay = showDay;
  /**
   * Has to agree with the tab marked as selected in tabs$, or the toggle and the list would differ
   * when the page opens.
   */
  protected tab: Tab['id'] = 'earned';
  protected readonly tabs$ = this.texts$.pipe(
    map((texts): readonly Tab[] => [
      { id: 'earned', label: texts.Lbl_Earned, selected: true },
      { id: 'used', label: texts.Lbl_Used },
    ]),
  );

  /** Where the market has none, the bank's words will do. */
  private readonly ownWords$ = inject(AppStore).getGlobalConfig().functionsEligible.debitRewards
    ?.rwdJSONContentSupported
    ? forkJoin([loadTexts('RwdEarning').pipe(take(1)), loadTexts('RwdItemName').pipe(take(1))])
    : of([]);

  /**
   * forkJoin gives its value only when both sides have completed, which is why the wordings are
   * cut off with take(1). If either side fails, the whole fails. Where the market has no wordings,
   * the empty array leaves earned and items undefined, and both functions below fall back on the
   * bank's words.
   */
  protected readonly history = new Loading(() =>
    forkJoin([this.api.apiPointsHistory(this.card.cardId), this.ownWords$]).pipe(
      map(([history, [earned, items]]) => ({
        ...history,
        // A multiplier of 3 picks Txt_Bonus, one of 1 picks Txt_Purchase. A missing one becomes
        // NaN, which is not above 1, so it counts as a plain purchase.
        describe: ({ transactionDescription: shop, bonusMultiplier: times }: Earning) =>
          earned ? fillIn(Number(times) > 1 ? earned.Txt_Bonus : earned.Txt_Purchase, { shop, times }) : shop,
        // The codes come with the data and needn't be among the known texts, hence the looser type
        // and the fallback to itemName.
        nameOf: ({ itemCode, itemName }: Redemption) =>
          (items as Readonly<Record<string, string>> | undefined)?.[itemCode] ?? itemName,
      })),
    ),
  );
}
