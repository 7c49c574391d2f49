/*
 * Fetches the redemptions of the chosen card page by page and shapes them for the list, its empty
 * state and the sheet. One visit state holds the choice behind the rows, the choice being edited,
 * the rows so far and the start of the next page. show puts a first page in place of the rows, and
 * getMore appends to them. The sheet changes wanted alone, until applyChoice loads the list by it.
 */
import { inject } from '@angular/core';
import { map, switchMap } from 'rxjs';
import { addMonths, showDay, today } from '#base/days';
import { fillIn, joined } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { earnedWordsOf, redeemedFigures } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { type Redemption, RedemptionHistoryService, type SortOrder } from '../shared/redemptions';
import { RewardCards } from '../shared/reward-cards';
import { orderChosen } from './tags';
import { historyText } from './texts';

/** The order, and how many months back. */
interface Choice {
  readonly sortOrder: SortOrder;
  readonly months?: number;
}

interface Visit {
  /**
   * What the rows on show were asked with. getMore and emptyText go by this and not by wanted, so
   * an unapplied edit can't mix two orders in one list.
   */
  readonly choice: Choice;
  /** While the customer is about to change it. */
  readonly wanted: Choice;
  readonly redemptions: readonly Redemption[];
  /**
   * Absent when no page follows, which is what hasMore goes by.
   */
  readonly nextStartIndex?: string;
}

/**
 * Without months there is no start date, so this asks for the whole history, newest first.
 */
const usual: Choice = { sortOrder: 'DESC' };
const periods = [3, 6, 12];

/** What the customer has spent the rewards of the chosen card on, page by page. */
export class RedemptionHistoryFdm extends LumoraProviderBase {
  private readonly past = inject(RedemptionHistoryService);
  private readonly rewardCards = inject(RewardCards);
  private readonly text = this.texts(historyText);
  private readonly earned = earnedWordsOf(this.texts(earnedText), redeemedFigures());
  private readonly visit = this.pageRoad((): Visit => ({ choice: usual, wanted: usual, redemptions: [] }));

  getRedemptionHistory = () => this.show(usual);

  /**
   * The card is needed for its category code, by which the points are put into words. The test is
   * for undefined, so an entry of 0 points still gets a value.
   */
  rows = () =>
    this.rewardCards.getCard().pipe(
      switchMap((card) =>
        this.visit.live(({ redemptions }) =>
          redemptions.map((one) => ({
            title: one.inventoryName,
            note: joined(
              ' · ',
              one.transactionDate && showDay(one.transactionDate),
              one.merchanNameAndAmount,
            ),
            value:
              one.transactionRewardPoints === undefined
                ? undefined
                : this.earned(one.transactionRewardPoints, card?.rewardCategoryCode),
          })),
        ),
      ),
    );

  isEmpty = () => this.visit.live(({ redemptions }) => redemptions.length === 0);

  emptyText = () =>
    this.visit.live(({ choice }) => {
      const day = startOf(choice);
      return day ? fillIn(this.text.Txt_NoneSince, { day: showDay(day) }) : this.text.Txt_None;
    });

  hasMore = () => this.visit.has('nextStartIndex');

  /**
   * The start index is kept as it was at the tap, to be compared once the page has come. The old
   * index is cleared before the page is spread in, or it would stay after a last page that brings
   * none.
   */
  getMore() {
    const { choice, nextStartIndex } = this.visit.state;
    return this.page(choice, nextStartIndex).pipe(
      map((page) => {
        // Read again, as the state may have moved on meanwhile. If two taps both ask from 'A', the
        // first answer moves the index to 'B', and the second then finds 'B' instead of 'A' and
        // adds nothing.
        const { redemptions, nextStartIndex: latest } = this.visit.state;
        // A second tap asks for the same page.
        if (latest === nextStartIndex)
          this.visit.set({
            nextStartIndex: undefined,
            ...page,
            redemptions: [...redemptions, ...page.redemptions],
          });
      }),
    );
  }

  /** The sheet begins with what shows. */
  beginChoice() {
    this.visit.set({ wanted: this.visit.state.choice });
    return 'ready' as const;
  }

  orders = () => {
    const { sortOrder } = this.visit.state.wanted;
    return [
      { name: this.text.Lbl_RedemptionHistory_NewtoOld, value: 'DESC', checked: sortOrder === 'DESC' },
      { name: this.text.Lbl_RedemptionHistory_OldtoNew, value: 'ASC', checked: sortOrder === 'ASC' },
    ];
  };

  /**
   * Whatever isn't 'ASC' counts as newest first.
   */
  redemptionHistorySortSelected({ payload: { clickedItem } }: Tap<Selection>): void {
    this.want({ sortOrder: clickedItem === 'ASC' ? 'ASC' : 'DESC' });
  }

  /**
   * The leading undefined offers the whole history. It goes out as a blank value, which
   * choosePeriod turns back into undefined, while 6 goes out as '6' and returns as a number, so
   * the strict comparison for checked holds.
   */
  periods = () => {
    const { months: chosen } = this.visit.state.wanted;
    return [undefined, ...periods].map((months) => ({
      name: months ? fillIn(this.text.Lbl_Months, { count: months }) : this.text.Lbl_All,
      value: String(months ?? ''),
      checked: months === chosen,
    }));
  };

  choosePeriod({ payload: { clickedItem } }: Tap<Selection>): void {
    this.want({ months: clickedItem ? Number(clickedItem) : undefined });
  }

  applyChoice = () => this.show(this.visit.state.wanted);
  clearRedemptionHistoryCache = () => this.show(usual);

  getRedemptionHistorySortSelected = ({ clickedItem }: Selection) =>
    orderChosen(
      clickedItem === 'ASC'
        ? this.text.Lbl_RedemptionHistory_OldtoNew
        : this.text.Lbl_RedemptionHistory_NewtoOld,
    );

  /**
   * Merges, so that changing the period keeps the order picked before. An explicit undefined for
   * months still replaces an earlier number.
   */
  private want(change: Partial<Choice>): void {
    this.visit.set({ wanted: { ...this.visit.state.wanted, ...change } });
  }

  private show(choice: Choice) {
    return this.page(choice).pipe(
      map((page) => {
        // Choice and rows change together once the page is there. If the request fails, the old
        // rows stay with the choice they belong to.
        this.visit.begin({ choice, ...page });
        return 'shown' as const;
      }),
    );
  }

  private page(choice: Choice, nextStartIndex?: string) {
    const { cardId = '' } = this.appStore.getCustStore('selectedCardDetails') ?? {};
    const startDate = startOf(choice);
    return this.withLoader(this.past.getRedemptions(cardId, choice.sortOrder, { nextStartIndex, startDate }));
  }
}

/**
 * On 15 June, 3 months give 15 March. No months give undefined, and then the request has no start
 * date and emptyText names no day.
 */
const startOf = ({ months }: Choice) => (months ? addMonths(today(), -months) : undefined);
