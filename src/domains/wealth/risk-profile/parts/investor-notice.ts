/*
 * Shows the legal notice as soon as its texts have come, and nothing until then. Texts that may
 * hold markup go through safeMarkup, while the others are written as plain text.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** What investors have to know before they answer for a risk profile. */
@Component({
  selector: 'investor-notice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <p [markup]="texts.Txt_RiskProfile_LegalNoticeDesc | safeMarkup: 'content'"></p>
      <p [markup]="texts.Txt_RiskProfile_LegalNoticeDesc1 | safeMarkup: 'content'"></p>
      <p>{{ texts.Txt_RiskProfile_LegalNoticeDesc4 }}</p>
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
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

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
export class InvestorNotice {
  /**
   * The async pipe in the template subscribes to it and lets go when the component is destroyed.
   */
  protected readonly texts$ = loadTexts('riskProfile160Content');
  /**
   * Adds the heading and paragraph on joint accounts; they stay out unless the parent sets it.
   */
  @Input() isJoint = false;
}
