/** The steps of a conversation as providers write them, and what follows from one step alone. */
import { withCurrency } from '#base/money';
import type { CheckboxEntry } from '../../primitives/checkbox/checkbox';
import { type Aria, isYes } from '../../primitives/core/aria';
import type { Choice } from '../../primitives/core/selection';
import type { State } from '../../primitives/core/uiux-base';
import type { LinkedText } from '../content/content-001/linked-text';

/** Providers write it as "true" and "false", too. */
type Flag = boolean | string;

interface Spoken {
  /** By the name of the field that an element shows; of the buttons "button2" to "button4". */
  readonly a11yUIUXAria?: Readonly<Record<string, Aria | undefined>>;
}

export interface StepChoice extends Choice {
  readonly key?: string;
  readonly disabled?: boolean;
}

/** A step, or one of the fields of its group. */
export interface Question extends Spoken {
  readonly fieldId?: string;
  /** The question, and what explains it. */
  readonly fieldTitle?: string;
  readonly fieldTitleVariation?: string;
  readonly descText?: string;
  readonly messageText?: string;
  /** Follows the question, or else the message; a tap reports "getInfo". */
  readonly infoIcon?: string;
  readonly deleteIcon?: string;
  /** They come back in the reports, as the titles of the page's sheets. */
  readonly title?: string;
  readonly helpTitle?: string;
  readonly value?: string | readonly string[];
  /** All that is chosen. */
  readonly values?: readonly string[];
  readonly options?: readonly StepChoice[];
  /** Of the first generation: anything but "radio" lets several be chosen. */
  readonly buttonGrouptype?: string;
  /** A field is a choice if it has options, a heading if it has fields of its own, and else a box to type in. */
  readonly fieldGroup?: readonly Question[];
  /** Either makes what is typed an amount. */
  readonly currencyCode?: string;
  readonly fixedPoint?: number;
  readonly readonly?: boolean;
  /** While the provider finds it not valid, the message shows. */
  readonly isValid?: Flag;
  readonly errorMsg?: string;
}

export interface Message extends Spoken {
  readonly msg?: string;
  readonly infoIcon?: string;
  readonly fieldQuestionTitle?: string;
}

/** A long text, which is folded. */
interface AdditionalMessage extends Spoken {
  readonly additionalMessageText?: string;
  readonly showMore?: string;
  readonly showLess?: string;
}

export interface Step extends Question {
  /**
   * "input", "date" and "dropdown" are answered in the footer. "checkbox" has a box for each option, and
   * "multipleCheckbox" reports each choice in its group. "button" and "submit" end in a button. "header",
   * "subHeader" and "answer" only show their `value`. Any other is answered by its options or its group.
   */
  readonly type?: string;
  /** Unless it says no, the step shows. */
  readonly showWidget?: Flag;
  /** Its answer shows, in place of its controls. */
  readonly isInputGiven?: Flag;
  /** False marks the answer as wrong. */
  readonly iseditlabel?: boolean;
  /** The answer that is reported as "fieldFlowChange"; "true" stands for any. */
  readonly fieldChangeFlowValue?: string;
  /** Its bubbles slide in, and a choice that is made from the start is reported. */
  readonly animationEnabled?: boolean;
  /** What is said before the question, and the heading of each. */
  readonly messages?: readonly Message[];
  readonly fieldQuestionTitle?: string;
  readonly istapable?: boolean;
  /** Above `messageText`, and the look of that in either generation. */
  readonly titleTag?: string;
  readonly titleTagVariation?: string;
  readonly labelVariation?: string;
  readonly additionalTextVariation?: string;
  readonly additionalMessages?: readonly AdditionalMessage[];
  /** A text with links. */
  readonly textArrayMultilinks?: readonly LinkedText[];
  readonly textVariation?: string;
  readonly linkVariation?: string;
  /** A box before `messageText`, as for terms. */
  readonly radioOption?: CheckboxEntry;
  readonly fieldGroupTitle?: string;
  /** The choices of the first generation, and of the second, of which several can be chosen unless they are choice chips. */
  readonly maxSelection?: number;
  readonly chipsVariation?: string;
  readonly isChoiceChip?: boolean;
  /** Of a step with choices or a group, the button confirms them. */
  readonly buttonLabelName?: string;
  readonly btnVariation?: string;
  readonly buttonState?: State;
  /** Only what is mandatory is held against the pattern, and against zero. */
  readonly mandatory?: Flag;
  readonly regex?: string;
  readonly disableZeroValue?: boolean;
  /** Becomes part of the answer, unless that has decimals. */
  readonly prefix?: string;
}

export const isNo = (flag?: Flag): boolean => !isYes(flag ?? true);

export const isShown = (step: Step): boolean => !isNo(step.showWidget);

export const isAnswered = (step: Step): boolean => isYes(step.isInputGiven);

export const isForFooter = ({ type = '' }: Step): boolean => ['input', 'date', 'dropdown'].includes(type);

export const textOf = ({ value = '' }: Question): string => [value].flat().join(', ');

/** The question with exactly this chosen. */
export function chosen(question: Question, choice: string | readonly string[]): Question {
  const values = [choice].flat();
  const options = question.options?.map((option) => ({ ...option, checked: values.includes(option.value) }));
  return { ...question, options, values, value: values.join(', ') };
}

/** The lines of the answer's bubble. A choice shows by its name. */
export function answerLines(question: Question): string[] {
  const { fieldGroup, values, value = [], options, currencyCode } = question;
  const ofGroup = (fieldGroup ?? []).flatMap(answerLines);
  if (ofGroup.length > 0) return ofGroup;
  return (values?.length ? values : [value].flat())
    .filter(Boolean)
    .map((one) => options?.find((option) => option.value === one)?.name ?? one)
    .map((line) =>
      currencyCode && !line.startsWith(currencyCode) ? withCurrency(currencyCode, line) : line
    );
}

export const changesFlow = ({ fieldChangeFlowValue: wanted, value, values }: Step): boolean =>
  wanted ? ['true', value, ...(values ?? [])].includes(wanted) : false;

/** Between two bubbles that slide in. */
export const secondsPerBubble = 0.5;

/** A question waits for the answer before it: a text is one bubble however long, a list one for each entry. */
export const bubblesBefore = (previous?: Step): number => Math.max([previous?.value].flat().length, 1);
