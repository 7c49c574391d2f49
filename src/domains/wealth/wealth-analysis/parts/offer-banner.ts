import { AsyncPipe } from '@angular/common';
import { Component, inject, Input, type OnInit } from '@angular/core';
import { from, map, type Observable, of, switchMap } from 'rxjs';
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

/** What the bank suggests here. Where it has nothing, or doesn't answer, there is nothing. */
@Component({
  selector: 'offer-banner',
  imports: [AsyncPipe, controls],
  template: `
    @if (banner$ | async; as banner) {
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
  `,
  styles: `
    :host {
      display: contents;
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
  protected banner$: Observable<Banner | undefined> = of(undefined);

  /** The place, which has a rule of the same name. */
  @Input({ required: true }) of!: 'WealthAnalysisOverviewTodo' | 'PortfolioAnalysisTodo';

  ngOnInit(): void {
    if (this.common.getFeatureRuleByKey(`is${this.of}`) !== true) return;
    this.banner$ = this.api.getBanner(this.of).pipe(switchMap((banner) => this.leading(banner)));
  }

  /** Its button leads to what the market has. */
  private leading(banner: Banner | undefined): Observable<Banner | undefined> {
    if (!banner?.link) return of(banner);
    return from(this.ways.has(banner.link)).pipe(
      map((isThere) => (isThere ? banner : { ...banner, link: '' })),
    );
  }
}
