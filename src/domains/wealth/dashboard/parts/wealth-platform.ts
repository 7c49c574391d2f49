import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { BridgeService } from '#core/bridge/bridge-service';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { clicks, views } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { WealthDashboardService } from '../wealth-dashboard-service';

/** Where on the outside wealth platform the customer goes on. */
export interface WealthRequest {
  readonly requestFrom: string;
  readonly contextId?: string;
  readonly contentId?: string;
  /** With which the platform leads him back. */
  readonly relayState?: string;
}

/** The way to the outside wealth platform, by the phone: the customer first agrees that it may know who he is. */
@Component({
  selector: 'wealth-platform',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isAsking" (resetContent)="isAsking = false">
        <h2>{{ texts.Hdr_Consent }}</h2>
        <p>{{ texts.Txt_Consent }}</p>
        <notice-box kind="bad" [text]="faultIn(texts)" />
        <zorv-button
          [text]="texts.Btn_Continue"
          [spinnerBtn]="consent.isBusy"
          (onTapEmitter)="agree(texts)"
        />
      </zorv-bottomsheet>
      <question-sheet
        [status]="isRefused"
        [title]="texts.Hdr_Refused"
        [text]="texts.Txt_Refused"
        [noText]="texts.Btn_Close"
        (no)="isRefused = false"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class WealthPlatform {
  private readonly service = inject(WealthDashboardService);
  private readonly phone = inject(BridgeService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly texts$ = loadTexts('wealthPlatform');
  protected readonly consent = screenSubmission();
  private request?: WealthRequest;
  /** Something to read, for which nobody answers whether it opens. */
  private article?: { readonly challengeRelayState: string | undefined };
  /** The bank is asked whether he has agreed before. */
  private isChecking = false;
  protected isAsking = false;
  protected isRefused = false;

  /** @param challengeRelayState with which a challenge leads back to the platform that begins at what he reads. */
  openArticle(request: WealthRequest, challengeRelayState?: string): void {
    this.check(request, { challengeRelayState });
  }

  open(request: WealthRequest): void {
    this.check(request);
  }

  private check(request: WealthRequest, article?: WealthPlatform['article']): void {
    if (this.isChecking) return;
    Object.assign(this, { request, article, isChecking: true });
    this.service
      .hasConsented()
      .pipe(
        finalize(() => (this.isChecking = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (hasConsented) => (hasConsented ? this.callTQ() : this.ask()),
        error: (failure: CallFailure) => this.utils.notifyError(failure),
      });
  }

  protected faultIn(texts: Texts['wealthPlatform']): string {
    const { refusal } = this.consent;
    return refusal ? (reasonIn(refusal, texts) ?? texts.Err_Consent) : '';
  }

  protected agree({ Txt_WhereToLook }: Texts['wealthPlatform']): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.consent);
    this.consent.send(this.service.consent(Txt_WhereToLook)).subscribe(({ kind }) => {
      if (kind === 'refused' || kind === 'left') return;
      this.isAsking = false;
      // When he comes again, the bank says how things stand.
      this.consent.renew();
      if (kind === 'done') this.callTQ();
    });
  }

  private ask(): void {
    // Why it went wrong before says nothing of this time.
    if (this.consent.refusal) this.consent.renew();
    this.isAsking = true;
    this.analytics.triggerSiteCatalyst('PAGELOAD', views.consent);
  }

  private callTQ(): void {
    const refuse = () => (this.isRefused = true);
    const request = { flow: 'TQ', ...this.request };
    if (this.article) {
      const { challengeRelayState } = this.article;
      if (challengeRelayState) this.store.addCustStore('actionChallengeRelayState', challengeRelayState);
      this.phone.callTQLMF(request);
      return;
    }
    this.phone
      .callTQLMFV2(request)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({ next: (answer) => answer || refuse(), error: refuse });
  }
}
