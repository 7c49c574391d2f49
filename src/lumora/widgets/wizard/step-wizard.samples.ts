/*
 * Builds the samples for both generations of the step wizard. The livelier one is a component that
 * plays the provider: it holds a list of steps, binds it to the wizard, and turns each report that
 * it listens to into either a new list or a final list of answers. The list runs in a circle,
 * since the reported fields are paced again and bound as the next options. The other samples are
 * fixed inputs that nobody answers, each set up to show several kinds of step at once.
 */
import { Component, EventEmitter, Output } from '@angular/core';
import { samplesOf } from '../../samples/sample';
import type { WidgetEvent } from '../core/event-types';
import type { StepReport, WizardEvent } from './reports';
import { isAnswered, type Step } from './step';
import { StepWizard, StepWizardV2 } from './step-wizard';

/**
 * Each name also serves as the value, so the answer that is reported reads like the option that
 * was tapped: choices('Owned', 'Rented') yields the values "Owned" and "Rented".
 */
const choices = (...names: string[]) => names.map((name) => ({ name, value: name }));

/**
 * The order of the spread at the end matters. isChoiceChip comes before the step's own fields, so
 * that "uses" keeps its false and lets several purposes be chosen, with a button to confirm them.
 * animationEnabled comes after them and holds for the whole list. The income is an amount with two
 * decimals, and a typed 0 yields no answer because of disableZeroValue.
 */
const questions: Step[] = [
  {
    fieldId: 'work',
    messages: [{ msg: 'Five short questions, and your account is ready.' }],
    fieldTitle: 'What do you do?',
    options: choices('Employed', 'Self-employed', 'Student', 'Retired', 'Between jobs'),
  },
  {
    fieldId: 'employer',
    type: 'input',
    fieldTitle: 'Where do you work?',
    title: 'Employer',
    mandatory: 'true',
    regex: '^.{3,}$',
    errorMsg: 'Please give the full name.',
  },
  {
    fieldId: 'income',
    type: 'input',
    fieldTitle: 'What do you earn in a month?',
    title: 'Monthly income',
    currencyCode: 'PLN',
    fixedPoint: 2,
    mandatory: 'true',
    disableZeroValue: true,
  },
  {
    fieldId: 'since',
    type: 'date',
    fieldTitle: 'When did you start?',
    title: 'First day',
    mandatory: 'true',
  },
  {
    fieldId: 'uses',
    fieldTitle: 'What is the account for?',
    options: choices('Salary', 'Saving', 'Investing', 'Travel'),
    isChoiceChip: false,
    buttonLabelName: 'That is all',
  },
  { fieldId: 'end', type: 'submit', buttonLabelName: 'Open my account' },
].map((step) => ({ isChoiceChip: true, ...step, animationEnabled: true }));

/** Shows a question once all before it are answered. */
const paced = (steps: readonly Step[]): Step[] =>
  steps.map((step, index) => ({
    ...step,
    showWidget: isAnswered(step) || steps.slice(0, index).every(isAnswered),
  }));

/** Does a provider's part. */
@Component({
  selector: 'sample-conversation',
  imports: [StepWizardV2],
  template: `<lumora-widget-basic-v2-step-wizard
    variation="flush"
    [options]="steps"
    (events)="hear($event)"
  />`,
})
export class SampleConversation {
  /**
   * Emits one flat list of values, in the order of the steps and without their field ids.
   */
  @Output() readonly submitted = new EventEmitter<unknown[]>();

  /**
   * At the start nothing is answered, so only "work" shows: no step stands before it, and every()
   * holds for an empty list. "employer" stays hidden until "work" has its answer, and so on down
   * to "end".
   */
  protected steps = paced(questions);

  /**
   * Replaces the whole array instead of changing it, because the wizard takes new steps through
   * the setter of its options, which Angular calls only when the bound reference changes.
   */
  protected hear({ type, payload }: WidgetEvent<WizardEvent>): void {
    // The other reports must stop here, as the cast below does not fit them. "infoIconClicked",
    // for one, carries a bare field id: its fields would be undefined, and Object.values would
    // throw.
    if (type !== 'iconClicked' && type !== 'addressEventclick' && type !== 'submitData') return;
    // Pacing relies on the order of these values. Object.values keeps the order of insertion for
    // ids such as "work", but would move ids that look like whole numbers to the front.
    const steps = Object.values((payload as StepReport).fields);
    // A value can be a text or a list, and flatMap levels both: "Student" and ["Salary", "Travel"]
    // give three entries. A step without a value adds none, while an empty text stays in.
    // Submitting leaves the steps as they are.
    if (type === 'submitData') this.submitted.emit(steps.flatMap(({ value }) => value ?? []));
    else this.steps = paced(steps);
  }
}

export const conversation = samplesOf(SampleConversation, { Conversation: {} });

/**
 * Spread into a step, this makes its answer show in place of its controls.
 */
const given = { isInputGiven: 'true' };

/**
 * In "Under way" the tax number is marked as wrong, and the phone number is still open. Its prefix
 * becomes part of the answer, so a typed 555 is sent as "+65 555". In "Groups" the home address
 * mixes the kinds of field: two boxes to type in, one of them with its error showing, and a
 * choice, which is one because it has options.
 */
export const second = samplesOf(StepWizardV2, {
  'Under way': {
    temporaryDisableContentScrollTop: true,
    options: [
      { type: 'header', value: 'About you' },
      { type: 'subHeader', value: 'It takes about three minutes.' },
      { fieldId: 'name', type: 'input', fieldTitle: 'What is your name?', value: 'Mira Tolland', ...given },
      {
        fieldId: 'tax',
        type: 'input',
        fieldTitle: 'And your tax number?',
        descText: 'It stands on your last tax return.',
        infoIcon: 'c-info',
        value: '48-2210',
        iseditlabel: false,
        ...given,
      },
      {
        fieldId: 'phone',
        type: 'input',
        fieldTitle: 'How can we call you?',
        title: 'Mobile number',
        prefix: '+65',
      },
    ],
  },
  Groups: {
    temporaryDisableContentScrollTop: true,
    payloadWithAllData: true,
    options: [
      {
        fieldId: 'home',
        fieldTitle: 'Where do you live?',
        fieldGroupTitle: 'Home address',
        isChoiceChip: true,
        fieldGroup: [
          { fieldTitle: 'Street', value: '14 Lantern Quay' },
          { fieldTitle: 'Postal code', value: '04', isValid: 'false', errorMsg: 'It has six digits.' },
          { fieldTitle: 'The home is', infoIcon: 'c-info', options: choices('Owned', 'Rented') },
        ],
        buttonLabelName: 'Use this address',
      },
      {
        fieldId: 'country',
        type: 'dropdown',
        fieldTitle: 'Where were you born?',
        title: 'Country',
        options: choices('Australia', 'Poland', 'Singapore'),
      },
    ],
  },
});

export const first = samplesOf(StepWizard, {
  'First generation': {
    temporaryDisableContentScrollTop: true,
    options: [
      { type: 'answer', value: 'I would like to invest' },
      {
        fieldId: 'horizon',
        fieldTitle: 'For how long?',
        options: choices('1 year', '5 years', 'Longer than that'),
      },
      {
        fieldId: 'known',
        type: 'checkbox',
        fieldTitle: 'What have you held?',
        options: choices('Funds', 'Shares'),
      },
      {
        messageText: 'Your answers decide which products we offer you.',
        additionalMessages: [
          {
            additionalMessageText:
              'The value of an investment can fall as well as rise, and you may get back less than you put in. What it earned in the past says nothing about the future.',
          },
        ],
      },
      {
        fieldId: 'terms',
        type: 'submit',
        textArrayMultilinks: [{ title: 'Please read the', pdfTitle: 'key facts', subText: 'first.' }],
        radioOption: { checked: false },
        messageText: 'I have read the key facts, and my answers are true.',
        buttonLabelName: 'Submit',
        buttonState: 'disabled',
      },
    ],
  },
});
