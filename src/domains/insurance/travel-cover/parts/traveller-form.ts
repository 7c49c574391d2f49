/*
 * Lets the customer fill in one traveller and hands the result to the parent. The fields write to
 * a working copy, which goes out as a draft after each change and as a save once submit finds it
 * complete and valid. What can be chosen for residence and relationship comes from the offer, the
 * latter by the cover type of the traveller who was passed in.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, type OnInit, Output } from '@angular/core';
import { today } from '#base/days';
import { controls } from '#core/controls/controls';
import type { Gender, Offer } from '../records';
import { loadTexts, type Texts } from '../texts';
import { hasWrongAge, isFilledIn, isTravelNricValid, relationshipsOf, type Traveller } from '../travellers';

const genders: readonly Gender[] = ['Male', 'Female'];

/** What the insurer wants to know of somebody who travels. */
@Component({
  selector: 'traveller-form',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card">
        <h2>{{ isNew ? texts.Hdr_New[one.age] : texts.Hdr_Edit }}</h2>
        <zorv-mdTextBox
          [labelText]="texts.Lbl_Traveller_Firstname"
          [autoFocus]="takesFocus"
          [value]="one.firstName"
          (onChangeEmitter)="change({ firstName: $event })"
        />
        <zorv-mdTextBox
          [labelText]="texts.Lbl_Traveller_LastName"
          [value]="one.lastName"
          (onChangeEmitter)="change({ lastName: $event })"
        />
        <zorv-custom-select
          [desc]="texts.Txt_Resident_status"
          [options]="statuses"
          [chosen]="one.residentStatus?.id ?? ''"
          (newValue)="selectResidentStatusType($event)"
        />
        <zorv-mdTextBox
          [labelText]="texts.Lbl_Traveller_NRIC"
          [value]="one.idNumber"
          [errorText]="boolErrorNRIC ? texts.Err_NRIC : ''"
          (onChangeEmitter)="change({ idNumber: $event.trim() })"
          (focusInEmitter)="isIdEntered = false"
          (focusOutEmitter)="isIdEntered = true"
        />
        <date-field
          [label]="texts.Lbl_Edit_Traveller_DOB"
          [last]="today"
          [day]="one.dob"
          [errorText]="hasWrongAge(one) ? texts.Err_Age[one.age] : ''"
          [impossibleText]="texts.Err_DOB"
          (dayChange)="change({ dob: $event })"
        />
        <zorv-button-toggle
          [attr.aria-label]="texts.Lbl_Traveller_Gender"
          [buttonList]="gendersIn(texts)"
          (selectedOptionBtn)="change({ gender: $event.id })"
        />
        <zorv-custom-select
          [desc]="texts.Lbl_Relationship"
          [options]="relationships"
          [chosen]="one.relationship?.relationshipTypeId?.toString() ?? ''"
          (newValue)="selectPolicyHolderRelationship($event)"
        />
        <zorv-button
          [text]="isNew ? texts.Btn_Add : texts.Btn_Save"
          [disabled]="!isFilledIn(one)"
          (onTapEmitter)="submit()"
        />
        @if (!isNew) {
          <button type="button" class="button button-quiet" (click)="leave.emit()">
            {{ texts.Btn_Cancel }}
          </button>
        }
      </section>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class TravellerForm implements OnInit {
  protected readonly texts$ = loadTexts('da200');
  protected readonly today = today();
  protected readonly hasWrongAge = hasWrongAge;
  protected readonly isFilledIn = isFilledIn;
  protected one!: Traveller;
  /** The customer has left the field, so what stands there is all. */
  protected isIdEntered = true;
  @Input({ required: true }) offer!: Offer;
  /** As he was entered before, or empty. */
  @Input({ required: true }) traveller!: Traveller;
  /**
   * Settles the heading, the text on the button and whether there is a way to cancel: only a
   * traveller who was there before can be left as he was.
   */
  @Input() isNew = false;
  @Input() takesFocus = false;
  /** With each thing that is filled in. */
  @Output() readonly draft = new EventEmitter<Traveller>();
  @Output() readonly save = new EventEmitter<Traveller>();
  /** He stays as he was. */
  @Output() readonly leave = new EventEmitter<void>();

  ngOnInit(): void {
    // The inputs are set by now, which they aren't yet in the constructor. They are read into the
    // working copy just this once, so another traveller passed in later doesn't reach the fields.
    this.one = this.traveller;
  }

  protected get statuses() {
    return this.offer.residentStatuses.map(({ id, value }) => ({ value: id, label: value }));
  }

  protected get relationships() {
    return this.relationshipwithPolicyHolderArr.map(({ relationshipTypeId, relationshipTypeName }) => ({
      value: String(relationshipTypeId),
      label: relationshipTypeName,
    }));
  }

  protected get boolErrorNRIC(): boolean {
    // An empty number is no error, and neither is a half typed one while the field has the focus.
    // As isIdEntered starts out true, a number that was entered before is judged as soon as the
    // form shows.
    return this.isIdEntered && this.one.idNumber !== '' && !isTravelNricValid(this.one.idNumber);
  }

  protected gendersIn(texts: Texts['da200']) {
    // The id completes the key of the text, so 'Male' is labelled by Txt_Male. A further gender
    // needs a text of that pattern.
    return genders.map((id) => ({ id, label: texts[`Txt_${id}`], selected: id === this.one.gender }));
  }

  protected change(changes: Partial<Traveller>): void {
    // A new object is made because the working copy starts as the parent's own traveller: writing
    // into it would change him there too, even if the customer then cancels.
    this.one = { ...this.one, ...changes };
    this.draft.emit(this.one);
  }

  protected selectResidentStatusType(id: string): void {
    // An id that isn't in the offer finds nothing, which sets the status to undefined and so
    // clears it.
    this.change({ residentStatus: this.offer.residentStatuses.find((status) => status.id === id) });
  }

  protected selectPolicyHolderRelationship(id: string): void {
    const types = this.relationshipwithPolicyHolderArr;
    // The select deals in strings and the offer in numbers, so the id is compared as text: 3
    // matches '3'.
    this.change({ relationship: types.find(({ relationshipTypeId }) => String(relationshipTypeId) === id) });
  }

  protected submit(): void {
    // This has to come before the check. While the field counts as being typed in, boolErrorNRIC
    // is false for whatever number stands there, and a wrong one would be saved.
    this.isIdEntered = true;
    if (isFilledIn(this.one) && !this.boolErrorNRIC && !hasWrongAge(this.one)) this.save.emit(this.one);
  }

  private get relationshipwithPolicyHolderArr() {
    const { coverType } = this.traveller;
    // A traveller without a cover type, or with one the offer tells nothing of, gives an empty
    // list to choose from instead of an error.
    return relationshipsOf((coverType && this.offer.relationshipTypes[coverType]) ?? []);
  }
}
