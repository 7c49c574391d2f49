import { AsyncPipe } from '@angular/common';
import { Component, inject, type OnDestroy } from '@angular/core';
import { session } from '#base/session';
import { isForCode } from '#base/sign-on-steps';
import { controls } from '#core/controls/controls';
import { LoginService } from '#core/sign-on/login-service';
import type { SignOnReply } from '#core/sign-on/sign-on-reply';
import { Steps } from '#core/step-up/steps';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { PostLogin } from '../post-login';
import { type Content, loadTexts } from '../later-texts';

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
          <zorv-button
            [text]="texts.Btn_Accept"
            [spinnerBtn]="acceptance.isBusy"
            (onTapEmitter)="accept(texts)"
          />
          <button
            type="button"
            class="button button-quiet"
            [disabled]="acceptance.isBusy"
            (click)="decline()"
          >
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
  private readonly steps = inject(Steps);

  readonly texts$ = loadTexts('terms');
  readonly acceptance = screenSubmission();

  accept(texts: Texts): void {
    const whereToLook = { text: texts.Txt_WhereToLook };
    const plan = this.steps.given().form(() => this.login.acceptTerms(), { whereToLook });
    this.acceptance.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'left') return;
      if (outcome.kind === 'done' && this.leadsOn(outcome.reply))
        return void this.postLogin.follow(outcome.reply);
      // Mostly the customer has read for longer than the bank waits. The usual notice goes with the half-made session.
      const message = outcome.kind === 'refused' ? texts.Txt_StartAgain : whereToLook.text;
      this.startAgain(texts.Hdr_StartAgain, message);
    });
  }

  decline(): void {
    this.postLogin.cancel();
  }

  /** Whoever leaves the terms in any other way has declined them, too. */
  ngOnDestroy(): void {
    if (session.state === 'signingOn' && !this.acceptance.isSpent) this.login.clearSession('abandoned');
  }

  /** To his accounts, or first to a code. */
  private leadsOn({ transID }: SignOnReply): boolean {
    return this.login.isLoggedIn || isForCode(transID);
  }

  private startAgain(header: string, message: string): void {
    this.decline();
    // Only what is written after the end of the session outlasts it.
    this.store.addVistStore('signOnNotice', { header, message });
  }
}
