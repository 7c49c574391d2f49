import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { loadTexts } from '../texts';
import { Progress, type State } from './progress';

/** The soft token is being set up. */
@Component({
  selector: 'digipass-enabling',
  imports: [AsyncPipe, Progress],
  template: `
    @if (texts$ | async; as texts) {
      <token-progress
        [state]="state"
        [texts]="{
          busy: texts.Txt_DigipassEnablingLoading,
          success: texts.Txt_DigipassEnableSuccess,
          error: errorMsg || texts.Err_DigipassEnable,
        }"
        (CloseOverlayMsg)="CloseOverlayMsg.emit()"
      />
    }
  `,
})
export class Enabling {
  readonly texts$ = loadTexts('DigiPassSetup500');

  @Input() state: State = 'busy';
  /** In place of the usual text, when there is more to say. */
  @Input() errorMsg = '';
  @Output() readonly CloseOverlayMsg = new EventEmitter<void>();
}
