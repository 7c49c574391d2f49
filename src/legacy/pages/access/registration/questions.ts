/** The questions by which the bank knows the customer later on. */
import type { EntryOf, StepReply } from '#bank/calls';
import { listedOrNone } from '#base/told';
import { elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { formStep } from '#legacy/runtime/steps/send';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { clearFields, form, go, road, tell } from './flow';
import renderList from './question-list.hbs';
import renderSlots from './questions.hbs';
import { texts } from './texts';

const screen = 'regform/ktro_reg_credentials';

type Lists = StepReply<typeof screen, 'credentials'>;

type Question = EntryOf<Lists['hintList']>;

interface Chosen {
  readonly securityQuestions: readonly (readonly Question[])[];
  readonly hintList: readonly Question[];
  /** Number of the question that is being chosen. */
  slot: number;
}

/**
 * Slots count from 1 and the lists from 0, so slot 2 belongs to `securityQuestions[1]`.
 */
const lists = road.keep((): Chosen => ({ securityQuestions: [], hintList: [], slot: 1 }));

const questionsIn = (told: Lists['hintList']): readonly Question[] => listedOrNone('questionId', told);

/** They may come with the bank's yes to the card, too. */
export const keepLists = ({ securityQuestions, hintList }: Lists): void =>
  void Object.assign(
    lists(),
    securityQuestions && { securityQuestions: securityQuestions.map(questionsIn) },
    hintList && { hintList: questionsIn(hintList) },
  );

export const sendCredentials = (): void =>
  tell(formStep(screen, 'credentials', form), (reply) => {
    clearFields();
    // Needed before drawSlots, which reads the lists. A reply that lacks one leaves the earlier
    // one in place, as Object.assign passes over undefined.
    keepLists(reply);
    drawSlots();
    go('regSecurityQuestion');
  });

/**
 * selectSecurityQuestion takes the number back out of this id by splitting at '_', so the part
 * before it may hold no other underscore.
 */
const slotId = (number: number, isHint: boolean) =>
  `${isHint ? 'selectHintQuestion_' : 'selectQuestion_'}${number}`;

const slotView = (number: number, isHint: boolean) => ({
  id: slotId(number, isHint),
  number,
  isHint,
  answer: {
    id: `${isHint ? 'hintAnswer_' : 'answer_'}${number}`,
    label: isHint ? texts.yourSecurityWord : texts.yourAnswer,
    input: { autocomplete: 'off', maxlength: 50 },
  },
});

function drawSlots(): void {
  const place = document.getElementById('regQuestions');
  if (!place) return;
  // One slot for each list. Three lists give selectQuestion_1 to selectQuestion_3, and a hint list
  // with entries adds selectHintQuestion_1.
  const slots = lists().securityQuestions.map((_, index) => slotView(index + 1, false));
  if (lists().hintList.length > 0) slots.push(slotView(1, true));
  showMarkup(place, renderSlots({ slots }));
}

export function selectSecurityQuestion(id: string, isHint: boolean): void {
  // 'selectQuestion_2' gives 2. It is kept because a tap in the list tells which question was
  // chosen, but not for which slot.
  lists().slot = Number(id.split('_')[1]);
  const list = elementWithId('regSQList', HTMLElement);
  if (!list) return;
  showMarkup(
    list,
    renderList({ questions: isHint ? lists().hintList : lists().securityQuestions[lists().slot - 1] }),
  );
  // Read from the list when a question is tapped, so that chosenSecurityQuestion builds the id of
  // the right kind of slot.
  list.dataset['hint'] = String(isHint);
  go('regSelectSQ');
}

export function chosenSecurityQuestion(text: string, id: string, isHint: boolean): void {
  const chosen = slotId(lists().slot, isHint);
  const button = document.getElementById(chosen);
  button?.replaceChildren(text);
  button?.setAttribute('selectedQId', id);
  // The button only shows the text. The question's id goes into the field named after it, such as
  // selectQuestion_2Id, if there is one.
  const sent = fieldWithId(`${chosen}Id`);
  if (sent) sent.value = id;
  // A value set by code fires no input event, so the button has to be checked here.
  sQContinueEnable();
  go('regSecurityQuestion', 'reverse');
}

export const sQContinueEnable = (): void =>
  enableDisableContinueBtn('regSecurityQuestion', 'regSQContinueBtn');
