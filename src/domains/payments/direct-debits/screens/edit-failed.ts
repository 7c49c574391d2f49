/*
 * Tells the customer that his change was refused, and why. The review screen comes here when an
 * edit is refused, with the refusal left in the shared request state. A direct debit that is set
 * up already gets its own wording; other refusals get a general message with the refusal notice
 * below it. Retry goes back towards the review, where his entries still are, while Done leaves for
 * the dashboard.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { RefusalNotice } from '../parts/refusal-notice';
import { isSetUpAlready } from '../instructions';
import { eddaRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** Why a direct debit stays as it was. */
@Component({
  selector: 'edda-edit-failed',
  imports: [AsyncPipe, controls, RefusalNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          @if (isSetUpAlready(failure)) {
            <result-message
              [title]="texts.Txt_lvq_AutoPaySetup_800_Duplicate"
              [text]="texts.Txt_lvq_AutoPaySetup_800_Duplicate_desc"
              [hasFailed]="true"
            >
              <p>{{ texts.Txt_lvq_AutoPaySetup_800_Add_Message }}</p>
            </result-message>
          } @else {
            <result-message
              [title]="texts.Lbl_unsuccessfull"
              [text]="texts.Lbl_unable_to_process"
              [hasFailed]="true"
            >
              <p>{{ texts.Lbl_Please_retry }}</p>
            </result-message>
            <refusal-notice [failure]="failure" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Retry"
            (onTapEmitter)="animation.routingService('downward', '', '')"
          />
          <button
            type="button"
            class="button button-quiet"
            (click)="animation.routingService('backward', '', dashboard, { replaceUrl: true })"
          >
            {{ texts.Btn_Done }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class EditFailed {
  protected readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('edda_view_detail_error_1100');
  protected readonly isSetUpAlready = isSetUpAlready;
  /**
   * Goes with replaceUrl in the template, so the dashboard takes this screen's place in the
   * history.
   */
  protected readonly dashboard = steps.dashboard;
  /**
   * Read once, on creation, so the refusal must be in the request state before the move here.
   */
  protected readonly failure = eddaRoad.state.request.refusal;
}
