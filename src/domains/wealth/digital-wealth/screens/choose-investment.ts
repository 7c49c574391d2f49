/*
 * Shows a carousel with a slide for each way to begin investing, and leads the customer on to the
 * one he chooses. A tap on a slide and a choice in the query of the address both end in
 * letsGoHandler. That method either opens the sheet about money-market funds or passes through
 * prove, which asks for a step-up where the way needs one. The page view and the tap on the
 * money-market slide are reported only for customers who came from the outside platform.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, inject, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { skip } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { Carousel } from '#lumora/primitives/carousel/carousel';
import { choiceIn, type InvestmentType, investmentType, proofs, roads } from '../first-investment';
import { loadSelectorTexts } from '../texts';

/**
 * Merges one more key into the rules that the rule service declares. It matters to the type
 * checker alone and leaves nothing at run time.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever begins with money-market funds reads first what they are. */
    isIntroEnabled: boolean;
  }
}

/**
 * Shared by the page view and the tap, so that both are reported under the same page.
 */
const pageName = 'MobileApp|Lumora|Castavel|Financial Readiness|Challenges|First Investment|Financial Future';

/**
 * The template looks up an icon for every entry of investmentType, so a new way to begin needs one
 * here too.
 */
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
          <h2>{{ texts.Hdr_Ways }}</h2>
          <p>{{ texts.Txt_Ways }}</p>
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
        <question-sheet
          [status]="showMoneyMarketFundBottomSheet"
          [title]="texts.Hdr_MoneyMarket"
          [text]="texts.Txt_MoneyMarket"
          [yesText]="texts.Btn_MoneyMarket"
          [noText]="texts.Btn_Close"
          (yes)="wayBack.leadOn(roads.coffrel)"
          (no)="showMoneyMarketFundBottomSheet = false"
        />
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
  private readonly common = inject(CommonService);
  private readonly stepUp = inject(StepUp);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadSelectorTexts('lvq-investmentselectordashboard-100');
  /**
   * The template reaches only members of the class, hence these copies of the module's constants.
   */
  protected readonly investmentType = investmentType;
  protected readonly icons = icons;
  protected readonly roads = roads;
  /**
   * Opened by letsGoHandler and closed by the sheet's "no". Its "yes" leads straight on without
   * prove, which skips nothing, as proofs has no entry for coffrel.
   */
  protected showMoneyMarketFundBottomSheet = false;
  /** The outside wealth platform waits for his first investment. */
  private readonly isTQFlowEnabled = inject(AppStore).getCustStore('investmentSelectorTQFlow') === 'TQ';

  constructor() {
    if (this.isTQFlowEnabled) this.analytics.triggerSiteCatalyst('PAGELOAD', { pageName });
    // Fetched now because inject works only while the component is being made, and both are used
    // later in callbacks.
    const [router, injector] = [inject(Router), inject(Injector)];
    // Whoever comes back chooses anew.
    const isBack = () => router.currentNavigation()?.trigger === 'popstate';
    // Settled once, for the address with which the screen opens. isBack stays a function because
    // it is asked again for every later address.
    const comesBack = isBack() || inject(AnimationService).animationDirection() === 'backward';
    // The query is told at once on subscribing, so skip(1) drops just the address the customer
    // came back to. A new link that arrives afterwards still counts.
    inject(ActivatedRoute)
      .queryParamMap.pipe(skip(comesBack ? 1 : 0), takeUntilDestroyed())
      .subscribe((address) => {
        // 'securitiestrading' is not taken from an address: choiceIn gives undefined for it, and
        // the screen simply stays.
        const wanted = choiceIn(address.get('selectedInvestmentModule'));
        // Waits until the screen has been drawn before it acts. The injector is handed over
        // because this callback may run after the constructor has ended.
        if (wanted && !isBack()) afterNextRender(() => this.letsGoHandler(wanted), { injector });
      });
  }

  /**
   * The tap is reported before the branch, so it counts whether or not the sheet opens. Any answer
   * but true to the rule skips the sheet. For 'mutualfund' the path is prove, the proof
   * 'mutualFundPortfolio', then the road 'krq-mutual-fund-portfolio/eMFPortfolioIntro'.
   */
  protected letsGoHandler(type: InvestmentType): void {
    if (type === 'coffrel' && this.isTQFlowEnabled) this.siteCatalystClickforLetGo();
    if (type === 'coffrel' && this.common.getFeatureRuleByKey('isIntroEnabled') === true)
      this.showMoneyMarketFundBottomSheet = true;
    else this.prove(type, () => this.wayBack.leadOn(roads[type]));
  }

  /** Nothing happens where he leaves the proof. */
  private prove(type: InvestmentType, goOn: () => void): void {
    // Only coffrel lacks a proof, so it goes on at once; the others go on from within afterProof.
    const proof = proofs[type];
    if (!proof) goOn();
    else this.stepUp.afterProof(proof, goOn);
  }

  private siteCatalystClickforLetGo(): void {
    const name = 'Money Market:Lets go';
    // Sent twice, as page_inter in the tag and as the label of the action: 'Money Market:Lets
    // go|Button|Footer'.
    const label = `${name}|Button|Footer`;
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      {
        evarPageName: pageName,
        site_name: 'Credit Card',
        cta_name: name,
        cta_type: 'Button',
        cta_position: 'Footer',
        cta_clicks: 'click',
        page_inter: label,
      },
      label,
    );
  }
}
