/*
 * Shows a bottom sheet that first takes an unlock code and then shows the one-time code that the
 * bridge returns for it. The code field decides which half is drawn: empty means the PIN entry,
 * filled means the result. A parent reads isOffered and opens the sheet through toggleDigipass,
 * which the sheet also calls to close itself.
 */
import { Component, DestroyRef, inject, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { spellDigitsForScreenReader } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/platform/common-service';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import type { Content } from '../texts';

/** Makes a one-time code for signing on at another device: whoever knows the unlock code gets one. */
@Component({
  selector: 'token-sheet',
  imports: [controls],
  template: `
    <zorv-bottomsheet
      [status]="isShown"
      [closeButtonAria]="texts.Lbl_Close"
      (resetContent)="toggleDigipass()"
    >
      <h2>{{ texts.Hdr_Token }}</h2>
      @if (code) {
        <p>{{ texts.Txt_TokenCode }}</p>
        <output [attr.aria-label]="spell(code)">{{ code }}</output>
      } @else {
        <p>{{ texts.Txt_TokenUnlock }}</p>
        <zorv-pin
          [a11yAria]="texts.Lbl_UnlockCode"
          [deleteAria]="texts.Lbl_DeleteDigit"
          [errorText]="isRefused ? texts.Err_UnlockCode : ''"
          [(pinValue)]="unlockCode"
          (pinValueChange)="isRefused = false"
          (onCompletePinEntry)="makeCode($event)"
        />
      }
    </zorv-bottomsheet>
  `,
  styles: `
    :host {
      text-align: center;
    }

    output {
      font-size: var(--text-xxl);
      font-variant-numeric: tabular-nums;
      letter-spacing: 0.25em;
    }
  `,
})
export class TokenSheet {
  private readonly bridge = inject(BridgeService);
  private readonly destroyRef = inject(DestroyRef);

  @Input({ required: true }) texts!: Content['softToken'];
  /** There is a soft token on this phone. */
  isOffered = false;
  isShown = false;
  unlockCode = '';
  code = '';
  isRefused = false;
  readonly spell = spellDigitsForScreenReader;

  /**
   * With isDigipassEnable off, PhoneToken is not even injected and isOffered stays false.
   * Otherwise any holder but nobody counts, so a token of someone else on this phone is offered as
   * well.
   */
  constructor() {
    if (!inject(CommonService).isDigipassEnable) return;
    inject(PhoneToken)
      .findHolder()
      .pipe(takeUntilDestroyed())
      .subscribe((holder) => (this.isOffered = holder !== holders.nobody));
  }

  /**
   * Opens and closes alike. Both ways wipe the code, the entry and the error, so a reopened sheet
   * starts at the PIN entry.
   */
  toggleDigipass(): void {
    this.isShown = !this.isShown;
    this.code = '';
    this.unlockCode = '';
    this.isRefused = false;
  }

  /**
   * The entry is emptied before the call, so a refused customer types from the start. Any failure
   * of the call shows as a refused unlock code. This runs outside the injection context, so
   * takeUntilDestroyed needs the destroyRef handed to it, unlike in the constructor.
   */
  makeCode(unlockCode: string): void {
    this.unlockCode = '';
    this.isRefused = false;
    this.bridge
      .callR47VascoGenerateOtp(unlockCode, '')
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (code) => (this.code = code),
        error: () => (this.isRefused = true),
      });
  }
}
