/*
 * Draws a row for each number and hands every edit to its parent as a whole new number; it changes
 * nothing in `numbers` itself, so a field shows the new value once the parent passes it back in.
 * All it remembers is where the customer has been, in `left`. That set holds two sorts of keys,
 * for a row and for a part of it, and `errorOf` picks the sort that `judgesParts` asks for.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { Country } from '../lists';
import {
  movedTo,
  nameOfNumber,
  phoneFaults,
  phoneNumberFormatter,
  type PhonePart,
  phoneParts,
} from '../phone-number';
import type { ContactNumber } from '../records';
import type { DemographicRules } from '../rules';
import type { Names, Texts } from '../texts';

/** The customer's phone numbers, each with the parts that its country has. */
@Component({
  selector: 'phone-editor',
  imports: [controls],
  template: `
    @for (number of numbers; track number.contactId) {
      @let name = nameOfNumber(number, numbers, names);
      @let parts = phoneParts(number, rules);
      @if (closed.includes(number.contactId)) {
        <zorv-textbox [labelText]="name" [readonly]="true" [value]="written(number)" />
      } @else {
        <div (focusout)="leaveWhole(number, $event)">
          @if (countries) {
            <list-field
              class="country"
              [label]="texts.Lbl_DemoEdit_CountryCode"
              [a11yAria]="name + ', ' + texts.Lbl_DemoEdit_CountryCode"
              [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_DemoEdit_No_SearchRecords }"
              [options]="countries"
              [chosen]="countryOf(number)"
              (chosenChange)="move(number, $event)"
            />
          }
          @if (parts.areaCode.required) {
            <zorv-textbox
              class="area"
              valueType="number"
              [labelText]="texts.Lbl_DemoEdit_Area"
              [a11yAria]="name + ', ' + texts.Lbl_DemoEdit_Area"
              [value]="number.areaCode ?? ''"
              [maxlength]="parts.areaCode.maxLength"
              [errorText]="errorOf(number, 'areaCode')"
              (onChangeEmitter)="change(number, { areaCode: $event })"
              (focusOutEmitter)="leave(number, 'areaCode')"
            />
          }
          <zorv-textbox
            class="number"
            valueType="number"
            [labelText]="name"
            [value]="number.phoneNumber ?? ''"
            [errorText]="errorOf(number, 'phoneNumber')"
            (onChangeEmitter)="change(number, { phoneNumber: $event })"
            (focusOutEmitter)="leave(number, 'phoneNumber')"
          />
          @if (parts.extension.required) {
            <zorv-textbox
              valueType="number"
              [labelText]="texts.Lbl_DemoEdit_Extension"
              [a11yAria]="name + ', ' + texts.Lbl_DemoEdit_Extension"
              [value]="number.extension ?? ''"
              [maxlength]="parts.extension.maxLength"
              [errorText]="errorOf(number, 'extension')"
              (onChangeEmitter)="change(number, { extension: $event })"
              (focusOutEmitter)="leave(number, 'extension')"
            />
          }
          @if (number.contactId === 'Mobile') {
            <zorv-text-desc>{{ texts.Txt_DemoEdit_Mobile }}</zorv-text-desc>
          }
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-3);
    }

    div > * {
      flex: 1 0 100%;
    }

    div > .country,
    div > .area {
      flex: 0 1 7.5rem;
    }

    div > .number {
      flex: 1 0 9rem;
    }
  `,
})
export class PhoneEditor {
  /** Numbers, and parts of them, that the customer has been in: only there does he want to hear what is wrong. */
  private readonly left = new Set<string>();

  @Input({ required: true }) texts!: Texts['DemoUpdate_200'];
  @Input({ required: true }) names!: Names;
  @Input({ required: true }) rules!: DemographicRules;
  /**
   * Given to `nameOfNumber` as a whole too, beside the number that is to be named. Rows are
   * tracked by `contactId`, so the ids must differ, and a row keeps its focus although each edit
   * brings a new object.
   */
  @Input({ required: true }) numbers!: readonly ContactNumber[];
  /** The ids of those that he can only read. */
  @Input() closed: readonly string[] = [];
  /** Where the customer can say in which country the number is. */
  @Input() countries?: readonly Country[];
  /** Each part by itself, and not only the whole number. */
  @Input() judgesParts = true;
  /**
   * The complete number after an edit, not just the part that was changed. The parent can find its
   * place by `contactId`.
   */
  @Output() readonly numberChange = new EventEmitter<ContactNumber>();

  /**
   * Held as members, like `phoneParts` below, because the template can't call an import.
   */
  readonly nameOfNumber = nameOfNumber;
  readonly phoneParts = phoneParts;

  /**
   * A closed number is one line of text, extension included, instead of a field for each part.
   */
  written(number: ContactNumber): string {
    return phoneNumberFormatter(number, this.names.Lbl_Extension);
  }

  /**
   * The later spread wins: a Mobile number with area code 20 and `{ areaCode: '21' }` gives a copy
   * with 21, and all else as it was.
   */
  change(number: ContactNumber, change: Partial<ContactNumber>): void {
    this.numberChange.emit({ ...number, ...change });
  }

  /**
   * Of the chosen country only the dialling code is used. `movedTo` makes the new number, as the
   * parts it has may differ by country.
   */
  move(number: ContactNumber, { phoneCountryCode }: Country): void {
    this.numberChange.emit(movedTo(number, phoneCountryCode));
  }

  /** Some countries share a code, so only that is shown. */
  countryOf({ phoneCountryCode = '' }: ContactNumber): Country {
    // Code 1 gives `+1`, and a number without a code a bare `+`. `countryCode` stays empty,
    // because the dialling code alone doesn't tell which country it is.
    return { label: `+${phoneCountryCode}`, countryCode: '', phoneCountryCode };
  }

  /**
   * Noted whether or not parts are judged by themselves. The space keeps the key `Mobile areaCode`
   * apart from `Mobile`, which stands for the whole row.
   */
  leave({ contactId }: ContactNumber, part: PhonePart): void {
    this.left.add(`${contactId} ${part}`);
  }

  /**
   * `focusout` bubbles, so this also runs when the customer goes from the area code to the number
   * beside it. `relatedTarget` is where the focus goes: inside the same row it means that he is
   * still busy there. It is null when nothing on the page takes the focus, and that counts as
   * leaving.
   */
  leaveWhole({ contactId }: ContactNumber, { currentTarget, relatedTarget }: FocusEvent): void {
    const isStillThere = relatedTarget instanceof Node && (currentTarget as Node).contains(relatedTarget);
    if (!isStillThere) this.left.add(contactId);
  }

  /**
   * With `judgesParts`, a wrong area code is told once that field has been left. Without it the
   * key is the bare id, so nothing is told until the focus leaves the row, and then all its faulty
   * parts are told together.
   */
  errorOf(number: ContactNumber, part: PhonePart): string {
    const fault = phoneFaults(number, this.rules)[part];
    const judged = this.judgesParts ? `${number.contactId} ${part}` : number.contactId;
    return fault && this.left.has(judged) ? this.texts[`Err_DemoEdit_Phone${fault}`] : '';
  }
}
