/*
 * Shows what the points of one card were redeemed for, grouped by month, the newest first until
 * the customer ticks the other order. A first load looks up the card and the list of cards, and
 * only then asks for redemptions, because the request needs the id of the card that was found;
 * later pages reuse that card. The card id and the chosen order are plain fields that `load` reads
 * when it runs, so a change to either has to be written before `history.again()`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { settings } from '#base/settings';
import { joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import type { CheckBoxInput, CheckBoxResult } from '#core/controls/check-box';
import { controls } from '#core/controls/controls';
import { PagedLoading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { CardBalance } from '../shared/card-balance';
import { earnedWords, redeemedFigures } from '../shared/earned-words';
import {
  byMonth,
  RedemptionHistoryService,
  type RedemptionPage,
  type SortOrder,
} from '../shared/redemptions';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { loadTexts } from './texts';

/**
 * Narrows the value of a check box to an order that the service takes, so a ticked option can be
 * handed on without a cast. `checked` has to stay writable, as `selectSortFilter` changes it in
 * place.
 */
interface SortOption extends CheckBoxInput {
  readonly value: SortOrder;
  readonly labelText: string;
}

/** What the points of a card have been given for, month by month. */
@Component({
  selector: 'redemption-history',
  imports: [AsyncPipe, CardBalance, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_RedemptionHistory" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (card) {
            <card-balance [card]="card" [cards]="cards" (cardChange)="turnTo($event)" />
            @if (history.value?.redemptions?.length !== 0) {
              @let sortArray = (sortArray$ | async) ?? [];
              <zorv-checkbox
                role="group"
                [attr.aria-label]="texts.Lbl_RedemptionHistory_Sort"
                [checkBoxInputs]="sortArray"
                (checkboxResult)="selectSortFilter($event, sortArray)"
              />
            }
          }
          @if (history.value; as page) {
            @for (group of byMonth(page.redemptions); track group.month) {
              <card-section
                [title]="group.month ? showDay(group.month, 'MMMM YYYY') : texts.Hdr_RedemptionHistory"
              >
                @for (one of group.entries; track one) {
                  <div list-row>
                    {{ one.inventoryName }}
                    @if (one.merchanNameAndAmount) {
                      <small>{{ one.merchanNameAndAmount }}</small>
                    }
                    <small>{{
                      joined(
                        ', ',
                        one.transactionDate && showDay(one.transactionDate),
                        one.transactionReferenceId
                      )
                    }}</small>
                    @if (one.transactionRewardPoints !== undefined) {
                      <span end>{{ earned(one.transactionRewardPoints, card?.rewardCategoryCode) }}</span>
                    }
                  </div>
                }
              </card-section>
            } @empty {
              <div class="page-message" role="status">
                <line-icon class="picture" name="offer" />
                @if (card) {
                  <h2>{{ texts.Hdr_RedemptionHistory_None }}</h2>
                  <p>{{ texts.Txt_RedemptionHistory_None }}</p>
                } @else {
                  <h2>{{ texts.Txt_RedemptionHistory_NoCard }}</h2>
                }
              </div>
            }
            @if (page.nextStartIndex) {
              <zorv-button
                class="shows-more"
                [text]="texts.Btn_RedemptionHistory_More"
                [spinnerBtn]="history.isLoadingMore"
                (onTapEmitter)="history.loadMore()"
              />
            }
          } @else {
            <loading-state [of]="history" [failure]="texts.Err_RedemptionHistory_Load" />
          }
          @let number = texts.Err_RedemptionHistory_Desc6 || customerService;
          <call-us
            [text]="texts.Err_RedemptionHistory_Desc5"
            [number]="number"
            [hasCountry]="number.includes('(') && !number.startsWith('+')"
          />
        </main>
      </zorv-page>
    }
  `,
  styles: `
    zorv-checkbox {
      display: flex;
      flex-wrap: wrap;
      column-gap: var(--space-5);
    }
  `,
})
export class RedemptionHistory {
  private readonly rewardCards = inject(RewardCards);
  private readonly service = inject(RedemptionHistoryService);
  private readonly analytics = inject(AnalyticsEngine);
  /**
   * Read once, when the component is made, and null where the address names no card. `turnTo`
   * replaces it later.
   */
  private cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  private readonly countryCode = inject(CommonService).countryCode;
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts();
  protected readonly earned = earnedWords(redeemedFigures());
  /**
   * Held as a field, like the helpers around it, because a template reaches only the members of
   * its component.
   */
  protected readonly showDay = showDay;
  protected readonly joined = joined;
  /**
   * Used where the text for the number is empty. The template sets `hasCountry` for a number with
   * a bracket that does not begin with a plus: '(1) 23' has it, '+1 (23)' has not.
   */
  protected readonly customerService = settings.links.customerService;
  protected readonly byMonth = byMonth;
  /**
   * 'DESC' is ticked from the start because `selectedSortFilter` begins with the same value.
   * Changing one of them alone would tick an order that was not asked for.
   */
  protected readonly sortArray$ = this.texts$.pipe(
    map((texts): readonly SortOption[] => [
      { value: 'DESC', labelText: texts.Lbl_RedemptionHistory_NewtoOld, checked: true },
      { value: 'ASC', labelText: texts.Lbl_RedemptionHistory_OldtoNew },
    ]),
  );
  private selectedSortFilter: SortOrder = 'DESC';
  /**
   * Undefined until the first lookup ends, and afterwards where no card was found. The template
   * then leaves out both the balance and the sorting.
   */
  protected card?: RewardCard;
  protected cards: readonly RewardCard[] = [];

  /**
   * The arrow function keeps `this`; handed over bare, `this.load` would lose it. `load` takes a
   * call without `next` as a fresh start.
   */
  protected readonly history = new PagedLoading('redemptions', (next?: string) => this.load(next));

  constructor() {
    this.analytics.setDefaultValue({});
  }

  /**
   * The new id has to be in `cardId` before the list starts again, since `load` looks the card up
   * by that id and not by the argument here. `card` holds the former one until `load` sets it.
   */
  protected turnTo(card: RewardCard): void {
    this.rewardCards.choose(card);
    this.cardId = card.cardId;
    this.history.again();
  }

  /** One order at most is ticked. Without any, the list stays as it is. */
  protected selectSortFilter({ value, checked }: CheckBoxResult, sortArray: readonly SortOption[]): void {
    // Finds the very object that the check boxes are drawn from, so that the ticks below change
    // what is shown. A value that is not among the options ends here, with no request and no
    // report.
    const touched = sortArray.find((one) => one.value === value);
    if (!touched) return;
    if (checked) {
      // Makes the boxes behave like radio buttons: ticking 'ASC' sets its own `checked` to true
      // and that of 'DESC' to false. Unticking skips this block but is still reported below.
      for (const one of sortArray) one.checked = one === touched;
      this.selectedSortFilter = touched.value;
      this.history.again();
    }
    // The label is a text of the page, so a new wording there also changes the name that is
    // reported.
    const name = `Miles Redemption History:${touched.labelText}`;
    this.analytics.triggerSiteCatalyst('ACTION', {
      eVarPageName: `${this.countryCode} MobileApp|Lumora|Currencies Dahboard|Miles Redemption History|Sort`,
      site_name: 'Offer',
      cta_name: name,
      cta_type: 'Link',
      cta_position: 'Middle',
      cta_clicks: 'click',
      page_inter: `${name}|Link|Middle`,
    });
  }

  private load(nextStartIndex?: string): Observable<RedemptionPage> {
    const ask = ({ cardId }: RewardCard) =>
      this.service.getRedemptions(cardId, this.selectedSortFilter, { nextStartIndex });
    // A further page belongs to the card already shown, so it skips the lookup and leaves `card`
    // and `cards` alone.
    if (nextStartIndex && this.card) return ask(this.card);
    // `forkJoin` gives one result, after both lookups have completed. If either fails, no
    // redemptions are asked for.
    return forkJoin([this.rewardCards.getCardAnew(this.cardId), this.rewardCards.getCards()]).pipe(
      switchMap(([card, cards]) => {
        // Set before the redemptions are requested, so the balance can show while they are still
        // on their way.
        this.card = card;
        this.cards = cards ?? [];
        return card ? ask(card) : of({ redemptions: [] });
      }),
    );
  }
}
