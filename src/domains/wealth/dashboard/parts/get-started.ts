import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { from } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { rooms, RoomWays } from '../rooms';
import { clicks } from '../tags';
import { loadTexts } from '../texts';
import { DashboardVisit, type Tab } from '../visit';

/** Where somebody begins who has none of it. */
const firstRooms = {
  Overview: rooms.funds.findFund,
  Coffrel: rooms.moneyMarket.buyMoneyMarket,
  'Mutual Fund': { ...rooms.funds.exploreFunds, proof: 'wdBuyMutualFunds' },
  Securities: rooms.shares.openShareAccount,
} as const satisfies Readonly<Record<Tab, object>>;

/** Stands in place of what the customer doesn't have yet. */
@Component({
  selector: 'get-started',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let words = texts[tab];
      <section class="card page-message">
        <line-icon class="picture" name="offer" />
        <h2>{{ words.title }}</h2>
        <p>{{ words.text }}</p>
        @if (isOffered.value) {
          <zorv-button [text]="words.button" (onTapEmitter)="getStarted()" />
        }
      </section>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-l);
    }
  `,
})
export class GetStarted {
  private readonly ways = inject(RoomWays);
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly texts$ = loadTexts('getStarted');
  protected readonly tab = inject(DashboardVisit).tab;
  protected readonly isOffered = new Loading(() => from(this.ways.has(firstRooms[this.tab].link)));

  protected getStarted(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.getStarted(this.tab));
    this.ways.open(firstRooms[this.tab]);
  }
}
