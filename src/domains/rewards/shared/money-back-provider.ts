/*
 * Turns a list of refunded purchases into what a page shows: a choice of months, the chosen
 * month's total and rows, and a total over everything. Everything is derived from the page state
 * `earned`, so choosing a month only replaces `selectedTab`. Nothing here fills the entries or the
 * currency code; a subclass can do so through `earned`.
 */
import { type Day, monthOf, showDay, today } from '#base/days';
import { fillIn, noValue } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type EarnedMoney, earnedIn, getMonthName, monthsOf, totalOf } from './money-back';
import { moneyBackText } from './page-texts';

interface Visit extends EarnedMoney {
  readonly selectedTab: Day;
}

/** For pages that show month by month what has come back for purchases. */
export abstract class MoneyBackFdm extends LumoraProviderBase {
  private readonly words = this.texts(moneyBackText);
  /**
   * Starts at the current month, with `entries` undefined until they are told. The currency code
   * should arrive with them, since every amount is formatted with it.
   */
  protected readonly earned = this.pageRoad((): Visit => ({
    currencyCode: '',
    selectedTab: monthOf(today()),
  }));

  /** The bank has told what there is. */
  isTold = () => this.earned.state.entries !== undefined;

  months = () =>
    this.known.map((month) => ({
      name: this.getMonthName(month),
      value: month,
      checked: month === this.earned.state.selectedTab,
    }));

  /**
   * A single month leaves nothing to choose.
   */
  hasMonths = () => this.known.length > 1;

  chooseMonth({ payload: { clickedItem: selectedTab } }: Tap<Selection>): void {
    // A tap without a clicked item keeps the month chosen before.
    if (selectedTab) this.earned.set({ selectedTab });
  }

  /**
   * Gives undefined until the entries are there; the month in the text follows `selectedTab`.
   */
  monthTotal = () =>
    this.earned.live(
      ({ selectedTab }) =>
        this.shown && {
          title: this.money(totalOf(this.shown)),
          text: fillIn(this.words.Txt_Earned, { month: showDay(selectedTab, 'MMMM') }),
        },
    );
  rows = () => this.earned.live(() => this.rowsOf(this.shown));

  /** From the first that the account still shows. */
  protected get total(): string {
    const { entries } = this.earned.state;
    // An empty list is still an answer and gets a formatted total; only missing entries give
    // `noValue`.
    return entries ? this.money(totalOf(entries)) : noValue;
  }

  protected rowsOf = (entries: EarnedMoney['entries']) =>
    entries?.map(({ merchantName: title, transactionDate, amount }) => ({
      title,
      note: showDay(transactionDate, 'D MMMM'),
      value: this.money(amount),
    }));

  protected getMonthName = (date: string): string => getMonthName(date, this.words);

  private get known(): readonly Day[] {
    return monthsOf(this.earned.state.entries ?? []);
  }

  private get shown(): EarnedMoney['entries'] {
    const { entries, selectedTab } = this.earned.state;
    // Undefined passes through, so callers can tell "not told yet" from a month without entries.
    return entries && earnedIn(entries, selectedTab);
  }

  private money = (amount: Parameters<typeof this.appUtils.formatCurrencyHelper>[1]): string =>
    this.appUtils.formatCurrencyHelper(this.earned.state.currencyCode, amount);
}
