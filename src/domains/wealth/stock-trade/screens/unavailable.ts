/*
 * Shows a fixed error page instead of an order, with one way to try again and two ways out. Trying
 * again puts the order step in the place of this page, while the back arrow and the close button
 * both leave for the search. The page holds no state and gives no reason of its own.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { addressOf, steps } from '../road';
import { loadTexts } from '../texts';

/** In place of an order that the bank doesn't let begin. The way back leads past it. */
@Component({
  selector: 'stock-order-unavailable',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave(steps.find)" />
        <main class="page-body">
          <div class="page-message" role="alert">
            <line-icon class="picture" name="warning" />
            <h2>{{ texts.Hdr_Error }}</h2>
            <p>{{ texts.Txt_Error }}</p>
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Again" (onTapEmitter)="wayBack.replace(addressOf(steps.order))" />
          <zorv-button quiet [text]="texts.Btn_Close" (onTapEmitter)="wayBack.leave(steps.find)" />
        </div>
      </zorv-page>
    }
  `,
})
export class StockOrderUnavailable {
  protected readonly texts$ = loadTexts('Error');
  protected readonly wayBack = inject(WayBack);
  /**
   * Set on the class with steps, because the template can't reach imports; the order's address is
   * worked out when the button is tapped.
   */
  protected readonly addressOf = addressOf;
  protected readonly steps = steps;
}
