/*
 * Shows two links to legal pages, and nothing until their texts have loaded. A tap hands the last
 * part of the page's path to `open`, which routes forward to it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnimationService } from '#core/platform/animation-service';
import { loadTexts } from '../texts';

/** Stands at the foot of a help page. */
@Component({
  selector: 'legal-links',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <button type="button" (click)="open('privacy-policy-100')">
        {{ texts.Txt_HelpSupport_PrivacyPolicy }}
      </button>
      <button type="button" (click)="open('eula-100')">{{ texts.Txt_HelpSupport_Zorv }}</button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-around;
    }

    button {
      min-height: var(--touch);
      border: 0;
      background: none;
      color: var(--action);
      text-decoration: underline;
      text-underline-offset: 0.2em;
      cursor: pointer;
    }
  `,
})
export class LegalLinks {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('HelpPage');

  open(page: string): void {
    // `eula-100` becomes `../help/eula-100`, so what the template passes must match a path among
    // the help routes.
    this.animation.routingService('forward', '', `../help/${page}`);
  }
}
