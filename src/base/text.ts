/** Each digit by itself, so that screen readers say "four two" and not "forty-two". */
export const spellDigitsForScreenReader = (digits: string): string => [...digits].join(' ');

/** An account number as screen readers should say it: without the signs that hide or part its digits. */
export const spokenAccountNumber = (account: string): string =>
  spellDigitsForScreenReader(account.replace(/[^\p{L}\p{N}]/gu, ''));

/** The mask, a blank and the last four characters; a number of four or fewer has nothing to hide. */
export const maskNumber = (number: string, mask: string): string =>
  number.length > 4 ? `${mask} ${number.slice(-4)}` : number;

/** Without capitals, accents and apostrophes, which phones write in their own way. */
const fold = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\p{M}'’]/gu, '')
    .toLowerCase();

/** For searches: the text holds every word that is typed, in whatever order. The last may be unfinished. */
export function holdsWords(text: string, typed: string): boolean {
  const folded = fold(text);
  return fold(typed)
    .split(/\s+/)
    .every((word) => folded.includes(word));
}

/** Puts values where a text names them in braces. */
export const fillIn = (text: string, values: Readonly<Record<string, string | number>>): string =>
  text.replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place));

/** The same by their places: "{0}", "{1}". */
export const formatPlaceholders = (text: string, values: readonly (string | number)[]): string =>
  fillIn(text, Object.fromEntries(values.entries()));
