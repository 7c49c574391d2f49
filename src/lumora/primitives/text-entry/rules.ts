/** What may be typed. Rules mend the text after it has changed, so they hold for keys, pasting and dictation alike. */
import { type AmountEntry, keyOf, typeAmount } from '#base/amount-entry';
import { type Box, keepAllowed, rewrite } from '#core/controls/typing';

export type Rule = (box: Box, event: Event, before: string) => void;

export type Patterns = Readonly<Record<string, RegExp | string | undefined>>;

/** The whole text has to match these. */
const shapes: Patterns = {
  FirstAlphaNumeric: /^[\p{L}\p{N}]/u,
  AlphaOnly: /^[\p{L}\p{M} ]+$/u,
};

/** What matches these is dropped. */
const forbidden: Patterns = {
  NumericOnly: /\D/,
  AlphaNumeric: /[^\p{L}\p{M}\p{N}]/u,
  AlphaNumericSpace: /[^\p{L}\p{M}\p{N} ]/u,
};

interface Restriction {
  readonly restrictType?: string;
  readonly regex?: Patterns;
  readonly regexValidation?: boolean;
  readonly regExToValidate?: string;
}

function refuse(box: Box, before: string): void {
  rewrite(box, before, Math.max(0, (box.selectionStart ?? 0) - (box.value.length - before.length)));
}

export const restricted =
  ({ restrictType = '', regex, regexValidation, regExToValidate }: Restriction): Rule =>
  (box, _event, before) => {
    const name = (regexValidation && regExToValidate) || restrictType;
    const given = regex?.[name] ?? shapes[name] ?? forbidden[name];
    if (!given) return;
    const pattern = new RegExp(given);
    if (!regexValidation && !shapes[name])
      keepAllowed(box, new RegExp(pattern, `${pattern.flags.replace('g', '')}g`));
    // A field can always be emptied.
    else if (box.value && !pattern.test(box.value)) refuse(box, before);
  };

/** Pages say "no limit" with 0, null or an empty text, too. */
const limitOf = (most?: number) => most || Infinity;

/**
 * What was there stays: only what has just come in is cut. Where that is part of a number, it is refused, since a number
 * that is cut is somebody else's.
 */
export const limited =
  (most?: number): Rule =>
  (box, _event, before) => {
    const surplus = box.value.length - limitOf(most);
    if (surplus <= 0) return;
    if (!/\p{L}/u.test(box.value)) {
      if (box.value.length > before.length) refuse(box, before);
      return;
    }
    const caret = Math.max(box.selectionStart ?? box.value.length, surplus);
    rewrite(box, box.value.slice(0, caret - surplus) + box.value.slice(caret), caret - surplus);
  };

/** An amount with too many digits before its decimal sign is refused, since cutting it would make it another. */
export const amount =
  (entry: AmountEntry, mostDigits?: number): Rule =>
  (box, event, before) => {
    typeAmount(box, event, before, entry);
    const digitsOf = (text: string) => text.split(entry.decimal)[0]?.replace(/\D/g, '').length ?? 0;
    if (digitsOf(box.value) > Math.max(limitOf(mostDigits), digitsOf(before))) refuse(box, before);
  };

export interface Grouping {
  readonly sizes: readonly number[];
  readonly separator: string;
}

export const dateGrouping: Grouping = { sizes: [2, 2, 4], separator: ' / ' };

/** Digits in groups. A separator shows only before a digit, so that deleting never meets one at the end. */
export const grouped =
  ({ sizes, separator }: Grouping, most?: number): Rule =>
  (box, event) => {
    const isStroke = separator.includes('/');
    const digitsOf = (text: string) =>
      // "1/2/2027" is pasted, or a stroke is typed to end a day of one digit.
      (isStroke && !/^\d?$/.test(keyOf(event) ?? '/')
        ? text.replace(/\b\d(?=\s*[/.-])/g, '0$&')
        : text
      ).replace(/\D/g, '');
    const laidOut = (text: string) => {
      const digits = [...digitsOf(text).slice(0, limitOf(most))];
      return sizes
        .map((size) => digits.splice(0, size).join(''))
        .filter(Boolean)
        .join(separator);
    };
    rewrite(box, laidOut(box.value), laidOut(box.value.slice(0, box.selectionStart ?? undefined)).length);
  };

/** A word that the keyboard is still composing, as Chinese ones are from Latin letters, breaks off if it is mended. */
export function wouldBreakWord(event: Event, before: string, rules: readonly Rule[]): boolean {
  if (!(event as InputEvent).isComposing) return false;
  const { value, selectionStart } = event.target as HTMLInputElement;
  const trial: Box = { value, selectionStart, setSelectionRange: () => {} };
  for (const rule of rules) rule(trial, event, before);
  return trial.value !== value;
}

/** Lets the rules mend the box in which the event happened, and answers with its text. */
export function typed(event: Event, before: string, rules: readonly Rule[]): string {
  const box = event.target as HTMLInputElement;
  for (const rule of rules) rule(box, event, before);
  return box.value;
}
