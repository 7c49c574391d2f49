/*
 * Takes the customer's reason in a bottom sheet and hands it to the parent through declined,
 * without calling the bank itself. The parent supplies status and isBusy, and nothing here changes
 * them. The cancel button and the sheet's resetContent both end in left.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { longestReason } from '../items';
import { type Texts, withDescription } from '../texts';

/** Asks why the customer declines. */
@Component({
  selector: 'decline-sheet',
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="status" (resetContent)="left.emit()">
      <h2>{{ withDescription(texts.Txt_AppvlMgrDcl, description) }}</h2>
      <p>{{ texts.Txt_AppvlMgrDeclinereq }}</p>
      <zorv-textbox
        [labelText]="texts.Lbl_AppvlMgrLveComment"
        [value]="reason"
        [maxlength]="longestReason"
        (onChangeEmitter)="reason = $event"
      />
      <zorv-button
        [text]="texts.Btn_AppvlMgrYesDecline"
        [disabled]="!reason.trim()"
        [spinnerBtn]="isBusy"
        (onTapEmitter)="declined.emit(reason.trim())"
      />
      <button type="button" class="button button-quiet" (click)="left.emit()">
        {{ texts.Btn_AppvlMgrCancel }}
      </button>
    </zorv-bottomsheet>
  `,
})
export class DeclineSheet {
  protected readonly withDescription = withDescription;
  protected readonly longestReason = longestReason;
  /**
   * Holds what is typed, untrimmed. Spaces alone keep the button disabled, and " too late " goes
   * out as "too late".
   */
  protected reason = '';
  @Input({ required: true }) status!: boolean;
  /** Of the order. */
  @Input({ required: true }) description!: string;
  @Input({ required: true }) texts!: Texts;
  @Input() isBusy = false;
  /** With his reason. */
  @Output() readonly declined = new EventEmitter<string>();
  @Output() readonly left = new EventEmitter<void>();
}
