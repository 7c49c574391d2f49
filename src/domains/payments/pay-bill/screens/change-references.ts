import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { ReferenceField } from '../parts/reference-field';
import { isJomPay } from '../payees';
import { payBillRoad } from '../road';
import { loadTexts } from '../texts';

/** Other references of a payee, for the coming payment. */
@Component({
  selector: 'change-references',
  imports: [AsyncPipe, controls, ReferenceField],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_PayBillJomPayRefNoInputHeader" />
        <main class="page-body">
          <p>{{ texts.Txt_Once }}</p>
          <reference-field
            [label]="texts.Lbl_PayBillJomPayRefNo1Input"
            [(reference)]="refNo1"
            [autoFocus]="true"
            [errorTitle]="texts.Txt_Error"
            [error]="refNo1.trim() ? '' : texts.Err_PayBillJomPayRefNo1Mandatory"
          />
          @if (hasSecond) {
            <reference-field [label]="texts.Lbl_PayBillJomPayRefNo2Input" [(reference)]="refNo2" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Lbl_PayBillJompayRefNoDone"
            [disabled]="!refNo1.trim()"
            (onTapEmitter)="keep()"
          />
          <button type="button" class="button button-quiet" (click)="goBack()">{{ texts.Lbl_Cancel }}</button>
        </div>
      </zorv-page>
    }
  `,
})
export class ChangeReferences {
  private readonly animation = inject(AnimationService);
  private readonly recipient = payBillRoad.state.recipient;
  readonly texts$ = loadTexts('PayBill_305');
  readonly hasSecond = this.recipient !== undefined && isJomPay(this.recipient);
  refNo1 = this.recipient?.refNo1 ?? '';
  refNo2 = this.recipient?.refNo2 ?? '';

  keep(): void {
    const { recipient } = this;
    if (!recipient) return;
    const [refNo1, refNo2] = [this.refNo1.trim(), this.refNo2.trim()];
    const { state } = payBillRoad;
    if (refNo1 !== recipient.refNo1 || refNo2 !== recipient.refNo2) {
      // What the company has told is true of the references before.
      if (state.open) state.amount = undefined;
      state.open = undefined;
      state.references = undefined;
    }
    state.recipient = { ...recipient, refNo1, refNo2: this.hasSecond ? refNo2 : '' };
    this.goBack();
  }

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
