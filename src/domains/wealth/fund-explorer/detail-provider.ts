/*
 * Answers what the fund page asks: price, course, facts, shares, documents, obstacles and the way
 * to buy. The entry method notes which fund is asked for, then loads its detail and, unless they
 * are already there, the investors into the shared FundVisit. The display methods read the fund
 * from that visit, so the entry has to succeed first. The chosen period and exposure live apart in
 * the page's own road, and a change there redraws from what is loaded. A trip to the risk profile
 * drops the investors, who are asked for again on the way back.
 */
import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { addMonths, showDay, today } from '#base/days';
import { fillIn, fillInName, formatPlaceholders } from '#base/text';
import type { Entry, Tap } from '#lumora/providers/calls';
import {
  averageOf,
  drawerTitles,
  courseSince,
  factsIn,
  obstacleTexts,
  obstacleTo,
  type Period,
  periods,
  type Section,
  titles,
} from '../fund-detail/public';
import { ChosenInvestor } from '../shared/chosen-investor';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { unitPriceOf } from '../shared/fund-lines';
import { FundPapers, paperRows } from '../shared/fund-papers';
import type { FundDocument } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { MailingProvider } from '../shared/mailing-provider';
import { fundIn, heldIn, isNotRecommended } from '../shared/named-fund';
import { showReturn } from '../shared/percent';
import { RiskSummaries } from '../shared/risk-summaries';
import { shareChart } from '../shared/share-chart';
import { sectionOpened } from './tags';
import { detailText, fundsText, fundText, landingText } from './texts';
import { FundVisit } from './visit';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Where the bank can't tell anything of a fund, its page says so. */
    isZoverErrorGracefulDegradation: boolean;
  }
}

/**
 * Ties each choice to the field of the fund that holds its shares: 'sectors' draws sectorList. The
 * order of the keys is the order in which exposures() offers them.
 */
const exposures = { assets: 'assetAllocation', sectors: 'sectorList', regions: 'regionalExposure' } as const;
type Exposure = keyof typeof exposures;

/**
 * The order of the keys is the order of the drawers. Each value has to be an id that domain.ts
 * registers as a page, else the drawer has nothing to show.
 */
const drawers = {
  returns: 'lvq-pg-mutualfund-funddetails-ap',
  keyFacts: 'lvq-pg-mutualfund-funddetails-kf',
  exposure: 'lvq-pg-mutualfund-funddetails-e',
  holdings: 'lvq-pg-mutualfund-funddetails-fth',
  documents: 'lvq-pg-mutualfund-funddetails-d',
} as const;

interface Road {
  readonly period: Period;
  readonly exposure: Exposure;
  /** He has gone to see his risk profile. */
  readonly isAway?: boolean;
}

/** One fund: what it is made of, how it has done, and whether it suits the customer. */
export class FundPageFdm extends MailingProvider {
  private readonly papers = inject(FundPapers);
  private readonly funds = inject(FundsApi);
  private readonly investors = inject(FundInvestorsApi);
  private readonly visit = inject(FundVisit);
  private readonly chosen = inject(ChosenInvestor);
  private readonly risks = inject(RiskSummaries);
  private readonly text = this.texts(detailText);
  private readonly landingText = this.texts(landingText);
  private readonly fundsText = this.texts(fundsText);
  private readonly fundText = this.texts(fundText);
  private readonly road = this.pageRoad((): Road => ({ period: '1year', exposure: 'assets' }));

  /** Of a link, or of the list in which he has tapped a fund. Whoever tries again means the same one. */
  initMFDetailDeeplink({ params }: Entry) {
    const named = fundIn(params);
    // Back from his risk profile, he looks at it for the same people.
    const isBack = this.visit.resume();
    // A resumed visit goes on only for the same fund. Kept 'A' and params for 'F' begin a new one,
    // while params that name no fund leave 'A' in place and it is loaded again.
    if (isBack && named && named.fundCode !== this.visit.state.asked?.fundCode) this.visit.begin();
    const asked = named ?? this.visit.state.asked;
    if (!asked) return 'none';
    this.road.begin();
    this.letter.begin();
    // The former fund goes at once, so it is not shown while another loads. The three flags change
    // only if the params name a fund, so that a second try without them keeps how he came here.
    this.visit.set({
      asked,
      fund: undefined,
      ...(named && {
        isForSwitch: params['isForSwitch'] === true,
        isFromTQ: String(params['enterFromTQ']) === 'true',
        heldIn: heldIn(params),
      }),
    });
    this.chosen.choose(params);
    // Both must finish before the page opens. of(undefined) stands in where the investors are
    // known, because forkJoin gives no result at all if one of its sources completes without a
    // value.
    return forkJoin([
      this.load(this.funds.getFundDetail(asked.fundCode, asked.isinCode), {
        ok: (fund) => this.visit.set({ fund }),
      }),
      this.visit.state.relationships ? of(undefined) : this.findInvestors(),
    ]).pipe(
      map(() => 'LUMORA_MF_DETAIL_SUCCESS' as const),
      catchError((why: unknown) => {
        // This one refusal becomes an outcome of its own. Any other error goes on to the caller.
        if (isNotRecommended(why)) return of('notRecommended' as const);
        throw why;
      }),
    );
  }

  /** Without them the page only can't say whether the fund suits them. */
  private findInvestors(): Observable<void> {
    // After a failure areRated stays unset, and obstacle() then names no obstacle. The
    // relationships stay unset too, so the next entry asks for them again.
    return this.load(this.investors.getRelationships(), {
      ok: ({ relationships, areRated }) => this.visit.set({ relationships, areRated }),
      failed: () => undefined,
    });
  }

  isOpen = () => this.visit.has('fund');

  // How it has done

  price() {
    const fund = this.visit.need('fund');
    // Without an average the description is left out, rather than showing the note with no figure
    // before it.
    const { percent, note } = averageOf(fund, this.fundText);
    return {
      title: fillInName(this.text.Txt_Price, { date: showDay(fund.netAssetValueDate) }),
      value: unitPriceOf(fund, this.appUtils),
      descValue: percent && `${showReturn(percent, this.appUtils.format)} ${note}`,
    };
  }

  /** The longest period has all the others in it. */
  course() {
    // The prices are fetched once, from the earliest day that could be needed. If the longest
    // period were 60 months, the request would start 60 months back, and choosing a shorter one
    // would only cut the same series anew.
    const first = addMonths(today(), -Math.max(...Object.values(periods)));
    return this.funds.getThisChartDetail(this.visit.need('fund'), first).pipe(
      switchMap((values) =>
        this.road.live(({ period }) => {
          const { days, lines } = courseSince(addMonths(today(), -periods[period]), [values]);
          // Only one series goes in, so the first line is this fund's. The growth of its last mark
          // is the return of the whole period. A missing mark stays in the chart as null, so the
          // other points keep their place above their labels.
          const marks = lines[0] ?? [];
          return {
            selected: period,
            optionVals: Object.values(this.fundText.Tabs).map((name) => ({ en: name })),
            value: showReturn(marks.at(-1)?.growth, this.appUtils.format),
            desc: fillIn(this.fundText.Txt_Since, {
              date: showDay(days.at(-1)),
              first: showDay(days[0]),
            }),
            chartData: {
              labels: days.map((day) => showDay(day, 'MMM YYYY')),
              lines: [{ values: marks.map((mark) => (mark ? Number(mark.price) : null)) }],
            },
          };
        }),
      ),
    );
  }

  choosePeriod({ payload: period }: Tap<Period>): void {
    this.road.set({ period });
  }

  // What there is to know

  sections = () =>
    (Object.keys(drawers) as (keyof typeof drawers)[]).map((drawer) => ({
      title: this.words[drawerTitles[drawer]],
      accordionBody_layoutName: drawers[drawer],
    }));

  /**
   * Titles may come from either set of texts. Where both have the same key, fundText wins because
   * it is spread last.
   */
  private get words() {
    return { ...this.fundsText, ...this.fundText };
  }

  /**
   * The five lists below differ only in the section they name here, and all of them need a loaded
   * fund.
   */
  private facts = (section: Section) =>
    factsIn(section, this.visit.need('fund'), this.words, this.appUtils).map(({ label, value }) => ({
      title: label,
      value,
    }));

  returns = () => this.facts('returns');
  keyFacts = () => this.facts('keyFacts');
  holdings = () => this.facts('holdings');
  risk = () => this.facts('risk');
  fees = () => this.facts('fees');

  /** Without a number of years, the fund's volatility is that since its launch, unless the market hides them. */
  showRiskFaqTooltip(): string | undefined {
    const { hideRiskExposureVolYear } = this.appStore.getGlobalConfig().functionsEligible.mutualFund ?? {};
    if (hideRiskExposureVolYear) return undefined;
    // Only undefined counts as no number. With 3 years, the 3 is put into the text's placeholder.
    const { voltatilityInYears: years } = this.visit.need('fund').riskExposure;
    return years === undefined
      ? this.text.Lbl_Detail_RiskFAQ2
      : formatPlaceholders(this.text.Lbl_Detail_RiskFAQ, [years]);
  }

  getFundDetailErrorData = (): string | undefined =>
    this.rule('isZoverErrorGracefulDegradation') ? this.text.Lbl_No_Data_Available : undefined;

  getEMF2FundDetailTooltipText = (): string | undefined =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.showfunddetailstooltip
      ? this.landingText.Txt_FundDetails_Tooltip
      : undefined;

  exposures = () =>
    (Object.keys(exposures) as Exposure[]).map((exposure) => ({
      name: this.words[titles[exposure]],
      value: exposure,
      checked: exposure === this.road.state.exposure,
    }));

  chooseExposure({ payload: { clickedItem } }: Tap<{ readonly clickedItem?: string }>): void {
    // The tapped item is one of the values exposures() has offered, which the cast relies on.
    // 'regions' makes exposure() draw regionalExposure, without another request.
    this.road.set({ exposure: clickedItem as Exposure });
  }

  exposure = () =>
    this.road.live(({ exposure }) =>
      shareChart(
        undefined,
        this.visit.need('fund')[exposures[exposure]],
        this.appUtils,
        this.text.Txt_NoShares,
      ),
    );

  fundDetailAccordionExpanded = ({ bindedData }: { readonly bindedData: { readonly title: string } }) =>
    sectionOpened(bindedData.title);

  // Documents

  documents = () => paperRows(this.visit.need('fund').documents);

  openDocument({ payload: document }: Tap<FundDocument>): void {
    this.papers.open(document);
  }

  getSendDocument = (): boolean => this.commonService.countryCode !== 'AE';

  protected mailTo(emailAddress: string, whereToLook: string) {
    // The plan takes a list of funds, and from this page that is just the one shown.
    return this.mailing.plan([this.visit.need('fund')], emailAddress, whereToLook);
  }

  // The purchase

  /** Why none of those who may invest can buy it, and where they can put that right. */
  obstacle = () =>
    this.visit.live(({ fund, areRated }) => {
      // The ratings of all investors go into one list, and whoever has none adds nothing to it.
      const ratings = this.visit.investors.flatMap(({ riskRating = [] }) => riskRating);
      // As long as the fund or the ratings are unknown there is no obstacle, rather than a wrong
      // one. The result is a list of no row or one, whose payload tells a tap which obstacle it
      // was.
      const obstacle = fund && areRated && obstacleTo(fund, ratings);
      if (!obstacle) return [];
      const { text, link } = obstacleTexts[obstacle];
      return [
        { title: this.fundText[link], note: this.fundText[text], imageIcon: 'c-warning', payload: obstacle },
      ];
    });

  /** To the pages on it where the market wants them, else to its screens. */
  seeRiskProfile() {
    // The mark lets renewInvestors() know that he has been away. The relationships are cleared
    // because the ratings in them may change there.
    this.road.set({ isAway: true });
    this.visit.keep({ relationships: undefined, areRated: undefined });
    return this.risks.openPages('LUMORA_IRPFNA', this.investor());
  }

  investor = () => {
    const { relationshipId: cloakedRelNo } = this.chosen;
    // Without a chosen investor the key is left out altogether.
    return cloakedRelNo ? { cloakedRelNo } : {};
  };

  /** Back from there, he may be able to buy it. */
  renewInvestors(): Observable<void> | undefined {
    if (!this.road.state.isAway) return undefined;
    // Lowered before the request, so that one trip leads to one renewal however often this is
    // called.
    this.road.set({ isAway: false });
    return this.findInvestors();
  }

  isForSwitch = () => this.visit.live(({ isForSwitch = false }) => isForSwitch);
  isForPurchase = () => this.visit.live(({ isForSwitch = false }) => !isForSwitch);

  clickBuyFund() {
    // A switch comes before everything else, even if the fund is already held. Otherwise the
    // account decides: held in 'a', the outcome is FROM_HOLDING with accountId 'a', and without an
    // account it is 'buy'.
    if (this.visit.state.isForSwitch) return 'switch' as const;
    const { fundCode, isinCode } = this.visit.need('fund');
    const { isFromTQ: enterFromTQ, heldIn: accountId } = this.visit.state;
    const args = { fundCode, isinCode, enterFromTQ };
    return accountId
      ? ({ key: 'FROM_HOLDING', args: { ...args, HOLDINGS_ENTRANCE: 'DETAIL', accountId } } as const)
      : ({ key: 'buy', args } as const);
  }
}
