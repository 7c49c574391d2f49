import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { hasEmoji } from './emoji';
import { loadTexts } from './texts';

/** What the customer writes to whoever is paid. */
@Component({
  selector: 'pay-note',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-textbox
        [labelText]="label"
        [value]="note"
        [maxlength]="most"
        [errorTextTitle]="errorTitle"
        [errorText]="error || (hasEmoji(note) ? texts.Txt_NoteError : '')"
        (focusInEmitter)="begin.emit()"
        (onChangeEmitter)="noteChange.emit($event)"
      />
      @if (note) {
        <small>{{ fillIn(texts.Txt_CharLeft, { count: '' + (most - note.length) }) }}</small>
      } @else if (isOptional) {
        <small>{{ texts.Txt_Optional }}</small>
      }
    }
  `,
})
export class PayNote {
  protected readonly texts$ = loadTexts('PaymentFields');
  protected readonly hasEmoji = hasEmoji;
  protected readonly fillIn = fillIn;
  @Input({ required: true }) label!: string;
  @Input({ required: true }) note!: string;
  /** Characters. */
  @Input({ required: true }) most!: number;
  /** Says so, where other fields have to be filled in. */
  @Input() isOptional = false;
  /** What the page finds wrong with it. */
  @Input() error = '';
  @Input() errorTitle = '';
  @Output() readonly noteChange = new EventEmitter<string>();
  /** He has tapped the field. */
  @Output() readonly begin = new EventEmitter<void>();
}
