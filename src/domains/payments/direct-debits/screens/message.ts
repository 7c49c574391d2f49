/*
 * Confirms what has become of a direct debit after a decision or an edit. The message is put into
 * the shared state before the move here, and its kind selects the title and the text. Done leads
 * to the dashboard and replaces this screen in the history.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { eddaRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** What the customer's decision has made of a direct debit. */
@Component({
  selector: 'edda-message',
  imports: [AsyncPipe, controls],
  template: `
    @if (message && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="
              message.kind === 'confirm'
                ? texts.Txt_eDDA_ReviewConfirm
                : texts.Hdr_eDDA_ReviewConfirm_710[message.kind]
            "
            [text]="
              message.kind === 'confirm'
                ? joined(
                    ' ',
                    texts.Txt_eDDA_YourPayInst1,
                    message.account,
                    texts.Txt_eDDA_ReviewConfirm_710_effectiveTo
                  )
                : fillIn(texts.Txt_eDDA_ReviewConfirm_710[message.kind], message)
            "
          />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_eDDA_ReviewConfirm_710_Done"
            (onTapEmitter)="animation.routingService('backward', '', dashboard, { replaceUrl: true })"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class InstructionMessage {
  protected readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('edda_reviewconfirmation_710');
  protected readonly fillIn = fillIn;
  protected readonly joined = joined;
  protected readonly dashboard = steps.dashboard;
  /**
   * Without a message the page stays empty. For 'confirm' the text is joined from two phrases
   * around the account; for other kinds the kind is the key to the texts. An edit, for example,
   * leaves kind 'siedit' with payee and account, and fillIn gets the whole message to fill its
   * gaps.
   */
  protected readonly message = eddaRoad.state.message;
}
