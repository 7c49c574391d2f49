import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { Carousel } from '#lumora/primitives/carousel/carousel';
import { type InvestmentType, investmentType, roads } from '../first-investment';
import { loadTexts } from '../texts';

const pageName = 'MobileApp|Lumora|Castavel|Financial Readiness|Challenges|First Investment|Financial Future';

const icons = { coffrel: 'cash', mutualfund: 'wallet', securitiestrading: 'transfer' } as const;

/** Ways to begin, for whoever has not invested anything yet. */
@Component({
  selector: 'investment-selector',
  imports: [AsyncPipe, Carousel, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <h2>{{ texts.Hdr_Intro }}</h2>
          <p>{{ texts.Txt_Intro }}</p>
          <swiper [options]="{ swiperAria: { ariaLabel: texts.Lbl_Ways } }">
            @for (type of investmentType; track type) {
              @let slide = texts.Slides[type];
              <div>
                <section class="card page-message">
                  <line-icon class="picture" [name]="icons[type]" />
                  <h3>{{ slide.title }}</h3>
                  <p>{{ slide.text }}</p>
                  <ul>
                    @for (point of slide.points; track point) {
                      <li>{{ point }}</li>
                    }
                  </ul>
                  <zorv-button [text]="slide.button" (onTapEmitter)="letsGoHandler(type)" />
                </section>
              </div>
            }
          </swiper>
          <p>
            <small>{{ texts.Txt_Risk }}</small>
          </p>
        </main>
      </zorv-page>
    }
  `,
  styles: `
    h3 {
      font-size: var(--text-l);
    }

    ul {
      margin: 0;
      padding: 0;
      color: var(--ink-soft);
      list-style: none;
    }
  `,
})
export class InvestmentSelectorDashboardComponent {
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('lvq-investmentselectordashboard-100');
  protected readonly investmentType = investmentType;
  protected readonly icons = icons;
  /** The outside wealth platform waits for his first investment. */
  private readonly isTQFlowEnabled = inject(AppStore).getCustStore('investmentSelectorTQFlow') === 'TQ';

  constructor() {
    if (this.isTQFlowEnabled) this.analytics.triggerSiteCatalyst('PAGELOAD', { pageName });
  }

  protected letsGoHandler(type: InvestmentType): void {
    if (type === 'coffrel' && this.isTQFlowEnabled) this.siteCatalystClickforLetGo();
    this.wayBack.leadOn(roads[type]);
  }

  private siteCatalystClickforLetGo(): void {
    const name = 'Money Market:Lets go';
    const label = `${name}|Button|Footer`;
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      {
        ...{ evarPageName: pageName, site_name: 'Credit Card', cta_name: name, cta_type: 'Button' },
        ...{ cta_position: 'Footer', cta_clicks: 'click', page_inter: label },
      },
      label,
    );
  }
}
