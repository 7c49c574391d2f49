/**
 * A code of digits: one field, with a box drawn for each digit under it. So the phone can fill in the code that came
 * by message, and a copied code can be put in whole.
 *
 *     {{> digit-boxes field="enterOTPInput" label="One-Time Password" length=6 boxes="dpcnfAuth-" button="send"}}
 *
 * `field` is the id of the field that holds the code, `boxes` begins the ids of the boxes, `button` is the id of the
 * button that the code belongs to: it can be pressed while all its codes are complete, and Enter presses it. There are
 * also `id` of the row of boxes, `name` and `form` for a code that a form sends, `isSecret`, and `error`, the message
 * for `commonValidator`. A field that gets its last digit sends "codecomplete".
 */
import { lifeOfPage } from '#base/scope';
import { KT } from '../../record/record';
import { bind, elementWithId } from '../../toolkit/elements';
import { addTemplates, registerHelper } from '../../toolkit/templates';
import { commonValidatorRemove } from '../fields/validation';
import { Sandbox } from '../page/hub';
import render from './digit-boxes.hbs';

type Field = HTMLInputElement;

const fields = '.digit-boxes > input';

addTemplates({ 'digit-boxes': render });

/** They count from 0 on iPhones and from 1 elsewhere. */
registerHelper('digitBoxIds', (prefix = '', length: number | string = 0) =>
  Array.from({ length: Number(length) }, (_, index) => `${prefix}${index + (KT.getIsIphone() ? 0 : 1)}`),
);

bind(document, {
  [`input ${fields}`]: (field) => take(field as Field),
  [`focusin ${fields}`]: (field) => draw(field as Field),
  [`click ${fields}`]: (field) => (field as Field).setSelectionRange(-1, -1),
  [`keydown ${fields}`]: (field, event) => {
    if (!(event instanceof KeyboardEvent) || event.key !== 'Enter') return;
    // The form of the code is the flow's: the browser must not send it.
    event.preventDefault();
    buttonOf(field)?.click();
  },
});

export function emptyCode(fieldId: string): void {
  const field = elementWithId(fieldId, HTMLInputElement);
  if (!field) return;
  field.value = '';
  draw(field);
}

/** What the boxes show already. */
const drawn = new WeakMap<Field, string>();

function take(field: Field): void {
  const before = drawn.get(field);
  field.value = field.value.replace(/\D/g, '').slice(0, field.minLength);
  // A key too many changes nothing.
  if (field.value === before) return;
  commonValidatorRemove(field.id);
  draw(field);
  if (isComplete(field)) field.dispatchEvent(new Event('codecomplete', { bubbles: true }));
}

function draw(field: Field): void {
  const { value, type } = field;
  drawn.set(field, value);
  const boxes = field.parentElement?.querySelectorAll('span') ?? [];
  boxes.forEach((box, index) => {
    const digit = value.charAt(index);
    box.textContent = digit && type === 'password' ? '●' : digit;
    box.classList.toggle('next', index === Math.min(value.length, boxes.length - 1));
  });
  const button = buttonOf(field);
  const codes = button ? codesOf(button) : [];
  if (button) button.disabled = codes.length === 0 || !codes.every(isComplete);
}

const isComplete = ({ value, minLength }: Field) => value.length === minLength;

const buttonOf = ({ dataset }: HTMLElement) => elementWithId(dataset['button'] ?? '', HTMLButtonElement);

const codesOf = ({ id }: HTMLButtonElement) =>
  [...document.querySelectorAll<Field>(`${fields}[data-button='${id}']`)].filter(
    (field) => !field.closest('[hidden]'),
  );

interface Group {
  /** Ids of the field with the code, and of the one where it is repeated. */
  readonly singleInput: string;
  readonly singleConfirmInput?: string;
  /** Id of what holds the boxes of the second. */
  readonly confirmParentDiv?: string;
  /** The box that the key is for. */
  readonly target?: Element;
}

interface KeyUp {
  readonly singleElementId: string;
  readonly confirmSingleElementId?: string;
  readonly isConfirmField?: boolean;
  readonly _event: KeyboardEvent;
}

const backspace = 8;

/** For keys that the field doesn't hear, such as those of a keypad on the page. Each key comes in one message. */
new Sandbox().startListening(lifeOfPage, {
  callIphoneInput: ({ pressedKey, ...group }: Group & { readonly pressedKey: number }) =>
    press(fieldIdOf(group), String.fromCharCode(pressedKey)),
  callIphoneInputKeyDown: ({ pressedKeyCode, ...group }: Group & { readonly pressedKeyCode: number }) => {
    if (pressedKeyCode === backspace) press(fieldIdOf(group), 'Backspace');
  },
  inputKeyUp: ({ singleElementId, confirmSingleElementId = '', isConfirmField, _event }: KeyUp) =>
    press(isConfirmField ? confirmSingleElementId : singleElementId, _event.key),
});

const fieldIdOf = ({ singleInput, singleConfirmInput = '', confirmParentDiv, target }: Group) =>
  confirmParentDiv && target?.closest(`#${confirmParentDiv}`) ? singleConfirmInput : singleInput;

function press(fieldId: string, key: string): void {
  const field = elementWithId(fieldId, HTMLInputElement);
  if (!field || !/^(\d|Backspace)$/.test(key)) return;
  field.value = key === 'Backspace' ? field.value.slice(0, -1) : field.value + key;
  take(field);
}
