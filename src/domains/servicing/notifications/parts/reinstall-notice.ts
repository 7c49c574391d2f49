/*
 * Shows one sheet with advice put together from loaded texts, and nothing until they are there.
 * Closing it hides the sheet first and then tells the parent.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts, type Texts } from '../texts';

/** Messages can come to this phone again only once the app has been installed anew. */
@Component({
  selector: 'reinstall-notice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="isOpen"
        [title]="texts.Txt_PNReInstallErrHeader"
        [text]="adviceIn(texts)"
        [noText]="texts.Lbl_OverlayClose"
        (no)="close()"
      />
    }
  `,
})
export class ReinstallNotice {
  protected readonly texts$ = loadTexts('PNError_925');

  @Input() isOpen = true;
  @Output() readonly closed = new EventEmitter<void>();

  protected adviceIn(texts: Texts['PNError_925']): string {
    // The no-break space keeps these two pieces on one line.
    const whom = `${texts.Txt_PNReInstallErrZorvphone}\u00a0${texts.Txt_PNReInstallErrDesc3}`;
    return `${texts.Txt_PNReInstallErrDesc1} ${texts.Txt_PNReInstallErrDesc2} ${whom}`;
  }

  protected close(): void {
    // Closes the sheet even where no parent binds isOpen. A parent that does bind it must set its
    // own value to false on closed, or the next true is no change and the sheet stays shut.
    this.isOpen = false;
    this.closed.emit();
  }
}
