/*
 * Sends the letter as soon as the sheet opens, then asks the service for the status each time the
 * customer taps the button; it doesn't poll. The first letter, a repeated one and the check all
 * run through `ask`, which keeps `isBusy` and `news`. The sheet doesn't close itself: it emits
 * `exit`, and its parent takes it away.
 */
import { Component, DestroyRef, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, type Observable } from 'rxjs';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { DemographicUpdateService } from '../demographic-update-service';
import type { Texts } from '../texts';

/** The customer has gone back to the form, keeps his old address, or has proved that the new one is his. */
export type VerificationExit = 'EXIT_CLOSE' | 'EXIT_SKIP' | 'EXIT_VERIFIED';

type Words = Texts['DemoUpdate_230'];

/** Writes to a new e-mail address, and waits until the customer has opened the link in the letter. */
@Component({
  selector: 'verify-email',
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="true" [clickOutsideToClose]="false" (resetContent)="exit.emit('EXIT_CLOSE')">
      <h2>{{ texts.Hdr_EmailVerification_230 }}</h2>
      <p>{{ fillIn(texts.Txt_EmailVerification_230, { address }) }}</p>
      <notice-box
        [kind]="news === 'Txt_EmailVerification_230_Sent' ? 'plain' : 'bad'"
        [text]="news ? texts[news] : ''"
      />
      <zorv-button
        [text]="texts.Btn_EmailVerification_230_done"
        [spinnerBtn]="isBusy"
        (onTapEmitter)="check()"
      />
      <button type="button" class="button button-quiet" [disabled]="isBusy" (click)="exit.emit('EXIT_SKIP')">
        {{ texts.Btn_EmailVerification_230_skip }}
      </button>
      <p>
        {{ texts.Txt_EmailVerification_230_Desc1 }}
        <button type="button" class="link" [disabled]="isBusy" (click)="resendEmail()">
          {{ texts.Btn_EmailVerification_230_resend }}
        </button>
      </p>
    </zorv-bottomsheet>
  `,
})
export class EmailVerification230Component implements OnInit {
  private readonly service = inject(DemographicUpdateService);
  private readonly destroyRef = inject(DestroyRef);

  @Input({ required: true }) texts!: Words;
  @Input({ required: true }) address!: string;
  @Output() readonly exit = new EventEmitter<VerificationExit>();

  readonly fillIn = fillIn;
  isBusy = false;
  /**
   * A key, not the text itself. The template shows `Txt_EmailVerification_230_Sent` as plain news
   * and whatever else is set as bad.
   */
  news?: keyof Words;

  /**
   * Not in the constructor, since `address` has no value until Angular has set the inputs. Success
   * is left unsaid here, unlike in `resendEmail`.
   */
  ngOnInit(): void {
    this.ask(this.send(), () => {});
  }

  resendEmail(): void {
    this.ask(this.send(), () => (this.news = 'Txt_EmailVerification_230_Sent'));
  }

  /**
   * An address that isn't verified yet keeps the sheet open, so he can open the link and tap
   * again.
   */
  check(): void {
    this.ask(this.service.getVerificationStatus(this.address), (isVerified) => {
      if (isVerified) this.exit.emit('EXIT_VERIFIED');
      else this.news = 'Err_EmailVerification_230_Open';
    });
  }

  private send(): Observable<unknown> {
    return this.service.sendVerification(this.address);
  }

  /**
   * Clears the old news first, so that it can't be taken for the new answer. `finalize` runs on an
   * answer's completion, on failure and on unsubscribing, so the buttons don't stay locked.
   * `takeUntilDestroyed` is handed the `destroyRef` because this runs outside the injection
   * context; it drops an answer that comes after the sheet is gone, which could otherwise still
   * emit `EXIT_VERIFIED`.
   */
  private ask<Answer>(question: Observable<Answer>, answered: (answer: Answer) => void): void {
    this.isBusy = true;
    this.news = undefined;
    question
      .pipe(
        finalize(() => (this.isBusy = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ next: answered, error: () => (this.news = 'Err_EmailVerification_230_Failed') });
  }
}
