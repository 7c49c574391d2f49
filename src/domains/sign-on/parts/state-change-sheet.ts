import { Component, EventEmitter, Input, Output } from '@angular/core';
import { BiometricIcon } from './biometric-icon';
import { QuestionSheet } from './question-sheet';

/** Tells that a finger or a face was added to the phone or removed from it: biometrics prove nothing then. */
@Component({
  selector: 'state-change-sheet',
  imports: [BiometricIcon, QuestionSheet],
  template: `
    <question-sheet
      [status]="status"
      [title]="stateChangeContent.title"
      [text]="stateChangeContent.desc"
      [yesText]="isStateChangeEnableHide ? '' : stateChangeContent.enable"
      [noText]="stateChangeContent.cancel"
      (yes)="enable.emit()"
      (no)="StateChangeCancel.emit()"
    >
      <biometric-icon [kind]="kind" />
    </question-sheet>
  `,
})
export class StateChangeSheet {
  @Input() status = false;
  @Input() kind: 'faceid' | 'touchid' = 'touchid';
  @Input() stateChangeContent = { title: '', desc: '', enable: '', cancel: '' };
  @Input() isStateChangeEnableHide = false;
  /** The customer wants to enrol again. */
  @Output() readonly enable = new EventEmitter<void>();
  @Output() readonly StateChangeCancel = new EventEmitter<void>();
}
