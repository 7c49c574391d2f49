/** The questions by which the bank knows the customer later on. */
import type { FlowReply } from '#base/flow';
import { elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { clearFields, go, road, tell } from './flow';
import renderList from './question-list.hbs';
import renderSlots from './questions.hbs';
import { texts } from './texts';

interface Question {
  readonly questionId: string;
  readonly questionText: string;
}

interface Questions extends FlowReply {
  /** For each question that the customer has to choose, those among which he can. */
  readonly securityQuestions?: readonly (readonly Question[])[];
  /** What can remind him of his security word. */
  readonly hintList?: readonly Question[];
}

interface Lists {
  questions: readonly (readonly Question[])[];
  hints: readonly Question[];
  /** Number of the question that is being chosen. */
  slot: number;
}

const lists = road.keep((): Lists => ({ questions: [], hints: [], slot: 1 }));

export const sendCredentials = (): void =>
  tell('credentials', ({ securityQuestions = [], hintList = [] }: Questions) => {
    clearFields();
    Object.assign(lists(), { questions: securityQuestions, hints: hintList });
    drawSlots();
    go('regSecurityQuestion');
  });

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
  const slots = lists().questions.map((_, index) => slotView(index + 1, false));
  if (lists().hints.length > 0) slots.push(slotView(1, true));
  showMarkup(place, renderSlots({ slots }));
}

export function selectSecurityQuestion(id: string, isHint: boolean): void {
  lists().slot = Number(id.split('_')[1]);
  const list = elementWithId('regSQList', HTMLElement);
  if (!list) return;
  showMarkup(list, renderList({ questions: isHint ? lists().hints : lists().questions[lists().slot - 1] }));
  list.dataset['hint'] = String(isHint);
  go('regSelectSQ');
}

export function chosenSecurityQuestion(text: string, id: string, isHint: boolean): void {
  const chosen = slotId(lists().slot, isHint);
  const button = document.getElementById(chosen);
  button?.replaceChildren(text);
  button?.setAttribute('selectedQId', id);
  const sent = fieldWithId(`${chosen}Id`);
  if (sent) sent.value = id;
  sQContinueEnable();
  go('regSecurityQuestion', 'reverse');
}

export const sQContinueEnable = (): void =>
  enableDisableContinueBtn('regSecurityQuestion', 'regSQContinueBtn');
