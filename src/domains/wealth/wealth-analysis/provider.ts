/*
 * Feeds the wealth analysis pages from one shared state, the road: loaders fill it, taps change
 * single parts of it, and the views derive titles, values and notes from it when they are read.
 * The overview gathers trend, returns and three breakdowns at once and can keep earlier answers
 * where new ones fail. The analysis of one relationship takes its id from ChosenInvestor, so a
 * choice must come before the load. The model pages fill a separate part of the road. Loaders
 * answer with a word, such as 'shown' or 'none', that tells how they ended.
 */
import { inject } from '@angular/core';
import { catchError, filter, forkJoin, map, type Observable, of } from 'rxjs';
import { showDay } from '#base/days';
import { type Decimal, showPercent } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { ChosenInvestor } from '../shared/chosen-investor';
import { showReturn } from '../shared/percent';
import { shareChart } from '../shared/share-chart';
import {
  changeOver,
  courseOf,
  gainsOf,
  modelsIn,
  profileQuery,
  riskLabel,
  statisticsOver,
  totalOf,
  withKnownReturns,
} from './analysis';
import { managerOffer, meetingWith } from './manager';
import {
  glossaryText,
  investmentText,
  modelText,
  overviewText,
  portfolioText,
  visibilityText,
} from './page-texts';
import type {
  BreakDownType,
  InvestmentReturns,
  ModelPortfolios,
  TotalAssetsTrending,
  TrendPeriod,
} from './records';
import { views } from './tags';
import {
  type CustomersPortfolio,
  type PortfolioAnalysis,
  research,
  WealthAnalysisApi,
} from './wealth-analysis-api';

/**
 * A kind that is absent or undefined has not been answered; the views for missing data rest on
 * that.
 */
type BreakDowns = Readonly<Partial<Record<BreakDownType, CustomersPortfolio>>>;

/**
 * Optional parts are undefined until their loader has succeeded. Only breakDowns and breakDown
 * exist from the start, so views can index the one by the other without a check.
 */
interface Road {
  readonly trend?: TotalAssetsTrending;
  readonly period?: TrendPeriod;
  readonly returns?: readonly InvestmentReturns[];
  readonly breakDowns: BreakDowns;
  readonly breakDown: BreakDownType;
  readonly portfolio?: PortfolioAnalysis;
  readonly models?: ModelPortfolios;
  /** He comes from the investments of somebody whom they suit. */
  readonly isCompared?: boolean;
  /** He has chosen. */
  readonly years?: number;
}

/** An answer that doesn't come takes nothing from the others. */
const orNothing = <Answer>(answer: Observable<Answer>): Observable<Answer | undefined> =>
  answer.pipe(catchError(() => of(undefined)));

/**
 * Without models the result is undefined; with models but no fitting model, statisticsOver gets an
 * empty list. Both periods and statistics go through here, so the period that is marked is the one
 * whose figures are shown.
 */
const statisticsFor = (models?: ModelPortfolios, years?: number) =>
  models && statisticsOver(modelsIn(models).model?.statistics ?? [], years);

/** All that the customer has, and how it has done, on pages. */
export class WealthAnalysisFdm extends LumoraProviderBase {
  private readonly api = inject(WealthAnalysisApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly features = inject(FeatureLinks);
  /**
   * Fetched once for this provider; canChat and canMeetManager each read one side of the same
   * offer.
   */
  private readonly managerOffer = managerOffer();
  private readonly overviewText = this.texts(overviewText);
  private readonly glossaryText = this.texts(glossaryText);
  private readonly investmentText = this.texts(investmentText);
  private readonly portfolioText = this.texts(portfolioText);
  private readonly modelText = this.texts(modelText);
  private readonly visibilityText = this.texts(visibilityText);
  /**
   * Starts without any breakdown and with the asset classes chosen.
   */
  private readonly road = this.pageRoad((): Road => ({ breakDowns: {}, breakDown: 'ASSET_CLASS' }));

  // All that he has

  getTotalAssetsTrendingData = () => this.ask({ breakDowns: {} });

  /** What has come before stays. */
  askAgain = () => this.ask(this.road.state);

  /**
   * What is passed as before decides what may survive a failed call: the first load passes empty
   * breakdowns and so starts afresh, while askAgain passes the current state. The chosen breakDown
   * is left out of the type because loading never touches it.
   */
  private ask(before: Omit<Road, 'breakDown'>) {
    const portfolioBy = (kind: BreakDownType) =>
      orNothing(this.api.getCustomersPortfolio(kind)).pipe(map((found) => found ?? before.breakDowns[kind]));
    // forkJoin fails as soon as one of its sources fails, so each call is wrapped on its own: a
    // failure arrives as undefined, and the rest still come through.
    return this.withLoader(
      forkJoin({
        trend: orNothing(this.api.getTotalAssetsTrending()),
        returns: orNothing(this.api.getMoneyWeightedReturns()),
        breakDowns: forkJoin({
          ASSET_CLASS: portfolioBy('ASSET_CLASS'),
          CURRENCY: portfolioBy('CURRENCY'),
          REGION: portfolioBy('REGION'),
        }),
      }),
    ).pipe(
      map(({ breakDowns, ...found }) => {
        const trend = found.trend ?? before.trend;
        // Fresh returns are combined with the earlier ones by withKnownReturns. If none came, the
        // earlier ones stay as they were.
        const returns = found.returns ? withKnownReturns(found.returns, before.returns) : before.returns;
        // An error is told only when there is nothing at all, neither new nor kept. An empty list
        // of returns counts as an answer. The road is left untouched in this case.
        if (!trend && !returns && !Object.values(breakDowns).some(Boolean)) return 'error' as const;
        // A period chosen earlier wins. Otherwise the last one listed is taken: of 7D, 1M and 1Y
        // that is 1Y.
        const period = before.period ?? trend?.retrievedTotalAssetDetails.at(-1)?.timePeriod;
        this.road.set({ trend, returns, breakDowns, period });
        return 'shown' as const;
      }),
    );
  }

  /**
   * This, lacksReturns and lacksBreakDown tell the three gaps apart; isIncomplete is true as soon
   * as one of them is.
   */
  lacksTrend = () => this.road.live(({ trend }) => !trend);
  /**
   * An empty list is an answer and doesn't count as lacking; hasNone stands for that case.
   */
  lacksReturns = () => this.road.live(({ returns }) => !returns);
  /** The one that he has chosen. */
  lacksBreakDown = () => this.road.live(({ breakDown, breakDowns }) => !breakDowns[breakDown]);
  /** He reads so beside the button that asks again. */
  isIncomplete = () =>
    this.road.live(
      ({ trend, returns, breakDown, breakDowns }) => !trend || !returns || !breakDowns[breakDown],
    );

  trend = () =>
    this.road.live(({ trend, period }) => {
      const all = trend?.retrievedTotalAssetDetails ?? [];
      // Looks for the points of the chosen period only. If the trend doesn't hold that period, the
      // whole view is undefined rather than an empty chart.
      const points = all.find(({ timePeriod }) => timePeriod === period)?.totalAssetDetails;
      if (!trend || !period || !points) return undefined;
      const change = changeOver(points);
      // The wording carries the direction, so the amount is shown without a sign: a change of -250
      // gives Txt_Less with 250. Zero takes Txt_Same below. If no change can be told, more is
      // still set but goes unused, since desc is then undefined.
      const more = change?.lt(0) ? this.overviewText.Txt_Less : this.overviewText.Txt_More;
      return {
        selected: period,
        yearOptionFor: all.map(({ timePeriod }) => timePeriod),
        optionVals: all.map(({ timePeriod }) => ({
          en: this.overviewText[`Btn_TotalAssetsTrending_${timePeriod}`],
        })),
        desc:
          change &&
          fillIn(change.eq(0) ? this.overviewText.Txt_Same : more, {
            amount: this.money(trend.currencyCode, change.abs()),
            date: showDay(points[0]?.date),
          }),
        chartData: courseOf(points, period, this.overviewText),
      };
    });

  fetchDelicatedTotalAssetsTrending({ payload: period }: Tap<TrendPeriod>): void {
    // No call is needed, because the trend already holds the points of every period on offer.
    this.road.set({ period });
  }

  totals = () =>
    this.road.live(({ trend }) => {
      // Takes the last point of the first period listed, whichever period is chosen, so the totals
      // stay put when the customer switches the chart.
      const now = trend?.retrievedTotalAssetDetails[0]?.totalAssetDetails.at(-1);
      if (!trend || !now) return undefined;
      return [
        { title: this.overviewText.Lbl_Together, value: this.money(trend.currencyCode, totalOf(now)) },
        {
          title: this.overviewText.Txt_TotalAssetsTrending_Investment,
          value: this.money(trend.currencyCode, now.investmentAmount),
        },
        {
          title: this.overviewText.Txt_TotalAssetsTrending_Deposit,
          value: this.money(trend.currencyCode, now.depositAmount),
        },
      ];
    });

  /**
   * Unanswered returns count as none here but not in hasNone: undefined makes both false, an empty
   * list makes hasNone true, and one entry makes this true.
   */
  hasInvestments = () => this.road.live(({ returns = [] }) => returns.length > 0);
  /** Who has sold all that he had still sees what it has brought. */
  isInvested = () =>
    this.road.live(({ breakDowns }) =>
      Object.values(breakDowns).some((one) => Boolean(one?.protfoiloList.length)),
    );
  hasNone = () => this.road.live(({ returns }) => returns?.length === 0);

  /** Who has sold all that he had reads of that alone. */
  private isRealizedOnly = ({ returns = [] }: Pick<Road, 'returns'>): boolean =>
    returns.length > 0 && returns.every((one) => one.isRealizedOnly);

  /**
   * isRealizedOnly asks for at least one relationship, since every() is true for an empty list.
   * Without returns the header for the total therefore shows.
   */
  gainsHeader = () =>
    this.road.live((road) =>
      this.isRealizedOnly(road)
        ? this.glossaryText.Hdr_GLRealized_Header
        : this.glossaryText.Hdr_TotalGL_Header,
    );

  getGainLoss230TooltipContent = () =>
    this.road.live((road) =>
      this.isRealizedOnly(road) ? this.glossaryText.Txt_GLRealized_Text : this.glossaryText.Txt_TotalGL_Text,
    );

  /**
   * The customer sees the choices in this order. The values are the keys of the state's
   * breakDowns, and chooseBreakDown gets one of them back.
   */
  breakDowns = () =>
    (['ASSET_CLASS', 'CURRENCY', 'REGION'] as const).map((value) => ({
      name: this.investmentText.Types[value],
      value,
      checked: value === this.road.state.breakDown,
    }));

  chooseBreakDown({ payload: { clickedItem } }: Tap<Selection>): void {
    // A tap without an item leaves the earlier choice. The cast relies on the items being those
    // that breakDowns has handed out.
    if (clickedItem) this.road.set({ breakDown: clickedItem as BreakDownType });
  }

  /**
   * The key is computed from breakDown, which is unpacked just before it; in the other order the
   * name could not be read yet. A kind that hasn't come gives undefined instead of a chart.
   */
  allocation = () =>
    this.road.live(
      ({ breakDown, breakDowns: { [breakDown]: chosen } }) =>
        chosen &&
        shareChart(undefined, chosen.protfoiloList, this.appUtils, this.investmentText.Txt_NoShares),
    );

  /**
   * Each row carries its whole record as payload, which setSelectedPortfolioPayload receives when
   * the row is tapped.
   */
  portfolioRows = () =>
    this.road.live(({ returns }) =>
      returns?.map((one) => ({
        title: one.relationshipTitle,
        value: showReturn(one.moneyWeightedReturn, this.appUtils.format),
        note: riskLabel(one, this.investmentText),
        payload: one,
      })),
    );

  /**
   * Only stores the choice. The analysis itself is loaded by the methods that end in analyse.
   */
  setSelectedPortfolioPayload = ({ payload }: Tap<InvestmentReturns>): void => this.investor.choose(payload);

  zjqvResearchInsightVisibilityTags = () =>
    this.api.hasResearch(this.visibilityText.WESL_Visibility_WDB_ResearchAndInsights_List.list);

  openResearch = (): Promise<void> => this.features.open(research);

  // One relationship

  /** Of a link, or the one at which he has looked last: his risk profile may be another by now. */
  loadPortfolioAnalyisFrmDeeplink({ params }: Entry) {
    // Has to come before analyse, which takes the id from the investor and not from these params.
    this.investor.choose(params);
    return this.analyse();
  }

  portfolioAnalysisSwiper({ payload: { clickedItem } }: Tap<Selection>) {
    this.investor.choose({ relationshipId: clickedItem });
    return this.analyse();
  }

  /**
   * Nothing loaded, or a single relationship, gives false: there is nothing to switch between.
   */
  hasSeveral = () => this.road.live(({ portfolio }) => (portfolio?.all.length ?? 0) > 1);

  /**
   * Before the analysis has come the list is empty, not undefined. The values are the ids that
   * portfolioAnalysisSwiper gets back as clickedItem.
   */
  relationships = () =>
    this.road.live(({ portfolio }) =>
      (portfolio?.all ?? []).map(({ relationshipId: value, relationshipTitle: name }) => ({
        name,
        value,
        checked: value === portfolio?.chosen?.relationshipId,
      })),
    );

  relationshipTitle = () => this.road.live(({ portfolio }) => portfolio?.chosen?.relationshipTitle);

  gains = () =>
    this.road.live(({ portfolio }) => {
      const one = portfolio?.chosen;
      if (!one) return undefined;
      // gainsOf works on a list, so the single relationship is wrapped in one.
      const { worth, invested, unrealized, realized, lastYear } = gainsOf([one]);
      const { overviewText: texts } = this;
      const since = one.moneyWeightedReturnStartDate;
      // The number of rows varies. With holdings and a figure for last year there are seven; when
      // all is sold, worth and unrealized gains are left out, and without last year's figure four
      // remain: invested, realized, return and risk profile.
      return [
        ...(one.isRealizedOnly
          ? []
          : [{ title: texts.Lbl_Worth, value: this.money(one.currencyCode, worth) }]),
        { title: texts.Lbl_Invested, value: this.money(one.currencyCode, invested) },
        ...(one.isRealizedOnly
          ? []
          : [{ title: texts.Lbl_Unrealized, value: this.money(one.currencyCode, unrealized) }]),
        { title: texts.Lbl_Realized, value: this.money(one.currencyCode, realized) },
        ...(lastYear ? [{ title: texts.Lbl_LastYear, value: this.money(one.currencyCode, lastYear) }] : []),
        {
          title: texts.Lbl_Return,
          value: showReturn(one.moneyWeightedReturn, this.appUtils.format),
          note: since && fillIn(texts.Txt_Since, { date: showDay(since) }),
        },
        {
          title: this.portfolioText.Txt_PortfolioAnalysis_IRP,
          value: riskLabel(one, this.investmentText),
        },
      ];
    });

  comparison = () =>
    this.road.live(({ portfolio }) =>
      portfolio?.rows.map(({ name, you, model }) => {
        // The note depends on undefined alone, so a model share of 0 is still written beside the
        // customer's own.
        const { Txt_PortfolioAllocation_ModelPerc: label } = this.portfolioText;
        return {
          title: name,
          value: showPercent(you, this.appUtils.format, 2),
          note: model === undefined ? undefined : `${label}: ${showPercent(model, this.appUtils.format, 2)}`,
        };
      }),
    );

  /** Without a risk profile that holds, none is known to suit these people. */
  hasModel = () => this.road.live(({ portfolio }) => portfolio?.model !== undefined);

  /**
   * Falsy results of the step-up are filtered out, so the caller hears nothing until the proof has
   * succeeded, and then 'proven'.
   */
  openRiskProfile = () =>
    this.stepUp('RiskProfiling').pipe(
      filter(Boolean),
      map(() => 'proven' as const),
    );

  /** Statements and reports go on with those at whom he looks, though he may not have chosen them. */
  followShown = (): void => this.investor.choose(this.shown);

  /**
   * With no analysis loaded, shown is an empty record and the id is undefined. The query is spread
   * last, so its entries would win over an equal key.
   */
  shownRelationship = () => ({
    cloakedRelNo: this.shown.relationshipId,
    ...profileQuery(this.shown, 'requestFromWealthAnalysis500'),
  });
  /** Only of whom he has come with: else he says himself whose profile it is to be. */
  comparedRelationship = () => (this.road.state.isCompared ? this.shownRelationship() : {});

  canChat = () => this.managerOffer.pipe(map(({ canChat }) => canChat));
  canMeetManager = () => this.managerOffer.pipe(map(({ canMeet }) => canMeet));
  meeting = () => meetingWith(this.appStore);

  // The model

  /** For the people whose investments he looks at. */
  navigateToNTI100() {
    // The empty object lets both names be undefined when no analysis has been loaded.
    const { model, chosen } = this.road.state.portfolio ?? {};
    // One that has expired says nothing any more.
    const riskRating = model && chosen?.riskProfile?.riskRating;
    // The rating is a string or falls away. toShowNTIData treats only a string as a comparison, so
    // without one the model page opens for the customer himself.
    return { key: 'LVQ_NTI_MODEL_PORTFOLIO_100', args: { riskRating } } as const;
  }

  /** The offer that has led here goes along to whatever he takes up next. */
  toShowNTIData({ params: { riskRating, campaignId, waveId } }: Entry) {
    // Both ids must be there for the offer to be stored; with only one, whatever was stored before
    // stays.
    if (typeof campaignId === 'string' && typeof waveId === 'string')
      this.setValue('LUMORA_DATA_OFFER_PAYLOAD', { campaignId, waveId });
    return this.withLoader(
      this.api.getModelPortfolio(typeof riskRating === 'string' ? riskRating : undefined),
    ).pipe(
      map((models) => {
        // isCompared is written on every load, true or false, so that a comparison made earlier
        // doesn't cling to a later visit. A missing model is no error: the models are kept, and
        // 'NTI_50' is the answer.
        this.road.set({ models, isCompared: typeof riskRating === 'string' });
        return modelsIn(models).model ? ('NTI_100' as const) : ('NTI_50' as const);
      }),
    );
  }

  modelView = () => ({ overwriteData: this.road.state.isCompared ? views.performance : views.model });

  hasModels = () => this.road.has('models');

  whyNone = () =>
    this.road.live(({ models }) => {
      // The order matters: without a rating, which includes the time before loading, the profile
      // is what lacks. Only then is it told whether the rating is too careful or has no model.
      if (!models?.rating) return this.modelText.Txt_NoProfile;
      return modelsIn(models).isTooCareful ? this.modelText.Txt_TooCareful : this.modelText.Txt_NoModel;
    });

  /**
   * False until the models are there, whereas canUpdateProfile is already true then because no
   * rating is known.
   */
  isTooCareful = () => this.road.live(({ models }) => models !== undefined && modelsIn(models).isTooCareful);
  /** Who has a risk profile that fits no model needs another. Else it isn't his profile that lacks. */
  canUpdateProfile = () => this.road.live(({ models }) => !models?.rating || modelsIn(models).isTooCareful);

  model = () =>
    this.road.live(({ models }) => {
      const model = models && modelsIn(models).model;
      const { Hdr_Page, Txt_NoShares } = this.modelText;
      // A nameless model has an empty string as its name, hence || and not ??, so that the page's
      // header takes its place.
      return model && shareChart(model.name || Hdr_Page, model.protfoiloList, this.appUtils, Txt_NoShares);
    });

  periods = () => {
    const { models, years: chosen } = this.road.state;
    const shown = statisticsFor(models, chosen);
    // The empty rating list lets modelsIn run before anything is loaded. The mark compares by
    // identity, so it needs statisticsFor to return an entry of this very list and not a copy.
    return (modelsIn(models ?? { riskRating: [] }).model?.statistics ?? []).map((one) => ({
      name: fillInName(this.modelText.Txt_Years, { years: one.years }),
      value: String(one.years),
      checked: one === shown,
    }));
  };

  choosePeriod({ payload: { clickedItem } }: Tap<Selection>): void {
    // periods hands out the years as text, and here they become a number again: '5' is kept as 5.
    // An empty item changes nothing.
    if (clickedItem) this.road.set({ years: Number(clickedItem) });
  }

  /**
   * Without a period to show, the view is undefined and not a row of blanks.
   */
  statistics = () =>
    this.road.live(({ models, years }) => {
      const shown = statisticsFor(models, years);
      const { modelText: texts, appUtils } = this;
      return (
        shown && [
          { title: texts.Lbl_Annual, value: showReturn(shown.annualizedReturn, appUtils.format) },
          { title: texts.Lbl_Volatility, value: showPercent(shown.volatility, appUtils.format, 2) },
          { title: texts.Lbl_Sharpe, value: appUtils.formatAmount(shown.sharpeRatio, 2) },
        ]
      );
    });

  yearlyReturns = () =>
    this.road.live(({ models }) => {
      const { model, cash } = modelsIn(models ?? { riskRating: [] });
      const show = (percent?: Decimal) => showReturn(percent, this.appUtils.format);
      // Cash is matched by year, not by place, as its list may cover other years than the model's.
      // A year that it lacks goes to showReturn as undefined.
      const cashIn = (year: number) => cash?.historicalYearlyReturns.find((one) => one.year === year)?.value;
      return model?.historicalYearlyReturns.map(({ year, value }) => ({
        title: String(year),
        value: show(value),
        note: cash && `${cash.name || this.modelText.Txt_Cash}: ${show(cashIn(year))}`,
      }));
    });

  private get shown(): Partial<InvestmentReturns> {
    // Callers always get a record, though each field may be undefined; this spares them the check
    // for a loaded analysis.
    return this.road.state.portfolio?.chosen ?? {};
  }

  private analyse() {
    return this.withLoader(this.api.getPortfolioAnalysis(this.investor.relationshipId)).pipe(
      map((portfolio) => {
        // Leaves before the road is set, so an analysis loaded earlier remains in the state when
        // nobody is found.
        if (!portfolio.chosen) return 'none' as const;
        this.road.set({ portfolio });
        return 'shown' as const;
      }),
    );
  }

  /**
   * The type of the amount is taken from the helper itself, so both stay in step if the helper
   * accepts other kinds.
   */
  private money(currencyCode: string, amount: Parameters<typeof this.appUtils.formatCurrencyHelper>[1]) {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }
}
