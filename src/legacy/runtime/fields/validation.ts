import { safeMarkup, showIn } from '#base/markup';
import { commonTexts } from '../texts';
import { clearText, fieldWithId, type TextField } from './field';

/** A field in error bears all: pages count by any of them. */
const marks = ['field-validation-error', 'validationFieldError', 'validationFieldErrorFont'];

/**
 * Checks a field against its attributes, and shows its message or takes it away. The message is the field's
 * `data-error`, or what the page has put into the element for it, or a common one. What the customer cannot change
 * is right as it is.
 */
export function commonValidator(fieldId: string): boolean {
  const field = fieldWithId(fieldId);
  commonValidatorRemove(fieldId);
  const problem = field?.willValidate && problemOf(field);
  if (!field || !problem) return true;
  showProblem(field, field.dataset['error'] || ownMessage(fieldId) || problem);
  return false;
}

/** Marks a field as wrong and says why, in the market's markup. */
export function showProblem(field: TextField, problem: string): void {
  field.classList.add(...marks);
  field.ariaInvalid = 'true';
  const limit = (name: string) => field.getAttribute(name);
  updateErrorMsg(field.id, limit('minlength'), limit('maxlength'), undefined, problem);
}

function problemOf(field: TextField): string | undefined {
  // A masked field stands for another text than it shows.
  const copy = field.cloneNode() as TextField;
  copy.value = clearText(field);
  if (copy.validity.valueMissing) return commonTexts.fieldIsEmpty;
  // Browsers leave the length of texts alone that a script has written.
  if (copy.value !== '' && copy.value.length < field.minLength) return commonTexts.fieldIsShort;
  return copy.validity.valid ? undefined : commonTexts.fieldIsWrong;
}

/** Pages take a message with a text for an error, so the page's own is kept here while the field is right. */
const ownMessages = new WeakMap<Element, string>();

/** What the element held when the page was drawn, unless that was the news of a failure. */
function ownMessage(fieldId: string): string {
  const message = messageOf(fieldId);
  if (!message) return '';
  if (!ownMessages.has(message)) {
    const isOwn =
      message.matches('.displayNone') || message.querySelector('.minError, .maxError, .patternError');
    ownMessages.set(message, isOwn ? message.innerHTML.trim() : '');
  }
  return ownMessages.get(message) ?? '';
}

export function commonValidatorRemove(fieldId: string): void {
  const field = fieldWithId(fieldId);
  field?.classList.remove(...marks);
  field?.removeAttribute('aria-invalid');
  // Before it is gone.
  ownMessage(fieldId);
  const message = messageOf(fieldId);
  message?.classList.add('displayNone');
  message?.replaceChildren();
}

/** Takes away the messages of a field, of all in a container, or of a group: fields that share a name or class. */
export function commonValidatorErrorRemove(name: string): void {
  const container = document.getElementById(name);
  for (const field of document.querySelectorAll(`.${marks[0]}`)) {
    const isOfGroup = field.getAttribute('name') === name || field.classList.contains(name);
    if (isOfGroup || container?.contains(field)) commonValidatorRemove(field.id);
  }
}

/**
 * Shows the message of a field. Its markup may have parts for each thing that can be wrong: those about limits that the
 * field doesn't have are hidden, and the others say what the limits are.
 */
export function updateErrorMsg(
  fieldId: string,
  min?: number | string | null,
  max?: number | string | null,
  _unused?: unknown,
  markup?: string | null,
): void {
  const message = messageOf(fieldId);
  if (!message) return;
  const own = ownMessage(fieldId);
  if (markup || !message.hasChildNodes()) showIn(message, safeMarkup(markup || own, 'content'));
  const hide = (selector: string) => message.querySelector(selector)?.classList.add('displayNone');
  for (const [name, limit] of Object.entries({ min, max })) {
    if (limit == null) hide(`.${name}Error`);
    else message.querySelector(`.${name}ErrorVal`)?.replaceChildren(String(limit));
  }
  if (!fieldWithId(fieldId)?.hasAttribute('pattern')) hide('.patternError');
  message.classList.remove('displayNone');
}

const messageOf = (fieldId: string) => document.getElementById(`${fieldId}ErrorMsg`);
