import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { hasRelationshipManager } from '#domains/servicing/appointments/public';
import { FundQuestions } from '../parts/fund-questions';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever has a relationship manager can ask about funds on the live channel. */
    isMFTalvaneSupported: boolean;
  }
}

/** What customers ask of funds, with the way to somebody who answers. */
@Component({
  selector: 'learn-more',
  imports: [AsyncPipe, controls, FundQuestions],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <fund-questions />
          @if (isTalvaneSupported) {
            <card-section [title]="texts.Hdr_Chat">
              <button type="button" list-row icon="help" (click)="chat()">
                {{ texts.Btn_Chat }}<small>{{ texts.Txt_Chat }}</small>
              </button>
            </card-section>
          }
        </main>
      </zorv-page>
    }
  `,
})
export class LearnMore {
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('FundSearchMutualFundComponent');
  protected readonly isTalvaneSupported =
    inject(CommonService).getFeatureRuleByKey('isMFTalvaneSupported') &&
    hasRelationshipManager(inject(AppStore).getCustomerProfile());

  constructor() {
    tellPage(inject(AnalyticsEngine), false, 'questions');
  }

  /** Its terms come first. */
  protected chat(): void {
    this.wayBack.leadOn('help/chat-with-us-tnc-100');
  }
}
