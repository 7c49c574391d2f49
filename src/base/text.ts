/** Stands where a value is missing, which is not the same as an empty one or zero. */
export const noValue = '–';

/** Whether there is anything to show: a fact without it has no line. */
export const hasValue = (value: string | null | undefined): boolean => Boolean(value) && value !== noValue;

/** Words beside one another, without those that are missing. */
export const joined = (separator: string, ...words: readonly (string | false | null | undefined)[]): string =>
  words.filter((word) => word && hasValue(word)).join(separator);

interface Named {
  readonly accountName?: string;
  readonly accountNumber?: string;
  readonly displayAccountNumber?: string;
}

/** An account or a card by its name and number, as far as these are known. */
export const accountLabel = ({
  accountName,
  accountNumber,
  displayAccountNumber = accountNumber,
}: Named = {}): string => joined(' ', accountName, displayAccountNumber);

/** Each digit by itself, so that screen readers say "four two" and not "forty-two". */
export const spellDigitsForScreenReader = (digits: string): string => [...digits].join(' ');

/** An account number as screen readers should say it: without the signs that hide or part its digits. */
export const spokenAccountNumber = (account: string | undefined): string =>
  spellDigitsForScreenReader((account ?? '').replace(/[^\p{L}\p{N}]/gu, ''));

/** The end of an account's or a card's number, behind what stands for the rest: "•••• 4021". Nothing for no number. */
export const behindMask = (end: string, mask = '••••'): string => end && `${mask}\u00a0${end}`;

/** Its last four characters; a number of four or fewer has nothing to hide. */
export const maskNumber = (number: string | undefined, mask?: string): string =>
  number && number.length > 4 ? behindMask(number.slice(-4), mask) : (number ?? '');

/** As screens show it: behind its mask, also where the bank sends the last digits alone. */
export const masked = (number: string | undefined, mask?: string): string =>
  number && /^\d+$/.test(number) ? behindMask(number.slice(-4), mask) : (number ?? '');

/** Hides most of an e-mail address before its last "@": whoever knows the person still knows it. */
export function maskContactEmail(address: string, character = '•'): string {
  const end = address.includes('@') ? address.lastIndexOf('@') : address.length;
  const shown = end > 3 ? 1 : 0;
  const hidden = Math.max(0, end - 1 - shown);
  return address.slice(0, 1) + character.repeat(hidden) + address.slice(1 + hidden);
}

/** Whether two numbers can be the same one, whatever masks all but the end of them. */
export function hasSameEnd(one = '', other = ''): boolean {
  const [end, otherEnd] = [one, other].map((number) => number.replace(/\D/g, '').slice(-4));
  return Boolean(end) && end === otherEnd;
}

/** Without capitals, accents and apostrophes, which phones write in their own way. */
const fold = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\p{M}'’]/gu, '')
    .toLowerCase();

/** For searches: the text holds every word that is typed, in whatever order. The last may be unfinished. */
export function holdsWords(text: string | undefined, typed: string): boolean {
  const folded = fold(text ?? '');
  return fold(typed)
    .split(/\s+/)
    .every((word) => folded.includes(word));
}

type Values = Readonly<Record<string, string | number | null | undefined>>;

/** No line ends within a day, as none does between an amount and its currency: "8 Jan 2027". */
const keepDays = (value: string): string =>
  value.replace(/\b(\d{1,2}) (\p{L}{3,}\.?) (\d{4})\b/gu, '$1\u00a0$2\u00a0$3');

const place = /\{(\w+)\}/g;

/** Whether a value that the text asks for is missing. */
const lacks = (text: string, values: Values): boolean =>
  Array.from(text.matchAll(place)).some(
    ([, name = '']) => Object.hasOwn(values, name) && !hasValue(String(values[name] ?? '')),
  );

/** With what parts it from the next. */
const sentence = /[^]+?(?:[.!?…]["'”’)]*\s+|[。！？]|$)/g;

/**
 * Puts values where a text names them in braces. A sentence whose value is missing is left out, since half of it says
 * nothing, or something else: where there is no other, no words are left.
 */
export const fillIn = (text: string | undefined, values: Values): string =>
  text && lacks(text, values)
    ? fillInName(
        (text.match(sentence) ?? [])
          .filter((one) => !lacks(one, values))
          .join('')
          .trimEnd(),
        values,
      )
    : fillInName(text, values);

/**
 * Puts values into what must have words: a button, a heading, a label, or what screen readers call them. A dash stands
 * for the value that is missing.
 */
export const fillInName = (text: string | undefined, values: Values): string =>
  (text ?? '').replace(place, (whole, name: string) =>
    Object.hasOwn(values, name) ? keepDays(String(values[name] ?? noValue)) : whole,
  );

/** Puts values where a text names them by their places: "{0}", "{1}". */
export const formatPlaceholders = (text: string, values: readonly (string | number)[]): string =>
  fillIn(text, Object.fromEntries(values.entries()));
