/*
 * Shows two links once their texts have loaded; a tap goes forward to the help page whose name the
 * template hands to `open`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { loadTexts } from '../texts';

/** Stands at the foot of a help page. */
@Component({
  selector: 'legal-links',
  imports: [AsyncPipe],
  host: { class: 'page-links' },
  template: `
    @if (texts$ | async; as texts) {
      <button type="button" class="link" (click)="open('privacy-policy-100')">
        {{ texts.Txt_HelpSupport_PrivacyPolicy }}
      </button>
      <button type="button" class="link" (click)="open('eula-100')">{{ texts.Txt_HelpSupport_Zorv }}</button>
    }
  `,
})
export class LegalLinks {
  private readonly animation = inject(AnimationService);
  /**
   * The same set of texts as the help menu's, so a key renamed for one has to be renamed for both.
   */
  readonly texts$ = loadTexts('HelpSupportMenu100');

  open(page: string): void {
    this.animation.routingService('forward', '', `../help/${page}`);
  }
}
