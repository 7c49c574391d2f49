/*
 * Shows one model portfolio with its make-up and performance, next to the one for cash. The
 * address may name a rating; it is passed on to the API, and its presence also decides which view
 * is reported. What comes back is sorted out by modelsIn, and the template picks one of four
 * outcomes from it: no rating, a model, no model, or a customer who is too careful for one. Two
 * sheets lie over the page, one for the lessons and one for contacting the manager.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { CardStrip, rooms, RoomWays } from '../../dashboard/public';
import { AssetRing } from '../../shared/asset-ring';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { modelsIn } from '../analysis';
import { managerOffer } from '../manager';
import { ManagerContact } from '../parts/manager-contact';
import { ModelPerformance } from '../parts/model-performance';
import { clicks, views } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

/**
 * Derived from the texts, so it follows their shape. The title also serves as the key of the list
 * and as the name in analytics, so two cards should not share one.
 */
type LearnMore = Texts['contents200']['LearnMore'][number];

/** The mix of funds that suits the customer, or the investors with the rating that the address names. */
@Component({
  selector: 'nti-model-portfolio',
  imports: [AssetRing, AsyncPipe, CardStrip, controls, ManagerContact, ModelPerformance, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (models.value; as all) {
            @let both = modelsIn(all);
            @if (!both.rating) {
              <notice-box [text]="texts.Txt_NoProfile" />
              <zorv-button [text]="texts.Btn_Profile" (onTapEmitter)="openProfile()" />
            } @else if (both.model) {
              <section class="card">
                <h2>{{ both.model.name || texts.Hdr_Page }}</h2>
                <small>{{ fillIn(texts.Txt_For, { rating: both.rating }) }}</small>
                @if (both.model.fundList.length) {
                  <lumora-uiux-tab-list class="equal" [attr.aria-label]="both.model.name || texts.Hdr_Page">
                    <button
                      type="button"
                      role="tab"
                      [attr.aria-selected]="view === 'SUMMERY'"
                      (click)="view = 'SUMMERY'"
                    >
                      {{ texts.Btn_MPInfo_Summary }}
                    </button>
                    <button
                      type="button"
                      role="tab"
                      [attr.aria-selected]="view === 'DETAILS'"
                      (click)="view = 'DETAILS'"
                    >
                      {{ texts.Btn_MPInfo_Details }}
                    </button>
                  </lumora-uiux-tab-list>
                }
                <asset-ring
                  [assetClassList]="view === 'DETAILS' ? both.model.fundList : both.model.protfoiloList"
                  [percent]="texts.Txt_MPInfo_Percent"
                />
              </section>
              <model-performance [model]="both.model" [cash]="both.cash" />
              <zorv-button [text]="texts.Btn_Invest" (onTapEmitter)="ways.open(rooms.funds.buyPortfolio)" />
              <h2>{{ texts.Hdr_LearnMore }}</h2>
              <ul card-strip tabindex="0" [attr.aria-label]="texts.Hdr_LearnMore">
                @for (card of texts.LearnMore; track card.title) {
                  <li class="card">
                    <h3>{{ card.title }}</h3>
                    <button
                      type="button"
                      class="link"
                      [attr.aria-label]="texts.Btn_LearnMore + ': ' + card.title"
                      (click)="learnMore(card)"
                    >
                      {{ texts.Btn_LearnMore }}
                    </button>
                  </li>
                }
              </ul>
            } @else if (!both.isTooCareful) {
              <p class="empty-list">{{ texts.Txt_NoModel }}</p>
            } @else {
              <div class="page-message">
                <line-icon class="picture" name="shield" />
                <h2>{{ texts.Hdr_TooCareful }}</h2>
                <p>{{ texts.Txt_TooCareful }}</p>
              </div>
              <zorv-button
                [text]="texts.Btn_MoneyMarket"
                (onTapEmitter)="ways.open(rooms.moneyMarket.buyMoneyMarket)"
              />
            }
            @if ((canContact$ | async) && (contactTexts$ | async); as words) {
              <zorv-button quiet [text]="words.Btn_IR1MP_ContactRM" (onTapEmitter)="openNTIContactRM()" />
            }
          } @else {
            <loading-state [of]="models" [failure]="texts.Err_Load" />
          }
        </main>
        <zorv-bottomsheet [status]="lesson.isOpen" (resetContent)="lesson.close()">
          @if (lesson.about; as card) {
            <h2>{{ card.title }}</h2>
            <p>{{ card.text }}</p>
          }
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="isContacting" (resetContent)="isContacting = false">
          <manager-contact view="Investing Model Portfolio" [isOnModel]="true" />
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class NtiModelPortfolio {
  private readonly api = inject(WealthAnalysisApi);
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('contents200');
  protected readonly contactTexts$ = loadTexts('contents50');
  /**
   * One of the two ways is enough: with canChat false and canMeet true the button shows. Until the
   * offer is known the async pipe gives null, and the button stays hidden.
   */
  protected readonly canContact$ = managerOffer().pipe(map(({ canChat, canMeet }) => canChat || canMeet));
  /**
   * This is a function that the template calls on a tap. It is offered only where the answer has
   * no rating.
   */
  protected readonly openProfile = wayToRiskProfile('RiskProfiling');
  /**
   * A template reaches only members of its class, so the imported helpers here and below are held
   * as fields.
   */
  protected readonly rooms = rooms;
  protected readonly fillIn = fillIn;
  /**
   * The template calls this again at each change detection, so it has to stay quick and must not
   * change the list that it gets. The rating is checked before the model, so without a rating no
   * model is shown even if there is one.
   */
  protected readonly modelsIn = modelsIn;
  /**
   * A parameter that is absent reads as null, and the API takes a missing rating as undefined,
   * hence the conversion. An address that names the rating 3 asks for "3"; one without it asks for
   * undefined.
   */
  protected readonly models = loadingByAddress((address) =>
    this.api.getModelPortfolio(address.get('riskRating') ?? undefined),
  );

  /** The kinds of investments, or the funds that hold them. */
  protected view: 'SUMMERY' | 'DETAILS' = 'SUMMERY';
  /**
   * A plain flag is enough here, since the contact sheet shows the same content whichever model is
   * open.
   */
  protected isContacting = false;
  /**
   * Holds the card as well as whether the sheet is open, because the sheet's title and text come
   * from the card that was tapped.
   */
  protected readonly lesson = new SheetOn<LearnMore>();

  /**
   * The snapshot is read once, so one view is reported for each time the component is built. Only
   * the presence of the parameter counts here, not its value.
   */
  constructor() {
    // Whoever has analysed investments comes with their rating.
    const isCompared = inject(ActivatedRoute).snapshot.queryParamMap.has('riskRating');
    // An address with a rating is reported as the performance view, and one without it as the
    // model view.
    this.analytics.openPage(isCompared ? views.performance : views.model);
  }

  /**
   * The tap is reported by the card's title, and then the same card is handed to the sheet.
   */
  protected learnMore(card: LearnMore): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.learnMoreOnModels(card.title));
    this.lesson.open(card);
  }

  /**
   * Reached only through a button that needs both canContact$ and the contact texts, so there is a
   * manager to chat with or to meet. Closing the sheet sets the flag back in the template.
   */
  protected openNTIContactRM(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.contactOnModels);
    this.isContacting = true;
  }
}
