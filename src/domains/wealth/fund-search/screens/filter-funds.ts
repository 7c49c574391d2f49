/*
 * Lets the customer edit the filters of the fund search, and in the krq variant the sort order, on
 * a draft that reaches the shared search state only through apply. Chips change the draft
 * directly; rows open one shared sheet, whose result comes back through choose. Both variants use
 * the same template, with arrangements deciding which dimensions are chips and which are rows.
 * Leaving through cancelFilter discards the draft and takes the same backward step as apply.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { ObservedValueOf } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import type { FundCriteria, FundCriterion } from '#domains/wealth/shared/fund-records';
import { ChoiceSheet } from '../parts/choice-sheet';
import { searchCriteria } from '../criteria';
import { searchHere } from '../road';
import {
  type Choices,
  type Dimension,
  dimensions,
  distributionsIn,
  everything,
  type SortOrder,
  sortOrders,
  summaryOf,
  toggled,
} from '../search';
import { tellChoice, tellKrqTap, tellPage, tellTap } from '../tags';
import { loadFilterTexts, loadTexts, namesOfFilters, namesOfOrders, type Texts } from '../texts';

/**
 * Taken from the loader's result, so the type follows whatever texts loadFilterTexts yields.
 */
type PageTexts = ObservedValueOf<ReturnType<typeof loadFilterTexts>>;

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Who searches outside digital wealth can ask for funds that keep what they earn. */
    isReinvestmentFilterSupported: boolean;
  }
}

/** Chips and rows of each search: what is short stands on the page, the rest on sheets. */
const arrangements = {
  standard: { chips: ['assetTypes', 'currencies'], rows: ['regions', 'sectors', 'fundHouses'] },
  krq: { chips: ['currencies'], rows: ['assetTypes', 'fundHouses', 'regions', 'sectors'] },
} as const;

/** So many chips show until the customer wants more, the one for all included. */
const shownAtFirst = 6;

/** What the list is narrowed down by. Nothing changes there until the customer wants to see the funds. */
@Component({
  selector: 'filter-funds',
  imports: [AsyncPipe, controls, ChoiceChips, ChoiceSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="cancelFilter()" />
        <main class="page-body">
          @if (criteria.value; as all) {
            @if (isKrq) {
              @if (sortTexts$ | async; as words) {
                @let title = (listTexts$ | async)?.Txt_MFSearch_SortBy ?? '';
                <h2>{{ title }}</h2>
                <choice-chips
                  [label]="title"
                  [values]="sortOrders"
                  [chosen]="[sortBy]"
                  [show]="namesIn(words)"
                  (choose)="selectSortByType($event)"
                />
              }
            } @else {
              <div class="card">
                <zorv-switch
                  [toggleSwitchLabel]="texts.Txt_SearchFilter_CorvaleFundFirst"
                  [toggleState]="choices.isHouseFirst"
                  (toggleOutPut)="change({ isHouseFirst: $event.switchState })"
                />
              </div>
            }
            @for (dimension of chips; track dimension) {
              @let names = namesOfFilters[dimension];
              @let entries = valuesOf(all, dimension);
              <h2>{{ texts[names.title] }}</h2>
              <choice-chips
                [label]="texts[names.title]"
                [values]="isWhole(dimension, entries) ? entries : entries.slice(0, shownAtFirst)"
                [chosen]="choices[dimension].length ? choices[dimension] : ['']"
                [show]="describe(all[dimensions[dimension]], texts[names.entry])"
                (choose)="toggle(dimension, $event)"
              />
              @if (entries.length > shownAtFirst && !isWhole(dimension, entries)) {
                <button type="button" class="link shows-more" (click)="whole = [...whole, dimension]">
                  {{ texts.Link_ShowMore }}
                </button>
              }
            }
            <h2>{{ texts.Txt_FilterByDistType }}</h2>
            <choice-chips
              [label]="texts.Txt_FilterByDistType"
              [values]="codesOf(distributionsIn(all, texts))"
              [chosen]="[choices.distributionType]"
              [show]="describe(distributionsIn(all, texts), texts.Txt_FilterByDistType_All)"
              (choose)="change({ distributionType: $event })"
            />
            <div class="card">
              @for (dimension of rows; track dimension) {
                <button type="button" list-row aria-haspopup="dialog" (click)="open(dimension)">
                  <small>{{ texts[namesOfFilters[dimension].title] }}</small>
                  {{ summary(all, dimension, texts) }}
                </button>
              }
            </div>
            <choice-sheet
              [isOpen]="isChoosing"
              [dimension]="dimension"
              [entries]="dimension ? all[dimensions[dimension]] : []"
              [chosen]="dimension ? choices[dimension] : []"
              (chosenChange)="choose($event)"
              (closed)="isChoosing = false"
            />
          } @else {
            <loading-state [of]="criteria" [failure]="texts.Err_Load" />
          }
        </main>
        @if (criteria.value) {
          <div class="page-actions">
            <zorv-button quiet [text]="texts.Btn_ClearAll" (onTapEmitter)="clearAll()" />
            <zorv-button [text]="texts.Btn_Apply" (onTapEmitter)="apply()" />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      margin-top: var(--space-2);
      font-size: var(--text-m);
    }

    .link {
      justify-self: start;
    }

    .page-actions {
      grid-template-columns: auto 1fr;
    }
  `,
})
export class FilterFunds {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly here = searchHere();
  private readonly arrangement = arrangements[this.here.isKrq ? 'krq' : 'standard'];
  protected readonly isKrq = this.here.isKrq;
  protected readonly texts$ = loadFilterTexts();
  protected readonly listTexts$ = loadTexts('FundSearchLandingComponent');
  protected readonly sortTexts$ = loadTexts('FundSearchSortByComponent');
  protected readonly criteria = new Loading(searchCriteria());
  protected readonly dimensions = dimensions;
  protected readonly sortOrders = sortOrders;
  protected readonly namesOfFilters = namesOfFilters;
  protected readonly shownAtFirst = shownAtFirst;
  protected readonly rows: readonly Dimension[] = this.arrangement.rows;
  /** A portfolio is in one currency: who exchanges a fund of his has no choice of them. */
  protected readonly chips = this.arrangement.chips.filter(
    (one: Dimension) => one !== 'currencies' || !this.here.search.currency,
  );
  /**
   * The krq search short-circuits to false and does not ask for the rule. inject works here
   * because field initialisers run in the injection context.
   */
  private readonly canReinvest =
    !this.isKrq && inject(CommonService).getFeatureRuleByKey('isReinvestmentFilterSupported');
  /**
   * Starts as the very object held by the search state, so it must not be mutated: a change in
   * place would reach the saved search before the customer applies it.
   */
  protected choices: Choices = this.here.search.choices;
  protected sortBy: SortOrder = this.here.search.sortBy;
  /** Of which the customer wanted to see all. */
  protected whole: readonly Dimension[] = [];
  /**
   * Keeps its value after the sheet closes; isChoosing alone says whether it is open. Before the
   * first opening it is undefined, and the template hands the sheet empty lists.
   */
  protected dimension?: Dimension;
  protected isChoosing = false;

  constructor() {
    tellPage(this.analytics, this.isKrq, 'filter');
  }

  /** The empty one stands for all. */
  protected codesOf(list: readonly FundCriterion[]): readonly string[] {
    // The added entry counts towards shownAtFirst: six currencies make seven entries, so five of
    // them show at first beside the one for all, and the link for more appears.
    return ['', ...list.map(({ code }) => code)];
  }

  protected valuesOf(all: FundCriteria, dimension: Dimension): readonly string[] {
    return this.codesOf(all[dimensions[dimension]]);
  }

  /** What he has chosen before shows in any case. */
  protected isWhole(dimension: Dimension, entries: readonly string[]): boolean {
    // Reads the saved choices, not the draft, so a list that is whole because of them does not
    // fold up when the customer clears the filters. With seven currencies and the last one saved,
    // that one lies behind the first six entries, and the whole list shows from the start.
    const chosen = this.here.search.choices[dimension];
    return (
      this.whole.includes(dimension) || entries.slice(shownAtFirst).some((code) => chosen.includes(code))
    );
  }

  protected distributionsIn(criteria: FundCriteria, texts: PageTexts): readonly FundCriterion[] {
    // Resolves to the imported function, not to this method; the wrapper adds canReinvest and
    // makes it callable from the template.
    return distributionsIn(criteria, texts, this.canReinvest);
  }

  protected describe(list: readonly FundCriterion[], all: string): (code: string) => string {
    // Returns the function that gives a chip its words. A code that is not in the list, such as
    // the entry for all, gets the text for all.
    return (value) => list.find(({ code }) => code === value)?.description ?? all;
  }

  protected namesIn(words: Texts['FundSearchSortByComponent']): (order: string) => string {
    // The chips hand over plain strings; the cast holds because their values are sortOrders.
    return (order) => words[namesOfOrders[order as SortOrder]];
  }

  protected summary(all: FundCriteria, dimension: Dimension, texts: PageTexts): string {
    return summaryOf(this.choices[dimension], all[dimensions[dimension]], {
      all: texts[namesOfFilters[dimension].all],
      // A count of 3 becomes 3, a space and the text.
      several: (count) => `${count} ${texts.Txt_Sector_Selected}`,
    });
  }

  protected change(choices: Partial<Choices>): void {
    // Makes a new object in which the given fields win over the old ones. Neither the saved
    // choices nor everything, which the draft is after clearAll, is touched.
    this.choices = { ...this.choices, ...choices };
  }

  protected selectSortByType(order: string): void {
    this.sortBy = order as SortOrder;
  }

  protected toggle(dimension: Dimension, code: string): void {
    // The entry for all empties the list, and the template in turn marks that entry as chosen when
    // the list is empty. Other codes go through toggled. Analytics get the list as it stands after
    // the tap.
    const chosen = code ? toggled(this.choices[dimension], code) : [];
    tellChoice(this.analytics, this.isKrq, dimension, chosen);
    this.change({ [dimension]: chosen });
  }

  protected open(dimension: Dimension): void {
    tellPage(this.analytics, this.isKrq, dimension);
    this.dimension = dimension;
    this.isChoosing = true;
  }

  /**
   * Takes the complete list from the sheet in place of the old one, whereas toggle works out the
   * new list from one code. The sheet closes first, and a missing dimension then leaves the draft
   * alone.
   */
  protected choose(chosen: readonly string[]): void {
    const { dimension } = this;
    this.isChoosing = false;
    if (!dimension) return;
    tellChoice(this.analytics, this.isKrq, dimension, chosen);
    this.change({ [dimension]: chosen });
  }

  /** Outside digital wealth, whoever leaves without the funds gives up most of what he had chosen before, too. */
  protected cancelFilter(): void {
    const { search } = this.here;
    // These four go from the saved choices, while asset types, distribution type and the
    // house-first switch stay. The krq search keeps its saved choices whole.
    if (!this.isKrq)
      search.choices = { ...search.choices, currencies: [], regions: [], sectors: [], fundHouses: [] };
    this.animation.routingService('backward', '', '');
  }

  /** The order of the funds stays. */
  protected clearAll(): void {
    if (this.isKrq) tellKrqTap(this.analytics, 'filter', 'Clear All');
    // Resets the draft alone; the saved choices stay until apply or cancelFilter.
    this.choices = everything;
  }

  protected apply(): void {
    if (this.isKrq) tellKrqTap(this.analytics, 'filter', 'Apply');
    else tellTap(this.analytics, 'apply');
    // Writes choices and order into the existing state object, which other screens reach through
    // searchHere. It comes before the step back, so that the screen shown next can find the new
    // filters.
    Object.assign(this.here.search, { choices: this.choices, sortBy: this.sortBy });
    this.animation.routingService('backward', '', '');
  }
}
