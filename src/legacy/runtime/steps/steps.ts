/**
 * Pages that go on step by step, on which visitors say who they are. Their steps stand in an element of the class
 * "steps", all hidden but one:
 *
 *     {{#> step id="regAccountDetails" title="Your card" back="regBack" button="regContinueBtn" action="Continue"}}
 *       {{#each fields}}{{> step-field}}{{/each}}
 *     {{/step}}
 *
 * `back` is a class of the button that leads back; with `hasMenu` the app's menu stands in its place. The other button can
 * be pressed while the fields of its step are complete; Enter presses it, or has each field say what it lacks. `consent` is
 * the id of a checkbox that has to be ticked for it, `isWaiting` says that there is something to fill in. `cancel` is a class
 * of a third, for those who give up. `menu` names a row of the menu: the title then leads to its neighbours, in a list that
 * bears the `menuTitle` or the same one, and for which `navigation/title-menu` has to be there. With `isDone` the step says
 * that something has succeeded, and its title what; with `isEnd` the phone's back button presses the step's own. `hash` is its
 * key in the address, where it has one of its own. What is wrong is said in the step's own area, whose id is the step's and
 * "Error".
 *
 * A field has an `id`, a `label` (with a `note` behind it) and, in `input`, the attributes of its element; `help` for those who haven't begun,
 * `isOptional`, and `check`, one of those in `checks.ts`. With `isAmount` it takes an amount, and stands for it in the
 * bank's notation: `data-min` and `data-max` are its limits, `data-lot` what it has to be a multiple of (`data-too-low`, `data-too-high` and
 * `data-no-lots` say so in the page's own words; with `data-quiet` nothing or zero is no mistake, though the button waits),
 * `data-decimals` how many it can have, or "any"; `sign` is the currency beside it. With `isPicker` its
 * value is chosen: `runtime/pickers` says from what. With `isLong` it takes lines. With `cover` it is hidden while nobody types in it: all but
 * the end of it for "CREDIT_CARD", most of its name for "EMAIL", else the whole. `(newPasswordFields "reg")` are the fields for a new password, whose
 * ids begin like that. With `canShow` a password has the button that shows it.
 * `{{> facts rows}}` lists what is about to be, or has been: each with a `label` and a `value`. Without a value it is left out.
 * `{{> empty-list list=told none=(say "nothing")}}` stands in place of a list from which nothing can be shown. It says that
 * there is nothing only where the bank's own list is empty: not where none has come, or its entries lack their ids.
 */
import { hasValue } from '#base/text';
import { KT } from '../../record/record';
import { clearText, rewriteEntered, type TextField } from '../fields/field';
import { mask, unMask } from '../fields/masks';
import { commonValidator, commonValidatorRemove, showProblem } from '../fields/validation';
import { bind, elementWithId } from '../../toolkit/elements';
import { addTemplates, registerHelper } from '../../toolkit/templates';
import './amounts';
import { problemOf } from './checks';
import './show-password';
import renderEmptyList from './empty-list.hbs';
import renderFacts from './facts.hbs';
import renderField from './field.hbs';
import { newPasswordFields } from './new-password';
import renderStep from './step.hbs';
import renderTickMark from './tick-mark.hbs';

type Field = HTMLInputElement;

const fields = '.step-field > .field-box > input';

addTemplates({
  step: renderStep,
  'step-field': renderField,
  'tick-mark': renderTickMark,
  facts: renderFacts,
  'empty-list': renderEmptyList,
});
registerHelper('newPasswordFields', newPasswordFields);
registerHelper('hasValue', hasValue);
registerHelper('isEmpty', (list: unknown) => Array.isArray(list) && list.length === 0);

bind(document, {
  // A date field has to be one again before the tap on it opens the calendar.
  [`pointerdown ${fields}`]: (field) => uncover(field as Field),
  [`focusin ${fields}`]: (field) => enter(field as Field),
  [`focusout ${fields}`]: (field) => leave(field as Field),
  'input .step .field-validation-error': ({ id }) => commonValidatorRemove(id),
  'input .step': watch,
  // Enter opens what a field is chosen from.
  [`keydown :is(${fields}:not([data-picker]), .step [type=radio])`]: (field, event) => {
    if (!(event instanceof KeyboardEvent) || event.key !== 'Enter') return;
    event.preventDefault();
    field.blur();
    const step = stepOf(field);
    const button = elementWithId(step?.dataset['continue'] ?? '', HTMLButtonElement);
    if (step && button?.disabled) return leadToWrong(step, field);
    button?.focus();
    button?.click();
  },
});

const stepOf = (field: Element) => field.closest<HTMLElement>('.step');

function enter(field: Field): void {
  commonValidatorRemove(field.id);
  rewriteEntered(field, () => uncover(field));
}

/** Copied texts bring spaces along, and cards have them between their digits. */
function tidy(field: Field): void {
  if (field.inputMode === 'numeric') field.value = field.value.replace(/\s/g, '');
  else if (field.type !== 'password') field.value = field.value.trim();
}

function leave(field: Field): void {
  tidy(field);
  const repeated = [...document.querySelectorAll<Field>(`[data-repeats='${field.id}']`)];
  for (const checked of [field, ...repeated.filter(({ value }) => value)]) check(checked);
  cover(field.id);
  const step = stepOf(field);
  if (step) watch(step);
}

/** Leads to what the button still waits for. Once the customer is there, the field says again what it lacks. */
function leadToWrong(step: HTMLElement, left: HTMLElement): void {
  typedIn(step).forEach(check);
  const wrong = askedIn(step).find((field) => field.matches('.field-validation-error') || !isComplete(field));
  const consent = elementWithId(step.dataset['consent'] ?? '', HTMLInputElement);
  (wrong ?? consent ?? left).focus();
  if (wrong && !wrong.readOnly) check(wrong);
}

/** Where it bears `data-quiet`, nothing or zero in it is no mistake: its button waits, and that is enough. */
const isLeftOut = (field: TextField) => 'quiet' in field.dataset && Number(clearText(field)) === 0;

/** Says what is wrong in the field, or takes that away. */
export function check(field: TextField): void {
  if (isLeftOut(field)) return commonValidatorRemove(field.id);
  const problem = commonValidator(field.id) && problemOf(field);
  if (problem) showProblem(field, problem);
}

const companionOf = ({ id }: Field) => `unMasked${id}`;
const maskingOf = ({ dataset: { cover: name } }: Field) =>
  name === 'CREDIT_CARD' || name === 'EMAIL' ? name : undefined;

/** Also for a field that is drawn with something in it, or filled in by the page. */
export function cover(fieldId: string): void {
  const field = elementWithId(fieldId, HTMLInputElement);
  if (!field?.dataset['cover'] || !field.value) return;
  if (field.type === 'date') {
    if (!KT.globalMasking()?.isRequired) return;
    // It could show nothing but a date.
    field.type = 'text';
    field.dataset['type'] = 'date';
  }
  mask(fieldId, companionOf(field), maskingOf(field));
}

function uncover(field: Field): void {
  if (field.dataset['cover'] && field.dataset['unmask'])
    unMask(field.id, companionOf(field), maskingOf(field));
  field.type = field.dataset['type'] ?? field.type;
}

function watch({ id, dataset }: HTMLElement): void {
  enableDisableContinueBtn(id, dataset['continue'] ?? '', dataset['consent']);
}

/** Lets the customer press the button once everything in the container is filled in and right. */
export function enableDisableContinueBtn(containerId: string, buttonId: string, checkboxId?: string): void {
  const container = document.getElementById(containerId);
  const button = elementWithId(buttonId, HTMLButtonElement);
  if (!container || !button) return;
  button.disabled =
    !askedIn(container).every(isComplete) ||
    container.querySelector('.field-validation-error') !== null ||
    Boolean(checkboxId && !elementWithId(checkboxId, HTMLInputElement)?.checked);
}

const askedIn = (container: HTMLElement) =>
  [...container.querySelectorAll<Field>(':is(input, textarea)[required]')].filter(
    (field) => !field.disabled && !isHiddenIn(container, field),
  );

const typedIn = (container: HTMLElement) => askedIn(container).filter(({ readOnly }) => !readOnly);

/** The container itself may still have to show. */
function isHiddenIn(container: HTMLElement, field: Field): boolean {
  const hidden = field.closest('[hidden], .displayNone');
  return hidden !== container && container.contains(hidden);
}

/** Whether the customer has filled it in, rightly as far as the page can tell. */
export function isComplete(field: Field): boolean {
  const text = clearText(field);
  return /\S/.test(text) && text.length >= field.minLength && !problemOf(field);
}
