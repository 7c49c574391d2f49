/*
 * Samples of the bottom sheet, each behind a button that opens it. The owner keeps `isOpen` and
 * follows `bsStatus`, as the sheet expects.
 */
import { Component, Input } from '@angular/core';
import { samplesOf } from '../../samples/sample';
import { SheetHeader } from '../sheet-header/sheet-header';
import { type AnimationType, BottomSheet } from './bottom-sheet';

@Component({
  selector: 'sample-sheet',
  imports: [BottomSheet, SheetHeader],
  template: `
    <button type="button" class="button button-quiet" (click)="isOpen = true">Open</button>
    <lumora-uiux-bottomsheet
      [status]="isOpen"
      [variation]="variation"
      [animationType]="animationType"
      (bsStatus)="isOpen = $event.status"
    >
      <lumora-uiux-v2-bs-header headerText="About this report" />
      <p class="lumora-p-4">Our analysts wrote it for all customers. It is no personal advice.</p>
    </lumora-uiux-bottomsheet>
  `,
})
export class Sheet {
  @Input() animationType?: AnimationType;
  @Input() variation?: string;
  /**
   * Has to turn false when the sheet closes. The sheet forgets that the customer left it only when
   * `status` changes, so if this stayed true, the next tap on the button would open nothing.
   */
  isOpen = false;
}

/**
 * Without an `animationType` the sheet comes from below.
 */
export const sheets = samplesOf(Sheet, {
  'From below': {},
  'From above, the right and the left': [
    { animationType: 'TopDown' },
    { animationType: 'RightLeft' },
    { animationType: 'LeftRight' },
  ],
  'As a dialog': { variation: 'dialog' },
});
