import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** What the soft token is good for, where the customer has none on this phone. */
@Component({
  selector: 'digipass-introduction',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <main class="page-body page-message">
        <line-icon class="picture" name="softToken" />
        <p [markup]="texts.Lbl_DigipassIntroDesc1 | zorvCommonSuperscript"></p>
        <p>{{ texts.Lbl_DigipassIntroDesc11 }}</p>
        <p>{{ texts.Lbl_DigipassIntroDesc12 }}</p>
        <notice-box kind="warn" [text]="isTaken ? texts.Txt_DigipassOtherHolder : ''" />
      </main>
      <div class="page-actions">
        <zorv-button [text]="texts.Btn_DigipassSetup" (onTapEmitter)="setup.emit()" />
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class Introduction {
  readonly texts$ = loadTexts('DigiPassSetup50');

  /** The phone holds the soft token of someone else. */
  @Input() isTaken = false;
  @Output() readonly setup = new EventEmitter<void>();
}
