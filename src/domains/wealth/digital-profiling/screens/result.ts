import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { RiskRating } from '../../risk-profile/public';
import { GivenAnswers } from '../parts/given-answers';
import { ratingOf } from '../questions';
import { profilingRoad } from '../road';
import { loadTexts } from '../texts';

/** The new profile holds. */
@Component({
  selector: 'profile-renewed',
  imports: [AsyncPipe, controls, GivenAnswers, RiskRating],
  template: `
    @if (renewed && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="isFirst ? texts.Txt_RiskProfile_ConfirmTitle : texts.Txt_RiskProfile_UpdateTitle"
            [text]="texts.Txt_Renewed"
          />
          @if (renewed.riskRating; as rating) {
            <risk-rating [rating]="rating" [expiryDate]="renewed.riskExpiryDate" />
          }
          <button
            type="button"
            class="link"
            [attr.aria-expanded]="showsSummary"
            (click)="showsSummary = !showsSummary"
          >
            {{ showsSummary ? texts.Link_RiskProfile_HideSummary : texts.Link_RiskProfile_ShowSummary }}
          </button>
          @if (showsSummary) {
            <given-answers />
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="goOn()" />
        </div>
      </zorv-page>
    }
  `,
})
export class ProfileRenewed {
  private readonly animation = inject(AnimationService);
  private readonly state = profilingRoad.state;
  protected readonly texts$ = loadTexts('risk_profile_700');
  protected readonly renewed = this.state.update.reply;
  protected readonly isFirst = !!this.state.entry && !ratingOf(this.state.entry);
  protected showsSummary = false;

  /** To the profiles, where the new one stands. */
  protected goOn(): void {
    this.animation.returnTo(this.state.begunAt);
  }
}
