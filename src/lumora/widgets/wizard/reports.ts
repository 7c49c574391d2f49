import type { Step } from './step';

/** The whole conversation as it stands, and the step that the event is about. It is a copy, and the page's own. */
export interface StepReport {
  readonly fields: Readonly<Record<string, Step>>;
  readonly fieldId?: string;
  /** The key of the box that was ticked. */
  readonly radioGroupFieldId?: string;
  readonly title?: string;
  readonly helpTitle?: string;
}

/** An amount in the footer, as it shows once its box is left. */
export interface AmountReport {
  readonly option: { readonly value: string };
  readonly index: number;
}

/** The types that come with a `StepReport`. "iconClicked" is an answer. */
export type StepEvent =
  | 'addressEventclick'
  | 'addressInputUpdated'
  | 'checkBoxClicked'
  | 'dropdownClicked'
  | 'fieldFlowChange'
  | 'getInfo'
  | 'iconClicked'
  | 'inputUpdated'
  | 'labelLinkClicked'
  | 'multipleCheckboxClicked'
  | 'submitData'
  | 'tapButton';

export type WizardEvent = StepEvent | 'editIconClicked' | 'infoIconClicked' | 'tapLabel';
