/**
 * A pattern as the bank has written it. Only one that names letters of all scripts, as "\p{L}", is a Unicode pattern: any
 * other may hold signs that such a one refuses. Nothing where it can't be read: the bank looks at the text, too.
 */
export function readPattern(rule: string, flags = ''): RegExp | undefined {
  try {
    return new RegExp(rule, /\\[pu]\{/i.test(rule) ? `${flags}u` : flags);
  } catch {
    return undefined;
  }
}
