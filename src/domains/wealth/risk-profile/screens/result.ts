/*
 * Shows the rating that has just been given, with the answers on request, and decides where the
 * customer goes next. goOn() has three ways: an open challenge is triggered first and the road is
 * left once that succeeds, whoever came from elsewhere leaves directly, and the others return to
 * their profile. Nothing is drawn unless the state holds a rated profile.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, DestroyRef, inject, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { RiskRating } from '../parts/rating';
import { AnswersSummary } from '../parts/summary';
import { riskProfileRoad, steps } from '../road';
import { RiskProfileService } from '../risk-profile-service';
import { pageView, tags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { wayOut } from '../way-out';

/** The new profile holds. Whoever came from the outside wealth platform goes back there. */
@Component({
  selector: 'profile-updated',
  imports: [AsyncPipe, controls, AnswersSummary, RiskRating],
  template: `
    @if (state.rated && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Updated" [text]="texts.Txt_RiskProfile_ConfirmReminder" />
          @if (state.relationship?.accountNames; as names) {
            <h2>{{ names }}</h2>
          }
          <risk-rating [rating]="state.rated.riskRating" [expiryDate]="state.rated.expiryDate" />
          <button type="button" class="link" [attr.aria-expanded]="showSummary" (click)="showHideSummary()">
            {{ showSummary ? texts.Txt_RiskProfile_HideSummary : texts.Txt_RiskProfile_ShowSummary }}
          </button>
          @if (showSummary) {
            <answers-summary id="answers" />
          }
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="state.challenge ? texts.Btn_GoOn : texts.Btn_Done"
            [spinnerBtn]="isHandingOver"
            (onTapEmitter)="goOn(texts)"
          />
          @if (state.challenge && error) {
            <zorv-button quiet [text]="texts.Btn_Done" (onTapEmitter)="leave()" />
          }
        </div>
      </zorv-page>
    }
  `,
})
export class ProfileUpdated {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly service = inject(RiskProfileService);
  private readonly animation = inject(AnimationService);
  private readonly app = inject(AppService);
  /**
   * Kept for afterNextRender, which is called from a click, where there is no injection context to
   * take it from. The same goes for destroyRef and takeUntilDestroyed.
   */
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly leave = wayOut();
  protected readonly texts$ = loadTexts('riskProfile700Content');
  protected readonly state = riskProfileRoad.state;
  protected isHandingOver = false;
  protected showSummary = false;
  /**
   * Besides filling the notice, it brings up the second button while a challenge is still open, so
   * a failed handover doesn't hold him here.
   */
  protected error = '';

  constructor() {
    this.analytics.openPage(pageView('Summary'));
  }

  protected showHideSummary(): void {
    this.showSummary = !this.showSummary;
    // The summary is drawn only after this method has ended, so its element doesn't exist yet; the
    // focus has to wait for the next render.
    if (this.showSummary)
      afterNextRender(() => this.app.triggerFocusOnElement('answers'), { injector: this.injector });
    // Reports what the press led to, because showSummary has already been turned over by now.
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      this.showSummary ? tags.riskProfile700Show : tags.riskProfile700Hide,
    );
  }

  protected goOn(texts: Texts['riskProfile700Content']): void {
    // The challenge goes first: someone who has both a challenge and a place he came from mustn't
    // leave before it is dealt with.
    const { challenge, cameFrom } = this.state;
    if (challenge) this.triggerActionChallenge(challenge, texts);
    else if (cameFrom) this.leave();
    else this.showProfile();
  }

  /** Where the new one stands, he may be asked for more. */
  private showProfile(): void {
    this.state.update.renew();
    // Without this, the profile page would take the new profile but keep the old answers, because
    // its take() fills them only where the state has no profile. It has to happen before the way
    // back.
    this.state.profile = undefined;
    this.animation.returnTo(steps.profile);
  }

  private triggerActionChallenge(
    { flow, contextId }: { readonly flow: string; readonly contextId: string },
    { Err_Challenge }: Texts['riskProfile700Content'],
  ): void {
    // Takes away the message of an earlier try, and with it the second button, while the new one
    // runs.
    this.error = '';
    this.isHandingOver = true;
    this.service
      .triggerActionChallenge(flow, contextId)
      .pipe(
        finalize(() => (this.isHandingOver = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // Cleared only on success. After a failure the challenge stays in the state, so the main
        // button tries it again.
        next: () => {
          this.state.challenge = undefined;
          this.leave();
        },
        error: () => (this.error = Err_Challenge),
      });
  }
}
