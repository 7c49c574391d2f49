/*
 * Tells the customer that a step could not load, with a reason that depends on the step he came
 * from. The button navigates backward without naming a step, and nothing here touches what was
 * chosen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { loadTexts, type Texts } from '../../texts';
import { SetUpHeader } from '../parts/set-up-header';

/** A step has not got what it needs from the bank. What was chosen before it is still there. */
@Component({
  selector: 'set-up-not-loaded',
  imports: [AsyncPipe, controls, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_NotLoaded" />
        <main class="page-body">
          <result-message [title]="reason(texts)" [text]="texts.Txt_NotLoaded" [hasFailed]="true" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Retry"
            (onTapEmitter)="animation.routingService('backward', '', '')"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class SetUpNotLoaded {
  readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('TollwaySetup_910');
  private readonly cameFrom = inject(ActivatedRoute).snapshot.queryParamMap.get('cameFrom');

  reason({ Err_Cards, Err_Fees }: Texts['TollwaySetup_910']): string {
    // The keys are the cameFrom values of the steps that lead here. 'tollwaySetup500' gives
    // Err_Fees and 'tollwaySetup400' gives Err_Cards; a missing or different value falls back to
    // Err_Cards. A new step with its own reason needs an entry here.
    return lookUp({ tollwaySetup400: Err_Cards, tollwaySetup500: Err_Fees }, this.cameFrom, Err_Cards);
  }
}
