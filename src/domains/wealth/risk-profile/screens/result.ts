import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, of, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { RiskRating } from '../parts/rating';
import { AnswersSummary } from '../parts/summary';
import { riskProfileRoad } from '../road';
import { RiskProfileService } from '../risk-profile-service';
import { clicked, pageView } from '../tags';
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
          <risk-rating [rating]="state.rated.riskRating" [expiryDate]="state.rated.expiryDate" />
          @if (asksForNeeds$ | async) {
            <div class="card">
              <button type="button" list-row icon="shield" (click)="findNeeds()">
                {{ texts.Btn_Needs }}<small>{{ texts.Txt_Needs }}</small>
              </button>
            </div>
          }
          <button type="button" class="link" [attr.aria-expanded]="showSummary" (click)="showHideSummary()">
            {{ showSummary ? texts.Txt_RiskProfile_HideSummary : texts.Txt_RiskProfile_ShowSummary }}
          </button>
          @if (showSummary) {
            <answers-summary />
          }
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="state.challenge ? texts.Btn_GoOn : texts.Btn_Done"
            [spinnerBtn]="isHandingOver"
            (onTapEmitter)="goOn(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class ProfileUpdated {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly service = inject(RiskProfileService);
  private readonly app = inject(AppService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly leave = wayOut();
  protected readonly texts$ = loadTexts('riskProfile700Content');
  protected readonly state = riskProfileRoad.state;
  protected isHandingOver = false;
  /** The outside platform waits for its customer. */
  protected readonly asksForNeeds$ =
    inject(CommonService).getFeatureRuleByKey('enable_IRP_eFNA') && !this.state.challenge
      ? this.service.getFNAStatus().pipe(tap((asks) => this.tellOffer(asks)))
      : of(false);
  protected showSummary = false;
  protected error = '';

  constructor() {
    this.analytics.openPage(pageView('Summary'));
  }

  protected showHideSummary(): void {
    this.showSummary = !this.showSummary;
    const name = this.showSummary ? 'Show' : 'Hide';
    this.analytics.triggerSiteCatalyst('ACTION', clicked('Summary', name, 'Link', 'Middle'));
  }

  private tellOffer(asks: boolean | undefined): void {
    if (asks) this.analytics.triggerSiteCatalyst('PAGELOAD', pageView('Financial Needs Analysis'));
  }

  protected findNeeds(): void {
    this.app.navigateWithDeeplink('LUMORA_FACTFIND');
  }

  protected goOn(texts: Texts['riskProfile700Content']): void {
    const { challenge } = this.state;
    if (challenge) this.triggerActionChallenge(challenge, texts);
    else this.leave();
  }

  private triggerActionChallenge(
    { flow, contextId }: { readonly flow: string; readonly contextId: string },
    { Err_Challenge }: Texts['riskProfile700Content'],
  ): void {
    this.error = '';
    this.isHandingOver = true;
    this.service
      .triggerActionChallenge(flow, contextId)
      .pipe(
        finalize(() => (this.isHandingOver = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: () => {
          this.state.challenge = undefined;
          this.leave();
        },
        error: () => (this.error = Err_Challenge),
      });
  }
}
