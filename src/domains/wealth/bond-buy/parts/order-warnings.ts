import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { BondSide } from '../../shared/bond-limits';
import type { ReviewedBondOrder } from '../../shared/bond-records';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import type { VcNotice } from '../../shared/vc-validation';
import { orderTags } from '../tags';
import { loadTexts } from '../texts';
import { careFor, type OrderWarning, warningsFor } from '../warnings';

/** Stands between an order for a bond and its review: `begin` with what the bank has made of it. */
@Component({
  selector: 'order-warnings',
  imports: [AsyncPipe, controls, VcStatusSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="warning === 'concentration'" (resetContent)="stop()">
        <h2>{{ texts.Hdr_Concentration }}</h2>
        <p>{{ texts.Txt_Concentration }}</p>
        @for (place of order?.concentrationCheckResult; track place.category) {
          <div list-row icon="warning">
            {{ texts.Places[place.category] }}
            <small>{{ texts.Lbl_Threshold }} {{ place.thresholdAdjustmentAmount }}%</small>
            <strong [class.over]="place.categoryResult === 'F'">{{
              place.categoryResult === 'F' ? texts.Txt_Over : texts.Txt_Moderate
            }}</strong>
          </div>
        }
        <zorv-button [text]="texts.Btn_Proceed" (onTapEmitter)="tags.tap('proceed'); next()" />
        <zorv-button quiet [text]="texts.Btn_LowerAmount" (onTapEmitter)="tags.tap('lowerAmount'); stop()" />
      </zorv-bottomsheet>
      <question-sheet
        [status]="warning === 'disclaimer'"
        [title]="texts.Hdr_Disclaimer"
        [text]="texts.Txt_Disclaimer"
        [yesText]="texts.Btn_Agree"
        [noText]="texts.Btn_Cancel"
        (yes)="tags.tap('agree'); next()"
        (no)="tags.tap('disagree'); stop()"
      />
      <question-sheet
        [status]="warning === 'collateral'"
        [title]="texts.Hdr_Collateral"
        [text]="texts.Txt_Collateral"
        [yesText]="texts.Btn_GoOn"
        [noText]="texts.Btn_Cancel"
        (yes)="next()"
        (no)="stop()"
      />
      <question-sheet
        [status]="warning === 'late'"
        [title]="texts.Hdr_Late"
        [text]="texts.Txt_Late"
        [yesText]="texts.Btn_GoOn"
        [noText]="texts.Btn_Cancel"
        (yes)="next()"
        (no)="stop()"
      />
      <retail-vc-validation
        [showVcStatusDrawer]="warning === 'care' ? notice : undefined"
        (tapped)="tags.care($event)"
        (closeVcValidationPopUp)="stop()"
        (proceedNextEmitter)="next()"
      />
    }
  `,
  styles: `
    strong {
      display: block;
      font-size: var(--text-s);
    }

    .over {
      color: var(--bad);
    }
  `,
})
export class OrderWarnings {
  protected readonly tags = orderTags();
  protected readonly texts$ = loadTexts('warnings');
  protected order?: ReviewedBondOrder;
  protected notice?: VcNotice;
  protected warning?: OrderWarning;
  private queue: readonly OrderWarning[] = [];

  @Input({ required: true }) side!: BondSide;
  /** He has heard them all, or there was none. */
  @Output() readonly passed = new EventEmitter<void>();

  begin(order: ReviewedBondOrder): void {
    this.order = order;
    this.notice = careFor(order, this.side);
    this.queue = warningsFor(order, this.side);
    this.next();
  }

  protected next(): void {
    [this.warning, ...this.queue] = this.queue;
    if (this.warning) this.tags.open(this.warning);
    else this.passed.emit();
  }

  /** Back to his order. */
  protected stop(): void {
    this.warning = undefined;
    this.queue = [];
  }
}
