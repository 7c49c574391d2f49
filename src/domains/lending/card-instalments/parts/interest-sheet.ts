/*
 * Shows a bottom sheet that explains the interest of instalment plans, section by section, once
 * its texts have loaded. Whoever uses it decides whether it is open.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** Explains the interest of instalment plans. */
@Component({
  selector: 'EPPBooking_TnC',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="showTermsCondition" (resetContent)="closeTnCEmitter.emit()">
        <h2>{{ texts.Lbl_EPPBkUnderstandIntRate }}</h2>
        @for (section of texts.understandIntData; track section.title) {
          <section>
            <h3>{{ section.title }}</h3>
            <p>{{ section.text }}</p>
          </section>
        }
      </zorv-bottomsheet>
    }
  `,
})
export class InterestSheet {
  protected readonly texts$ = loadTexts('Plans');

  /**
   * The sheet never changes this itself: closing only emits closeTnCEmitter, and the parent has to
   * set it back to false.
   */
  @Input() showTermsCondition = false;
  @Output() readonly closeTnCEmitter = new EventEmitter<void>();
}
