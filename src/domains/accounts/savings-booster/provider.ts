/*
 * Feeds the history pages from one loaded answer. hysaInterestHistoryApi comes first and puts the
 * months into the road; the rows and the total of the history page are worked out from there on
 * each call. A tapped row brings its month back to choose, which adds it to the road, and the
 * month page then builds its lines from that month alone. Amounts, rates and section titles are
 * formatted here, so the pages only arrange them.
 */
import { inject } from '@angular/core';
import { noValue } from '#base/text';
import { lookUp } from '#base/words';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import {
  activityInterest,
  earnedIn,
  isDone,
  isOpen,
  isPast,
  isUpcoming,
  NO_ACCOUNT,
  percent,
  SavingsBooster,
} from './booster';
import { activityText, historyText, text } from './page-texts';
import type { BoosterMonth, CriteriaCode } from './records';

/**
 * All fields are optional because the road starts empty: the load brings the first two, and month
 * follows only after a tap.
 */
interface Road {
  readonly months?: readonly BoosterMonth[];
  readonly numberOfMonths?: number;
  readonly month?: BoosterMonth;
}

/**
 * These names are for the provider's lines and differ from those in icons.ts, so a new criterion
 * code needs an entry in both maps.
 */
const icons: Readonly<Record<CriteriaCode, string>> = {
  PAYROL: 'c-cash',
  CRDSPN: 'c-card',
  AUMBAL: 'c-wallet',
  FXINVT: 'c-trend-up',
  BASEIN: 'c-bank',
  INSURE: 'c-shield',
  MORTGE: 'c-home',
};

/** What the savings booster has brought a customer, month by month. */
export class SavingsInterestHistoryFdm extends LumoraProviderBase {
  private readonly booster = inject(SavingsBooster);
  private readonly text = this.texts(text);
  private readonly historyText = this.texts(historyText);
  private readonly activities = this.texts(activityText);
  private readonly road = this.pageRoad((): Road => ({}));

  /**
   * The strings returned here are the keys of the entry call in pages.ts and must match them.
   */
  hysaInterestHistoryApi() {
    return this.load(this.booster.hysaInterestHistoryListApi(), {
      ok: ({ numberOfMonths, monthlyTracker: months }) => {
        // The months are stored before the outcome is returned, since the history page reads them
        // as soon as it is shown.
        this.road.begin({ numberOfMonths, months });
        return 'history';
      },
      // Having no account is told apart from other failures because it has a page of its own.
      failed: ({ customCode }) => (customCode === NO_ACCOUNT ? 'noAccount' : 'error'),
    });
  }

  /**
   * Either sign is enough: an empty or absent list, or a count of 0 even if months were sent.
   */
  hasNone = () => this.months.length === 0 || this.road.state.numberOfMonths === 0;

  getInterestChart = () => {
    const [first] = this.months;
    // Without a past month there is no total to show, and the empty array leaves the row out. The
    // check on first also guards the currency, which is taken from the first month for the whole
    // sum.
    if (!first || !this.months.some(isPast)) return [];
    return [
      {
        title: this.historyText.Title_HYSAInterestList_Title1,
        value: this.appUtils.formatCurrencyHelper(first.currencyCode, earnedIn(this.months)),
        note: this.historyText.Title_HYSAInterestList_Title2,
        payload: undefined,
      },
    ];
  };

  /** Upcoming ones first, then the past, the latest on top. */
  monthRows = () => {
    const [past, upcoming] = [this.months.filter(isPast), this.months.filter(isUpcoming)];
    // A missing rate turns into NaN, which is not above 0, so it doesn't count. If no past month
    // has a rate above 0, the past rows are still listed but without their header.
    const hasBonus = past.some(({ boosterInterestRate }) => Number(boosterInterestRate) > 0);
    return [
      // Of these, the bank doesn't say whether they are over.
      ...this.rows(
        this.months.filter(({ historyFlag }) => historyFlag === undefined),
        undefined,
      ),
      ...this.rows(upcoming, this.historyText.Hdr_HYSAUpcomingSection_Header),
      ...this.rows(past, hasBonus ? this.historyText.Hdr_HYSAPastSection_Header : undefined),
    ];
  };

  /**
   * Keeps the tapped row's payload, which rows sets to the month itself, so no lookup by name is
   * needed.
   */
  choose = ({ payload: month }: Tap<BoosterMonth>): void => this.road.set({ month });

  /**
   * Guards the month page: monthLines and criteriaLines both need a month in the road.
   */
  hasMonth = () => this.road.has('month');

  /**
   * Falls back to an empty title while no month is chosen, unlike the lines below, which require
   * one.
   */
  monthName = () => this.road.live(({ month }) => month?.month ?? '');

  monthLines = (): readonly Line[] => {
    const month = this.road.need('month');
    const { boosterInterestRate, save } = month;
    return [
      { title: this.text.Txt_InterestDeposit, value: this.earned(month) },
      { title: this.text.Txt_RateUnlocked, value: percent(boosterInterestRate, this.appUtils, this.text) },
      ...(save.qualifiedIndicator && save.interestRate
        ? [
            {
              title: this.text.Txt_SaveBonus,
              value: `${this.text.Symbol_Plus}${percent(save.interestRate, this.appUtils, this.text)}`,
            },
          ]
        : []),
    ];
  };

  criteriaLines = (): readonly Line[] => {
    const { criteria } = this.road.need('month');
    // Picks the criteria with one result of isDone and puts the section title on the first of them
    // only. An empty group gives no lines and so no stray title.
    const having = (wanted: boolean | undefined, sectionTitle?: string) =>
      criteria
        .filter((criterion) => isDone(criterion) === wanted)
        .map((criterion, index) => ({
          title: lookUp(this.activities.Names, criterion.criteriaCode, noValue),
          value: activityInterest(criterion, this.appUtils, this.text),
          imageIcon: lookUp(icons, criterion.criteriaCode, undefined),
          sectionTitle: index === 0 ? sectionTitle : undefined,
        }));
    // Criteria without a known result come first and untitled; placed after a titled group, they
    // would seem to belong to it.
    return [
      ...having(undefined),
      ...having(true, this.historyText.Hdr_HYSACompleteSection),
      ...having(false, this.historyText.Hdr_HYSAIncompleteSection),
    ];
  };

  private get months(): readonly BoosterMonth[] {
    return this.road.state.months ?? [];
  }

  private rows(months: readonly BoosterMonth[], sectionTitle: string | undefined) {
    // Copies before reversing, because reverse works in place and would turn round the caller's
    // array. Months 1, 2, 3 come out as 3, 2, 1, and index 0, which carries the title, is then the
    // latest.
    return [...months].reverse().map((month, index) => ({
      title: month.month,
      value: this.earned(month),
      note: `${this.text.Txt_RateUnlocked} ${percent(month.boosterInterestRate, this.appUtils, this.text)}`,
      sectionTitle: index === 0 ? sectionTitle : undefined,
      payload: month,
    }));
  }

  private earned(month: BoosterMonth): string {
    // An open month shows a text instead of its amount, in the list and on the month page alike.
    return isOpen(month)
      ? this.text.Txt_NotYet
      : this.appUtils.formatCurrencyHelper(month.currencyCode, month.boosterInterestAmount);
  }
}
