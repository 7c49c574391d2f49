/**
 * Hides most of an e-mail address or a phone number. Of an address, the first and last character of its name stay and
 * all from the last "@" on; of a number, the dialling code in front and the last four digits.
 */
export function maskFormatter(text: string, isMasked = false): string {
  if (!isMasked) return text;
  const at = text.lastIndexOf('@');
  if (at >= 0) return text.slice(0, 1) + '•'.repeat(Math.max(0, at - 2)) + text.slice(Math.max(1, at - 1));
  const code = /^\+\d+(?=\D)/.exec(text)?.[0] ?? '';
  return code + text.slice(code.length).replace(/\d(?=(?:\D*\d){4})/g, '•');
}
