/*
 * Carries a comparison of funds from the picking to the charts. Its state lives in the explorer's
 * visit: the list found by the search, the picks, the candidates on the sheet, and the funds
 * finally compared. Opening the page empties the last three, ticking changes the picks, and
 * comparing fetches the details of each pick and stores the result. The methods for the tabs build
 * on that stored result, so they can be used only after compare has finished.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { addMonths, showDay, today } from '#base/days';
import { fillInName } from '#base/text';
import { eachOr } from '#business/api/answers';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { courseSince } from '../fund-detail/public';
import { mostCompared, periods, sharesOf } from '../fund-search/public';
import { fundLine, returnIn, withListedReturns } from '../shared/fund-lines';
import type { ListedFund } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { showReturn } from '../shared/percent';
import { shareChart } from '../shared/share-chart';
import { ExplorerVisit } from './explorer-visit';
import { compareText, comparisonText, listText } from './texts';

/** The customer picks funds in the explorer, and sees them side by side. */
export class FundComparisonFdm extends LumoraProviderBase {
  private readonly funds = inject(FundsApi);
  private readonly road = inject(ExplorerVisit);
  private readonly text = this.texts(comparisonText);
  private readonly listText = this.texts(listText);
  private readonly compareText = this.texts(compareText);

  /**
   * A list that isn't there yet counts as an empty one.
   */
  canStart = () => this.road.live(({ list }) => (list?.funds.length ?? 0) > 0);

  openComparisonPage(): void {
    this.road.set({ picks: [], candidates: [], compared: undefined });
  }

  private optionOf(fund: ListedFund) {
    const { title, note } = fundLine(fund, { ...this.listText, earned: undefined }, this.appUtils);
    const { picks } = this.road.state;
    // Compared by code and not by identity, for the same reason as in toggle.
    const isTicked = picks.some(({ fundCode }) => fundCode === fund.fundCode);
    // Once mostCompared funds are picked, the unticked rows are disabled. Ticked ones stay open to
    // a tap, as otherwise he could no longer swap one fund for another.
    return { title, note, isTicked, isDisabled: !isTicked && picks.length >= mostCompared, payload: fund };
  }

  options = () => this.road.live(({ list }) => list?.funds.map((fund) => this.optionOf(fund)));

  /** Another search brings the same fund anew. */
  toggle({ payload: fund }: Tap<ListedFund>): void {
    const { picks } = this.road.state;
    // If this is shorter than the picks, the fund was among them and is now dropped; otherwise it
    // goes to the end. With A and B picked, a tap on B leaves A, and a tap on C gives A, B, C.
    const others = picks.filter(({ fundCode }) => fundCode !== fund.fundCode);
    this.road.set({ picks: others.length < picks.length ? others : [...picks, fund] });
  }

  getNothingSelectInfo = () => this.road.live(({ picks }) => picks.length === 0);
  hasPicks = () => this.road.live(({ picks }) => picks.length > 0);

  /** Those that he unticks on the sheet stay there until he leaves it. */
  openChoice(): void {
    this.road.set({ candidates: this.road.state.picks });
  }

  hasCandidates = () => this.road.live(({ candidates }) => candidates.length > 0);

  getCurrentSelectedFundItemList = () =>
    this.road.live(({ candidates }) => candidates.map((fund) => this.optionOf(fund)));

  /**
   * A comparison takes at least two funds.
   */
  getSelectedfundButtonData = () => this.road.live(({ picks }) => picks.length > 1);

  /** One of which the bank tells no more stays with what the list says of it. */
  compare() {
    // One and the same array serves for the questions and for the merging, because answers are
    // matched to picks by their place. A question that fails yields undefined in its place and
    // doesn't stop the others. In the merge the later spread wins: empty lists first, so that the
    // charts have something to read, then the listed fund, then its details if there are any.
    const { picks } = this.road.state;
    const questions = picks.map(({ fundCode, isinCode }) => this.funds.getFundDetail(fundCode, isinCode));
    return this.withLoader(eachOr(questions, undefined)).pipe(
      map((found) => {
        const compared = picks.map((fund, place) => {
          const details = found[place];
          return {
            assetAllocation: [],
            regionalExposure: [],
            sectorList: [],
            ...fund,
            ...(details && withListedReturns(details, fund)),
          };
        });
        // Stored before the outcome is returned, since the tabs ask for it as soon as they are
        // shown.
        this.road.set({ compared });
        return 'compared' as const;
      }),
    );
  }

  hasCompared = () => this.road.has('compared');

  // One tab each

  /** How they have done side by side, since the first day on which there was one. */
  course() {
    const funds = this.road.need('compared');
    // Reaches back as far as the longest period. If that were 60 months, the course would start on
    // this day five years ago.
    const first = addMonths(today(), -Math.max(...periods));
    return this.funds.getChartDetails(funds, first).pipe(
      map((all) => courseSince(first, all)),
      map(({ days, lines }) => ({
        chartData: {
          labels: days.map((day) => showDay(day, 'YYYY')),
          lines: lines.map((marks, place) => ({
            label: funds[place]?.fundName,
            color: `series-${place + 1}`,
            values: marks.map((mark) => mark?.growth ?? null),
          })),
        },
      })),
    );
  }

  /**
   * One flat list for all funds, a line for each period. The fund's name stands on its first line
   * alone and so opens its group: with two funds and four periods, on lines one and five.
   */
  returns = () =>
    this.road.need('compared').flatMap((fund) =>
      periods.map((months, place) => ({
        sectionTitle: place === 0 ? fund.fundName : undefined,
        title: this.compareText.Periods[months],
        value: showReturn(returnIn(fund, months), this.appUtils.format),
      })),
    );

  /**
   * sharesOf turns the aspect into the name of a field on the fund. A fund without details has an
   * empty list there, put in by compare.
   */
  private charts(aspect: keyof typeof sharesOf) {
    return this.road
      .need('compared')
      .map((fund) =>
        shareChart(fund.fundName, fund[sharesOf[aspect]], this.appUtils, this.text.Txt_NoShares),
      );
  }

  portfolio = () => this.charts('portfolio');
  geography = () => this.charts('geography');
  sectors = () => this.charts('sectors');

  comparedFunds = () =>
    this.road.need('compared').map((fund) => ({
      title: fillInName(this.text.Btn_Fund, { fund: fund.fundName }),
      payload: fund,
    }));
}
