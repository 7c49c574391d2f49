import { cover, type TextField } from './field';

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
