/*
 * Lays a drawer with tabs over the cards and lets the scroll position of the page decide whether
 * it is open. Scrolling and lifting a finger both feed `moves`; after a short rest without a
 * finger on the screen, settle() either sends a half-pulled drawer on to one end or records the
 * end it has reached. open() and close() merely scroll, and that scrolling comes back through
 * follow() to settle(), the one place that changes isOpen.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, type ElementRef, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { debounceTime, filter, Subject } from 'rxjs';
import { TransService } from '#business/cards/trans-service';
import { LoggerService } from '#core/analytics/loggers';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AutoNavigationService } from '#core/routing/auto-navigation-service';
import { LazyPart } from '#domains/cards/shared/lazy-part';
import { loadStatementsWidget } from '#domains/cards/statements/public';
import { loadTransactionsTab } from '#domains/cards/transactions/public';
import { loadInstalmentsTab } from '#domains/lending/instalments-inquiry/public';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { overlayOpacity, restsOpen } from '../drawer';
import { MoreWays } from '../parts/more-ways';
import { MyCards } from '../parts/my-cards';
import { blueOnTop, whiteOnTop } from '../show-view';
import { loadTexts } from '../texts';

/** What the drawer shows, one at a time. */
const transactions = { label: 'Tab_Transactions', load: loadTransactionsTab } as const;
const statements = { label: 'Tab_Statements', load: loadStatementsWidget } as const;
const instalments = { label: 'Tab_Instalments', load: loadInstalmentsTab } as const;
/**
 * The labels are literal types, so the template can use them as keys of the texts.
 */
type Tab = typeof transactions | typeof statements | typeof instalments;

/** Milliseconds without a move until the drawer goes on by itself. */
const rest = 120;

/**
 * The dashboard of other markets: transactions, statements and instalments lie in a drawer, which the customer pulls
 * up over his cards. The drawer is the page itself, and the cards stay where they are while it scrolls. Let go on its
 * way, it opens or falls shut.
 */
@Component({
  selector: 'drawer-dashboard',
  imports: [AsyncPipe, controls, LazyPart, MoreWays, MyCards, TabList],
  host: {
    '(window:scroll)': 'follow()',
    '(window:touchstart)': 'isHeld = true',
    '(window:touchend)': 'letGo()',
    '(window:touchcancel)': 'letGo()',
  },
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <my-cards />
        @if (overlay) {
          <div class="overlay" [style.opacity]="overlay"></div>
        }
        <main #drawer>
          <button
            type="button"
            class="grip"
            [class.up]="isOpen"
            [attr.aria-label]="isOpen ? texts.Btn_CloseDrawer : texts.Btn_OpenDrawer"
            (click)="toggle()"
          ></button>
          <lumora-uiux-tab-list class="equal">
            @for (tab of tabs; track tab.label) {
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="tab.label === shown.label"
                (click)="choose(tab)"
              >
                {{ texts[tab.label] }}
              </button>
            }
          </lumora-uiux-tab-list>
          <div
            class="page-body"
            role="tabpanel"
            [attr.aria-label]="texts[shown.label]"
            (focusin)="openForFocus()"
          >
            @if (card$ | async) {
              @for (tab of [shown]; track tab) {
                <lazy-part [load]="tab.load" />
              }
            }
            <more-ways />
          </div>
        </main>
      </zorv-page>
    }
  `,
  styles: `
    /* Leaves the drawer's upper edge in sight. On a small phone the cards scroll by themselves first. */
    my-cards {
      --cards-ground: var(--paper);
      --cards-ink: var(--ink);
      position: sticky;
      top: 0;
      height: calc(100dvh - 6rem - var(--bar, 0px));
      overflow-y: auto;
      scrollbar-width: none;
    }

    .overlay {
      position: fixed;
      inset: 0 0 var(--bar, 0px);
      background: var(--action);
      pointer-events: none;
    }

    main {
      position: relative;
      min-height: 100dvh;
      border-radius: var(--radius-l) var(--radius-l) 0 0;
      background: var(--ground);
      box-shadow: var(--shadow-sheet);
    }

    .grip {
      display: block;
      width: 100%;
      height: var(--touch);
      border: 0;
      background: none;
      cursor: pointer;
    }

    /* Of the colour that the phone has above it. */
    .up {
      position: sticky;
      z-index: 1;
      top: 0;
      background: var(--action);
    }

    lumora-uiux-tab-list {
      margin: 0 var(--space-2);
    }

    /* Three of them have room side by side. */
    lumora-uiux-tab-list > button {
      padding-inline: var(--space-1);
      font-size: var(--text-s);
    }
  `,
})
export class DrawerDashboard {
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService);
  private readonly moves = new Subject<void>();
  @ViewChild('drawer') private readonly drawer?: ElementRef<HTMLElement>;

  protected readonly texts$ = loadTexts('dashboard');
  protected readonly card$ = inject(TransService).currentCard$;
  protected readonly tabs: readonly Tab[];
  /**
   * Can be a copy of `statements` rather than the constant itself, so tabs are compared by label.
   * The panel's loop tracks the object, and therefore a new copy makes a new lazy part.
   */
  protected shown: Tab;
  /**
   * Follows the drawer only once it has come to rest. While it slides, this still tells the end it
   * came from.
   */
  protected isOpen = false;
  /** A finger is on the screen. */
  protected isHeld = false;
  /**
   * At 0 the template leaves the overlay out altogether.
   */
  protected overlay = 0;

  constructor() {
    // A market without this rule gives no `enabled`, and so no tab for instalments.
    const { enabled } = this.common.getFeatureRuleByKey('installmentsInquiry') || {};
    this.tabs = [transactions, statements, ...(enabled ? [instalments] : [])];
    // Who comes back from a statement or from his instalments finds them again.
    const navigation = inject(AutoNavigationService);
    this.shown = { transactions, statements, instalments }[navigation.tab ?? 'transactions'];
    // The drawer is not drawn yet while the constructor runs, so opening it has to wait for the
    // next rendering.
    if (navigation.take('instalments')) afterNextRender(() => this.open());
    this.common.setStatusBarColor(...whiteOnTop);
    // With scroll events at 0, 50 and 100 ms, settle() runs at about 220 ms. The finger is checked
    // after the rest and not before it, so a drawer held still halfway is left alone, and letGo()
    // starts a new wait. takeUntilDestroyed() without an argument works only where injection is
    // possible, as in this constructor.
    this.moves
      .pipe(
        debounceTime(rest),
        filter(() => !this.isHeld),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.settle());
  }

  protected toggle(): void {
    if (this.isOpen) this.close();
    else this.open();
  }

  /** The drawer opens for it, and shows it from its beginning. */
  protected choose(tab: Tab): void {
    this.shown = tab;
    this.open();
  }

  /** Whoever goes through the page by keyboard would not see where he is. */
  protected openForFocus(): void {
    // Asks the position and not isOpen, which lags behind while the drawer is moving.
    const { pulled, way } = this.position;
    if (pulled < way) this.open();
  }

  /**
   * Runs at every scroll event, so the overlay keeps pace with the drawer, while the decision
   * waits for the rest.
   */
  protected follow(): void {
    this.overlay = overlayOpacity(this.position.pulled);
    this.moves.next();
  }

  protected letGo(): void {
    // Cleared before the move is announced. A tap without any scrolling comes through here, too;
    // settle() then finds the drawer at the same end and changes nothing.
    this.isHeld = false;
    this.moves.next();
  }

  private open(): void {
    // By default scrollIntoView brings the upper edge of the element to the top of the window,
    // which is the position that `way` measures.
    this.drawer?.nativeElement.scrollIntoView({ behavior: this.pace });
  }

  private close(): void {
    scrollTo({ top: 0, behavior: this.pace });
  }

  /**
   * Asked at each move, so a change of the phone's setting counts at once.
   */
  private get pace(): ScrollBehavior {
    return matchMedia('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth';
  }

  /** In pixels: how far the drawer is up, and how far that is when it covers the cards. */
  private get position() {
    // The rectangle is measured from the window, so adding scrollY gives a distance that does not
    // change with scrolling: at 200 with the edge at 500.6, `way` is 700. Rounding it down
    // matters, as a page that comes to rest at 700.2 gives 700 and has arrived; against 700.6 it
    // would seem to be on its way for good. Without a drawer `way` is infinite.
    const pulled = Math.round(scrollY);
    const top = this.drawer?.nativeElement.getBoundingClientRect().top ?? Infinity;
    return { pulled, way: Math.floor(top + scrollY) };
  }

  private settle(): void {
    const { pulled, way } = this.position;
    // Strictly between the two ends the drawer must go on. restsOpen() also learns which end it
    // came from. Nothing is recorded yet, since the scrolling started here leads to another
    // settle() at its end.
    if (pulled > 0 && pulled < way) {
      if (restsOpen(pulled, way, this.isOpen)) this.open();
      else this.close();
      return;
    }
    // Halfway is ruled out by now, so anything above 0 has reached `way`. With a `way` of 700,
    // both 700 and 900 mean open.
    const isOpen = pulled > 0;
    // Scrolling on within an open drawer ends here, so the log and the status bar hear of changes
    // only.
    if (isOpen === this.isOpen) return;
    this.isOpen = isOpen;
    this.logger.logMsgToServer(`Dashboard transaction drawer is ${isOpen ? 'up' : 'down'}.`);
    const [colour, text] = isOpen ? blueOnTop : whiteOnTop;
    this.common.setStatusBarColor(colour, text);
    // The next time they begin with the latest one.
    if (!isOpen && this.shown.label === statements.label) this.shown = { ...statements };
  }
}
