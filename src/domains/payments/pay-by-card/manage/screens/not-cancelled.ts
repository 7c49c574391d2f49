/*
 * Tells the customer that a cancellation failed and whom to call. Nothing is drawn until the texts
 * have come, since the whole page stands within one condition on them. A number in the market's
 * own texts goes before the one from the settings, so an empty text still leaves a number to call.
 * The one button leads back to the list.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { settings } from '#base/settings';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { steps } from '../road';
import { loadTexts } from '../texts';

/** The bank goes on paying. Why, and who can help. */
@Component({
  selector: 'payment-not-cancelled',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="texts.Err_UnableToCancel_Desc1"
            [text]="texts.Err_UnableToCancel_Desc2"
            [hasFailed]="true"
          />
          @let number = texts.Err_UnableToCancel_Desc7 || numbers.customerService;
          <div class="page-message">
            <call-us
              [text]="texts.Err_UnableToCancel_Desc3"
              [label]="texts.Err_UnableToCancel_Desc4"
              [number]="number"
            />
            <p>{{ texts.Err_UnableToCancel_Desc5 }}</p>
            <p>
              {{ texts.Err_UnableToCancel_Desc6 }} <strong>{{ number }}</strong>
            </p>
            <p>
              {{ texts.Err_UnableToCancel_Desc8 }}
              <strong>{{ texts.Err_UnableToCancel_Desc9 || numbers.textTelephone }}</strong>
            </p>
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Link_TollwayManage_UnableToCancel_Done" (onTapEmitter)="goToList()" />
        </div>
      </zorv-page>
    }
  `,
})
export class PaymentNotCancelled {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('TollwayManage_900');
  /**
   * Stands in for the phone numbers that the texts leave empty, one for calls and one for text
   * telephones.
   */
  protected readonly numbers = settings.links;

  protected goToList(): void {
    // With replaceUrl the list takes this screen's place in the history, so going back doesn't
    // show the refusal again.
    this.animation.routingService('forward', '', steps.list, { replaceUrl: true });
  }
}
