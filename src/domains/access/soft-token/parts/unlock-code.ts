/*
 * Takes an unlock code in two rounds through one PIN field. While firstPIN is empty, a full entry
 * goes to the phone for a verdict on its strength; once it is filled, a full entry is compared
 * with it and emitted on a match. Texts, back button and handler in the template all follow from
 * firstPIN.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** The customer chooses an unlock code and enters it twice. */
@Component({
  selector: 'unlock-code',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div aria-live="polite">
        <h2>{{ firstPIN ? texts.Hdr_ConfirmUnlockCode : texts.Hdr_CreateUnlockCode }}</h2>
        <p>{{ firstPIN ? texts.Txt_ConfirmUnlockCode : texts.Txt_CreateUnlockCode }}</p>
      </div>
      <zorv-pin
        [a11yAria]="texts.Lbl_UnlockCode"
        [errorText]="pinError ? texts[pinError] : ''"
        [backAria]="firstPIN ? texts.Btn_OtherUnlockCode : ''"
        [deleteAria]="texts.Lbl_DeleteDigit"
        [(pinValue)]="pinValue"
        (pinValueChange)="pinError = undefined"
        (onCompletePinEntry)="firstPIN ? checkConfirmPin($event) : checkFirstPin($event)"
        (back)="startAgain()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
      text-align: center;
    }

    p {
      margin-top: var(--space-2);
      color: var(--ink-soft);
      text-wrap: balance;
    }
  `,
})
export class UnlockCode {
  private readonly phone = inject(BridgeService);
  private readonly destroyRef = inject(DestroyRef);
  readonly texts$ = loadTexts('SetupDigipass');

  @Output() readonly confirmed = new EventEmitter<string>();

  pinValue = '';
  /** The code that the phone has found strong: now the customer confirms it. */
  firstPIN = '';
  pinError?: 'Lbl_SFP_PinWeekError' | 'Err_ConfirmUnlockCodeMismatch' | 'Err_UnlockCodeNotChecked';

  checkFirstPin(code: string): void {
    // Applies a verdict only to the code it was asked for: if a digit has been deleted since, the
    // late answer changes nothing.
    const judge = (firstPIN: string, error?: typeof this.pinError) => {
      // The customer may have gone on typing.
      if (this.pinValue !== code) return;
      this.pinValue = '';
      this.firstPIN = firstPIN;
      this.pinError = error;
    };
    this.phone
      .checkWeakPassword(code)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // Any answer but "strong" counts as weak. firstPIN then stays empty, so the customer is
        // still choosing.
        next: (strength) => (strength === 'strong' ? judge(code) : judge('', 'Lbl_SFP_PinWeekError')),
        // A check that fails doesn't let the code through either.
        error: () => judge('', 'Err_UnlockCodeNotChecked'),
      });
  }

  /**
   * A mismatch keeps firstPIN, so the customer repeats just the second entry.
   */
  checkConfirmPin(code: string): void {
    this.pinValue = '';
    if (code === this.firstPIN) this.confirmed.emit(code);
    else this.pinError = 'Err_ConfirmUnlockCodeMismatch';
  }

  /**
   * Unlike a mismatch, this drops the first code as well and returns to the first round.
   */
  startAgain(): void {
    this.firstPIN = '';
    this.pinValue = '';
    this.pinError = undefined;
  }
}
