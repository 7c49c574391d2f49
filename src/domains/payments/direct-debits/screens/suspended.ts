import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { controls } from '#core/controls/controls';
import { Decision } from '../decision';
import { InstructionFacts } from '../parts/instruction-facts';
import { RefusalNotice } from '../parts/refusal-notice';
import { loadTexts, type Texts } from '../texts';

/** A direct debit by which nothing is collected at present, and the way to take it up again. */
@Component({
  selector: 'edda-suspended',
  imports: [AsyncPipe, controls, InstructionFacts, RefusalNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_eDDA_ViewDetail_110" />
        @if (decision.details.value; as details) {
          <main class="page-body">
            <p role="status">{{ reason(details.standingInstructionStatusCode, texts) }}</p>
            <instruction-facts [of]="details" />
          </main>
          @if (words$ | async; as words) {
            @if (['I', 'C'].includes(details.standingInstructionStatusCode)) {
              <div class="page-actions">
                <refusal-notice [failure]="decision.failure" />
                <zorv-button
                  [text]="texts.Btn_eDDA_SuspendDetail_110_Reactivate"
                  [spinnerBtn]="decision.isBusy"
                  (onTapEmitter)="decision.send('reactivate', 'reactivate', words.Txt_WhereToLook)"
                />
              </div>
            }
          }
        } @else {
          <main class="page-body">
            <loading-state [of]="decision.details" [failure]="texts.Lbl_eDDA_Dashbrd_100_UnabletoLoad" />
          </main>
        }
      </zorv-page>
    }
  `,
})
export class SuspendedInstruction {
  protected readonly texts$ = loadTexts('edda_viewdetail_110');
  protected readonly words$ = loadTexts('edda_words');
  protected readonly decision = new Decision();

  protected reason(status: string, { Txt_eDDA_SuspendDetail_110 }: Texts['edda_viewdetail_110']): string {
    const reasons: Readonly<Record<string, string>> = Txt_eDDA_SuspendDetail_110;
    return reasons[status] ?? '';
  }
}
