/** Arabic, Persian and full-width ones, which phones type where their keyboard is set to such a script. */
const others = /[\u0660-\u0669\u06f0-\u06f9\uff10-\uff19]/g;

/** The bank, and all that checks what is typed, know 0 to 9 only. The Arabic decimal sign is a point. */
export const plainDigits = (text: string): string =>
  text.replace(others, (digit) => String(digit.charCodeAt(0) & 15)).replace('\u066b', '.');

/** For boxes that ask the phone for its keyboard with numbers. */
function mend({ target: box }: Event): void {
  if (!(box instanceof HTMLInputElement) || !/numeric|decimal|tel/.test(box.inputMode || box.type)) return;
  const text = plainDigits(box.value);
  if (text === box.value) return;
  const { selectionStart: caret } = box;
  box.value = text;
  box.setSelectionRange(caret, caret);
}

/** Whoever else hears of the event finds plain digits in the box. */
export const takeOwnDigits = (): void => document.addEventListener('input', mend, { capture: true });
