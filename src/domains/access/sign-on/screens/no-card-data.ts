/*
 * Gives a signed-on customer without card data two ways on: ask again, or sign off. A new attempt
 * resumes the session through the login service, which tells whether the customer is still known,
 * and then looks in the customer store for card data. Until there is some, the screen stays and
 * only its message changes.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { controls } from '#core/controls/controls';
import { LoggerService } from '#core/analytics/loggers';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { PostLogin } from '../post-login';
import { loadTexts } from '../later-texts';

/** The customer is signed on, but the bank has sent neither accounts nor cards. */
@Component({
  selector: 'no-card-data',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body page-message">
          <h1>{{ texts.Hdr_NoCards }}</h1>
          <p role="status">{{ hasTried ? texts.Txt_StillNoCards : texts.Txt_NoCards }}</p>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_TryAgain" [spinnerBtn]="isBusy" (onTapEmitter)="tryAgain()" />
          <button type="button" class="button button-quiet" (click)="signOff()">
            {{ texts.Btn_SignOff }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class NoCardData {
  private readonly login = inject(LoginService);
  private readonly store = inject(AppStore);
  private readonly postLogin = inject(PostLogin);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);

  readonly texts$ = loadTexts('noCardData');
  isBusy = false;
  hasTried = false;

  tryAgain(): void {
    this.isBusy = true;
    this.login
      .resume()
      .pipe(
        finalize(() => (this.isBusy = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // Three ways lead from here. An unknown session is signed off, a known one with card data
        // goes on, and a known one without stays here and reads Txt_StillNoCards. The strict
        // comparison with false means that an unset value doesn't lead on either.
        next: (isKnown) => {
          this.hasTried = true;
          if (!isKnown) {
            this.store.addVistStore('sessionExpired', true);
            this.postLogin.signOff();
          } else if (this.store.getCustStore('isCardDataEmpty') === false) this.postLogin.goPostLogin();
        },
        // A failed attempt counts as a try, too: the customer reads the same message as after an
        // empty answer and can tap again.
        error: (error: unknown) => {
          this.logger.error('tryAgain()', error);
          this.hasTried = true;
        },
      });
  }

  signOff(): void {
    this.postLogin.signOff();
  }
}
