import { safeMarkup } from '#base/markup';
import { showMarkup } from '../../toolkit/templates';
import { clearText, fieldWithId, type TextField } from './field';

/** A field in error bears both: pages count by either. */
const marks = ['field-validation-error', 'validationFieldError'];

/**
 * Checks a field against its attributes, and shows its message or takes it away. The message is the field's `data-error`
 * or, without one, the browser's own. What the customer cannot change is right as it is.
 */
export function commonValidator(fieldId: string): boolean {
  const field = fieldWithId(fieldId);
  commonValidatorRemove(fieldId);
  const problem = field?.willValidate && problemOf(field);
  if (!field || !problem) return true;
  showProblem(field, field.dataset['error'] || problem);
  return false;
}

/** Marks a field as wrong and says why, in markup. */
export function showProblem(field: TextField, problem: string): void {
  field.classList.add(...marks);
  field.ariaInvalid = 'true';
  const limit = (name: string) => field.getAttribute(name) ?? undefined;
  updateErrorMsg(field.id, limit('minlength'), limit('maxlength'), problem);
}

function problemOf(field: TextField): string {
  // A masked field stands for another text than it shows.
  const copy = field.cloneNode() as TextField;
  copy.value = clearText(field);
  // Browsers leave the length of texts alone that a script has written.
  const isShort = copy.value !== '' && copy.value.length < field.minLength;
  if (isShort) copy.setAttribute('pattern', `.{${field.minLength},}`);
  return copy.validationMessage;
}

export function commonValidatorRemove(fieldId: string): void {
  const field = fieldWithId(fieldId);
  field?.classList.remove(...marks);
  field?.removeAttribute('aria-invalid');
  const message = messageOf(fieldId);
  message?.classList.add('displayNone');
  message?.replaceChildren();
}

/** Takes the messages of all fields in a part of the page away. */
export function commonValidatorErrorRemove(containerId: string): void {
  const container = document.getElementById(containerId);
  for (const { id } of container?.querySelectorAll(`.${marks[0]}`) ?? []) commonValidatorRemove(id);
}

/**
 * Shows the message of a field. Its markup may have parts for each thing that can be wrong: those about limits that the
 * field doesn't have are hidden, and the others say what the limits are.
 */
export function updateErrorMsg(
  fieldId: string,
  min?: number | string,
  max?: number | string,
  markup?: string,
): void {
  const message = messageOf(fieldId);
  if (!message) return;
  if (markup) showMarkup(message, safeMarkup(markup, 'content'));
  const hide = (selector: string) => message.querySelector(selector)?.classList.add('displayNone');
  for (const [name, limit] of Object.entries({ min, max })) {
    if (limit === undefined) hide(`.${name}Error`);
    else message.querySelector(`.${name}ErrorVal`)?.replaceChildren(String(limit));
  }
  if (!fieldWithId(fieldId)?.hasAttribute('pattern')) hide('.patternError');
  message.classList.remove('displayNone');
}

const messageOf = (fieldId: string) => document.getElementById(`${fieldId}ErrorMsg`);
