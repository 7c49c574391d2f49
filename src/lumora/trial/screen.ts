/*
 * Shows two buttons outside the page engine, one that opens the sheet `trial-card` over this
 * screen and one that goes back to the engine's pages.
 */
import { Component, inject } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { WidgetService } from '../shell/widget-service';

/** A container screen that a page leads to, and that opens a sheet of its own. */
@Component({
  selector: 'trial-screen',
  imports: [controls],
  template: `
    <main class="page-body">
      <h1>{{ texts.title }}</h1>
      <zorv-button
        [text]="texts.card"
        (onTapEmitter)="widgetService.createBS({ targetPage: 'trial-card' })"
      />
      <zorv-button [text]="texts.back" (onTapEmitter)="app.backToLumora()" />
    </main>
  `,
})
export class TrialScreen {
  /**
   * The template uses these fields directly, so they can be protected but not private.
   */
  protected readonly app = inject(AppService);
  protected readonly widgetService = inject(WidgetService);
  protected readonly texts = { title: 'Talk to us', card: 'Your card', back: 'Return' };
}
