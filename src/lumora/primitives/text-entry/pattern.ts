/** A pattern that a page gives. What the browser can't read, such as "(?i)", forbids nothing. */
export function patternIn(text = ''): RegExp {
  try {
    return new RegExp(text);
  } catch (error) {
    console.warn(`The pattern "${text}" can't be read`, error);
    return /(?:)/;
  }
}
