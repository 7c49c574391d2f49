/*
 * Lists bonds by category or as the bank's top picks, with search words, sorting, filters and the
 * way to a single bond. One search object, shared with the state of the visit, holds all that the
 * request depends on. Sorting, clearing filters and changing the category alter it in place and
 * then have the list load again, so the change must come before the reload. The page stays empty
 * until its main texts, the offers' texts and the names of categories have come.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import type { BondRecord } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { BondsApi } from '../../shared/bonds-api';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { DealingDay } from '../../shared/dealing-day';
import { FoundList, FoundListView } from '../../shared/found-list';
import { BondRows } from '../parts/bond-rows';
import { PriceTime } from '../parts/price-time';
import { ReadingTips } from '../parts/reading-tips';
import { UpAgain } from '../parts/up-again';
import { bondRoad, isAdmitted, steps } from '../road';
import {
  categoryNamed,
  filtersIn,
  kinds,
  newSearch,
  sortNamesIn,
  type SortOrder,
  sortOrders,
  wishOf,
} from '../search';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['eBondsBrowseListing_100'];

/** All bonds of a category, or the bank's top picks. */
@Component({
  selector: 'find-bonds',
  imports: [
    AsyncPipe,
    BondRows,
    ChoiceChips,
    controls,
    DealingDay,
    FoundListView,
    PriceTime,
    ReadingTips,
    SearchBox,
    TabList,
    UpAgain,
  ],
  template: `
    @let texts = texts$ | async;
    @let offers = offers$ | async;
    @let categories = categories$ | async;
    @if (texts && offers && categories) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <lumora-uiux-tab-list class="equal">
            <button type="button" role="tab" [attr.aria-selected]="!isTopPicks" (click)="show('All')">
              {{ texts.Tab_All }}
            </button>
            <button type="button" role="tab" [attr.aria-selected]="isTopPicks" (click)="show('TopPicks')">
              {{ texts.Tab_TopPicks }}
            </button>
          </lumora-uiux-tab-list>
          <lumora-uiux-v2-search-box
            [placeholder]="texts.Lbl_Search"
            [value]="search.keyword"
            (valueChange)="list.seek($event)"
          />
          @if (!isTopPicks) {
            <choice-chips
              [label]="texts.Lbl_Categories"
              [values]="kinds"
              [chosen]="[search.category]"
              [show]="nameIn(texts, categories)"
              (choose)="show($event)"
            />
          }
          <reading-tips
            [closeText]="texts.Btn_CloseTip"
            [tips]="[
              { name: 'ebonds-search-yield-tooltip', text: texts.Txt_eBondsBrowseListing_ToolTip },
              {
                name: 'ebonds-search-yield-refine-tooltip',
                text: texts.Txt_eBondsBrowseListing_Refine_Tooltip,
              },
              {
                name: 'ebonds-search-yield-detail-tooltip',
                text: texts.Txt_eBondsWatchlist_SelectBond_TipContent,
              },
            ]"
          />
          <div class="tools">
            @if (sortTexts$ | async; as words) {
              @let orders = sortNamesIn(words, categories.Txt_eBondsBondsCategories_CAT1);
              <zorv-custom-select
                [desc]="words.Lbl_Sort"
                [options]="sortOptions(orders)"
                [chosen]="search.sortBy"
                (newValue)="sort($event, orders[$event])"
              />
            }
            <button type="button" class="button button-quiet" (click)="goFliter()">
              {{ isTopPicks ? offers.Btn_eBondsOfferBondsListing_Refine : texts.Btn_Filter }}
              {{ filters ? '(' + filters + ')' : '' }}
            </button>
          </div>
          <found-list
            [of]="list"
            [texts]="texts"
            [one]="texts.Txt_Result"
            [several]="'{count} ' + texts.Txt_eBondsBrowseListing_ResultsFound"
            [isEmpty]="!list.rows.length"
            [filters]="filters"
            [clearText]="
              isTopPicks
                ? offers.Btn_eBondsOfferBondsListing_ClearFilters
                : texts.Txt_eBondsBrowseListing_ClearFilters
            "
            (clear)="clearFilters()"
          >
            <bond-rows
              [bonds]="list.rows"
              [opened]="search.opened?.securityCode"
              (choose)="openBond($event)"
            />
          </found-list>
          <price-time
            [at]="list.rows[0]?.askPriceTimestamp"
            [asOf]="
              isTopPicks
                ? offers.Txt_eBondsOfferBondsListing_LastUpdated
                : texts.Txt_eBondsBrowseListing_LastUpdated
            "
            [on]="isTopPicks ? offers.Txt_eBondsOfferBondsListing_On : texts.Txt_eBondsBrowseListing_On"
          />
          <dealing-day
            [day]="day.value"
            [normal]="texts.Txt_eBondsBondsCategories_Normal_Cutoff"
            [before]="saysHoursOnly ? '' : texts.Txt_eBondsBrowseListing_Cutoff_Time_Body1"
            [after]="saysHoursOnly ? '' : texts.Txt_eBondsBrowseListing_Cutoff_Time_Body2"
          />
          <div class="card">
            <button type="button" list-row icon="help" (click)="showQuestions()">
              {{ texts.Btn_Questions }}
            </button>
          </div>
        </main>
        <up-again [text]="texts.Btn_Up" />
      </zorv-page>
    }
  `,
  styles: `
    .tools {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-3);
    }

    .tools > * {
      flex: 1 1 auto;
    }

    .tools > zorv-custom-select {
      flex: 2 1 10rem;
    }
  `,
})
export class FindBonds {
  private readonly bonds = inject(BondsApi);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly investor = inject(ChosenInvestor);
  /**
   * Decides which of the two filter pages the button leads to.
   */
  private readonly isRefined = inject(BondRules).isRefined;
  private readonly tags = bondTags();
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  /**
   * The category asked for in the address. It counts only if the visit has no search yet;
   * otherwise the stored search wins.
   */
  private readonly label = this.address.get('selectorLabel');
  /** Who comes back finds it as he has left it. */
  protected readonly search = (bondRoad.state.search ??= newSearch(categoryNamed(this.label)));
  protected readonly texts$ = loadTexts('eBondsBrowseListing_100');
  protected readonly offers$ = loadTexts('eBondsOfferBondsListing');
  protected readonly sortTexts$ = loadTexts('eBondsSort_100');
  protected readonly categories$ = loadTexts('eBondsBondsCategories_100');
  protected readonly sortNamesIn = sortNamesIn;
  protected readonly kinds = kinds;
  /**
   * The list calls this with the place from which to go on. Wish and investor are read inside the
   * call, not when the list is made, so each request follows the search as it stands at that
   * moment. The search must be declared above, since it is handed over here.
   */
  protected readonly list = new FoundList<BondRecord>(this.search, (nextStartIndex) => {
    const { relationshipId } = this.investor;
    return this.bonds
      .getBulkDetailsByCategory({ ...wishOf(this.search), relationshipId, nextStartIndex })
      .pipe(
        map((reply) => {
          // Gives the reply's fields the names rows and total, and passes the rest of the page on
          // untouched.
          const { bulkProductDetails: rows, totalNumberOfRecords: total, ...page } = reply;
          return { ...page, rows, total };
        }),
      );
  });
  /**
   * Undefined until the texts have come and the box has been drawn, hence the question mark where
   * it is used.
   */
  @ViewChild(SearchBox) private readonly searchBox?: SearchBox;

  /**
   * Set by the route, not by the address. It is only half of the condition: saysHoursOnly also
   * looks at the dealing day.
   */
  private readonly isByYield = inject(ActivatedRoute).snapshot.data['saysHoursOnly'] === true;
  protected readonly day = new Loading(() => this.bonds.getDealingDay());

  constructor() {
    // Fields are set up before the constructor's body runs, so the category is already known when
    // the page is reported.
    this.tellPage();
  }

  /** He has come for the bank's own choice, and knows nothing else yet. */
  private get isOffered(): boolean {
    // Either parameter will do: fromSelection is looked at only if fromIntro is absent. Since the
    // top picks must be shown as well, this turns false as soon as he changes to another category.
    const hasCome = this.address.get('fromIntro') ?? this.address.get('fromSelection');
    return this.isTopPicks && Boolean(hasCome);
  }

  /**
   * There are three names for one page: offers if he was led to the picks, topPicks if he came by
   * himself, and all for each other category.
   */
  private tellPage(): void {
    const picks = this.isOffered ? 'offers' : 'topPicks';
    this.tags.open(this.isTopPicks ? picks : 'all');
  }

  /**
   * Derived from the search and not kept beside it, so tabs, texts and tags change over together
   * with the category.
   */
  protected get isTopPicks(): boolean {
    return this.search.category === 'TopPicks';
  }

  /** By this address, the market's text for usual days stands for itself. */
  protected get saysHoursOnly(): boolean {
    // As long as the day hasn't loaded there is no cutoff time either, so on this route the
    // sentences around it stay away until one is known.
    return this.isByYield && !this.day.value?.cutoffTime;
  }

  /**
   * Shown in brackets on the filter button, and left out there when it is 0.
   */
  protected get filters(): number {
    return filtersIn(this.search.choices);
  }

  /** As the page before calls them. All of them have a tab of that name, too. */
  protected nameIn(
    { Txt_All }: PageTexts,
    names: Texts['eBondsBondsCategories_100'],
  ): (category: string) => string {
    // The key is put together from the category: CAT1 is looked up as
    // Txt_eBondsBondsCategories_CAT1. All has a text of its own on this page.
    return (category) =>
      category === 'All' ? Txt_All : lookUp(names, `Txt_eBondsBondsCategories_${category}`, category);
  }

  /**
   * Options follow the order in which sortOrders declares its keys, with the label taken from the
   * texts for sorting.
   */
  protected sortOptions(words: Readonly<Record<SortOrder, string>>) {
    return (Object.keys(sortOrders) as SortOrder[]).map((value) => ({ value, label: words[value] }));
  }

  /** Words and filters stay: only the bonds among which they count are others. */
  protected show(category: string): void {
    // Taken out first, since the new search laid over the old one below would otherwise replace
    // them.
    const { keyword, choices } = this.search;
    // Must come before the search is changed: afterwards isTopPicks is false, and so is isOffered,
    // and the tap would never be reported.
    if (this.isOffered && category !== 'TopPicks') this.tags.tap('allOffers');
    // Changes the object in place, because the list and the state of the visit hold the same one.
    // The sort order goes back to that of a new search. The category is stored even if he is sent
    // to another page next, so a page that takes up the stored search finds it.
    Object.assign(this.search, newSearch(categoryNamed(category)), { keyword, choices });
    // Before he sees the others, he says who invests.
    if (!this.isTopPicks && !isAdmitted(this.investor))
      return this.wayBack.replace(`${steps.listing}?selectorLabel=${category}`);
    // Reached only if he stays on this page, so a category he can't see yet is neither reported
    // nor loaded here.
    this.tellPage();
    this.list.again();
  }

  /**
   * The order goes into the search, the readable name only into the tag. For top picks no tap is
   * reported, but the list is sorted all the same.
   */
  protected sort(order: SortOrder, name: string): void {
    if (!this.isTopPicks) this.tags.tap('sort', name);
    this.search.sortBy = order;
    this.list.again();
  }

  /** The list is sorted as at first again, and he looks for something else. */
  protected clearFilters(): void {
    // A new search is made only to learn the first order for this category. Category and search
    // words stay as they are.
    const { sortBy } = newSearch(this.search.category);
    Object.assign(this.search, { choices: {}, sortBy });
    this.list.again();
    // Puts him straight into the search box, if it is drawn.
    this.searchBox?.focusInputElement();
  }

  protected goFliter(): void {
    this.tags.tap('filter');
    this.animation.routingService('forward', '', this.isRefined ? steps.refine : steps.filter);
  }

  protected openBond(bond: BondRecord): void {
    const { securityCode, securityName } = bond;
    // An offer is reported by the bond's name, while top picks and other bonds are reported by
    // their code.
    if (this.isOffered) this.tags.tap('offer', securityName);
    else this.tags.tap(this.isTopPicks ? 'topPick' : 'bond', securityCode);
    // Both marks are set anew for each bond. Without this, one opened from the watchlist or the
    // top picks earlier would leave its mark on the next.
    bondRoad.state.isFromWatchlist = false;
    bondRoad.state.topPick = this.isTopPicks ? securityCode : undefined;
    // The list is told which bond he leaves for before the page changes. The row is marked by
    // search.opened, which the template compares by its security code.
    this.list.leaveFor(bond);
    this.wayBack.leadOn(`${steps.bond}?securityCode=${securityCode}`);
  }

  protected showQuestions(): void {
    // Worked out ahead, but used only if the top picks are shown; for other categories the plain
    // name is reported.
    const ofPicks = this.isOffered ? 'offerQuestions' : 'topPickQuestions';
    this.tags.tap(this.isTopPicks ? ofPicks : 'questions');
    this.wayBack.leadOn(steps.questions);
  }
}
