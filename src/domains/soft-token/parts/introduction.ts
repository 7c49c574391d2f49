/*
 * Presents the soft token with a picture and three paragraphs, and offers a button to set it up.
 * It does no setting up itself: the button emits, and the parent decides what follows.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';
import { TokenPicture } from './token-picture';

/** What the soft token is good for, where the customer has none on this phone. */
@Component({
  selector: 'digipass-introduction',
  imports: [AsyncPipe, controls, TokenPicture],
  template: `
    @if (texts$ | async; as texts) {
      <main class="page-body">
        <token-picture />
        <p [innerHTML]="texts.Lbl_DigipassIntroDesc1 | zorvCommonSuperscript"></p>
        <p>{{ texts.Lbl_DigipassIntroDesc11 }}</p>
        <p>{{ texts.Lbl_DigipassIntroDesc12 }}</p>
        @if (isTaken) {
          <p class="notice notice-warn">{{ texts.Txt_DigipassOtherHolder }}</p>
        }
      </main>
      <div class="page-actions">
        <zorv-button [text]="texts.Btn_DigipassSetup" (onTapEmitter)="setup.emit()" />
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      flex-direction: column;
    }

    main {
      padding-top: var(--space-7);
      text-align: center;
    }
  `,
})
export class Introduction {
  readonly texts$ = loadTexts('DigiPassSetup50');

  /** The phone holds the soft token of someone else. */
  @Input() isTaken = false;
  /**
   * Emitted whether or not isTaken is set: the flag only adds a warning and does not hold the
   * button back.
   */
  @Output() readonly setup = new EventEmitter<void>();
}
