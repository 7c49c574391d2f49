/*
 * Shows a sheet that holds either a key pad or the code made from what was typed on it. A complete
 * entry goes over the bridge: an answer fills `code`, which puts the output in place of the pad,
 * while a failure sets `isRefused` and leaves the pad with an error. `toggleDigipass` both opens
 * and closes the sheet and resets this state each time, so that one opening leaves nothing to the
 * next.
 */
import { Component, DestroyRef, ElementRef, inject, Input, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Subscription } from 'rxjs';
import { spellDigitsForScreenReader } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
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
        <output #made tabindex="-1" [attr.aria-label]="spell(code)">{{ code }}</output>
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
      outline: none;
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
  isShown = false;
  unlockCode = '';
  code = '';
  isRefused = false;
  readonly spell = spellDigitsForScreenReader;
  private making?: Subscription;

  /** The keys are gone by then, and the focus with them. */
  @ViewChild('made') set made(output: ElementRef<HTMLElement> | undefined) {
    // Angular also calls this with undefined when the output leaves the view. The output can take
    // the focus only thanks to its tabindex.
    output?.nativeElement.focus();
  }

  toggleDigipass(): void {
    // A late code must not greet whoever opens the sheet next.
    this.making?.unsubscribe();
    this.isShown = !this.isShown;
    this.code = '';
    this.unlockCode = '';
    this.isRefused = false;
  }

  makeCode(unlockCode: string): void {
    // Emptied before the answer comes, so a refused entry doesn't linger in the bound value. The
    // call uses the argument instead.
    this.unlockCode = '';
    this.isRefused = false;
    // Kept so that a toggle can drop a call under way.
    this.making = this.bridge
      .callR47VascoGenerateOtp(unlockCode, '')
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (code) => (this.code = code),
        error: () => (this.isRefused = true),
      });
  }
}
