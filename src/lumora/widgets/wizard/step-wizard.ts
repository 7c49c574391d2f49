/** A form laid out as a chat. The two generations differ in the control with which choices are made. */
import { Component } from '@angular/core';
import { WizardChat } from './chat';
import { CHOICE_CONTROL } from './choices';
import { Conversation } from './conversation';
import { StepWizardBase } from './wizard-base';

@Component({
  selector: 'lumora-widget-basic-step-wizard',
  imports: [WizardChat],
  providers: [
    Conversation,
    { provide: StepWizardBase, useExisting: StepWizard },
    { provide: CHOICE_CONTROL, useValue: 'buttons' },
  ],
  template: '<wizard-chat />',
})
export class StepWizard extends StepWizardBase {}

@Component({
  selector: 'lumora-widget-basic-v2-step-wizard',
  imports: [WizardChat],
  providers: [
    Conversation,
    { provide: StepWizardBase, useExisting: StepWizardV2 },
    { provide: CHOICE_CONTROL, useValue: 'chips' },
  ],
  template: '<wizard-chat />',
})
export class StepWizardV2 extends StepWizardBase {}
