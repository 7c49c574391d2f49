/** Amounts while they are typed, for the fields of every generation. */
import { decimalsOf, groupDigits, readTyped, type Signs } from './money';
import { plainDigits } from './own-digits';

export interface AmountEntry extends Signs {
  /** How many decimals may be typed. */
  readonly decimals: number;
  /** False: while somebody types, nothing stands between the thousands. */
  readonly isGrouped?: boolean;
  /** Once the decimal sign is there, each digit moves it, as at a till. Digits without it are a whole amount. */
  readonly isMoving?: boolean;
}

type Box = Pick<HTMLInputElement, 'value' | 'selectionStart' | 'setSelectionRange'>;

/** The one key that has changed a field's text, empty if it deletes. Nothing for a paste, and for all else. */
export function keyOf(event: Event): string | undefined {
  const { inputType = '', data } = event as Partial<InputEvent>;
  if (inputType.startsWith('delete')) return '';
  return data?.length === 1 ? plainDigits(data) : undefined;
}

/** Boxes whose sign may yet turn out to stand for thousands: their text, and what was typed behind it and didn't fit. */
const doubts = new WeakMap<Box, { readonly text: string; readonly surplus: string }>();

/**
 * Keeps the box's text an amount in the market's notation, the caret staying between the same digits. What comes
 * in at once keeps its value or is refused: then the box holds again what it held `before`.
 */
export function typeAmount(box: Box, event: Event, before: string, entry: AmountEntry): void {
  const key = keyOf(event);
  if (key === undefined) {
    // A keyboard that still composes a number may say all of it again.
    const isMore = !(event as Partial<InputEvent>).isComposing && addsDigits(box, before);
    const text = pasted(isMore ? ungroup(box.value, entry) : box.value, entry) ?? before;
    // Writing moves the caret.
    if (text !== box.value) box.value = text;
    return;
  }
  const caret = box.selectionStart ?? box.value.length;
  const back = box.value.slice(caret);
  const movesSign =
    entry.isMoving && entry.decimals > 0 && /^\d?$/.test(key) && before.includes(entry.decimal);
  box.value = movesSign ? move(box.value, key, entry) : typed(box, key, caret, before, entry);
  placeCaret(box, back, entry);
}

/** The text with the key that stands before the caret. */
function typed(box: Box, key: string, caret: number, before: string, entry: AmountEntry): string {
  const known = doubts.get(box);
  const doubt = known?.text === before ? known : undefined;
  // The phone's keyboard offers the decimal sign of the phone's region, whatever the market's is: either counts.
  if (key !== '.' && key !== ',')
    return doubt ? settle(box, box.value, doubt.surplus, entry) : tidy(box.value, entry);
  // Between zeros alone, the sign before this one has stood for nothing.
  const isAnew = key === entry.decimal && doubt !== undefined && /^[^1-9]*$/.test(before);
  const front = isAnew ? '0' : box.value.slice(0, caret).slice(0, -1);
  const text = front + entry.decimal + box.value.slice(caret);
  return key === entry.thousands ? settle(box, text, '', entry) : tidy(text, entry);
}

/** A sign with which the market writes its thousands is one for them once a third digit stands behind it. */
function settle(box: Box, text: string, surplus: string, entry: AmountEntry): string {
  const { decimal, decimals } = entry;
  const [whole = '', fraction = ''] = text.split(decimal);
  const behind = fraction.slice(0, decimals) + surplus + fraction.slice(decimals);
  doubts.delete(box);
  if (/^[1-9]/.test(whole) && /^\d{3}$/.test(behind)) return tidy(whole + behind, entry);
  const kept = tidy(text, entry);
  if (kept.includes(decimal)) doubts.set(box, { text: kept, surplus: behind.slice(decimals) });
  return kept;
}

/** As a key for "00" does, or a paste behind what is there: the signs between the thousands are the field's own. */
function addsDigits({ value, selectionStart }: Box, before: string): boolean {
  const caret = selectionStart ?? value.length;
  const place = before.length - (value.length - caret);
  const rest = before.slice(0, place) + value.slice(caret);
  return place >= 0 && before !== '' && rest === before && /^\d+$/.test(value.slice(place, caret));
}

const ungroup = (text: string, { thousands }: Signs) => text.replaceAll(thousands, '');

function pasted(text: string, entry: AmountEntry): string | undefined {
  if (text.trim() === '') return '';
  const amount = readTyped(text.replace(/^[.,]/, '0$&'), entry);
  if (!amount || amount.startsWith('-')) return undefined;
  const zeros = /0*$/.exec(amount)?.[0].length ?? 0;
  if (decimalsOf(amount) - zeros > entry.decimals) return undefined;
  // Kept as long as it is the last: without it, what is typed next would join the whole part.
  const end = /[.,]$/.test(text) ? entry.decimal : '';
  if (entry.decimals === 0) return tidy(amount.replace(/\..*/, '') + end, entry);
  return tidy(amount.replace('.', entry.decimal) + end, entry);
}

/**
 * Groups the text and drops all that can't stand in an amount. The decimal sign stays even where no decimals may
 * follow it: without it they would join the whole number.
 */
function tidy(text: string, entry: AmountEntry): string {
  const [whole = '', ...rest] = text.split(entry.decimal).map((part) => part.replace(/\D/g, ''));
  const digits = whole.replace(/^0+(?=\d)/, '');
  const grouped = entry.isGrouped === false ? digits : groupDigits(digits, entry);
  if (rest.length === 0) return grouped;
  return `${grouped || '0'}${entry.decimal}${rest.join('').slice(0, entry.decimals)}`;
}

/** Puts the decimal sign before the last digits again, after a digit has come or gone. */
function move(text: string, key: string, entry: AmountEntry): string {
  const [whole = '', fraction = ''] = text.split(entry.decimal);
  // The sign has just been typed, or has just gone.
  if (!fraction) return tidy(text, entry);
  const digits = (whole + fraction).replace(/\D/g, '');
  // With the last digit, the sign goes, too.
  if (key === '' && Number(digits) === 0) return '0';
  const all = digits.padStart(entry.decimals + 1, '0');
  return tidy(all.slice(0, -entry.decimals) + entry.decimal + all.slice(-entry.decimals), entry);
}

/** Before as many digits as `back` has. */
function placeCaret(box: Box, back: string, { thousands }: Signs): void {
  const isDigit = (character: string) => character !== thousands;
  let behind = [...back].filter(isDigit).length;
  let place = box.value.length;
  while (behind > 0 && place > 0) if (isDigit(box.value.charAt(--place))) behind--;
  // Behind a separator the delete key would find nothing to delete.
  if (place > 0 && !isDigit(box.value.charAt(place - 1))) place--;
  box.setSelectionRange(place, place);
}
