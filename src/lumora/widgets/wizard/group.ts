/*
 * Draws the fields of a group one after the other and picks the control by what a field carries:
 * options become choices, a fieldGroup becomes a nested instance of this same component, and the
 * rest become input boxes. The values stay in the step. Edits and the leaving of a box go to the
 * conversation together with a path that says which field is meant.
 */
import { Component, Input } from '@angular/core';
import { InputField } from '../../primitives/input/input';
import { WizardChoices } from './choices';
import type { Path } from './conversation';
import { WizardPrompt } from './prompt';
import { isNo, type Question, textOf } from './step';
import { decimalsOf, isAmount } from './typed-answer';
import { StepPiece } from './wizard-base';

/** The fields of a step, or of one of its fields: choices, boxes, and headings over more boxes. */
@Component({
  selector: 'wizard-group',
  imports: [InputField, WizardChoices, WizardPrompt],
  host: { class: 'lv-options' },
  template: `
    @for (field of fields; track $index) {
      @let isBox = !field.options && !field.fieldGroup;
      @if (field.fieldTitle && !isBox) {
        <wizard-prompt
          class="lumora-marriage-status-label lvq-button-title"
          [class]="hook(field.infoIcon || field.deleteIcon ? 'lbl16' : 'lbl7')"
          [class.lumora-font-bold]="field.messageText"
          [class.lumora-mt-2]="!$first"
          [step]="step"
          [index]="index"
          [field]="$index"
          [within]="within"
          [variation]="field.fieldTitleVariation"
        />
      }
      @if (field.messageText) {
        <wizard-prompt
          class="lv-note"
          says="messageText"
          [step]="step"
          [index]="index"
          [field]="$index"
          [within]="within"
        />
      }
      @if (field.options) {
        <wizard-choices [step]="step" [index]="index" [group]="$index" />
      } @else if (field.fieldGroup) {
        <wizard-group [step]="step" [index]="index" [within]="$index" />
      } @else {
        <lumora-uiux-v2-input
          [variation]="isAmount(field) ? 'amount' : undefined"
          [titleText]="field.fieldTitle"
          [prefix]="field.currencyCode"
          [fixedPoint]="decimalsOf(field)"
          [isReadonly]="field.readonly"
          [isError]="isNo(field.isValid)"
          [errorMsg]="field.errorMsg"
          [inputAria]="field.a11yUIUXAria?.['fieldTitle']"
          [value]="textOf(field)"
          (valueChange)="conversation.fieldChanged($event, pathTo($index))"
          (focusOut)="conversation.fieldLeft(pathTo($index), market.format, wizard.payloadWithAllData)"
        />
      }
    }
  `,
})
export class WizardGroup extends StepPiece {
  /** The place of the field whose fields these are. */
  @Input() within?: number;

  /**
   * A template reaches only members of its class, so the imported functions are held as fields.
   */
  protected readonly decimalsOf = decimalsOf;
  protected readonly isAmount = isAmount;
  protected readonly isNo = isNo;
  protected readonly textOf = textOf;

  protected get fields(): readonly Question[] | undefined {
    const { fieldGroup } = this.step;
    // Compared with undefined because 0 is a valid place. With within at 2 these are the fields of
    // step.fieldGroup[2], and a missing group gives undefined, for which the loop draws nothing.
    return this.within === undefined ? fieldGroup : fieldGroup?.[this.within]?.fieldGroup;
  }

  /**
   * Places run from the outside in: field 1 of step 4 is [4, 1], and inside the group at place 2
   * it is [4, 2, 1]. WizardPrompt builds its path in the same order, so the two must change
   * together.
   */
  protected pathTo(field: number): Path {
    return this.within === undefined ? [this.index, field] : [this.index, this.within, field];
  }
}
