import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, type OnChanges, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** "none": the bank has sent no statement yet. "missing": it has no document of this one. */
const words = {
  none: { title: 'Hdr_NoStatement', text: 'Txt_NoStatement' },
  missing: { title: 'Hdr_NoDocument', text: 'Txt_NoDocument' },
  failed: { title: 'Hdr_Failed', text: 'Txt_Failed' },
} as const;

type Reason = keyof typeof words;

/** Says why no statement shows. */
@Component({
  selector: 'statement-error-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="!!error"
        [title]="texts[words[told ?? 'failed'].title]"
        [text]="texts[words[told ?? 'failed'].text]"
        [noText]="texts.Txt_NoStmntavailable_Close"
        (no)="closed.emit()"
      />
    }
  `,
})
export class ErrorSheet implements OnChanges {
  protected readonly texts$ = loadTexts('estatement-200');
  protected readonly words = words;
  @Input({ required: true }) error?: Reason;
  @Output() readonly closed = new EventEmitter<void>();
  /** Outlasts the error, since its words slide away with the sheet. */
  protected told?: Reason;

  ngOnChanges(): void {
    this.told = this.error ?? this.told;
  }
}
