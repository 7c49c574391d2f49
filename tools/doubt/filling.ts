/** How a customer fills in the platform's own fields. */
import type { Move } from './move';
import { isBox, nameOf, off, wordsOf } from './screen';
import { textsFor } from './typing';

/** A field without a name has the page's. */
export function fillIn(field: HTMLInputElement | HTMLTextAreaElement, heading: string): readonly Move[] {
  const isRefused = field.matches('[aria-invalid=true]');
  // A field that already has a value counts as done unless the page marks it invalid, so "12" with
  // aria-invalid=true gets moves and "12" without it gets none.
  const isDone = field.disabled || field.readOnly || (field.value !== '' && !isRefused);
  if (isDone || isBox(field)) return [];
  const name = nameOf(field) || heading;
  // The text that already stands in the field is dropped, so a refused "12" isn't typed again.
  return textsFor(field, name)
    .filter((text) => text !== field.value)
    .map((text) => ({
      words: `types ${text} as "${name}"`,
      place: name,
      isAsked: true,
      make: () => enter(field, text),
    }));
}

/**
 * Gives at most one move, for the first enabled option with a non-empty value. A list that has a
 * value counts as answered.
 */
export function choose(list: HTMLSelectElement): readonly Move[] {
  const option = [...list.options].find(({ value, disabled }) => value && !disabled);
  if (!option || list.disabled || list.value) return [];
  const [name, words] = [nameOf(list), `chooses "${wordsOf(option)}"`];
  return [
    { words: `${words} as "${name}"`, place: name, isAsked: true, make: () => enter(list, option.value) },
  ];
}

export function tick(box: HTMLInputElement): readonly Move[] {
  if (!isBox(box) || box.checked || box.matches(off)) return [];
  const name = nameOf(box);
  return [{ words: `ticks "${name}"`, place: name, isAsked: false, make: () => box.click() }];
}

/**
 * Setting a value from code fires no events, so both are sent by hand, bubbling to reach listeners
 * on ancestors. The blur comes last, so that whatever runs on leaving sees the new text.
 */
function enter(field: HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement, text: string): void {
  field.focus();
  field.value = text;
  for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
  field.blur();
}
