/*
 * Checks the code that was sent to an email address, and leads to the confirmation once the bank
 * accepts it. The check runs as a submission kept in fpsRoad.state, whose outcome decides between
 * another try, going back and going on. Asking for a new code is a plain call beside it, and
 * reports through the error and news texts.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { Steps } from '#core/step-up/steps';
import { FpsApiService } from '../fps-api-service';
import { chosenProxy, fpsRoad, steps } from '../road';
import { loadTexts, reasonOf, type Texts } from '../texts';

/** The customer shows by a code that he reads what arrives at the address. Only then is it linked. */
@Component({
  selector: 'fps-verify-email',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Verify" />
        <main class="page-body">
          <p role="status">{{ fillIn(texts.Txt_CodeSent, { email: proxy.regNumber }) }}</p>
          <zorv-otp-autofill
            [labelText]="texts.Lbl_Code"
            [(value)]="code"
            [errorText]="error"
            [news]="news"
            [isBusy]="verification.isBusy"
            (onPinEntry)="verify($event, texts)"
          />
          <button type="button" class="link" (click)="sendAgain(texts)">{{ texts.Btn_NewCode }}</button>
        </main>
      </zorv-page>
    }
  `,
})
export class FpsVerifyEmail {
  private readonly api = inject(FpsApiService);
  /**
   * Not to be confused with the imported steps, which holds the route names. In this class,
   * this.steps builds a plan and the bare steps names a screen.
   */
  private readonly steps = inject(Steps);
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  readonly texts$ = loadTexts();
  readonly fillIn = fillIn;
  readonly proxy = chosenProxy();
  readonly verification = fpsRoad.state.verification;
  code = '';
  error = '';
  news = '';

  /**
   * The call sits in a function, so the plan decides when it runs. An old error is cleared before
   * sending, so that it doesn't stand beside the new attempt.
   */
  verify(code: string, texts: Texts): void {
    const plan = this.steps
      .given()
      .request(() => this.api.verifyEmailCode(this.proxy, code), { whereToLook: 'settings' });
    this.error = '';
    this.verification.send(plan).subscribe((outcome) => {
      // A refusal keeps the customer here with an empty field and the reason, ready for another
      // code.
      if (outcome.kind === 'refused') {
        this.code = '';
        this.error = reasonOf(outcome.why, texts);
      }
      // Whether the code was accepted can't be told here, so the screen is left instead of
      // inviting a second try.
      if (outcome.kind === 'unknown') this.goBack();
      if (outcome.kind !== 'done') return;
      // Set before the routing, so that the confirmation finds the flow it belongs to. Replacing
      // the URL keeps the way back from returning to a code that has been used.
      fpsRoad.state.flowType = 'register';
      this.animation.routingService('forward', '', steps.confirmation, { replaceUrl: true });
    });
  }

  /**
   * The texts are emptied first, so that a second new code changes the news again instead of
   * leaving the same words standing. The subscription ends with the screen, so a late answer
   * touches nothing.
   */
  sendAgain(texts: Texts): void {
    this.code = '';
    this.error = '';
    this.news = '';
    this.api
      .sendEmailCode(this.proxy)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () => (this.news = texts.Txt_NewCode),
        error: () => (this.error = fillIn(texts.Txt_CodeNotSent, { email: this.proxy.regNumber })),
      });
  }

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
