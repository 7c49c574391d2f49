import { listen } from '../../toolkit/elements';
import { KT } from '../../record/record';
import type { TextField } from './field';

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
    KT.common.focusedElement = field;
    const show = () => {
      if (field === document.activeElement) field.scrollIntoView({ block: 'center' });
    };
    show();
    // The keyboard comes later.
    visualViewport?.addEventListener('resize', show, { once: true });
  });
}

/** Lets whoever knows what to suggest for the field hear "search" from it, as a search field says by itself at Enter. */
export const autocomplete = (field: HTMLInputElement, event: 'search'): void =>
  void field.dispatchEvent(new Event(event, { bubbles: true }));
