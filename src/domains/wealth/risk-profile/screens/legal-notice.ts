import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { riskProfileRoad, steps } from '../road';
import { pageView } from '../tags';
import { loadTexts } from '../texts';

/** What the customer has to know before he answers. */
@Component({
  selector: 'legal-notice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_RiskProfile_LegalNoticeTitle" />
        <main class="page-body">
          <p [markup]="texts.Txt_RiskProfile_LegalNoticeDesc | safeMarkup: 'content'"></p>
          <p [markup]="texts.Txt_RiskProfile_LegalNoticeDesc1 | safeMarkup: 'content'"></p>
          @if (isJoint) {
            <h2>{{ texts.Txt_RiskProfile_JointAccountTitle }}</h2>
            <p>{{ texts.Txt_RiskProfile_JointAccountDesc }}</p>
          }
          <h2>{{ texts.Txt_RiskProfile_USResidentTitle }}</h2>
          <p>{{ texts.Txt_RiskProfile_USResidentDesc }}</p>
          <h2>{{ texts.Txt_RP_LegalNoticeTitle1 }}</h2>
          <ul>
            @for (line of texts.Txt_RP_LegalNoticeDesc1; track line) {
              <li>{{ line }}</li>
            }
          </ul>
          <p [markup]="texts.Txt_RP_DisclaimerDesc1 | safeMarkup: 'content'"></p>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Proceed" (onTapEmitter)="proceedPressed()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    ul {
      display: grid;
      gap: var(--space-2);
      margin: 0;
      padding-inline-start: var(--space-5);
      list-style: disc;
    }
  `,
})
export class LegalNotice {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('riskProfile160Content');
  protected readonly isJoint = riskProfileRoad.state.relationship?.ownershipCode === 'JOINT';

  constructor() {
    inject(AnalyticsEngine).openPage(pageView('Legal Notice'));
  }

  protected proceedPressed(): void {
    this.animation.routingService('forward', '', steps.finances);
  }
}
