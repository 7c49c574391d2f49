/*
 * Wraps a text box whose shown value depends on focus: focus in sets isOpen and shows the
 * reference as it is, focus out shows it masked. Only the display is masked; the parent owns the
 * reference and learns of typing through referenceChange.
 */
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { hidden } from '../details';

/** The customer's number with a company. It is hidden while nobody types. */
@Component({
  selector: 'reference-field',
  imports: [controls],
  template: `
    <zorv-textbox
      [labelText]="label"
      [maxlength]="most"
      [value]="isOpen ? reference : hidden(reference, mask)"
      [errorTextTitle]="errorTitle"
      [errorText]="error"
      [autoFocus]="autoFocus"
      (focusInEmitter)="isOpen = true"
      (focusOutEmitter)="isOpen = false"
      (onChangeEmitter)="referenceChange.emit($event)"
    />
  `,
})
export class ReferenceField {
  /**
   * Stays above mask and most, whose initializers read it in order.
   */
  private readonly config = inject(AppStore).getGlobalConfig();
  /**
   * A template reaches only members of its class, hence this field. With the mask '•',
   * '1234567890' shows as '••••••7890', and four characters or fewer stay readable.
   */
  readonly hidden = hidden;
  readonly mask = this.config.getMaskCharacter();
  readonly most = this.config.getMaxLength_PayBillReferenceNumber();
  isOpen = false;
  @Input({ required: true }) reference!: string;
  @Input({ required: true }) label!: string;
  @Input() error = '';
  @Input() errorTitle = '';
  @Input() autoFocus = false;
  @Output() readonly referenceChange = new EventEmitter<string>();
}
