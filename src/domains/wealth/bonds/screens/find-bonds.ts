import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, DestroyRef, ElementRef, inject, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { finalize, map, type Observable, of, switchMap, take, timer } from 'rxjs';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { rsData } from '#core/calls/reply';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import type { BondList, BondRecord } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { BondRows } from '../parts/bond-rows';
import { DealingDay } from '../parts/dealing-day';
import { ReadingTips } from '../parts/reading-tips';
import { bondRoad, steps } from '../road';
import { categoryNamed, filtersIn, kinds, newSearch, type SortOrder, sortOrders, wishOf } from '../search';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['eBondsBrowseListing'];

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

/** The bonds that suit the investor: all of a category, or the bank's top picks. */
@Component({
  selector: 'find-bonds',
  imports: [AsyncPipe, BondRows, ChoiceChips, controls, DealingDay, ReadingTips, SearchBox, TabList],
  template: `
    @if (texts$ | async; as texts) {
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
            (valueChange)="seek($event)"
          />
          @if (!isTopPicks) {
            <choice-chips
              [label]="texts.Lbl_Categories"
              [values]="kinds"
              [chosen]="[search.category]"
              [show]="nameIn(texts)"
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
            ]"
          />
          <div class="tools">
            @if (sortTexts$ | async; as words) {
              <zorv-custom-select
                [desc]="words.Lbl_Sort"
                [options]="sortOptions(words.Orders)"
                [chosen]="search.sortBy"
                (newValue)="sort($event)"
              />
            }
            <button type="button" class="button button-quiet" (click)="goFliter()">
              {{ texts.Btn_Filter }} {{ filters ? '(' + filters + ')' : '' }}
            </button>
          </div>
          @if (found.value; as list) {
            <div class="count" role="status">
              {{
                list.totalNumberOfRecords === 1
                  ? texts.Txt_Result
                  : fillIn(texts.Txt_Results, { count: list.totalNumberOfRecords })
              }}
              @if (filters) {
                <button type="button" class="link" (click)="clearFilters()">
                  {{ texts.Txt_eBondsBrowseListing_ClearFilters }}
                </button>
              }
            </div>
            @if (list.bulkProductDetails.length) {
              <bond-rows
                [bonds]="list.bulkProductDetails"
                [opened]="search.opened"
                (choose)="openBond($event)"
              >
                @if (list.nextStartIndex) {
                  <button
                    type="button"
                    class="more"
                    list-row
                    [spinnerBtn]="isLoadingMore"
                    (click)="loadMore(texts)"
                  >
                    {{ texts.Btn_More }}
                  </button>
                }
              </bond-rows>
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="found" [failure]="texts.Err_Load" />
          }
          <dealing-day [day]="day.value" />
          <div class="card">
            <button type="button" list-row icon="help" (click)="showQuestions()">
              {{ texts.Btn_Questions }}
            </button>
          </div>
        </main>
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

    .count {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      min-height: var(--touch);
    }

    .more {
      color: var(--action);
      font-weight: 600;
    }
  `,
})
export class FindBonds {
  private readonly api = inject(EbondsApiService);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly utils = inject(AppUtils);
  private readonly destroyRef = inject(DestroyRef);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly tags = bondTags();
  private readonly visit = bondRoad.state;
  private readonly label = inject(ActivatedRoute).snapshot.queryParamMap.get('selectorLabel');
  /** Who comes back finds it as he has left it. */
  protected readonly search = (this.visit.search ??= newSearch(categoryNamed(this.label)));
  protected readonly texts$ = loadTexts('eBondsBrowseListing');
  protected readonly sortTexts$ = loadTexts('eBondsSort_100');
  protected readonly kinds = kinds;
  protected readonly fillIn = fillIn;
  private isTyping = false;
  protected readonly found = new Loading(() => {
    const { left } = this.search;
    this.search.left = undefined;
    return left ? of(left) : timer(this.isTyping ? pause : 0).pipe(switchMap(() => this.ask()));
  });
  protected readonly day = new Loading(() => this.api.getDealingDay().pipe(map(rsData)));
  protected isLoadingMore = false;

  constructor() {
    this.tags.open(this.isTopPicks ? 'topPicks' : 'all');
    // He comes back from a bond, and goes on there.
    if (this.found.value)
      this.texts$.pipe(take(1), takeUntilDestroyed()).subscribe(() => this.focusOn('.opened'));
  }

  protected get isTopPicks(): boolean {
    return this.search.category === 'TopPicks';
  }

  protected get filters(): number {
    return filtersIn(this.search.choices);
  }

  protected nameIn({ Categories }: PageTexts): (category: string) => string {
    return (category) => Categories[category as keyof typeof Categories];
  }

  protected sortOptions(words: Readonly<Record<SortOrder, string>>) {
    return (Object.keys(sortOrders) as SortOrder[]).map((value) => ({ value, label: words[value] }));
  }

  /** Words and filters stay: only the bonds among which they count are others. */
  protected show(category: string): void {
    const { keyword, choices } = this.search;
    Object.assign(this.search, newSearch(categoryNamed(category)), { keyword, choices });
    this.tags.open(this.isTopPicks ? 'topPicks' : 'all');
    this.found.again();
  }

  protected seek(keyword: string): void {
    this.search.keyword = keyword;
    this.isTyping = keyword !== '';
    this.found.again();
  }

  protected sort(order: SortOrder): void {
    this.tags.tap('sort', order);
    this.search.sortBy = order;
    this.found.again();
  }

  protected clearFilters(): void {
    this.search.choices = {};
    this.found.again();
  }

  protected goFliter(): void {
    this.tags.tap('filter');
    this.animation.routingService('forward', '', steps.filter);
  }

  protected openBond({ securityCode }: BondRecord): void {
    this.tags.tap(this.isTopPicks ? 'topPick' : 'bond', securityCode);
    Object.assign(this.search, { opened: securityCode, left: this.found.value });
    this.wayBack.leadOn(`${steps.bond}?securityCode=${securityCode}`);
  }

  protected showQuestions(): void {
    this.tags.tap('questions');
    this.wayBack.leadOn(steps.questions);
  }

  protected loadMore({ Err_More }: PageTexts): void {
    const list = this.found.value;
    if (!list) return;
    this.isLoadingMore = true;
    this.ask(list.nextStartIndex)
      .pipe(
        finalize(() => (this.isLoadingMore = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (more) => {
          // The customer may look for something else by now.
          if (this.found.value === list)
            this.found.value = {
              ...more,
              bulkProductDetails: [...list.bulkProductDetails, ...more.bulkProductDetails],
            };
        },
        error: () => this.utils.notifyError({ customMessage: Err_More }),
      });
  }

  private ask(nextStartIndex?: string): Observable<BondList> {
    const wish = wishOf(this.search, this.visit.relationship?.riskRating);
    return this.api.getBulkDetailsByCategory({ ...wish, nextStartIndex }).pipe(map(rsData));
  }

  private focusOn(selector: string): void {
    const focus = () => this.host.querySelector<HTMLElement>(selector)?.focus();
    afterNextRender(focus, { injector: this.injector });
  }
}
