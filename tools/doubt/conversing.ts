/** How the customer answers a page that asks one question after the other. */
import { TestBed } from '@angular/core/testing';
import { AppUtils } from '#core/market/app-utils';
import type { Selection } from '#lumora/primitives/core/selection';
import type { WidgetEvent } from '#lumora/widgets/core/event-types';
import { Conversation } from '#lumora/widgets/wizard/conversation';
import { isAnswered, isForFooter, type Step } from '#lumora/widgets/wizard/step';
import { isAmount } from '#lumora/widgets/wizard/typed-answer';
import { believableFor } from '../wander/typed';

const confirming = { button: 'tapButton', submit: 'submitData' } as const;

interface Answer {
  readonly question: string;
  readonly event: WidgetEvent;
}

/** To the newest question, as the page hears of it: of choices the first. */
export function answerTo(steps: readonly Step[]): Answer | undefined {
  // Each call starts a new conversation and reads the event right after answering, so only reports
  // made by then count. A later report replaces an earlier one: the last is the answer.
  const conversation = new Conversation();
  let event: WidgetEvent | undefined;
  conversation.reports.subscribe((report) => (event = report));
  conversation.take(steps);
  const { current } = conversation;
  const step = conversation.at([current]);
  if (isAnswered(step)) return undefined;
  answerIn(conversation, current, step);
  // An absent field title gives way to the title, and an empty one to the button's label: with
  // neither title, a button labelled "Next" is asked about as "Next".
  const { title = '', fieldTitle = title, buttonLabelName = '' } = step;
  return event && { event, question: fieldTitle || buttonLabelName };
}

function answerIn(conversation: Conversation, index: number, step: Step): void {
  const { format } = TestBed.inject(AppUtils);
  const { type, buttonLabelName, fieldGroup } = step;
  // A dropdown is only clicked: none of its options is chosen here.
  if (type === 'dropdown') return conversation.report('dropdownClicked', [index]);
  if (isForFooter(step)) {
    conversation.doValueChange(textFor(step), step);
    conversation.arrowClicked(index, format);
    return;
  }
  const choice = firstOf(step);
  if (choice) conversation.selectionUpdated(choice, index);
  // A field in a group is reached by two numbers, the step's and its own. One with no option left
  // to choose gets text instead.
  for (const [place, field] of (fieldGroup ?? []).entries()) {
    const first = firstOf(field);
    if (first) conversation.selectionUpdatedforAddressGroup(first, [index, place]);
    else conversation.fieldChanged(textFor(field), [index, place]);
  }
  // Confirming comes last, when the choice and the fields are filled in. A step with no such type,
  // label or group ends with its choice.
  if (type === 'button' || type === 'submit') conversation.press(confirming[type], index, format);
  else if (buttonLabelName || fieldGroup) conversation.press('addressEventclick', index, format);
}

function textFor(step: Step): string {
  const { fieldTitle = '', title = '', type } = step;
  if (type === 'date') return '12/04/1985';
  return believableFor(`${fieldTitle} ${title}`) ?? (isAmount(step) ? '50000' : 'Kim Harper');
}

function firstOf({ options = [], isChoiceChip, buttonGrouptype }: Step): Selection | undefined {
  const value = options.find(({ disabled }) => !disabled)?.value;
  if (value === undefined) return undefined;
  // An explicit `isChoiceChip` outweighs the group's type: false makes even a "radio" group one of
  // several choices, and adds the list `clickedItems`.
  const isSingle = isChoiceChip ?? buttonGrouptype === 'radio';
  return {
    clickedItem: value,
    selected: true,
    defaultSelected: false,
    ...(!isSingle && { clickedItems: [value] }),
  };
}
