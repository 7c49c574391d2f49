/*
 * Tells the customer that his profile has been renewed, with the new rating and, on demand, the
 * answers he gave. Two versions of the profile meet here: entry is the one he picked before the
 * questions, kept in profilingRoad.state, while renewed is fetched again and matched by
 * relationshipId. The message doesn't wait for that call, and without a result or a rating the
 * rating block is left out.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { RiskRating } from '../../risk-profile/public';
import { GivenAnswers } from '../parts/given-answers';
import { RiskProfileKRQService } from '../risk-profile-krq-service';
import { profilingRoad } from '../road';
import { loadTexts } from '../texts';

/** The new profile holds. */
@Component({
  selector: 'profile-renewed',
  imports: [AsyncPipe, controls, GivenAnswers, RiskRating],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="isFirst ? texts.Txt_RiskProfile_ConfirmTitle : texts.Txt_RiskProfile_UpdateTitle"
            [text]="texts.Txt_Renewed"
          />
          @if (entry?.accountNames; as names) {
            <h2>{{ names }}</h2>
          }
          @if (renewed.value; as profile) {
            @if (profile.riskRating) {
              <risk-rating
                [rating]="profile.riskRating"
                [expiryDate]="profile.riskExpiryDate"
                [words]="texts"
              />
            }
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
  private readonly service = inject(RiskProfileKRQService);
  private readonly state = profilingRoad.state;
  /**
   * Still carries the old rating, as the fresh summary is kept apart in renewed. Names and
   * relationshipId are taken from here.
   */
  protected readonly entry = this.state.entry;
  protected readonly texts$ = loadTexts('risk_profile_700');
  /** The bank says anew what holds. Who can't hear it sees it among his profiles. */
  protected readonly renewed = new Loading(() =>
    this.service
      .getRiskProfileSummary()
      .pipe(map((all) => all.find(({ relationshipId }) => relationshipId === this.entry?.relationshipId))),
  );
  /**
   * Judged by the rating before the update; the renewed one would no longer tell a first profile
   * from a later one. A missing entry gives false, and so the title for an update.
   */
  protected readonly isFirst = this.entry?.riskRating === '';
  /**
   * The answers are created when unfolded and removed again when folded, not just hidden.
   */
  protected showsSummary = false;

  /** To the profiles, where the new one stands. */
  protected goOn(): void {
    // The address was stored when the questions were begun, so this goes back past all of them at
    // once.
    this.animation.returnTo(this.state.begunAt);
  }
}
