import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, from } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { rooms, RoomWays } from '../rooms';
import { clicks } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { DashboardVisit, type Tab } from '../visit';

interface Words {
  readonly funds: Texts['WealthDashboard_400'];
  readonly shares: Texts['WealthDashboard_500'];
  readonly others: Texts['wealthDashboardContents'];
}

const funds = { ...rooms.funds.exploreFunds, proof: 'wdBuyMutualFunds' } as const;

/** Where somebody begins who has none of it. */
const firstRooms = {
  Overview: rooms.funds.findFund,
  Coffrel: { ...funds, params: { requestFrom: 'krqWealthDashboard' } },
  'Mutual Fund': funds,
  Securities: rooms.shares.openShareAccount,
} as const satisfies Readonly<Record<Tab, object>>;

/** Stands in place of what the customer doesn't have yet. */
@Component({
  selector: 'get-started',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let words = wordsIn(texts);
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
  private readonly tab = inject(DashboardVisit).tab;
  protected readonly texts$ = combineLatest({
    funds: loadTexts('WealthDashboard_400'),
    shares: loadTexts('WealthDashboard_500'),
    others: loadTexts('wealthDashboardContents'),
  });
  protected readonly isOffered = new Loading(() => from(this.ways.has(firstRooms[this.tab].link)));

  protected wordsIn({ funds, shares, others }: Words) {
    if (this.tab === 'Overview')
      return {
        title: others.Hdr_NoInvestment,
        text: others.Txt_NoInvestment,
        button: others.Btn_NoInvestment,
      };
    if (this.tab === 'Coffrel')
      return {
        title: others.Hdr_NoMMFAccount_GetStarted,
        text: others.Txt_NoMMFAccount_GetStarted_Text,
        button: others.Txt_NoMMFAccount_GetStarted,
      };
    const texts = this.tab === 'Securities' ? shares : funds;
    return { title: texts.Hdr_Getstarted, text: texts.Txt_Getstartedintro, button: texts.Btn_Getstarted };
  }

  protected getStarted(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.getStarted(this.tab));
    this.ways.open(firstRooms[this.tab]);
  }
}
