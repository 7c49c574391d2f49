/*
 * Asks for a plain yes or no where other challenges want a code. Both answers go to StepUp:
 * confirming hands it an answer, while the cancel button and closing the sheet leave the
 * challenge. The sheet stays open as long as StepUp holds this challenge, and any news that StepUp
 * has meanwhile appears as the one notice that nothing was sent.
 */
import { Component, inject, Input } from '@angular/core';
import { of } from 'rxjs';
import { controls } from '#core/controls/controls';
import type { ChallengeOf } from '#core/step-up/challenge';
import { StepUp } from '#core/step-up/step-up';
import type { StepUpTexts } from './step-up-texts';

/** Lets the customer think again before something risky. */
@Component({
  selector: 'app-confirmation',
  imports: [controls],
  template: `
    <zorv-bottomsheet
      [status]="stepUp.challenge === challenge"
      [closeButtonAria]="texts.Lbl_MFA_Close"
      (resetContent)="CloseHRT()"
    >
      <svg viewBox="0 0 48 48" aria-hidden="true">
        <path d="M24 4 8 10v12c0 10 6.5 18 16 22 9.5-4 16-12 16-22V10z" />
        <path d="M24 16v9m0 6v.5" />
      </svg>
      <h2 tabindex="-1" autofocus>{{ texts.Hdr_MFA_Confirm }}</h2>
      <p>{{ texts.Txt_MFA_Confirm }}</p>
      <notice-box kind="bad" [text]="stepUp.news ? texts.Txt_MFA_NotSent : ''" />
      <!-- Of two answers to a warning, the careful one catches the eye. -->
      <zorv-button
        quiet
        [text]="texts.Btn_MFA_Confirm"
        [spinnerBtn]="stepUp.isBusy"
        (onTapEmitter)="confirm()"
      />
      <button type="button" class="button" (click)="CloseHRT()">
        {{ texts.Btn_MFA_Cancel }}
      </button>
    </zorv-bottomsheet>
  `,
  styles: `
    :host {
      text-align: center;
    }

    svg {
      width: 4rem;
      margin: 0 auto;
      fill: var(--warn-soft);
      stroke: var(--warn);
      stroke-width: 2.5;
      stroke-linecap: round;
      stroke-linejoin: round;
    }

    h2 {
      outline: none;
    }

    p {
      color: var(--ink-soft);
      text-wrap: balance;
    }
  `,
})
export class Confirmation {
  readonly stepUp = inject(StepUp);

  /**
   * Has to be the object that StepUp holds, since the sheet opens on identity.
   */
  @Input({ required: true }) challenge!: ChallengeOf<'HRT'>;
  @Input({ required: true }) texts!: StepUpTexts;

  /**
   * There is nothing to type, yet StepUp takes its answer as an observable: this one emits an
   * empty string once and completes.
   */
  confirm(): void {
    this.stepUp.answer(of(''));
  }

  /**
   * Confirms nothing, even if the sheet was closed by its own button.
   */
  CloseHRT(): void {
    this.stepUp.leave();
  }
}
