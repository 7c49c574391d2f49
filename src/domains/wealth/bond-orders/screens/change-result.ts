import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { bondOrdersRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The order is changed, will be tomorrow, or has found somebody at its new price. */
@Component({
  selector: 'bond-change-result',
  imports: [AsyncPipe, controls],
  template: `
    @let placed = change?.submission?.reply;
    @if (placed && (texts$ | async); as texts) {
      @let end = lookUp(texts.Ends, placed.orderStatus, texts.Ends.PENDING);
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="end.Title"
            [text]="fillIn(end.Text, { date: showDay(change?.terms?.goodTillDate ?? '') })"
          />
          <div class="card">
            <div list-row>{{ visit.order?.securityName }}</div>
            <zorv-label-value [labelValue]="texts.Lbl_Reference" [contentValue]="placed.orderReferenceId" />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Orders" (onTapEmitter)="animation.returnTo(steps.orders)" />
        </div>
      </zorv-page>
    }
  `,
})
export class BondChangeResult {
  protected readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('eBondsModifySuccess');
  protected readonly fillIn = fillIn;
  protected readonly lookUp = lookUp;
  protected readonly showDay = showDay;
  protected readonly steps = steps;
  protected readonly visit = bondOrdersRoad.state;
  protected readonly change = this.visit.change;
}
