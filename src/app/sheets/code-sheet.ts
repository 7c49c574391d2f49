/*
 * Draws the entry field for one challenge and passes what happens in it on to StepUp, which holds
 * the typed code, the busy state and the news. Typing goes to StepUp at once, whereas the finished
 * code leaves through the complete output, so whoever places the sheet decides how it is checked.
 * The phone's autofill field and the app's own pin pad share the same state and the same block of
 * further options. The sheet is open just while StepUp's current challenge is the very object
 * given here and nothing hides it.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, ElementRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { DeviceService } from '#core/device/device-service';
import type { Challenge } from '#core/step-up/challenge';
import { StepUp } from '#core/step-up/step-up';
import type { StepUpTexts } from './step-up-texts';

/** The sheet on which the customer types a code for the pending challenge. Inside it stand the other ways to pass. */
@Component({
  selector: 'app-code-sheet',
  imports: [controls, NgTemplateOutlet],
  template: `
    <zorv-bottomsheet
      [status]="stepUp.challenge === challenge && !isHidden"
      [closeButtonAria]="texts.Lbl_MFA_Close"
      (resetContent)="CloseOTPMFA()"
    >
      <h2>{{ title }}</h2>
      <p>{{ lead }}</p>

      <ng-template #more>
        <button type="button" class="link" [attr.aria-expanded]="showOption" (click)="toggleOption()">
          {{ showOption ? texts.Lbl_MFA_LessOptions : texts.Lbl_MFA_MoreOptions }}
          <svg viewBox="0 0 12 8" aria-hidden="true"><path d="m1 1.5 5 5 5-5" /></svg>
        </button>
        @if (showOption) {
          <div class="options" role="presentation" (click)="leaveOptions()"><ng-content /></div>
        }
      </ng-template>

      @if (showAutofillMFA) {
        <zorv-otp-autofill
          [labelAccessibilityText]="codeName"
          [deviceType]="device"
          [pinLength]="pinLength"
          [value]="stepUp.entry"
          [isBusy]="stepUp.isBusy"
          [errorText]="error"
          [news]="news"
          (valueChange)="stepUp.type($event)"
          (onPinEntry)="complete.emit($event)"
        />
        <ng-container [ngTemplateOutlet]="more" />
      } @else {
        <zorv-pin
          [a11yAria]="codeName"
          [isSecret]="isSecret"
          [pinLength]="pinLength"
          [pinValue]="stepUp.entry"
          [isBusy]="stepUp.isBusy"
          [errorText]="error"
          [news]="news"
          [backAria]="texts.Lbl_MFA_Back"
          [deleteAria]="texts.Lbl_MFA_DeleteDigit"
          (pinValueChange)="stepUp.type($event)"
          (onCompletePinEntry)="complete.emit($event)"
          (back)="stepUp.leaveSoon()"
        >
          <ng-container [ngTemplateOutlet]="more" />
        </zorv-pin>
      }
    </zorv-bottomsheet>
  `,
  styles: `
    h2,
    p {
      text-align: center;
    }

    p {
      color: var(--ink-soft);
      text-wrap: balance;
    }

    .link {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      margin: 0 auto;
    }

    svg {
      width: 0.75rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.5;
      stroke-linecap: round;
      stroke-linejoin: round;
      transition: rotate var(--quick) var(--ease);
    }

    [aria-expanded='true'] svg {
      rotate: 0.5turn;
    }

    .options {
      border-bottom: var(--hairline) solid var(--line);
    }
  `,
})
export class CodeSheet {
  readonly stepUp = inject(StepUp);
  /**
   * Read once, when the sheet is created; the autofill field alone needs it.
   */
  readonly device = inject(DeviceService).getDeviceInfo().device;
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /**
   * Compared by identity with StepUp's challenge: an equal copy would leave the sheet shut.
   */
  @Input({ required: true }) challenge!: Challenge;
  @Input({ required: true }) texts!: StepUpTexts;
  @Input() title = '';
  @Input() lead = '';
  /** What screen readers call the code. */
  @Input() codeName = '';
  /**
   * Shown after a refusal only; a code that could not be sent has a text of its own.
   */
  @Input() errorText = '';
  /**
   * Both kinds of field get this length, and the field that is drawn reports the complete entry.
   */
  @Input() pinLength = 6;
  @Input() isSecret = false;
  /** Something else has the screen for a while. */
  @Input() isHidden = false;
  /** The phone offers the code above its own keyboard. */
  @Input() showAutofillMFA = false;
  /** The last digit is in. */
  @Output() readonly complete = new EventEmitter<string>();

  /** The challenge for which the options are open: the next one begins without them. */
  private explored?: Challenge;

  /**
   * Nothing has to be reset between challenges: if the options were opened for challenge A and B
   * takes its place, the comparison fails and they are closed.
   */
  get showOption(): boolean {
    return this.explored === this.challenge;
  }

  /**
   * Of StepUp's news, two kinds count as errors: 'refused' and 'notSent'. Anything else leaves the
   * field without an error, and 'sentAgain' is told by the news getter instead.
   */
  get error(): string {
    const { news } = this.stepUp;
    if (news === 'refused') return this.errorText;
    return news === 'notSent' ? this.texts.Txt_MFA_NotSent : '';
  }

  /**
   * Checking goes before older news: while a code is under way, an earlier 'sentAgain' is not
   * repeated.
   */
  get news(): string {
    const { isBusy, news } = this.stepUp;
    if (isBusy) return this.texts.Txt_MFA_Checking;
    return news === 'sentAgain' ? this.texts.Txt_MFA_SentAgain : '';
  }

  toggleOption(): void {
    // Open options close and closed ones open for the current challenge. The focus moves in a
    // later task because the new state is not in the document yet; where no element matches, it
    // stays where it is.
    this.explored = this.showOption ? undefined : this.challenge;
    // The options are drawn by then.
    setTimeout(() => this.element.querySelector<HTMLElement>('.OptionDiv')?.focus());
  }

  /** One is taken: the focus must not go with it. */
  leaveOptions(): void {
    // The click bubbles up here from the projected option, so the option's own handler has run by
    // now. Clearing this closes the options, and the focus goes back to the sheet's first input.
    this.explored = undefined;
    this.element.querySelector('input')?.focus();
  }

  /**
   * Closing the sheet gives up the challenge itself. The sheet is not shut here: its status
   * follows StepUp's challenge.
   */
  CloseOTPMFA(): void {
    this.stepUp.leave();
  }
}
