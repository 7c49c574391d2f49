/** Fields that keep to the characters that they can hold. Who gives an input these attributes takes them from here. */
import { plainDigits } from '#base/own-digits';
import { readPattern } from '#base/pattern';
import { bind } from '../../toolkit/elements';

/** For the input of a number. `data-longest` says how many of its digits stay. */
export const digitsOnly = { autocomplete: 'off', inputmode: 'numeric', 'data-allowed': '0-9' };

/** For the input of a code or a number that may have letters: the bank knows them as capitals. */
export const capitals = { autocomplete: 'off', autocapitalize: 'characters', 'data-capitals': '' };

/**
 * Takes out what the field can't hold, however it has come there. Soft keyboards don't say what was typed. Too much is
 * what has come last: so it is with a `maxlength`, which would count the blanks in a copied number.
 */
function keepAllowed(element: HTMLElement): void {
  const field = element as HTMLInputElement;
  const { allowed, capitals, longest = Infinity } = field.dataset;
  const others = allowed && readPattern(`[^${allowed}]`, capitals === undefined ? 'g' : 'gi');
  const tidy = (text: string) => {
    // The keyboard with letters may have the digits of the customer's own script.
    const plain = capitals === undefined ? text : plainDigits(text);
    const kept = others ? plain.replace(others, '') : plain;
    return capitals === undefined ? kept : kept.toUpperCase();
  };
  const all = tidy(field.value);
  const entered = tidy(field.value.slice(0, field.selectionStart ?? undefined)).length;
  const caret = Math.max(0, entered - Math.max(0, all.length - Number(longest)));
  const text = all.slice(0, caret) + all.slice(entered);
  if (text === field.value) return;
  field.value = text;
  if (field.selectionStart !== null) field.setSelectionRange(caret, caret);
  // The button has judged what was there before.
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

bind(document, { 'input input:is([data-allowed], [data-capitals])': keepAllowed });
