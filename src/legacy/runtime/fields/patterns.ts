import { cover, type TextField } from './field';

/** Signs that a pattern sets between characters of the value. */
const sign = String.raw`[@#$%^&*()_+\-=[\]{};':"\\|,.<>/?]`;
const signs = new RegExp(sign, 'g');
const leadingSigns = new RegExp(`^${sign}*`);

/**
 * Groups a value: "{{(xxx)}}-{{xxxx}}" makes "(123)-4567" of "1234567". What stands between two groups stands between
 * all. Within a group, signs stand before or behind its characters, never between them.
 */
export function patternSplit(pattern: string, value: string | number): string {
  const separator = pattern.charAt(pattern.indexOf('}') + 2).trim();
  const text = String(value);
  let rest = text.includes(separator) ? text.replace(/[()-]/g, '') : text;
  const groups = (separator ? pattern.split(separator) : [pattern]).map((group) => {
    const placeholder = /\{\{(.*?)\}\}/.exec(group)?.[1] ?? '';
    const [leading = ''] = leadingSigns.exec(placeholder) ?? [];
    const trailing = placeholder.slice(leading.length).match(signs) ?? [];
    const length = placeholder.length - leading.length - trailing.length;
    const taken = rest.slice(0, length);
    rest = rest.slice(length);
    return leading + taken + trailing.join('');
  });
  return groups.join(separator);
}

/**
 * Keeps a field to its characters while it is typed ("0-9a-z", as in a character class), and to the form of its
 * pattern, such as "MM/YY". The field stands for the characters without the signs between them.
 */
export function validateAndMask(
  field: TextField,
  { fieldPattern }: { readonly fieldPattern: string },
  { characterSet }: { readonly characterSet: string },
): void {
  const typed = field.value.replace(new RegExp(`[^${characterSet}]`, 'gi'), '');
  let used = 0;
  let shown = '';
  for (const place of fieldPattern) {
    if (used === typed.length) break;
    shown += /\w/.test(place) ? typed.charAt(used++) : place;
  }
  cover(field, typed.slice(0, used), shown);
}
