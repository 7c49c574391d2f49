import { Component, ElementRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { Challenge } from '#core/step-up/challenge';
import { MfaService } from '#core/step-up/mfa-service';
import { StepUp } from '#core/step-up/step-up';
import { Digits } from './digits';
import { type Key, Keypad } from './keypad';
import { fillIn, type StepUpTexts } from './texts';

/** The sheet on which the customer types a code for the pending challenge. Inside it stand the other ways to pass. */
@Component({
  selector: 'app-code-sheet',
  imports: [controls, Digits, Keypad],
  template: `
    <zorv-bottomsheet
      [status]="stepUp.challenge === challenge && !isHidden"
      [closeButtonAria]="texts.Lbl_MFA_Close"
      (resetContent)="CloseOTPMFA()"
      (keydown)="onKeyDown($event)"
    >
      <h2 tabindex="-1" autofocus>{{ title }}</h2>
      <p>{{ lead }}</p>

      @if (showAutofillMFA) {
        <zorv-otp-autofill
          [labelAccessibilityText]="title"
          [pinLength]="pinLength"
          [value]="stepUp.entry"
          (valueChange)="stepUp.type($event)"
          (onPinEntry)="complete.emit($event)"
        />
      } @else {
        <app-digits
          [class.busy]="stepUp.isBusy"
          [class.refused]="stepUp.news === 'refused'"
          [length]="pinLength"
          [value]="stepUp.entry"
          [isSecret]="isSecret"
          [spoken]="progress"
        />
      }
      <p role="status" [class.bad]="stepUp.news && stepUp.news !== 'sentAgain'">{{ word }}</p>

      <button type="button" class="toggle" [attr.aria-expanded]="showOption" (click)="toggleOption()">
        {{ showOption ? texts.Lbl_MFA_LessOptions : texts.Lbl_MFA_MoreOptions }}
        <svg viewBox="0 0 12 8" aria-hidden="true"><path d="m1 1.5 5 5 5-5" /></svg>
      </button>
      @if (showOption) {
        <div class="options" (click)="leaveOptions()"><ng-content /></div>
      }

      @if (!showAutofillMFA) {
        <app-keypad
          [backLabel]="texts.Lbl_MFA_Back"
          [deleteLabel]="texts.Lbl_MFA_DeleteDigit"
          (keyPress)="onButtonClick($event)"
        />
      }
    </zorv-bottomsheet>
  `,
  styles: `
    h2 {
      outline: none;
    }

    h2,
    p,
    .toggle {
      text-align: center;
    }

    h2 + p {
      text-wrap: balance;
      margin: var(--space-1) 0 var(--space-4);
      color: var(--ink-soft);
    }

    /* Keeps its place, so that nothing moves when there is something to say. */
    [role='status'] {
      min-height: 1.5rem;
      margin: var(--space-2) 0 var(--space-1);
      color: var(--ink-soft);
    }

    [role='status'].bad {
      color: var(--bad);
    }

    .toggle {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      min-height: var(--touch);
      margin: 0 auto;
      padding: 0 var(--space-4);
      border: 0;
      background: none;
      color: var(--action);
      cursor: pointer;
    }

    .toggle svg {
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
      margin-bottom: var(--space-2);
      border-bottom: var(--hairline) solid var(--line);
    }

    /* A short screen has no room for both. */
    @media (max-height: 40rem) {
      .options + app-keypad {
        display: none;
      }
    }
  `,
})
export class CodeSheet {
  readonly stepUp = inject(StepUp);
  private readonly mfa = inject(MfaService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  @Input({ required: true }) challenge!: Challenge;
  @Input({ required: true }) texts!: StepUpTexts;
  @Input() title = '';
  @Input() lead = '';
  @Input() errorText = '';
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

  get showOption(): boolean {
    return this.explored === this.challenge;
  }

  get progress(): string {
    return fillIn(this.texts.Txt_MFA_Typed, { typed: this.stepUp.entry.length, length: this.pinLength });
  }

  get word(): string {
    const { isBusy, news } = this.stepUp;
    if (isBusy) return this.texts.Txt_MFA_Checking;
    if (news === 'refused') return this.errorText;
    if (news === 'notSent') return this.texts.Txt_MFA_NotSent;
    return news === 'sentAgain' ? this.texts.Txt_MFA_SentAgain : '';
  }

  onButtonClick(key: Key): void {
    if (key === 'back') return this.stepUp.leaveSoon();
    if (this.stepUp.isBusy) return;
    const { entry } = this.stepUp;
    if (key === 'backspace') return this.stepUp.type(entry.slice(0, -1));
    if (entry.length === this.pinLength) return;
    this.stepUp.type(entry + key);
    if (this.stepUp.entry.length === this.pinLength) this.complete.emit(this.stepUp.entry);
  }

  /** Whoever has a keyboard may use it. */
  onKeyDown({ key }: KeyboardEvent): void {
    if (this.showAutofillMFA) return;
    if (/^\d$/.test(key)) this.onButtonClick(key as Key);
    if (key === 'Backspace') this.onButtonClick('backspace');
  }

  toggleOption(): void {
    this.explored = this.showOption ? undefined : this.challenge;
    // The options are drawn by then.
    setTimeout(() => this.element.querySelector<HTMLElement>('.OptionDiv')?.focus());
  }

  /** One is taken. The focus must not go with it, or nobody would hear the keyboard. */
  leaveOptions(): void {
    this.explored = undefined;
    this.element.querySelector('h2')?.focus();
  }

  CloseOTPMFA(): void {
    this.mfa.clearMfaState();
  }
}
