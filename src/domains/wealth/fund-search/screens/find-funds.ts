/*
 * Draws the fund search in two variants, told apart by isKrq: one has chips and sheets that lie
 * over the page, the other a sort box and a separate step for questions. What the customer sets
 * goes into one search object, which the list shares. A load of the list first settles the
 * investor's risk rating, then turns the search into a wish and asks for rows. Without a rating no
 * funds are asked for, and a message leads to the risk profile instead. Handlers change the search
 * first and have the list loaded again afterwards.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, ElementRef, inject, Injector } from '@angular/core';
import { EMPTY, filter, map, type Observable, of, switchMap, tap } from 'rxjs';
import { showDay, today } from '#base/days';
import { fillInName } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { ChosenInvestor } from '#domains/wealth/shared/chosen-investor';
import { FoundList, FoundListView } from '#domains/wealth/shared/found-list';
import { FundInvestorsApi } from '#domains/wealth/shared/fund-investors-api';
import { aboutFund } from '#domains/wealth/shared/fund-lines';
import type { FundCriteria, FundRow } from '#domains/wealth/shared/fund-records';
import { FundsApi } from '#domains/wealth/shared/funds-api';
import { wayToRiskProfile } from '#domains/wealth/shared/way-to-risk-profile';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { searchCriteria } from '../criteria';
import { ChoiceSheet } from '../parts/choice-sheet';
import { GeneralPapers } from '../parts/general-papers';
import { FundQuestions } from '../parts/fund-questions';
import { PickedFunds } from '../parts/picked-funds';
import { detailsOf, questionsStep, searchHere } from '../road';
import {
  type Dimension,
  dimensions,
  everything,
  filtersIn,
  highestRating,
  isPicked,
  mostCompared,
  returnOf,
  type SortOrder,
  sortOrders,
  wishOf,
  withoutPick,
  withPick,
  withPicks,
} from '../search';
import { tellChoice, tellKrqTap, tellPage, tellTap } from '../tags';
import { loadTexts, namesOfFilters, namesOfOrders, papersIn, type Texts } from '../texts';

type PageTexts = Texts['FundSearchLandingComponent'];

/** The funds that suit the customer, by word and filter. From here he looks at one, or compares a few. */
@Component({
  selector: 'find-funds',
  imports: [
    AsyncPipe,
    controls,
    ChoiceSheet,
    FoundListView,
    GeneralPapers,
    FundQuestions,
    PickedFunds,
    SearchBox,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="isKrq ? texts.Hdr_PageKrq : texts.Hdr_Page" (back)="goBack()" />
        <main class="page-body">
          <lumora-uiux-v2-search-box
            [placeholder]="texts.Txt_Aria_Search"
            [searchAria]="{ clearIcon: { ariaLabel: texts.Txt_Aria_Clear } }"
            [customText]="search.keyword ? texts.Txt_SearchFunds_Cancel : ''"
            [value]="search.keyword"
            (valueChange)="list.seek($event)"
            (customTextClicked)="list.seek('')"
          />
          @if (investorName) {
            <p>{{ fillInName(texts.Txt_Suitable, { name: investorName }) }}</p>
          }
          @if (isKrq && !search.hasReadTip) {
            <div class="notice tip">
              <p [markup]="texts.Txt_SearchFunds_FilterDesc | safeMarkup"></p>
              <button
                type="button"
                class="icon-button"
                [attr.aria-label]="texts.Txt_Aria_Close"
                (click)="search.hasReadTip = true"
              >
                <line-icon name="close" />
              </button>
            </div>
          }
          <div class="tools">
            @if (isKrq) {
              <div class="segments">
                @for (dimension of chips; track dimension) {
                  @let count = search.choices[dimension].length;
                  <button type="button" aria-haspopup="dialog" (click)="open(dimension)">
                    {{ chipIn(dimension, texts, names$ | async) }}
                    {{ count ? '(' + count + ')' : '' }}
                  </button>
                }
              </div>
            } @else if (sortTexts$ | async; as words) {
              <zorv-custom-select
                [desc]="texts.Txt_MFSearch_SortBy"
                [options]="sortOptions(words)"
                [chosen]="search.sortBy"
                (newValue)="sort($event)"
              />
            }
            <button type="button" class="button button-quiet" (click)="filter()">
              @if (isKrq) {
                {{ texts.Txt_Aria_Filter }} {{ filters ? '(' + filters + ')' : '' }}
              } @else {
                {{ filters || '' }} {{ texts.Txt_SearchFunds_Filters }}
              }
            </button>
          </div>
          @if (lacksProfile) {
            @if (profileTexts$ | async; as words) {
              <div class="page-message">
                <line-icon class="picture" name="shield" />
                <h2>{{ words.Hdr_NoProfile }}</h2>
                <p>{{ words.Txt_NoProfile }}</p>
                <zorv-button [text]="words.Btn_NoProfile" (onTapEmitter)="completeRP()" />
              </div>
            }
          } @else {
            @let funds = search.isComparing ? withPicks(list.rows, search.picks) : list.rows;
            <found-list
              [of]="list"
              [texts]="texts"
              [one]="'1 ' + texts.Txt_SearchFunds_Results"
              [several]="'{count} ' + texts.Txt_SearchFunds_Results"
              [isEmpty]="!funds.length"
              [filters]="filters"
              [clearText]="isKrq ? texts.Txt_SearchFunds_FilterClear : texts.Txt_FilterFunds_Clearfilter"
              (clear)="clearFilters()"
            >
              @for (fund of funds; track fund.fundCode) {
                <div class="fund">
                  @if (search.isComparing) {
                    @let picked = isPicked(search.picks, fund);
                    <input
                      type="checkbox"
                      class="tick-box"
                      [attr.aria-label]="fillInName(texts.Lbl_Compare, { fund: fund.fundName })"
                      [checked]="picked"
                      [disabled]="!picked && !canPick"
                      (change)="pick(fund, !picked)"
                    />
                  }
                  <button
                    type="button"
                    list-row
                    [class.opened]="fund.fundCode === search.opened?.fundCode"
                    (click)="openFund(fund)"
                  >
                    {{ fund.fundName }}
                    <small>{{ about(fund, texts) }}</small>
                    @if (returnOf(fund, search.sortBy); as earned) {
                      <span end>
                        <strong>{{ utils.formatAmount(earned.amount, 2) }}%</strong>
                        <small>{{ earned.years }} {{ texts.Txt_AnnualisedReturns_Period }}</small>
                      </span>
                    }
                  </button>
                </div>
              }
            </found-list>
          }
          <p>
            <small>
              {{ texts.Txt_MFSearch_Disclaimer1 }} {{ showDay(today()) }}.
              {{ texts.Txt_MFSearch_Disclaimer2 }}
            </small>
          </p>
          <general-papers [papers]="papersIn(texts, papers)" />
          <div class="card">
            <button type="button" list-row icon="help" (click)="showQuestions()">
              {{ texts.Btn_Questions }}
            </button>
          </div>
        </main>
        @if (search.isComparing || list.rows.length) {
          <div class="page-actions">
            @if (search.isComparing) {
              @if (search.picks.length < 2) {
                <p role="status">{{ texts.Txt_CompareFunds_Hint }}</p>
              }
              <zorv-button quiet [text]="texts.Btn_CompareFunds_Cancel" (onTapEmitter)="closeCompare()" />
            }
            <zorv-button
              class="compare"
              [quiet]="!search.isComparing"
              [text]="compareText(texts)"
              [disabled]="search.isComparing && search.picks.length < 2"
              (onTapEmitter)="compare()"
            />
          </div>
        }
        @if (isKrq) {
          <choice-sheet
            [isOpen]="isChoosing"
            [dimension]="dimension"
            [loading]="criteria"
            [entries]="dimension ? (criteria.value?.[dimensions[dimension]] ?? []) : []"
            [chosen]="dimension ? search.choices[dimension] : []"
            (chosenChange)="choose($event)"
            (closed)="isChoosing = false"
          />
          <picked-funds
            [isOpen]="isPicking"
            [(picks)]="search.picks"
            (compare)="goToComparison()"
            (closed)="isPicking = false"
          />
          <zorv-bottomsheet [status]="isAsking" (resetContent)="isAsking = false">
            <h2>{{ texts.Btn_Questions }}</h2>
            <fund-questions />
          </zorv-bottomsheet>
        }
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

    .tip {
      display: flex;
      align-items: center;
    }

    .tip > p {
      flex: 1;
    }

    .fund {
      display: flex;
      align-items: center;
      gap: var(--space-3);
    }

    .fund:not(:first-child) {
      border-top: var(--hairline) solid var(--line);
    }

    .fund > [list-row] {
      border: 0;
    }

    [end] {
      display: grid;
      justify-items: end;
    }

    [end] > small {
      max-width: 4.5rem;
      text-align: end;
      text-wrap: balance;
    }

    .page-actions {
      display: flex;
      flex-wrap: wrap;
    }

    .compare {
      flex: 1;
    }

    .page-actions > p {
      flex-basis: 100%;
      color: var(--ink-soft);
      text-align: center;
    }
  `,
})
export class FindFunds {
  private readonly funds = inject(FundsApi);
  private readonly investors = inject(FundInvestorsApi);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly investor = inject(ChosenInvestor);
  private readonly wayBack = inject(WayBack);
  /**
   * Kept for focusOn, which runs from event handlers, where inject() can't be called.
   */
  private readonly injector = inject(Injector);
  /**
   * Looking for elements from here, not from the document, keeps focusOn within this page.
   */
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * Field initializers run from top to bottom: isKrq, search, papers and the list read this one or
   * what comes from it, so it has to stay above them.
   */
  private readonly here = searchHere();
  protected readonly utils = inject(AppUtils);
  protected readonly isKrq = this.here.isKrq;
  /**
   * Changed in place and never replaced here, since the list holds the same object. It may come
   * with picks and a rating already in it, which is why the constructor and findRating look before
   * they do anything.
   */
  protected readonly search = this.here.search;
  protected readonly texts$ = loadTexts('FundSearchLandingComponent');
  /**
   * The page waits for texts$ alone. Sort box and profile message wait for their own texts, and
   * chips stay without a name until names$ has come, so a late answer holds back only its own
   * part.
   */
  protected readonly sortTexts$ = loadTexts('FundSearchSortByComponent');
  protected readonly profileTexts$ = loadTexts('StandAloneNoRPContent');
  protected readonly names$ = loadTexts('FundSearchFilterComponent');
  /**
   * Like the other imported functions below, a member only because a template can't reach what the
   * file imports.
   */
  protected readonly papersIn = papersIn;
  protected readonly papers = this.isKrq
    ? ['MFSearch_ImpNotesPDF']
    : ['MFSearch_AdditionalLink1', 'MFSearch_AdditionalLink2'];
  protected readonly dimensions = dimensions;
  protected readonly fillInName = fillInName;
  private readonly openRiskProfile = wayToRiskProfile();
  protected readonly isPicked = isPicked;
  protected readonly returnOf = returnOf;
  protected readonly showDay = showDay;
  protected readonly today = today;
  protected readonly withPicks = withPicks;
  /**
   * Set anew whenever the list asks for a rating, so the message gives way to the list as soon as
   * a profile is found.
   */
  protected lacksProfile = false;
  /** Whose profile decides which funds show, where he invests with others, too. */
  protected investorName?: string;
  /**
   * The order of the steps matters. findRating writes the rating into the search, and wishOf reads
   * it from there, so the wish may be built only inside switchMap. With no rating, lacksProfile
   * turns true and filter(Boolean) lets nothing pass: the stream ends without a page, and no
   * search is sent that would lack the limit of risk.
   */
  protected readonly list = new FoundList<FundRow>(this.search, (nextStartIndex) =>
    this.findRating().pipe(
      tap((rating) => (this.lacksProfile = !rating)),
      filter(Boolean),
      switchMap(() => this.funds.search({ ...wishOf(this.search), nextStartIndex })),
      map((reply) => {
        // The reply calls its rows "funds", the list wants "rows". What else the reply tells of
        // the page is handed on as it came.
        const { funds: rows, ...page } = reply;
        return { ...page, rows };
      }),
    ),
  );
  private readonly askCriteria = searchCriteria();
  /**
   * Only the chips' sheet shows these criteria, and it is drawn for isKrq alone. For the other
   * variant EMPTY completes without a value, so nothing is asked and the template falls back on an
   * empty list.
   */
  protected readonly criteria = new Loading<FundCriteria>(() => (this.isKrq ? this.askCriteria() : EMPTY));
  protected isChoosing = false;
  protected isPicking = false;
  protected isAsking = false;
  /** Whose list lies over the page. It stays while the sheet sinks. */
  protected dimension?: Dimension;

  /**
   * With mostCompared at 3, a search that comes with 4 picks opens the sheet at once, and one with
   * 3 leaves it closed.
   */
  constructor() {
    tellPage(this.analytics, this.isKrq, 'find');
    // A fund that was added from its details may be one too many.
    this.isPicking = this.search.picks.length > mostCompared;
  }

  /**
   * Counts the kinds of filter in use, not the single choices: two sectors and one currency make
   * 2. Putting the house's own funds first doesn't count.
   */
  protected get filters(): number {
    return filtersIn(this.search.choices);
  }

  /** A portfolio is in one currency: who exchanges a fund of his has no choice of them. */
  protected get chips(): readonly Dimension[] {
    // Once the search has a currency, wishOf puts it in place of any chosen ones, so a chip for
    // currencies would have no effect.
    return this.search.currency ? ['sectors'] : ['sectors', 'currencies'];
  }

  protected chipIn(
    dimension: Dimension,
    { Txt_SearchFunds_FilterCurrency }: PageTexts,
    names: Texts['FundSearchFilterComponent'] | null,
  ): string {
    // The word for currencies comes with the page's own texts. The other names are loaded apart
    // and are null at first, for which the chip shows an empty string.
    return dimension === 'currencies'
      ? Txt_SearchFunds_FilterCurrency
      : (names?.[namesOfFilters[dimension].title] ?? '');
  }

  /** A client of digital wealth may pick one too many, and say then which one goes. */
  protected get canPick(): boolean {
    // The limit is 3 picks, or 4 for isKrq. With 3 picked there, 3 < 4 still leaves the other
    // boxes open, and the fourth tick makes pick() open the sheet. The template disables only
    // boxes that are not ticked, so a pick can be taken back at the limit.
    return this.search.picks.length < mostCompared + (this.isKrq ? 1 : 0);
  }

  protected sortOptions(words: Texts['FundSearchSortByComponent']) {
    // The options keep the order of sortOrders. The value is what sort() stores and wishOf sends;
    // the label is only for show.
    return sortOrders.map((value) => ({ value, label: words[namesOfOrders[value]] }));
  }

  protected about(fund: FundRow, { Txt_AboutFund }: PageTexts): string {
    return aboutFund(Txt_AboutFund, fund);
  }

  protected compareText({ Btn_CompareFunds_Text1, Btn_CompareFunds_Text2 }: PageTexts): string {
    const { length } = this.search.picks;
    // The number appears from two picks on. With 1 pick, "length > 1 && length" is false and falls
    // out in the filter, as does an empty text, so no double space is left; with 2 picks, the 2
    // stands between both texts.
    return [Btn_CompareFunds_Text1, length > 1 && length, Btn_CompareFunds_Text2].filter(Boolean).join(' ');
  }

  protected sort(order: SortOrder): void {
    // Set before the list loads again, because wishOf reads the order from the search when the
    // request is made.
    this.search.sortBy = order;
    this.list.again();
  }

  protected clearFilters(): void {
    // Replaces all choices at once, including the wish for the house's own funds, which the count
    // of filters leaves out. Keyword, order and picks stay. The constant can be shared, since
    // choices are exchanged here and not changed in place.
    this.search.choices = everything;
    this.list.again();
  }

  protected open(dimension: Dimension): void {
    tellPage(this.analytics, this.isKrq, dimension);
    // Both chips share one sheet, and this tells it whose entries and ticks to show.
    this.dimension = dimension;
    this.isChoosing = true;
  }

  protected choose(chosen: readonly string[]): void {
    this.isChoosing = false;
    // Until a chip has been tapped there is no dimension, and the choice would be stored under the
    // key "undefined".
    if (!this.dimension) return;
    tellChoice(this.analytics, this.isKrq, this.dimension, chosen);
    // A copy, because the choices may still be the constant that a new search starts with. Writing
    // into it would filter later searches, too. Only the one dimension changes: choosing sectors
    // leaves the currencies as they were.
    this.search.choices = { ...this.search.choices, [this.dimension]: chosen };
    this.list.again();
  }

  protected filter(): void {
    if (this.isKrq) tellKrqTap(this.analytics, 'find', 'Filter');
    else tellTap(this.analytics, 'filter');
    // Both variants go to the filter step that searchHere has given them; only what is told to
    // analytics differs.
    this.animation.routingService('forward', '', this.here.steps.filter);
  }

  protected pick(fund: FundRow, isWanted: boolean): void {
    const { search } = this;
    // withPick leaves the list alone if the fund is already in it, and withoutPick goes by fund
    // code, so a fund that a new search brings as another object is still recognised.
    search.picks = (isWanted ? withPick : withoutPick)(search.picks, fund);
    // Only the fourth pick opens the sheet, in which one has to go. In the standard search the
    // boxes are closed at 3, so this stays false there.
    this.isPicking = search.picks.length > mostCompared;
  }

  /**
   * One button serves two taps. The first shows the tick boxes and moves the focus to the first of
   * them. The second, which the template allows from two picks on, leads to the comparison:
   * directly in the standard search, and for isKrq by way of the sheet, whose compare event calls
   * goToComparison.
   */
  protected compare(): void {
    if (!this.search.isComparing) {
      this.search.isComparing = true;
      return this.focusOn('.fund > input');
    }
    if (!this.isKrq) return this.goToComparison();
    tellKrqTap(this.analytics, 'find', 'Compare');
    this.isPicking = true;
  }

  protected goToComparison(): void {
    // The picks are not handed over in the call; they remain in the search.
    this.animation.routingService('forward', '', this.here.steps.compare);
  }

  protected closeCompare(): void {
    // Both go together: picks left behind would come back ticked at the next comparison, and would
    // still count in the text of the button.
    Object.assign(this.search, { isComparing: false, picks: [] });
    this.focusOn('.compare button');
  }

  protected openFund(fund: FundRow): void {
    if (!this.isKrq) tellTap(this.analytics, 'details', fund.fundCode);
    // The list is told of the fund while the page still stands, before leadOn leads away from it.
    this.list.leaveFor(fund);
    this.wayBack.leadOn(detailsOf(fund.fundCode, this.search, this.here.variant));
  }

  /** Of those for whom he searches: the profile of others would help them nothing. */
  protected completeRP(): void {
    // The address carries this relationship: with "joint" chosen, it ends in cloakedRelNo=joint.
    this.openRiskProfile(this.investor.relationshipId);
  }

  protected showQuestions(): void {
    if (!this.isKrq) return this.animation.routingService('forward', '', questionsStep);
    // The sheet belongs to this page and is no step of its own, so its showing has to be told from
    // here.
    tellPage(this.analytics, true, 'questions');
    this.isAsking = true;
  }

  /** The standard search has steps before this one. */
  protected goBack(): void {
    if (this.isKrq) this.wayBack.leave();
    else this.animation.routingService('backward', '', '');
  }

  /** What was tapped is no longer there, or can't be tapped again yet. */
  private focusOn(selector: string): void {
    // The element is looked up only when this runs, after the next render, since a tick box
    // doesn't exist yet at the time of the tap. If it is missing even then, nothing happens. The
    // page keeps its place, because the focus doesn't scroll.
    const focus = () => this.host.querySelector<HTMLElement>(selector)?.focus({ preventScroll: true });
    // Outside of construction there is no injection context, and without the injector this call
    // would throw.
    afterNextRender(focus, { injector: this.injector });
  }

  /** Who has not said for whom he invests sees what suits any of his relationships. */
  private findRating(): Observable<string | undefined> {
    // A rating once found stays in the search, so further loads don't ask for the relationships
    // again. A missing one is not kept in this way: the next load asks anew, and a profile made in
    // the meantime can count.
    if (this.search.riskRating) return of(this.search.riskRating);
    return this.investors.getRatedRelationships().pipe(
      map((relationships) => {
        const chosen = relationships.find(this.investor.isChosen);
        // With a single relationship there is nobody to tell apart, so no name shows.
        this.investorName = relationships.length > 1 ? chosen?.relationshipTitle : undefined;
        // With ratings 4 for "own" and 5 for "joint", nobody chosen gives 5, and "own" chosen
        // gives 4. If the chosen one has no rating, the result is undefined even where others have
        // one, and the message about the profile shows.
        return highestRating(chosen ? [chosen] : relationships);
      }),
      tap((rating) => (this.search.riskRating = rating)),
    );
  }
}
