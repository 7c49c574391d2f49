import { AsyncPipe } from '@angular/common';
import { Component, inject, Input, type OnInit } from '@angular/core';
import { forkJoin, type Observable, of, switchMap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { RoomWays } from '../../dashboard/public';
import type { Banner } from '../records';
import { WealthAnalysisApi } from '../wealth-analysis-api';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The bank suggests what to do next, above all that a customer has, ... */
    isWealthAnalysisOverviewTodo: boolean;
    /** ... and above what he has invested with somebody. */
    isPortfolioAnalysisTodo: boolean;
  }
}

interface Place {
  /** As the bank calls them, in the order in which they show. */
  readonly banners: readonly string[];
  /** Without this rule, the bank isn't asked. */
  readonly rule?: 'isWealthAnalysisOverviewTodo' | 'isPortfolioAnalysisTodo';
}

const places = {
  overview: { banners: ['WealthAnalysisOverviewTodo'], rule: 'isWealthAnalysisOverviewTodo' },
  portfolio: { banners: ['PortfolioAnalysisTodo'], rule: 'isPortfolioAnalysisTodo' },
  // More of what he has, and then what would be new to him.
  investments: { banners: ['WealthAnalysisInvestmentsUpsell', 'WealthAnalysisInvestmentsXsell'] },
  deposits: { banners: ['WealthAnalysisDepositsUpsell', 'WealthAnalysisDepositsXsell'] },
  savingsBooster: { banners: ['HYSATrackerOffer'] },
} as const satisfies Readonly<Record<string, Place>>;

/** What the bank suggests here. Where it has nothing, or doesn't answer, there is nothing. */
@Component({
  selector: 'offer-banner',
  imports: [AsyncPipe, controls],
  template: `
    @if (banners$ | async; as banners) {
      @if (title && banners.length) {
        <h2>{{ title }}</h2>
      }
      @for (banner of banners; track $index) {
        <section class="card">
          @if (banner.titleTag) {
            <small [class]="'tag ' + banner.colour">{{ banner.titleTag }}</small>
          }
          <p>{{ banner.desc }}</p>
          @if (banner.link) {
            <button type="button" class="link" (click)="ways.open({ link: banner.link })">
              {{ banner.button }}
            </button>
          }
        </section>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      font-size: var(--text-m);
    }

    section {
      display: grid;
      justify-items: start;
      gap: var(--space-2);
    }

    .tag {
      padding: 0 var(--space-2);
      border-radius: var(--radius-s);
      background: var(--info-soft);
      color: var(--info);
    }

    .red {
      background: var(--bad-soft);
      color: var(--bad);
    }

    .green {
      background: var(--good-soft);
      color: var(--good);
    }
  `,
})
export class OfferBanner implements OnInit {
  private readonly api = inject(WealthAnalysisApi);
  private readonly common = inject(CommonService);
  protected readonly ways = inject(RoomWays);
  protected banners$: Observable<readonly Banner[]> = of([]);

  @Input({ required: true }) of!: keyof typeof places;
  /** Above them, where there are any. */
  @Input() title = '';

  ngOnInit(): void {
    const { banners, rule }: Place = places[this.of];
    if (rule && this.common.getFeatureRuleByKey(rule) !== true) return;
    this.banners$ = forkJoin(banners.map((id) => this.api.getBanners(id))).pipe(
      switchMap((found) => Promise.all(found.flat().map((banner) => this.leading(banner)))),
    );
  }

  /** Its button leads to what the market has. */
  private async leading(banner: Banner): Promise<Banner> {
    return banner.link && !(await this.ways.has(banner.link)) ? { ...banner, link: '' } : banner;
  }
}
