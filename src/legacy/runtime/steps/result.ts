/** The end of a road: what has been done, with a tick, in place of all that was entered and confirmed. */
import { commonTexts } from '../texts';
import render from './result.hbs';
import { showEnd } from './show-steps';
import './steps';

/** Without a value it is left out. */
export interface Fact {
  readonly label: string;
  readonly value?: string | undefined;
}

interface Result {
  /** Of the step. */
  readonly id: string;
  /** Without one, the customer is thanked. */
  readonly title?: string;
  readonly text?: string;
  readonly facts?: readonly Fact[];
  /** Id of the button that leads away. The phone's back button presses it, too. */
  readonly button: string;
  /** What it does, where that is more than "Done". */
  readonly action?: string;
  /** Other ways on, such as to another payment. */
  readonly links?: readonly { readonly id: string; readonly label: string }[];
}

export const showResult = (pageId: string, result: Result): void =>
  showEnd(pageId, render({ title: commonTexts.thankYou, action: commonTexts.done, ...result }));
