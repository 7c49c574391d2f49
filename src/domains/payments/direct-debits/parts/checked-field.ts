/*
 * A text box that tells the customer what is wrong with a name or a reference as he enters it. The
 * text comes in by `text` and leaves by `textChange`, a pair that lets a parent bind it with
 * `[(text)]`. It only shows the fault and holds nothing back: faulty text is passed on too.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { faultOf } from '../instructions';
import { loadTexts, type Texts } from '../texts';

/** A name or a reference that other banks have to read. */
@Component({
  selector: 'checked-field',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-textbox
        [labelText]="label"
        [maxlength]="35"
        [value]="text"
        [mend]="withoutLead"
        [errorText]="error(texts)"
        (focusInEmitter)="isTyping = true"
        (focusOutEmitter)="isTyping = false"
        (onChangeEmitter)="textChange.emit($event)"
      />
      @if (hint) {
        <small>{{ hint }}</small>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-1);
    }
  `,
})
export class CheckedField {
  /**
   * Where this rule is off, `error` gives an empty text for any input.
   */
  private readonly checksInput = inject(CommonService).getFeatureRuleByKey('enableEDDAInputValidation');
  protected readonly texts$ = loadTexts('edda_banksetup_200');
  /** Then another word may follow the blank at the end. */
  protected isTyping = false;
  @Input({ required: true }) label!: string;
  @Input({ required: true }) text!: string;
  @Input() hint = '';
  /** Not all that can be typed will do. */
  @Input() checksCharacters = false;
  @Output() readonly textChange = new EventEmitter<string>();

  /**
   * Takes blanks off the front only: '  Kim ' becomes 'Kim ', so a second word can still follow.
   */
  protected readonly withoutLead = (text: string): string => text.trimStart();

  protected error(texts: Texts['edda_banksetup_200']): string {
    // An empty field gets no message. `faultOf` looks for the blank at the end before the
    // characters, so '單位 ' shows nothing during typing, and '單位' shows the character error at
    // once.
    const fault = this.checksInput && faultOf(this.text, this.checksCharacters);
    if (fault === 'character') return texts.Txt_eDDA_BankSetup_200_CharacterErr;
    return fault === 'space' && !this.isTyping ? texts.Txt_eDDA_BankSetup_200_SpaceErr : '';
  }
}
