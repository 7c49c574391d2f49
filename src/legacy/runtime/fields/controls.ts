import { listen } from '../../toolkit/elements';
import { KT } from '../../record/record';
import { clearField, fieldWithId, type TextField } from './field';
import { commonValidatorRemove } from './validation';

/** Puts the caret at the start, or else behind the text. */
export function _setCharAtPos(field: TextField, position: number): void {
  const caret = position && field.value.length;
  field.focus();
  field.setSelectionRange(caret, caret);
}

/** While the field has the focus, no other takes any text. */
export function disableInput(fieldId: string, event: Event): void {
  const hasFocus = event.type === 'focus';
  if (hasFocus) event.preventDefault();
  for (const field of document.querySelectorAll<TextField>('[type=tel], [type=text], textarea')) {
    field.disabled = hasFocus && field.id !== fieldId;
  }
}

interface InputSet {
  /** Selector of the fields. */
  readonly inputType: string;
  /** Selector of the area in which they scroll. */
  readonly scrollEle: string;
}

/** Keeps the field that has the focus in view, above the keyboard too. */
export function inputEventBinding({ inputType, scrollEle }: InputSet): void {
  const area = document.querySelector(scrollEle);
  if (!area) return;
  listen(area, 'focusin', inputType, (field) => {
    if (KT.common) KT.common.focusedElement = field;
    const show = () => {
      if (field === document.activeElement) field.scrollIntoView({ block: 'center' });
    };
    show();
    // The keyboard comes later.
    visualViewport?.addEventListener('resize', show, { once: true });
  });
}

/**
 * Lets buttons of this class empty the field before them. They show while there is something to empty; their label
 * comes with the page.
 */
export const watchClearButtons = (): void =>
  void listen(document, 'click', '.clearTextFieldBtnInput', ({ previousElementSibling }) => {
    const field = fieldWithId(previousElementSibling?.id ?? '');
    if (!field) return;
    clearField(field);
    commonValidatorRemove(field.id);
    field.dispatchEvent(new Event('input', { bubbles: true }));
    field.focus();
  });
