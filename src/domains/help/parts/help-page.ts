/*
 * Wraps projected content in a `zorv-page` with a header. The caller supplies the title, while the
 * label of the back button comes from the loaded texts, so the button is there and works before
 * they arrive.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/platform/animation-service';
import { loadTexts } from '../texts';

/** The frame of every help page: a title with the way back, the content, and `.page-actions` if there are any. */
@Component({
  selector: 'help-page',
  imports: [AsyncPipe, controls],
  template: `
    <zorv-page>
      <header class="page-header">
        <button type="button" [attr.aria-label]="(texts$ | async)?.Lbl_Back" (click)="goBack()">
          <svg viewBox="0 0 24 24" aria-hidden="true"><path d="m15 5-7 7 7 7" /></svg>
        </button>
        <h1>{{ title }}</h1>
      </header>
      <main class="page-body"><ng-content /></main>
      <ng-content select=".page-actions" />
    </zorv-page>
  `,
  styles: `
    button {
      display: grid;
      place-items: center;
      width: var(--touch);
      height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      cursor: pointer;
    }

    svg {
      width: 1.5rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 2;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class HelpPage {
  private readonly animation = inject(AnimationService);
  /**
   * Set in a field initializer because `loadTexts` calls `inject`, which works only while the
   * component is being made.
   */
  readonly texts$ = loadTexts('HelpPage');

  @Input({ required: true }) title!: string;

  goBack(): void {
    // Going back names no target: both route arguments stay empty and only the direction is given.
    this.animation.routingService('backward', '', '');
  }
}
