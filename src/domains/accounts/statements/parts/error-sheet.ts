import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, type OnChanges, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** Says why no statement shows. */
@Component({
  selector: 'statement-error-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="!!error"
        [title]="texts[told === 'none' ? 'Hdr_NoStatement' : 'Hdr_Failed']"
        [text]="texts[told === 'none' ? 'Txt_NoStatement' : 'Txt_Failed']"
        [noText]="texts.Txt_NoStmntavailable_Close"
        (no)="closed.emit()"
      />
    }
  `,
})
export class ErrorSheet implements OnChanges {
  protected readonly texts$ = loadTexts('estatement-200');
  /** "none": the bank has sent no statement yet. */
  @Input({ required: true }) error?: 'none' | 'failed';
  @Output() readonly closed = new EventEmitter<void>();
  /** Outlasts the error, since its words slide away with the sheet. */
  protected told?: 'none' | 'failed';

  ngOnChanges(): void {
    this.told = this.error ?? this.told;
  }
}
