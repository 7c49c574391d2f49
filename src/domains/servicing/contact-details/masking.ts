/**
 * Hides most of an e-mail address or a phone number. Of an address, the first and the last character before its last "@"
 * stay; of a number, the dialling code in front and the last four digits.
 */
export function maskFormatter(text: string, isMasked = false): string {
  if (!isMasked) return text;
  if (text.includes('@'))
    return text.replace(/^(.)(.+)(?=.@[^@]*$)/, (_, first: string, hidden: string) =>
      first.padEnd(1 + hidden.length, '•'),
    );
  const code = /^\+\d+(?=\D)/.exec(text)?.[0] ?? '';
  return code + text.slice(code.length).replace(/\d(?=(?:\D*\d){4})/g, '•');
}
