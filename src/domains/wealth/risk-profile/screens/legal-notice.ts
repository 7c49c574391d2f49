/*
 * Shows the notice for investors ahead of the financial questions and leads on to them when the
 * button is pressed. It stores nothing, not even that the notice was seen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { InvestorNotice } from '../parts/investor-notice';
import { riskProfileRoad, steps } from '../road';
import { pageView } from '../tags';
import { loadTexts } from '../texts';

/** What the customer has to know before he answers. */
@Component({
  selector: 'legal-notice',
  imports: [AsyncPipe, controls, InvestorNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_RiskProfile_LegalNoticeTitle" />
        <main class="page-body">
          <investor-notice [isJoint]="isJoint" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Proceed" (onTapEmitter)="proceedPressed()" />
        </div>
      </zorv-page>
    }
  `,
})
export class LegalNotice {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('riskProfile160Content');
  /**
   * Compared with true, so that a missing relationship and an unset flag both count as held alone.
   * It is read once, so the relationship has to be chosen before this page is made.
   */
  protected readonly isJoint = riskProfileRoad.state.relationship?.isJoint === true;

  constructor() {
    inject(AnalyticsEngine).openPage(pageView('Legal Notice'));
  }

  protected proceedPressed(): void {
    this.animation.routingService('forward', '', steps.finances);
  }
}
