import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { map } from 'rxjs';
import { showDay } from '#base/days';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { reArrangeKindaraItems, type ShownGoal } from '../goals';
import { clicks } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { WealthDashboardService } from '../wealth-dashboard-service';
import { CardStrip } from './card-strip';
import { TitledPart } from './titled-part';
import type { WealthRequest } from './wealth-platform';

type Words = Texts['WealthDashboard_200'];

const icons: Readonly<Record<string, IconName>> = {
  HOME: 'home',
  TRAVEL: 'plane',
  STUDIES: 'star',
};

const statusTexts = {
  COMPLETE: 'Txt_Kindara_FundStatus_Complete',
  MILESTONE: 'Txt_Kindara_FundStatus_Milestone',
  '100% FUNDED': 'Txt_Kindara_FundStatus_100Funded',
  'ON TRACK': 'Txt_Kindara_FundStatus_OnTrack',
  BEHIND: 'Txt_Kindara_FundStatus_Behind',
  UNFUNDED: 'Txt_Kindara_FundStatus_UnFunded',
} as const;

/** Pixels, after which the first card is nearly out of sight. */
const notificationScrollLeft = 250;

/** What the customer saves for, side by side. Goals are made and changed on the outside wealth platform. */
@Component({
  selector: 'money-goals',
  imports: [AsyncPipe, CardStrip, controls, TitledPart],
  template: `
    @if (texts$ | async; as own) {
      @let texts = inWords(own);
      <titled-part [title]="texts.Txt_Kindara">
        @if (goals.value; as all) {
          @if (all.goals.length) {
            @if (all.goals[0]?.isNotified && displayKindaraTooltip) {
              <p class="tip">{{ texts.Txt_Kindara_Tooltip }}</p>
            }
            <ul card-strip tabindex="0" [attr.aria-label]="texts.Txt_Kindara" (scroll)="follow($event)">
              @for (goal of all.goals; track goal.targetId) {
                <li class="card">
                  @if (goal.imageUrl; as picture) {
                    <img [src]="picture" alt="" />
                  } @else {
                    <line-icon class="round" [name]="icons[goal.targetType] ?? 'star'" />
                  }
                  <h3>{{ goal.targetName }}</h3>
                  <p [class]="'status ' + (goal.tone ?? '')">
                    {{ statusOf(goal, texts) }}
                    @if (goal.fundingStatus === 'MILESTONE' && goal.funded !== undefined) {
                      <span class="visually-hidden">
                        {{ percentOf(goal) }} {{ texts.Txt_Kindara_FundStatus_Complete }}
                      </span>
                    }
                  </p>
                  @if (goal.funded !== undefined) {
                    <div
                      [class]="'bar ' + (goal.tone ?? '')"
                      [style.--funded.%]="goal.funded"
                      aria-hidden="true"
                    >
                      @if (goal.expected !== undefined) {
                        <span [style.left.%]="goal.expected"></span>
                      }
                    </div>
                  }
                  <p>
                    {{ utils.formatCurrencyHelper(all.currencyCode, goal.totalFundedAmount) }}
                    {{ texts.Txt_Kindaraof }}
                    {{ utils.formatCurrencyHelper(all.currencyCode, goal.targetAmount) }}
                  </p>
                  @if (goal.targetDate) {
                    <small>{{
                      fillIn(texts.Txt_Due, { date: showDay(goal.targetDate, 'MMMM YYYY') })
                    }}</small>
                  }
                </li>
              }
            </ul>
            <button type="button" class="link" (click)="viewMore()">{{ texts.Link_Goals }}</button>
          } @else {
            <div class="card page-message">
              <line-icon class="picture" name="plane" />
              <p>{{ texts.Txt_Kindara_None }}</p>
            </div>
          }
        } @else {
          @if (goals.hasFailed && attempts > 1) {
            <notice-box kind="bad" [text]="texts.Txt_Kindara_Error" />
          } @else {
            <loading-state
              [of]="goals"
              [failure]="texts.Txt_Kindara_Error"
              [retry]="texts.Btn_Kindara_Retry"
            />
          }
        }
        @if (goals.value || goals.hasFailed) {
          <zorv-button quiet [text]="texts.Btn_Add" (onTapEmitter)="add()" />
        }
      </titled-part>
    }
  `,
  styles: `
    .tip {
      justify-self: start;
      padding: var(--space-1) var(--space-3);
      border-radius: var(--radius-s);
      background: var(--info-soft);
      color: var(--info);
      font-size: var(--text-s);
    }

    img {
      width: 3.5rem;
      height: 3.5rem;
      border-radius: var(--radius-s);
      object-fit: cover;
    }

    .status {
      position: relative;
      padding: 0 var(--space-2);
      border-radius: var(--radius-s);
      background: var(--tone-soft, var(--neutral-soft));
      color: var(--tone, var(--ink));
      font-size: var(--text-s);
    }

    .info {
      --tone: var(--info);
      --tone-soft: var(--info-soft);
    }

    .good {
      --tone: var(--good);
      --tone-soft: var(--good-soft);
    }

    .bad {
      --tone: var(--bad);
      --tone-soft: var(--bad-soft);
    }

    .bar {
      position: relative;
      width: 100%;
      height: 0.5rem;
      border-radius: 0.25rem;
      background: linear-gradient(to right, var(--tone, var(--ink)) var(--funded), var(--neutral-soft) 0);
    }

    /* What should be there by now. */
    .bar > span {
      position: absolute;
      top: -0.2rem;
      width: 2px;
      height: 0.9rem;
      background: var(--ink);
    }
  `,
})
export class MoneyGoals {
  private readonly service = inject(WealthDashboardService);
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  protected readonly icons = icons;
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  /** He can try again once. */
  protected attempts = 0;
  protected readonly goals = new Loading(() => {
    this.attempts += 1;
    return this.service
      .askOnce('goals', () => this.service.goals())
      .pipe(map((list) => ({ currencyCode: list.currencyCode, goals: reArrangeKindaraItems(list) })));
  });

  /** It goes with the card of which it tells, which is the first. */
  protected displayKindaraTooltip = true;

  /** The view on which they stand, for analytics. */
  @Input() view = 'Overview';
  /** Of a page that has its own. */
  @Input() words: Partial<Words> = {};
  /** He wants to go on at the outside platform. */
  @Output() readonly handOver = new EventEmitter<WealthRequest>();

  protected inWords(own: Words): Words {
    return { ...own, ...this.words };
  }

  /** The bar is only for those who see it. */
  protected percentOf({ funded }: ShownGoal): string {
    return showPercent(funded, this.utils.format, 2);
  }

  /** The bank's own word where there is no other. */
  protected statusOf({ fundingStatus }: ShownGoal, texts: Words): string {
    const key = lookUp(statusTexts, fundingStatus, undefined);
    return (key && texts[key]) || (fundingStatus ?? '');
  }

  protected follow({ target }: Event): void {
    const { scrollLeft } = target as HTMLElement;
    if (scrollLeft !== notificationScrollLeft)
      this.displayKindaraTooltip = scrollLeft < notificationScrollLeft;
  }

  protected add(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.addGoal(this.view));
    this.handOver.emit({ contextId: 'ADD_TARGET', requestFrom: 'kindara' });
  }

  protected viewMore(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.viewGoals(this.view));
    this.handOver.emit({ contextId: 'TARGETS', requestFrom: 'kindara' });
  }
}
