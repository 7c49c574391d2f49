/*
 * Introduces digital wealth and hands the customer over to the phone's own account opening when he
 * taps the button. An offer may come in the query of the address; it is read once as the screen is
 * made, marked as of interest on the tap, and passed along to the bridge. Without an offer the
 * screen looks and works the same, only with nothing to mark or pass on.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { offerIn, OffersApi } from '#business/api/offers-api';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/**
 * Used as both page name and page event of the one view reported here.
 */
const pageName = 'MobileApp|Lumora|KRQ Intro|Onboarding';

/** What digital wealth brings. The phone opens the account for it. */
@Component({
  selector: 'krq-intro-onboarding',
  imports: [AsyncPipe, controls],
  template: `
    @if (krqContent110 | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Onboarding" (back)="wayBack.leave()" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="star" />
            <h2>{{ texts.Hdr_Intro }}</h2>
            <p>{{ texts.Txt_Intro }}</p>
          </div>
          <div class="card">
            <div list-row icon="cash">
              {{ texts.Hdr_Funds }}<small>{{ texts.Txt_Funds }}</small>
            </div>
            <div list-row icon="shield">
              {{ texts.Hdr_Advice }}<small>{{ texts.Txt_Advice }}</small>
            </div>
            <div list-row icon="card">
              {{ texts.Hdr_Card }}
              @if (texts.Txt_Card) {
                <small>{{ texts.Txt_Card }}</small>
              }
            </div>
          </div>
          <p>
            <small>{{ texts.Txt_Risk }}</small>
          </p>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Next" (onTapEmitter)="nextClick()" />
        </div>
      </zorv-page>
    }
  `,
})
export class KrqIntroOnboarding100Component {
  /**
   * Leads out of the web screens: nextClick ends with it and navigates nowhere itself.
   */
  private readonly bridge = inject(BridgeService);
  private readonly offers = inject(OffersApi);
  /** The one with which the bank has greeted him. */
  private readonly offer = offerIn(inject(ActivatedRoute).snapshot.queryParams);
  protected readonly wayBack = inject(WayBack);
  /**
   * The template stays empty until these texts have come, so neither the header nor the button
   * shows before them.
   */
  protected readonly krqContent110 = loadTexts('Onboarding_110');

  /**
   * Runs once for each time the screen is made, so coming back to a newly made screen reports
   * another view.
   */
  constructor() {
    inject(AnalyticsEngine).triggerSiteCatalyst('PAGELOAD', { pageName, pageEvent: pageName });
  }

  protected nextClick(): void {
    // The bridge is called right after this, without waiting for the bank's answer about the
    // offer.
    if (this.offer) this.offers.updateCopsOfferStatus(this.offer, 'INTERESTED');
    // Spreading an absent offer gives an empty object, so the bridge gets an object either way.
    this.bridge.openFCOKrqUrl({ ...this.offer });
  }
}
