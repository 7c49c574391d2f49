/*
 * Introduces the portfolio and branches from there: to a video, to the questions, to the choice of
 * a relationship or, with isKrq, to the search for single funds. Steps within the road go through
 * open(), while the search and the way back go through WayBack. An offer for single funds can hold
 * up the first tap on the search, so that its notice is read before the customer leaves.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { EMPTY } from 'rxjs';
import { OffersApi } from '#business/api/offers-api';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { fundCampaign } from '../../shared/fund-campaign';
import { asides, portfolioRoad, steps } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts } from '../texts';

/** What a model portfolio is. Customers of digital wealth may look for single funds instead. */
@Component({
  selector: 'get-started',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="isKrq ? ((krqTexts$ | async)?.Hdr_mfPortfolio_Header ?? '') : texts.Hdr_Page"
          (back)="wayBack.leave()"
        />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="wallet" />
            <h2>{{ texts.Hdr_Intro }}</h2>
            <p>{{ texts.Txt_Intro }}</p>
          </div>
          <div class="card">
            @for (point of texts.Points; track point.title) {
              <div list-row icon="tick">
                {{ point.title }}<small>{{ point.text }}</small>
              </div>
            }
          </div>
          <div class="card">
            @if (texts.Uri_Portfolio_Video; as address) {
              <button type="button" list-row icon="phone" (click)="showVideo(address)">
                {{ texts.Btn_Video }}
              </button>
            }
            <button type="button" list-row icon="help" (click)="open(steps.questions)">
              {{ texts.Btn_Questions }}
            </button>
            @if (isKrq) {
              <button type="button" list-row icon="search" (click)="goToSearch()">
                {{ texts.Btn_Search }}
              </button>
            }
          </div>
        </main>
        <div class="page-actions">
          <notice-box [text]="isOfferShown ? texts.Txt_Offer : ''" />
          <zorv-button [text]="texts.Btn_Start" (onTapEmitter)="start()" />
        </div>
      </zorv-page>
    }
  `,
})
export class GetStarted {
  private readonly animation = inject(AnimationService);
  private readonly offers = inject(OffersApi);
  private readonly phone = inject(BridgeService);
  private readonly tags = portfolioTags();
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eMFP_trade_100');
  /**
   * Used for the page title alone, and just with isKrq. Until these texts arrive the title is
   * empty.
   */
  protected readonly krqTexts$ = loadTexts('eMFPortfolioTrade_200_krq');
  protected readonly steps = steps;
  protected readonly isKrq = portfolioRoad.state.isKrq;
  /**
   * EMPTY completes without a value, so without isKrq no offers are asked for. No loading state is
   * shown for them, and goToSearch simply looks at what has arrived by then.
   */
  private readonly fundOffers = new Loading(() =>
    this.isKrq ? this.offers.nboArray(({ campaignId }) => campaignId === fundCampaign) : EMPTY,
  );
  /** The link says so where he knows of his offer already. */
  private readonly isOfferKnown =
    inject(ActivatedRoute).snapshot.queryParamMap.get('isPromoCodeHide') === 'true';
  protected isOfferShown = false;

  constructor() {
    this.tags.open('start');
  }

  protected showVideo(address: string): void {
    this.tags.video();
    // Resolved against the page's base, so a relative path such as media/intro.mp4 becomes a full
    // address and a full one stays as it is. The empty handler keeps a failed playback from being
    // raised as an unhandled error, and the page stays as it was.
    this.phone.playR47Video(new URL(address, document.baseURI).href).subscribe({ error: () => undefined });
  }

  /** Who has an offer for single funds hears of it first, and goes on with his second tap. The investor stays. */
  protected goToSearch(): void {
    // With one matching offer the first tap shows the notice and returns, and the second finds
    // isOfferShown set and goes on. Offers that are empty, still loading or failed don't hold the
    // customer up, nor does a link with isPromoCodeHide=true.
    if (this.fundOffers.value?.length && !this.isOfferShown && !this.isOfferKnown) {
      this.isOfferShown = true;
      return;
    }
    // Reported after the offer check, so a tap that merely brings up the notice doesn't count as
    // leaving the introduction.
    this.tags.leaveIntro('Search now');
    this.wayBack.leadOn(asides.krqFundSearch);
  }

  protected start(): void {
    this.tags.leaveIntro('Mutual Fund Portfolio');
    this.open(steps.relationship);
  }

  /**
   * Shared by the questions button and start(). Leaving the introduction is reported in start()
   * and not here, so opening the questions isn't counted as such.
   */
  protected open(step: string): void {
    this.animation.routingService('forward', '', step);
  }
}
