/*
 * Shows the terms as marked-up text from the content file, passed through the safeMarkup pipe
 * before it is put into the page. It reads and changes nothing of the registration, so closing it
 * leaves the choices in the shared state as they were.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { loadTexts } from '../texts';

/** Under which numbers and addresses are linked. */
@Component({
  selector: 'fps-terms',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="texts.Hdr_FPS160_TermsandCondition"
          [backLabel]="texts.Txt_FPS_A11Y_Close_Button"
          (back)="closeTnc()"
        />
        <main class="page-body">
          <div
            class="card"
            [markup]="texts.Txt_FPS160_TermsandConditionMsg_HKIDSupported | safeMarkup: 'content'"
          ></div>
        </main>
      </zorv-page>
    }
  `,
})
export class FpsTermsComponent {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts();

  closeTnc(): void {
    // No step is named; the direction alone says where to go.
    this.animation.routingService('backward', '', '');
  }
}
