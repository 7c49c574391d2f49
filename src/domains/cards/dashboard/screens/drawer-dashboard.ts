import { AsyncPipe } from '@angular/common';
import { Component, type ElementRef, inject, ViewChild } from '@angular/core';
import { TransService } from '#business/cards/trans-service';
import { LoggerService } from '#core/analytics/loggers';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { LazyPart } from '#domains/cards/shared/lazy-part';
import { loadStatementsWidget } from '#domains/cards/statements/public';
import { loadTransactionsWidget } from '#domains/cards/transactions/public';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { MoreWays } from '../parts/more-ways';
import { MyCards } from '../parts/my-cards';
import { blueOnTop, whiteOnTop } from '../show-view';
import { loadTexts } from '../texts';

/** What the drawer shows, one at a time. */
const tabs = [
  { label: 'Tab_Transactions', load: loadTransactionsWidget },
  { label: 'Tab_Statements', load: loadStatementsWidget },
] as const;

/**
 * The dashboard of other markets: transactions and statements lie in a drawer, which the customer pulls up over his
 * cards. The drawer is the page itself, and the cards stay where they are while it scrolls.
 */
@Component({
  selector: 'drawer-dashboard',
  imports: [AsyncPipe, controls, LazyPart, MoreWays, MyCards, TabList],
  host: { '(window:scroll)': 'follow()' },
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <my-cards />
        <main #drawer>
          <button
            type="button"
            class="grip"
            [attr.aria-label]="isOpen ? texts.Btn_CloseDrawer : texts.Btn_OpenDrawer"
            (click)="toggle()"
          ></button>
          <lumora-uiux-tab-list class="equal">
            @for (tab of tabs; track tab.label) {
              <button type="button" role="tab" [attr.aria-selected]="tab === shown" (click)="choose(tab)">
                {{ texts[tab.label] }}
              </button>
            }
          </lumora-uiux-tab-list>
          <div class="page-body" role="tabpanel" [attr.aria-label]="texts[shown.label]">
            @if (card$ | async) {
              @for (tab of [shown]; track tab.label) {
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
      position: sticky;
      top: 0;
      height: calc(100dvh - 6rem - var(--bar, 0px));
      overflow-y: auto;
      scrollbar-width: none;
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

    lumora-uiux-tab-list {
      margin: 0 var(--space-2);
    }
  `,
})
export class DrawerDashboard {
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService);
  @ViewChild('drawer') private readonly drawer?: ElementRef<HTMLElement>;

  protected readonly texts$ = loadTexts('dashboard');
  protected readonly card$ = inject(TransService).currentCard$;
  protected readonly tabs = tabs;
  protected shown: (typeof tabs)[number] = tabs[0];
  protected isOpen = false;

  protected toggle(): void {
    if (this.isOpen) scrollTo({ top: 0, behavior: this.pace });
    else this.open();
  }

  /** The drawer opens for it, and shows it from its beginning. */
  protected choose(tab: (typeof tabs)[number]): void {
    this.shown = tab;
    this.open();
  }

  private open(): void {
    this.drawer?.nativeElement.scrollIntoView({ behavior: this.pace });
  }

  private get pace(): ScrollBehavior {
    return matchMedia('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth';
  }

  /** The drawer is open once it covers the cards. */
  protected follow(): void {
    const isOpen = (this.drawer?.nativeElement.getBoundingClientRect().top ?? Infinity) < 1;
    if (isOpen === this.isOpen) return;
    this.isOpen = isOpen;
    this.logger.logMsgToServer(`Dashboard transaction drawer is ${isOpen ? 'up' : 'down'}.`);
    const [colour, text] = isOpen ? whiteOnTop : blueOnTop;
    this.common.setStatusBarColor(colour, text);
  }
}
