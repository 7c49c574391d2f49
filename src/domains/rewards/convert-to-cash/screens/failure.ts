/*
 * Shows the end of a conversion that was refused: a message with the bank's reason, a way to call
 * and one button back. The refusal is read from conversionRoad's state a single time, as the
 * component is created, so it has to be stored there before this screen opens. The whole template
 * waits for the texts, and nothing shows until they arrive.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { conversionRoad } from '../road';
import { loadTexts } from '../texts';

/** The bank has turned a conversion down, for a reason that the customer can't mend. */
@Component({
  selector: 'conversion-failure',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Failed" [hasFailed]="true">
            <p>
              {{ reasonIn(refusal, texts) ?? texts.Err_ConvertToCash_Desc6 }}
              <strong>{{ texts.Err_ConvertToCash_Desc7 }}</strong>
              {{ texts.Err_ConvertToCash_Desc8 }} <strong>{{ texts.Err_ConvertToCash_Desc9 }}</strong>
            </p>
            <call-us [text]="texts.Txt_Call" />
          </result-message>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Back"
            (onTapEmitter)="animation.routingService('backward', '', '')"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class ConversionFailure {
  protected readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('convertToCash900Contents');
  /**
   * A template reaches only the members of its component, hence this field for an imported
   * function.
   */
  protected readonly reasonIn = reasonIn;
  /**
   * Where reasonIn finds no text for it, the template falls back to Err_ConvertToCash_Desc6.
   */
  protected readonly refusal = conversionRoad.state.redemption.refusal;
}
