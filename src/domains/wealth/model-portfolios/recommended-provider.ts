/*
 * Supplies the recommendation pages with their data and carries out what the customer taps there.
 * All of it rests on one shared walk, the road: the getters read found, chosen and origin through
 * road.live, while onSelectPortfolio writes chosen and origin back. hasPortfolio has to run first,
 * because it brings in what was made or bought on the screens. From here the walk leaves through
 * handOver, with the step to go to and the change that is wanted.
 */
import { inject } from '@angular/core';
import { catchError, forkJoin, map, of } from 'rxjs';
import { showPercent } from '#base/money';
import { joined } from '#base/text';
import { LumoraPages } from '#core/app/lumora-pages';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { FundRecord } from '../shared/fund-records';
import { shareChart } from '../shared/share-chart';
import { MfpApiService } from './mfp-api-service';
import { PortfolioPagesRoad } from './page-road';
import { detailsText, portfolioText, tradeText } from './page-texts';
import { asOneFund, circleIn, returnIn } from './portfolio';
import { PortfolioDetails } from './portfolio-details';
import type { PortfolioFund } from './records';
import type { FundChange } from './road';

type Change = 'AdjustFundAllocation' | 'ChangeFund' | 'RemoveFund';

/**
 * Undefined marks the change that needs no fund to be picked first. changePortfolio relies on this
 * to choose the step, so a new entry with a value goes to the portfolio step, and one without goes
 * to the allocation step.
 */
const changes: Readonly<Record<Change, FundChange | undefined>> = {
  AdjustFundAllocation: undefined,
  ChangeFund: 'changeFund',
  RemoveFund: 'removeFund',
};

/** The portfolio that suits the customer, and those with less risk. Screens go on with the one that he chooses. */
export class RecommendedPortfolioFdm extends LumoraProviderBase {
  private readonly pages = inject(LumoraPages);
  private readonly service = inject(MfpApiService);
  private readonly details = inject(PortfolioDetails);
  private readonly text = this.texts(portfolioText);
  private readonly detailsText = this.texts(detailsText);
  private readonly tradeText = this.texts(tradeText);
  private readonly road = inject(PortfolioPagesRoad);

  /**
   * A purchase goes before anything else that comes back: if isBought is set, the walk begins anew
   * and made is dropped, even if both are there. The page may be entered only if a chosen
   * portfolio remains after that.
   */
  hasPortfolio() {
    const { made, isBought } = this.road.takeFromScreens();
    this.road.resume();
    if (isBought) this.road.begin();
    else if (made) this.road.set(made);
    return this.road.has('chosen');
  }

  getMutualFundPortfolio300HeaderText = (): string => {
    const { found, chosen } = this.road.state;
    // Compared by identity, not by content: a copy of the recommended portfolio would count as
    // another one. That works because onSelectPortfolio puts the found object itself back.
    return chosen === found?.recommended
      ? this.detailsText.Hdr_PortfolioDetails_Header
      : this.detailsText.Hdr_PortfolioDetails_Header2;
  };

  portfolios = () =>
    this.road.live(({ found, chosen, origin }) => {
      if (!found) return [];
      const other = chosen === found.recommended ? '' : chosen?.riskRating;
      // With an origin the mix is the customer's own, so no chip is checked. Otherwise, with
      // alternatives "3" and "2" and a chosen portfolio rated "3", the chips are the recommended
      // one, "3" and "2", and the second is checked.
      const shown = origin ? undefined : other;
      return ['', ...found.alternatives].map((rating) => ({
        name: rating ? joined(' ', ...circleIn(rating, this.text)) : this.tradeText.Txt_Portfolio_Recommend,
        value: rating,
        checked: rating === shown,
      }));
    });

  /** The bank tells the funds of one with less risk only now. */
  onSelectPortfolio({ payload: { clickedItem: rating } }: Tap<Selection>) {
    const { recommended } = this.road.need('found');
    // The recommended portfolio is already here, so going back to it needs neither a call nor the
    // loader.
    const wanted = rating
      ? this.withLoader(this.service.callRecommendationListApi(this.road.need('relationship'), rating))
      : of(recommended);
    return wanted.pipe(
      map((chosen) => {
        // Clearing origin together with the choice matters: left in place, it would make the
        // doughnut show the new portfolio as a customised one, and no chip would be checked.
        this.road.set({ chosen, origin: undefined });
        return 'chosen' as const;
      }),
      catchError(() => {
        // The other one still holds.
        this.road.set({});
        // The error ends here and becomes an ordinary outcome, so that the page can open its
        // sheet.
        return of('getRecommendationListFailed' as const);
      }),
    );
  }

  doughnut = () =>
    this.road.live(({ found, chosen, origin }) => {
      if (!chosen) return undefined;
      const { Txt_Portfolio_Recommend, Txt_Portfolio_Lowerisk } = this.tradeText;
      const kind = chosen === found?.recommended ? Txt_Portfolio_Recommend : Txt_Portfolio_Lowerisk;
      const { productListing, riskRating, summary } = chosen;
      // The same shares feed the slices and the legend, which keeps both in the same order with
      // the same labels.
      const shares = productListing.map(({ fundName: label, productAllocationPercentage: value }) => ({
        label,
        value,
      }));
      // Nobody has rated what he has made himself.
      const name = origin ? [] : circleIn(riskRating, this.text);
      return {
        bwTitle: origin ? this.text.Hdr_Customised : joined(': ', kind, summary.portfolioDescription),
        showDoughnut: true,
        chartList: [{ dataList: shares, name, doughnutVariation: 'medium' }],
        showLegend: true,
        legendItemList: shares.map(({ label, value }) => ({
          title: label,
          dataList: [{ value: showPercent(value, this.appUtils.format) }],
        })),
      };
    });

  returns = () => this.road.live(({ chosen }) => chosen && this.returnOf(chosen.productListing));

  /**
   * Takes a list so that it serves the whole portfolio and, with a list of one, a single row of
   * fundRows.
   */
  private returnOf(funds: readonly PortfolioFund[]): string {
    return returnIn(funds, this.text, this.appUtils.format);
  }

  fundRows = () =>
    this.road.live(({ chosen }) =>
      chosen?.productListing.map((fund) => ({
        title: fund.fundName,
        note: this.returnOf([fund]),
        payload: fund,
      })),
    );

  /** Back from there, he finds his portfolio again. */
  openFund({ payload: { fundCode } }: Tap<PortfolioFund>): void {
    this.pages.leadOn('LUMORA_FUNDDETAIL', { fundCode });
  }

  // What its funds hold, and what there is to read of them

  /** Without one of the funds, the whole would look other than it is. */
  exposure = () =>
    this.details.ofFunds(forkJoin, ({ productListing }, records: readonly FundRecord[]) => {
      // forkJoin emits only when all its sources have completed, and fails as soon as one of them
      // does, so the charts are never drawn from some of the records.
      const { Exposure, Txt_NoShares } = this.text;
      const { assetAllocation, regionalExposure, sectorList } = asOneFund(productListing, records);
      return [
        shareChart(Exposure.assets, assetAllocation, this.appUtils, Txt_NoShares),
        shareChart(Exposure.regions, regionalExposure, this.appUtils, Txt_NoShares),
        shareChart(Exposure.sectors, sectorList, this.appUtils, Txt_NoShares),
      ];
    });

  documents = () => this.details.papersBy(({ title }) => title);

  // What he makes of it

  /** The last fund stays. */
  getModifySelectionText = () =>
    this.road.live(({ chosen }) => {
      const text = this.detailsText;
      const options: readonly { readonly title: string; readonly payload: Change }[] = [
        { title: text.Txt_CustomizePortfolio_EditAllocation, payload: 'AdjustFundAllocation' },
        { title: text.Txt_CustomizePortfolio_ChangeFund, payload: 'ChangeFund' },
        { title: text.Txt_CustomizePortfolio_DeleteFund, payload: 'RemoveFund' },
      ];
      // Removal has to stand last in the list, since it is cut off by position: one fund gives
      // slice(0, 2) and leaves it out, two funds give all three options.
      return options.slice(0, (chosen?.productListing.length ?? 0) > 1 ? 3 : 2);
    });

  changePortfolio({ payload: change }: Tap<Change>): void {
    // ChangeFund hands over "portfolio" with "changeFund"; AdjustFundAllocation hands over
    // "allocation" with no change.
    this.road.handOver(changes[change] ? 'portfolio' : 'allocation', changes[change]);
  }

  /** Back from the screens, he finds it again. */
  keepPortfolio = (): void => this.road.keep();
}
