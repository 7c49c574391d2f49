/*
 * Asks for confirmation in a bottom sheet, removes the soft token through PhoneToken and shows how
 * that went. The state field drives it all: unset shows the question, and any value shows the
 * progress part instead and takes away the cross and closing by a click outside. The parent owns
 * status, so close only emits and the parent has to lower the flag.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { PhoneToken } from '#core/soft-token/phone-token';
import { loadTexts } from '../texts';
import { Progress, type State } from './progress';

/** The sheet that turns the soft token off, once the customer has said so. */
@Component({
  selector: 'digipass-disable',
  imports: [AsyncPipe, controls, Progress],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet
        [status]="status"
        [showCrossIcon]="!state"
        [clickOutsideToClose]="!state"
        (resetContent)="close()"
      >
        @if (state) {
          <token-progress
            [state]="state"
            [texts]="{
              busy: texts.Txt_DigipassDisablingLoading,
              success: texts.Txt_DigipassDisableSuccess,
              error: texts.Err_DigipassDisable,
            }"
            (CloseOverlayMsg)="close()"
          />
        } @else {
          <h2>{{ texts.Hdr_DigipassDisable }}</h2>
          <p>{{ texts.Txt_DigipassDisable }}</p>
          <zorv-button [text]="texts.Btn_DigipassDisable" (onTapEmitter)="disable()" />
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    h2,
    p {
      text-align: center;
    }
  `,
})
export class DigipassDisable implements OnChanges {
  private readonly token = inject(PhoneToken);
  readonly texts$ = loadTexts('DigipassDisable500');

  @Input() status = false;
  /** The sheet is to be closed. */
  @Output() readonly resetContent = new EventEmitter<void>();

  /** Nothing: the customer is still thinking. */
  state?: State;

  /**
   * Each opening starts at the question again, not at the last outcome. On closing, the state is
   * kept, so the sheet does not fall back to the question as it goes.
   */
  ngOnChanges(): void {
    if (this.status) this.state = undefined;
  }

  /**
   * Turning busy first replaces the button by the progress part, so a second tap cannot send a
   * second removal.
   */
  disable(): void {
    this.state = 'busy';
    this.token.remove().subscribe({
      next: () => (this.state = 'success'),
      error: () => (this.state = 'error'),
    });
  }

  close(): void {
    this.resetContent.emit();
  }
}
