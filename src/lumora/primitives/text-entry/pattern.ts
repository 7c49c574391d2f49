import { readPattern } from '#base/pattern';

/** A pattern that a page gives. What the browser can't read, such as "(?i)", forbids nothing. */
export function patternIn(text = ''): RegExp {
  const pattern = readPattern(text);
  if (!pattern) console.warn(`The pattern "${text}" can't be read`);
  return pattern ?? /(?:)/;
}
