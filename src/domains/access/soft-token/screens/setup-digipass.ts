/*
 * Offers to create an unlock code or to skip it, and leads to the summary either way. Success and
 * skipping go there through the animated route change. A failure is heard from the service's
 * alerts instead: its text is put into the customer store and the router goes to the summary
 * directly. The flag that opens the sheet also decides whether a failure counts.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, take } from 'rxjs';
import { controls } from '#core/controls/controls';
import { actionVars, AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AnimationService } from '#core/routing/animation-service';
import { ContentService } from '#core/texts/content-service';
import { registrationEnd } from '#core/soft-token/digipass-event';
import { DigipassService } from '#core/soft-token/digipass-service';
import { AppStore } from '#core/stores/app-store';
import { DigipassSetup } from '../parts/digipass-setup';
import { loadTexts } from '../texts';

const summary = '/auth/SFPConfirmation';
const pageName = 'MobileApp|R47|Settings|Quenlo Token|Landing';
const skipped = 'Onboarding|Mobile Token: Skip Button clicked';

/** The soft token's step in the set-up of the security features. However it ends, the summary comes next. */
@Component({
  selector: 'setup-digipass',
  imports: [AsyncPipe, controls, DigipassSetup],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body page-message">
          <line-icon class="picture" name="softToken" />
          <h1>{{ texts.Hdr_SFP_SetupDP }}</h1>
          <p [markup]="texts.Txt_SFP_SetupDP_Desc1 | zorvCommonSuperscript"></p>
          <p [markup]="texts.Txt_SFP_SetupDP_Desc2 | zorvCommonSuperscript"></p>
          <p [markup]="texts.Txt_SFP_SetupDP_Desc21 | zorvCommonSuperscript"></p>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_SFP_CreateUnlockCode" (onTapEmitter)="createUnLockCode()" />
          <button type="button" class="button button-quiet" (click)="skipToConfirmation()">
            {{ texts.Btn_SFP_Skip }}
          </button>
        </div>
      </zorv-page>
      <digipass-setup [status]="isCreating" (resetContent)="leaveSetup($event)" />
    }
  `,
})
export class SetupDigipass {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('SetupDigipass');
  isCreating = false;

  constructor() {
    const store = inject(AppStore);
    const content = inject(ContentService);
    const router = inject(Router);
    // The order matters: take(1) comes after the filter, so a failure that arrives while the sheet
    // is closed doesn't end the subscription. Without an argument, takeUntilDestroyed works only
    // in an injection context such as this constructor.
    inject(DigipassService)
      .digipassAlert.pipe(
        registrationEnd,
        // Who has closed the sheet is not waiting for it.
        filter(({ outcome }) => outcome === 'error' && this.isCreating),
        take(1),
        takeUntilDestroyed(),
      )
      .subscribe(({ message }) => {
        // Looked up when the failure comes, not when the screen is built, as the texts may still
        // be loading then.
        const usual = content.getContentFromStore('digipass', 'SetupDigipass')?.['Err_SFP_SetupDP'];
        // An empty message falls back to the usual text too, which ?? would not do.
        store.addCustStore('digipassServerError', message || usual);
        // Comes after the store is filled, so that the summary can find the error when it opens.
        void router.navigateByUrl(summary);
      });
  }

  createUnLockCode(): void {
    this.isCreating = true;
  }

  /**
   * Closing the sheet unfinished leaves the customer on this page, where he can try again or skip.
   * Lowering the flag also makes later failures count for nothing here.
   */
  leaveSetup(isReady: boolean): void {
    this.isCreating = false;
    if (isReady) this.goOn();
  }

  skipToConfirmation(): void {
    this.goOn();
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      {
        linkTrackVars: actionVars,
        site_name: 'Banking',
        pagename: pageName,
        evarPageName: pageName,
        page_inter: skipped,
      },
      skipped,
    );
  }

  /**
   * Serves success and skipping; a failure doesn't pass through here.
   */
  private goOn(): void {
    this.animation.routingService('forward', 'auth/SetupDigipass', summary);
  }
}
