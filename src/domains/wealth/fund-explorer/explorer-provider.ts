/*
 * Keeps the search for funds: word, order, filters, the question last asked and the list last
 * answered, all in the shared ExplorerVisit. The entry fills that state and starts the first
 * search, and the display methods derive their views from it. Each change of word, order or
 * applied filters notes a new question, and an answer counts only while its question is still the
 * latest. Filters are edited in a draft, which reaches the search only when it is applied.
 */
import { inject } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import {
  dimensions,
  distributionsIn,
  namesOfFilters,
  namesOfOrders,
  returnOf,
  type SortOrder,
  sortOrders,
  summaryOf,
} from '../fund-search/public';
import { fundLine } from '../shared/fund-lines';
import type { FundCriterion, FundRow, FundWish } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import type { NamedFund } from '../shared/named-fund';
import { ExplorerVisit } from './explorer-visit';
import { FundLists } from './fund-lists';
import { type Idea, ideaNamed, ideas, ideasIn, isGroup, mappingThemesCodeByTag } from './ideas';
import type { ReturnPeriod } from './rankings';
import {
  allDimensions,
  type Chosen,
  countOf,
  type Dimension,
  everything,
  isFull,
  isSame,
  mostOf,
  type Refinement,
  withAmount,
  withOption,
  withoutAll,
  wishFor,
} from './refine';
import { explorerShown, searched } from './tags';
import { explorerText, filterText, landingText, listText, rankedText, sortingText } from './texts';
import { FundVisit, toFund } from './visit';

/**
 * Which period's return stands beside a fund in each order. Sorted by risk it is one year, in step
 * with earned(), which takes oneYearReturn there. A new order won't compile until it has a period
 * here.
 */
const shownPeriods = {
  ONEYEARRANGE: '1Y',
  THREEYEARRANGE: '3Y',
  FIVEYEARRANGE: '5Y',
  RISKRATING: '1Y',
} as const satisfies Readonly<Record<SortOrder, ReturnPeriod>>;

/** How the texts call the entry of each list that stands for all others. */
const namesOfAll = {
  assetTypes: 'Txt_Refine_AllFundTypes',
  currencies: 'Txt_Refine_AllCurrencies',
  regions: 'Txt_Refine_AllRegions',
  sectors: 'Txt_Refine_AllSectors',
  fundHouses: 'Txt_Refine_AllFundHouses',
} as const satisfies Readonly<Record<Dimension, string>>;

/** The first that is in use opens at once, else the regions. */
const inOrder = ['sectors', 'fundHouses', 'assetTypes', 'currencies'] as const satisfies Dimension[];

/**
 * A single choice comes as clickedItem, a group that allows several as clickedItems.
 */
interface Chips {
  readonly clickedItem?: string;
  readonly clickedItems?: readonly string[];
}

/** A rating is written as a number, or as so many stars. */
const starsIn = (rating: string): string => String(rating.split('★').length - 1 || rating);

/** All funds of the bank, by word, filter and order. */
export class FundExplorerFdm extends LumoraProviderBase {
  private readonly funds = inject(FundsApi);
  private readonly lists = inject(FundLists);
  private readonly visit = inject(FundVisit);
  private readonly road = inject(ExplorerVisit);
  private readonly text = this.texts(explorerText);
  private readonly landingText = this.texts(landingText);
  private readonly listText = this.texts(listText);
  private readonly sortingText = this.texts(sortingText);
  private readonly filterText = this.texts(filterText);
  private readonly rankedText = this.texts(rankedText);

  // The way in

  /** Whoever has come neither by the landing page nor from what he holds proves first who he is. */
  fundExplorerDeepdrop({ params: { idea, isForSwitch = false } }: Entry) {
    // Without this configuration the flag is undefined and the check takes place. Nothing but a
    // plain true turns it off.
    const { disabledReviewAndConfirm } = this.lumoraRules.functionsEligible?.mutualFundLumoraRule ?? {};
    const isKnown =
      isForSwitch === true ||
      this.visit.state.relationships !== undefined ||
      disabledReviewAndConfirm === true;
    // Someone known goes down the same path with a ready true. If the check isn't passed the
    // outcome is 'left', and no search is made.
    return (isKnown ? of(true) : this.stepUp('mutualFund')).pipe(
      switchMap((hasPassed) =>
        hasPassed ? this.initialFundExplorer(idea, isForSwitch === true) : of('left' as const),
      ),
    );
  }

  private initialFundExplorer(named: unknown, isForSwitch: boolean) {
    const idea = ideaNamed(named);
    // The choices of the idea are laid over the empty filters, so every filter has a value. A name
    // that matches no idea leaves all funds.
    const applied = { ...everything, ...(idea && this.choicesOf(idea)) };
    // Has to come before the searches below, which read the applied filters from this state. Draft
    // and applied start equal, so there is nothing to submit yet.
    this.road.begin({ applied, draft: applied, isForSwitch });
    // Both handle their own failures, so the page opens even without criteria or without a list.
    return forkJoin([this.findCriteria(), this.searchAgain()]).pipe(
      map(() => 'successOTPAuthentication' as const),
    );
  }

  /** The list shows without them. Whoever opens the filters asks once more. */
  private findCriteria(): Observable<void> {
    return this.withLoader(this.funds.getFundSearchCriteriaList().pipe(dataOr(undefined))).pipe(
      map((criteria) => this.road.set({ criteria })),
    );
  }

  private choicesOf(idea: Idea): Partial<Refinement> {
    const { sectors = [], ...choices }: Partial<Refinement> = ideas[idea].choices;
    // The sectors of an idea are written as tags and have to become codes by way of the Themes
    // text. Its other choices are taken as they are.
    return { ...choices, sectors: mappingThemesCodeByTag(this.text.Themes, idea, sectors) };
  }

  /** Also after a search that has failed. */
  isOpen = () => this.road.has('wish');

  // The list

  search = () => this.road.live(({ keyword }) => ({ value: keyword }));

  /** The list stands until another one is there. */
  type({ payload: keyword }: Tap<string>): Observable<void> {
    this.road.set({ keyword });
    // Every question is a new object, and comparing by identity tells whether it is still the
    // latest. After 'a' and then 'ab' there are two, so a late answer to 'a' no longer matches and
    // is dropped.
    const wish = this.noteWish();
    // An answer without a list counts as a failed search.
    return this.lists
      .searchTyped(wish, () => this.road.state.wish === wish)
      .pipe(map((list) => this.note(wish, { list, hasFailed: !list })));
  }

  /** Whoever has gone on before the bank could answer finds a list for what he has typed all the same. */
  finishSearch(): Observable<void> | undefined {
    const { wish, listed } = this.road.state;
    // A failed search is noted as listed too, so coming back doesn't repeat it. That is left to
    // the button.
    return wish === listed ? undefined : this.searchAgain();
  }

  private noteWish(): FundWish {
    // The draft is left out on purpose: filters not yet applied must not change what is searched.
    const { keyword, sortBy, applied } = this.road.state;
    const wish = { ...wishFor(applied), keyword, sortBy };
    this.road.set({ wish });
    return wish;
  }

  /** A late answer to an older question changes nothing. */
  private note(wish: FundWish, found: Partial<ExplorerVisit['state']>): void {
    // List and question are stored together, so that loadMore() always goes on from the question
    // the rows belong to.
    if (this.road.state.wish === wish) this.road.set({ ...found, listed: wish });
  }

  searchAgain(): Observable<void> {
    const wish = this.noteWish();
    return this.load(this.funds.search(wish), {
      ok: (list) => this.note(wish, { list, hasFailed: false }),
      // Takes the old rows away, as they would no longer fit the word, order or filters now shown.
      failed: () => this.note(wish, { list: undefined, hasFailed: true }),
    });
  }

  hasFailed = () => this.road.live(({ hasFailed }) => hasFailed);

  count = () =>
    this.road.live(({ list }) => {
      if (!list) return undefined;
      // The total the bank reports, not the number loaded: with 20 rows of 250 it says 250.
      return `${list.total} ${this.listText.Txt_SearchFunds_Results}`;
    });

  rows = () =>
    this.road.live(({ list, sortBy }) =>
      list?.funds.map((fund) =>
        fundLine(fund, { ...this.listText, earned: this.earned(fund, sortBy) }, this.appUtils),
      ),
    );

  /** Those by risk show the latest year. */
  private earned = (fund: FundRow, sortBy: SortOrder) =>
    sortBy === 'RISKRATING' ? fund.oneYearReturn : returnOf(fund, sortBy)?.amount;

  returnPeriod = () =>
    this.road.live(({ sortBy }) =>
      fillIn(this.landingText.Txt_Returns, { period: this.rankedText[`Txt_${shownPeriods[sortBy]}`] }),
    );

  /**
   * Compares with 0, so a list that is missing because of a failure doesn't pass for an empty one.
   */
  getNoFundText = () => this.road.live(({ list }) => list?.funds.length === 0);
  hasMore = () => this.road.live(({ list }) => list?.nextStartIndex !== undefined);

  loadMore(): Observable<void> {
    // Asks on for the question whose rows are on the screen, not for a newer one that may be under
    // way.
    const { listed = {}, list } = this.road.state;
    return this.load(this.funds.search({ ...listed, nextStartIndex: list?.nextStartIndex }), {
      // The new rows go after the old ones, while total and next index come from the latest
      // answer: 20 rows and 20 more make 40, and without a further index the button goes. If he
      // has typed on in the meantime, note() drops the rows, as they belong to an older list.
      ok: (more) => this.note(listed, { list: { ...more, funds: [...(list?.funds ?? []), ...more.funds] } }),
      failed: () => this.toast(this.listText.Err_More),
    });
  }

  toFund(tap: Tap<NamedFund>) {
    // This is the imported function, not a call to the method itself. The method only adds whether
    // a switch is under way, which the fund page needs to offer the right button.
    const { key, args } = toFund(tap);
    return { key, args: { ...args, isForSwitch: this.road.state.isForSwitch } };
  }

  canCompare = () => this.road.live(({ isForSwitch }) => !isForSwitch);

  // The order

  chosenOrder = () => this.road.live(({ sortBy }) => ({ chosen: this.sortingText[namesOfOrders[sortBy]] }));

  sortOptions = () =>
    sortOrders.map((order) => ({
      title: this.sortingText[namesOfOrders[order]],
      isChosen: order === this.road.state.sortBy,
      payload: order,
    }));

  changeSortByOption({ payload: sortBy }: Tap<SortOrder>): Observable<void> {
    // The bank is asked again, since sorting the loaded rows would order only a part of all the
    // results.
    this.road.set({ sortBy });
    return this.searchAgain();
  }

  // The filters

  filterNote = () =>
    this.road.live(({ applied }) => {
      const count = countOf(applied);
      // At 0 there is no text, so the list doesn't claim to be filtered.
      return count ? fillIn(this.text.Txt_Filters, { count }) : undefined;
    });

  isFiltered = () => this.road.live(({ applied }) => countOf(applied) > 0);

  clearFilters(): Observable<void> {
    this.road.set({ applied: everything, draft: everything });
    return this.searchAgain();
  }

  /** Whoever leaves the page without applying them gives up his changes. */
  clickRefineButton(): Observable<void> | undefined {
    const { applied, criteria } = this.road.state;
    // With both a currency and a fund house chosen, the fund houses open, since they come earlier
    // in inOrder.
    const dimension = inOrder.find((one) => applied[one].length > 0) ?? 'regions';
    // Starting from what applies throws away any draft left behind by an earlier visit.
    this.road.set({ draft: applied, dimension, opensDimension: true });
    return criteria ? undefined : this.findCriteria();
  }

  lacksCriteria = () => this.road.live(({ criteria }) => criteria === undefined);

  /** One of the filters opens at once, if they could be loaded. */
  openFirstCriterion() {
    const { opensDimension, criteria } = this.road.state;
    // Lowered even if the criteria are missing, so the page opens a criterion by itself once at
    // most.
    this.road.set({ opensDimension: false });
    return opensDimension && criteria ? 'criterion' : 'none';
  }

  private listed(dimension: Dimension): readonly FundCriterion[] {
    return this.road.state.criteria?.[dimensions[dimension]] ?? [];
  }

  private allOf(dimension: Dimension): string {
    return this.text[namesOfAll[dimension]];
  }

  criteriaRows = () =>
    this.road.live(({ draft, criteria }) =>
      (criteria ? allDimensions : []).map((dimension) => ({
        title: this.filterText[namesOfFilters[dimension].title],
        note: summaryOf(draft[dimension], this.listed(dimension), {
          all: this.allOf(dimension),
          // For 3 chosen entries this gives the number 3 followed by the text.
          several: (count) => `${count} ${this.filterText.Txt_Sector_Selected}`,
        }),
        payload: dimension,
      })),
    );

  chooseCriterion({ payload: dimension }: Tap<Dimension>): void {
    this.road.set({ dimension });
  }

  hasCriterion = () => this.road.has('dimension', 'criteria');
  criterionName = (): string => {
    // Sectors and currencies have headings of their own. The others reuse the title of their row.
    const dimension = this.road.need('dimension');
    if (dimension === 'sectors') return this.text.Txt_Refine_Header_Sector;
    if (dimension === 'currencies') return this.text.Txt_Refine_Header_Currencies;
    return this.filterText[namesOfFilters[dimension].title];
  };

  limit = () => fillIn(this.text.Txt_Limit, { count: mostOf[this.road.need('dimension')] });

  criterionOptions = () =>
    this.road.live(({ draft, dimension }) => {
      if (!dimension) return undefined;
      const chosen = draft[dimension];
      // At the limit only the entries not yet chosen are disabled, so he can still take one out to
      // make room. The first entry stands for all and is ticked as long as nothing is chosen.
      const isAtLimit = isFull(draft, dimension);
      return [
        { title: this.allOf(dimension), isTicked: chosen.length === 0, payload: '' },
        ...this.listed(dimension).map(({ code, description }) => ({
          title: description,
          isTicked: chosen.includes(code),
          isDisabled: isAtLimit && !chosen.includes(code),
          payload: code,
        })),
      ];
    });

  clickCriterionOption({ payload: code }: Tap<string>): void {
    const { draft } = this.road.state;
    this.road.set({ draft: withOption(draft, this.road.need('dimension'), code) });
  }

  private chipsOf(
    name: Chosen,
    list: readonly (FundCriterion & { readonly spoken?: string })[],
    all = this.text.Txt_All,
  ) {
    // The empty code stands for all and is checked while the draft has nothing for this filter.
    // With '4' among the starRatings, the chip for 4 is checked and the one for all is not.
    return this.road.live(({ draft }) => ({
      options: [{ code: '', description: all, spoken: undefined }, ...list].map(
        ({ code, description, spoken }) => ({
          name: description,
          value: code,
          checked: code ? draft[name].includes(code) : draft[name].length === 0,
          chipsAria: spoken ? { ariaLabel: spoken } : undefined,
        }),
      ),
    }));
  }

  distributionTypes = () => {
    // Reinvestment is offered only if the market's rule supports it, and not at all in the
    // isKrqFlow case.
    const canReinvest = !this.commonService.isKrqFlow && this.rule('isReinvestmentFilterSupported');
    const { distributionTypeList = [] } = this.road.state.criteria ?? {};
    return this.chipsOf(
      'distributionTypes',
      distributionsIn({ distributionTypeList }, this.filterText, canReinvest),
    );
  };

  /** The first entry of such a list stands for all. */
  distributionFrequencies = () => {
    // Only the name of that entry is used, as chipsOf gives it the empty code. If the list has no
    // entries the name is undefined, and chipsOf falls back to its own Txt_All.
    const [all, ...others] = this.text.Distribution_Frequency_List;
    return this.chipsOf(
      'distributionFrequencies',
      others.map(({ value: code, name: description }) => ({ code, description })),
      all?.name,
    );
  };

  initRefineMorningStartRating = () => {
    const [all, ...others] = this.text.Morning_Star_Ratings_List;
    return this.chipsOf(
      'starRatings',
      others.map(({ value, name: description }) => {
        // '★★★' splits into four parts, less one is 3. A plain '3' has no star to split at, which
        // gives 0, and so the '3' itself is taken.
        const code = starsIn(value);
        return {
          code,
          description,
          spoken: code === '1' ? this.text.Txt_OneStar : `${code} ${this.text.Morning_Star}`,
        };
      }),
      all?.name,
    );
  };

  private change(name: Chosen, { clickedItems = [] }: Chips): void {
    // The chips report everything now selected, so the list replaces the former one instead of
    // adding to it.
    this.road.set({ draft: { ...this.road.state.draft, [name]: withoutAll(clickedItems) } });
  }

  changeRefineDistributionType = ({ payload }: Tap<Chips>): void => this.change('distributionTypes', payload);
  changeDistributionFrequency = ({ payload }: Tap<Chips>): void =>
    this.change('distributionFrequencies', payload);
  changeMorningStarRating = ({ payload }: Tap<Chips>): void => this.change('starRatings', payload);

  checkEMF2SearchFundFilter = () => {
    // Only groups the market's rules and the customer's situation allow are offered, after an
    // entry for all.
    const groups = ideasIn((rule) => this.rule(rule), this.visit.isAcrossBorder).filter(isGroup);
    return this.road.live(({ draft }) => ({
      options: ['' as const, ...groups].map((group) => ({
        name: group ? this.landingText.Ideas[group] : this.text.Txt_All,
        value: group,
        checked: group === draft.tag,
      })),
    }));
  };

  changeFundCategory({ payload: { clickedItem: tag = '' } }: Tap<Chips>): void {
    // A report without an item is taken as the entry for all, whose value is empty.
    this.road.set({ draft: { ...this.road.state.draft, tag } });
  }

  minimumField = () => this.road.live(({ draft }) => fieldView({ value: draft.minimum }));
  maximumField = () => this.road.live(({ draft }) => fieldView({ value: draft.maximum }));

  minInstAmountInput = ({ payload }: Tap<string>): void => this.takeAmount('minimum', payload);
  maxInstAmountInput = ({ payload }: Tap<string>): void => this.takeAmount('maximum', payload);

  private takeAmount(end: 'minimum' | 'maximum', typed: string): void {
    this.road.set({ draft: withAmount(this.road.state.draft, end, typed) });
  }

  checkExplorerRefinePageIsDirty = () => this.road.live(({ applied, draft }) => !isSame(applied, draft));

  clearAllRefineOptions(): void {
    // The list keeps its filters until the draft is applied, unlike clearFilters(), which resets
    // both and searches.
    this.road.set({ draft: everything });
  }

  applyRefineOptions(): Observable<void> {
    // Has to precede the search, which builds its question from the applied filters.
    this.road.set({ applied: this.road.state.draft });
    return this.searchAgain();
  }

  isFocusList = () =>
    this.road.live(({ applied }) => applied.tag === 'FOCUS' && this.commonService.countryCode === 'SG');

  // What the bank's analytics hear

  getFundExplorerSitecatalystWesl = () =>
    explorerShown(this.commonService.countryCode, {
      isForSwitch: this.road.state.isForSwitch,
      isNamed: this.rule('eMF2FlowRelationshipSelector'),
    });
  /**
   * Takes the word as it stands at the tap, whether or not its search has been answered.
   */
  getFundSearchSitecatalyst = () => searched(this.road.state.keyword);
}
