/*
 * Shows an order on which nothing is left to decide: this screen neither approves nor declines.
 * The order is taken once from the route snapshot, and its status, facts and documents are all
 * drawn from that one field. When the documents emit a changed order, it goes through keep and
 * replaces the field, so that the other parts follow.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { controls } from '#core/controls/controls';
import { itemAt, keep } from '../corner';
import { wasMissed } from '../items';
import { ApprovalStatusComponent } from '../parts/approval-status';
import { OrderDocuments } from '../parts/order-documents';
import { OrderFacts } from '../parts/order-facts';
import { loadTexts } from '../texts';

/** What has become of an order. */
@Component({
  selector: 'approval-history-detail',
  imports: [ApprovalStatusComponent, AsyncPipe, controls, OrderDocuments, OrderFacts],
  template: `
    @if (texts$ | async; as texts) {
      @let item = transactionItem;
      <zorv-page>
        <page-header [title]="texts.Lbl_History" />
        <main class="page-body">
          <approval-status [transactionItem]="item" [texts]="texts" />
          @if (wasMissed(item)) {
            <notice-box
              [title]="item.jointAccount ? texts.Lbl_Intermediate_Unable : texts.Lbl_AppvlMgr_Unable"
              [text]="
                item.jointAccount ? texts.Lbl_Intermediate_Unable_Desc : texts.Lbl_AppvlMgr_FT_LveComment
              "
            />
          }
          <order-facts
            [item]="item"
            [texts]="texts"
            [title]="item.fxTrade ? texts.Txt_AppvlMgr_FX_Trade : ''"
          />
          <order-documents [item]="item" [texts]="texts" (itemChange)="transactionItem = keep($event)" />
        </main>
      </zorv-page>
    }
  `,
})
export class ApprovalHistoryDetailComponent {
  readonly texts$ = loadTexts();
  /**
   * Templates reach only members of their class, so imported functions have to be held as fields.
   */
  readonly keep = keep;
  /**
   * Decides on the notice alone. Which wording it gets hangs on jointAccount.
   */
  readonly wasMissed = wasMissed;

  /** The guard has let nobody in without one. */
  transactionItem = itemAt(inject(ActivatedRoute).snapshot)!;
}
