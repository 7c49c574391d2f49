/*
 * Loads the watched bonds, highest yield first, and lets the customer refine, open or remove them.
 * The filters live in the road's shared state, which the request and the filter count both read. A
 * removal goes through one submission at a time; its outcome either reloads the list or feeds a
 * passing toast, and a successful one also takes the bond out of the loaded list and moves the
 * focus. Depending on the rules, the page loads either the dealing day or a check on the chosen
 * investor.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, ElementRef, inject, Injector } from '@angular/core';
import { concat, EMPTY, map, of, Subject, switchMap, timer } from 'rxjs';
import { now } from '#base/dates';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { Toast } from '#lumora/primitives/toast/toast';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import type { BondRecord } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { BondsApi } from '../../shared/bonds-api';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { BondRows } from '../parts/bond-rows';
import { DayNotices } from '../parts/day-notices';
import { PriceTime } from '../parts/price-time';
import { ReadingTips } from '../parts/reading-tips';
import { bondRoad, steps } from '../road';
import { filtersIn, sortOrders } from '../search';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** Milliseconds for which the customer can read what has come of a removal. */
const readingTime = 5300;

/** The bonds on which the customer keeps an eye. */
@Component({
  selector: 'bond-watchlist',
  imports: [AsyncPipe, BondRows, controls, DayNotices, PriceTime, ReadingTips, Toast],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (watched.value; as bonds) {
            @let hindrance = stop.value;
            @if (hindrance && (stops$ | async); as stops) {
              <notice-box kind="warn" [text]="stops.Entry[hindrance].text" />
            }
            @if (bonds.length || filters) {
              <div class="tools">
                <button type="button" class="button button-quiet" (click)="refine()">
                  {{ texts.Btn_Filter }} {{ filters ? '(' + filters + ')' : '' }}
                </button>
                @if (bonds.length) {
                  <button type="button" class="button button-quiet" (click)="editWatchListEvent()">
                    {{ isEditing ? texts.Btn_eBondsWatchlist_EditDone : texts.Btn_Edit }}
                  </button>
                }
              </div>
            }
            @if (bonds.length) {
              <reading-tips
                [closeText]="texts.Btn_CloseTip"
                [tips]="[
                  { name: 'ebonds-watchlist-tooltip', text: texts.Txt_eBondsWatchlist_Refine_Tooltip },
                ]"
              />
              <div class="card">
                <bond-rows
                  [bonds]="bonds"
                  [isEditing]="isEditing"
                  [removing]="removal.isBusy ? removing?.securityCode : undefined"
                  (choose)="openBond($event)"
                  (remove)="bondsDelete($event, texts)"
                />
              </div>
              <price-time
                [at]="bonds[0]?.askPriceTimestamp"
                [asOf]="texts.Txt_eBondsWatchlist_LastUpdated"
                [on]="texts.Txt_eBondsWatchlist_On"
              />
            } @else {
              <div class="empty-list">
                @if (filters) {
                  <p>{{ texts.Txt_NoneOfThem }}</p>
                } @else {
                  <p>{{ texts.Txt_eBondsWatchlist_NoBondsFound }}</p>
                  <p>{{ texts.Txt_eBondsWatchlist_SearchAgain }}</p>
                }
                <price-time
                  [at]="now"
                  [asOf]="texts.Txt_eBondsWatchlist_LastUpdated"
                  [on]="texts.Txt_eBondsWatchlist_On"
                />
              </div>
              <zorv-button quiet [text]="texts.Btn_Find" (onTapEmitter)="find()" />
            }
          } @else {
            <loading-state [of]="watched" [failure]="texts.Err_Load" />
          }
        </main>
        <day-notices [day]="day.value" />
        @if (news | async; as text) {
          <lumora-uiux-v2-toast toastPos="bottom" [content]="text" />
        }
      </zorv-page>
    }
  `,
  styles: `
    .tools {
      display: grid;
      grid-auto-columns: minmax(0, 1fr);
      grid-auto-flow: column;
      gap: var(--space-3);
    }
  `,
})
export class Watchlist {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(BondsApi);
  private readonly investors = inject(BondInvestorsApi);
  private readonly injector = inject(Injector);
  private readonly investor = inject(ChosenInvestor);
  private readonly rules = inject(BondRules);
  /**
   * Decides between two loads that exclude each other: day asks only when this is true, stop only
   * when it is false and a relationship is chosen. The other gets EMPTY, which completes without a
   * value. It has to be declared before both and after rules.
   */
  private readonly isEnhanced = this.rules.isEnhanced;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly tags = bondTags();
  /**
   * The road's own state object, not a copy: what openBond writes here is there for the other
   * users of bondRoad.state.
   */
  private readonly visit = bondRoad.state;
  private readonly toasts = new Subject<string>();
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsWatchlist_100');
  /**
   * The request is put together when the function runs, so it takes the filters of that moment.
   * The order is spread last and therefore wins over any sorting among the filters.
   */
  protected readonly watched = new Loading(() =>
    this.bonds.getWatchlist({ ...this.visit.watched, ...sortOrders.yield }),
  );
  /** Nobody has to wait for it. */
  protected readonly day = new Loading(() => (this.isEnhanced ? this.bonds.getDealingDay() : EMPTY));
  /** What keeps him from buying what he watches, where there are no such notices. */
  protected readonly stop = new Loading(() => {
    const { relationshipId } = this.investor;
    return relationshipId && !this.isEnhanced ? this.investors.getW8BenCheck(relationshipId) : EMPTY;
  });
  /**
   * The template asks for these texts only once stop has a value, which then serves as the key
   * into Entry.
   */
  protected readonly stops$ = loadTexts('eBondsSelectRelationship_100');
  /**
   * Each text shows at once and gives way to an empty one after readingTime, which hides the
   * toast. switchMap drops the timer of the text before, so an old timer can't wipe a new message:
   * with a second text after 3000 ms, the toast stays until 8300 ms.
   */
  protected readonly news = this.toasts.pipe(
    switchMap((text) => concat(of(text), timer(readingTime).pipe(map(() => '')))),
  );
  protected readonly removal = screenSubmission();
  /**
   * Keeps its bond after the removal has ended; the template looks at it only while removal is
   * busy.
   */
  protected removing?: BondRecord;
  protected isEditing = false;
  protected readonly now = now();

  constructor() {
    this.tags.open('watchlist');
  }

  protected get filters(): number {
    // Counted anew at each reading. Above zero, it keeps the filter button visible even over an
    // empty list, so the customer can loosen what hides his bonds.
    return filtersIn(this.visit.watched);
  }

  protected refine(): void {
    this.tags.tap('refine');
    this.animation.routingService(
      'forward',
      '',
      `${this.rules.isRefined ? steps.refine : steps.filter}?of=watchlist`,
    );
  }

  protected editWatchListEvent(): void {
    this.isEditing = !this.isEditing;
    // Only entering the edit mode is reported, not leaving it.
    if (this.isEditing) this.tags.tap('edit');
  }

  protected openBond({ securityCode }: BondRecord): void {
    this.tags.tap('watched', securityCode);
    // Object.assign leaves alone what it isn't given, so topPick is named with undefined to clear
    // a value from an earlier visit to a top pick.
    Object.assign(this.visit, { isFromWatchlist: true, topPick: undefined });
    this.wayBack.leadOn(`${steps.bond}?securityCode=${securityCode}`);
  }

  protected find(): void {
    this.animation.routingService('forward', '', steps.categories);
  }

  protected bondsDelete(bond: BondRecord, texts: Texts['eBondsWatchlist_100']): void {
    // A second tap during a removal would replace removing, and the busy mark would jump to
    // another row.
    if (this.removal.isBusy) return;
    this.tags.tap('remove');
    this.removing = bond;
    const plan = this.bonds.deleteBondsFormWatchlist(bond, { text: texts.Txt_WhereToLook });
    this.removal.send(plan).subscribe(({ kind }) => {
      // The next bond can go, too.
      this.removal.renew();
      // Without a known outcome, the list is loaded again instead of claiming success or failure,
      // and no toast appears.
      if (kind === 'unknown') return this.watched.again();
      // Any kind other than "done" and "unknown" counts as not removed: the customer is told so,
      // and the bond stays in the list.
      const isRemoved = kind === 'done';
      const words = isRemoved ? texts.Txt_Removed : texts.Txt_NotRemoved;
      this.toasts.next(fillIn(words, { bond: bond.securityName }));
      if (isRemoved) this.drop(bond);
    });
  }

  /**
   * Shortens the loaded list without another request. Bonds are compared by identity, so a copy
   * with the same code would not be taken out.
   */
  private drop(bond: BondRecord): void {
    const bonds = this.watched.value ?? [];
    this.watched.value = bonds.filter((one) => one !== bond);
    // The edit button disappears with the last bond, so the mode has to end here; otherwise bonds
    // that show up later would appear in edit mode.
    this.isEditing &&= this.watched.value.length > 0;
    // The position comes from the old list, since the new one no longer has the bond.
    this.focusOnRow(bonds.indexOf(bond));
  }

  /** What was tapped is no longer there. */
  private focusOnRow(index: number): void {
    const focus = () => {
      const buttons = [...this.host.querySelectorAll<HTMLElement>('bond-rows button')];
      // If each row has one button, removing the first of three puts the focus on the bond that
      // moved up to index 0. Removing the last asks for index 2 of two buttons, finds none and
      // takes the last one left. With no buttons, nothing is focused.
      (buttons[index] ?? buttons.at(-1))?.focus();
    };
    // The buttons are looked up after rendering, when the removed row is gone. The injector is
    // passed because this runs from a subscription, outside any injection context.
    afterNextRender(focus, { injector: this.injector });
  }
}
