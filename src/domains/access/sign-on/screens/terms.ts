import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, type OnDestroy } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { session } from '#base/session';
import { controls } from '#core/controls/controls';
import { LoggerService } from '#core/analytics/loggers';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { PostLogin } from '../post-login';
import { type Content, loadTexts } from '../texts';

type Texts = Content['terms'];

/** The customer has given the right password, but is signed on only once the new terms are accepted. */
@Component({
  selector: 'sign-on-terms',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <h1>{{ texts.Hdr_Terms }}</h1>
          <p>{{ texts.Txt_Terms }}</p>
          <ul class="card">
            @for (change of texts.Txt_Changes; track change.title) {
              <li>
                <h2>{{ change.title }}</h2>
                <p>{{ change.text }}</p>
              </li>
            }
          </ul>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Accept" [spinnerBtn]="isBusy" (onTapEmitter)="accept(texts)" />
          <button type="button" class="button button-quiet" [disabled]="isBusy" (click)="decline()">
            {{ texts.Btn_Decline }}
          </button>
        </div>
      </zorv-page>
    }
  `,
  styles: `
    ul {
      display: grid;
      gap: var(--space-4);
    }

    h2 {
      margin-bottom: var(--space-1);
      font-size: var(--text-m);
    }
  `,
})
export class SignOnTerms implements OnDestroy {
  private readonly login = inject(LoginService);
  private readonly postLogin = inject(PostLogin);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);

  readonly texts$ = loadTexts('terms');
  isBusy = false;

  accept(texts: Texts): void {
    this.isBusy = true;
    this.login
      .acceptTerms()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () => (this.login.isLoggedIn ? this.postLogin.goPostLogin() : this.startAgain(texts)),
        error: (error: unknown) => {
          this.logger.error('accept()', error);
          this.startAgain(texts);
        },
      });
  }

  decline(): void {
    this.postLogin.cancel();
  }

  /** Whoever leaves the terms in any other way has declined them, too. */
  ngOnDestroy(): void {
    if (session.state === 'signingOn') this.login.clearSession('abandoned');
  }

  /** Mostly the customer has read for longer than the bank waits. */
  private startAgain(texts: Texts): void {
    this.decline();
    // Only what is written after the end of the session outlasts it.
    this.store.addVistStore('signOnNotice', { header: texts.Hdr_StartAgain, message: texts.Txt_StartAgain });
  }
}
