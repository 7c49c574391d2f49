/**
 * A variation is a name made of words, such as "small-strong-tap-default". Each vocabulary picks the word it knows
 * and answers with a token, so a new name needs no entry anywhere, and a name that says nothing changes nothing.
 */

/** "tag-negativeV2 UI-5" is "-tag-negative-v2-ui-5-". */
const spelt = (name: string) =>
  `-${name.replace(/([a-z])([A-Z])/g, '$1-$2').replace(/[^a-z\d]+/gi, '-')}-`.toLowerCase();

/** Makes the function that reads a name. Of several words that the name holds, the longest decides. */
export function vocabulary<const Meaning>(
  meanings: Readonly<Record<string, Meaning>>,
): (name: string | undefined) => Meaning | undefined {
  const entries = Object.entries(meanings).sort(([one], [other]) => other.length - one.length);
  const known = new Map<string, Meaning | undefined>();
  return (name) => {
    if (!name) return undefined;
    if (!known.has(name)) known.set(name, entries.find(([word]) => spelt(name).includes(`-${word}-`))?.[1]);
    return known.get(name);
  };
}

/** A colour, and the pale ground on which it can be read. */
export interface Tone {
  readonly ink: string;
  readonly ground: string;
}

const tone = (ink: string, ground: string): Tone => ({ ink: `var(--${ink})`, ground: `var(--${ground})` });

const plain = tone('ink', 'neutral-soft');
const soft = tone('ink-soft', 'neutral-soft');
const action = tone('action', 'brand-soft');
const inverse = tone('paper', 'brand');
const good = tone('good', 'good-soft');
const warn = tone('warn', 'warn-soft');
const bad = tone('bad', 'bad-soft');

export const toneOf = vocabulary<Tone>({
  'ui-0': inverse,
  'ui-1': tone('ground', 'brand'),
  'ui-2': tone('neutral-soft', 'brand'),
  'ui-3': tone('line', 'brand'),
  'ui-4': soft,
  'ui-5': soft,
  'ui-6': plain,
  'ui-7': plain,
  white: inverse,
  black: plain,
  grey: soft,
  neutral: soft,
  'neutral-darker': plain,
  brand: tone('brand', 'brand-soft'),
  tap: action,
  blue: action,
  lblue: action,
  info: tone('info', 'info-soft'),
  positive: good,
  success: good,
  green: good,
  warning: warn,
  orange: warn,
  negative: bad,
  nagtive: bad,
  error: bad,
  red: bad,
  transparent: { ink: 'transparent', ground: 'transparent' },
});

/** Colours that come with the bank's data are written out, and stay as they are. */
export const colourOf = (name: string | undefined): string | undefined =>
  name && /^(#|rgba?\()/.test(name) ? name : toneOf(name)?.ink;

/** For bars and rings. The warning's ink is dark so that it can be read, and as an area looks brown. */
export const fillOf = (name: string | undefined): string | undefined =>
  colourOf(name) === warn.ink ? 'var(--series-3)' : colourOf(name);

export const textSizeOf = vocabulary({
  tiny: 'var(--text-xs)',
  small: 'var(--text-s)',
  base: 'var(--text-m)',
  secondary: 'var(--text-l)',
  primary: 'var(--text-xl)',
  hero: 'var(--text-xxl)',
});

export const weightOf = vocabulary({ weak: 400, normal: 400, strong: 600, bold: 600 });

/** For a `[style]` binding. What the name leaves open is inherited. */
export const textStyle = (name: string | undefined) => ({
  'font-size': textSizeOf(name),
  'font-weight': weightOf(name),
  color: colourOf(name),
});

export const iconSizeOf = vocabulary({
  tiny: 'var(--icon-xs)',
  xsmall: 'var(--icon-xs)',
  smaller: 'var(--icon-xs)',
  16: 'var(--icon-xs)',
  small: 'var(--icon-s)',
  20: 'var(--icon-s)',
  medium: 'var(--icon-m)',
  24: 'var(--icon-m)',
  large: 'var(--icon-l)',
  32: 'var(--icon-l)',
  larger: 'var(--icon-xl)',
  xlarge: 'var(--icon-xl)',
  48: 'var(--icon-xl)',
  xxlarge: 'var(--icon-xxl)',
});

/** A number, or a text with its unit. */
export type Length = number | string;

/** A bare number counts in the given unit. */
export const lengthOf = (length: Length | undefined, unit = 'px'): string | undefined =>
  length ? (Number.isNaN(Number(length)) ? String(length) : `${length}${unit}`) : undefined;
