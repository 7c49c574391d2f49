import { Component, Input } from '@angular/core';
import { basics } from '../core/basics';
import type { Path } from './conversation';
import type { Question } from './step';
import { StepPiece } from './wizard-base';

/** The title or the message of a step or of a field, with its icon. */
@Component({
  selector: 'wizard-prompt',
  imports: [basics],
  template: `
    <lumora-uiux-v2-label
      [contentValue]="question[says]"
      [variation]="variation"
      [enableHtml]="says === 'messageText' && wizard.enableHtml"
      [labelAria]="question.a11yUIUXAria?.[says]"
      [iconVariation]="icon"
      [iconColorVariation]="wizard.iconColorVariation || 'tap'"
      [lumoraUiuxActionClickDisable]="!icon"
      (lumoraUiuxActionClick)="conversation.report('getInfo', path, $event.eventData)"
    />
  `,
  styles: `
    :host {
      display: block;
      width: fit-content;
    }
  `,
})
export class WizardPrompt extends StepPiece {
  /** The field's place in its group, and that of the field whose group this is. A step has neither. */
  @Input() field?: number;
  @Input() within?: number;
  @Input() says: 'fieldTitle' | 'messageText' = 'fieldTitle';
  @Input() variation?: string;

  protected get question(): Question {
    return this.conversation.at(this.path);
  }

  protected get path(): Path {
    return [this.index, ...[this.within, this.field].filter((place) => place !== undefined)];
  }

  /** The message has it only where no title does. */
  protected get icon(): string | undefined {
    const { fieldTitle, infoIcon, deleteIcon } = this.question;
    return this.says === 'messageText' && fieldTitle ? undefined : infoIcon || deleteIcon;
  }
}
