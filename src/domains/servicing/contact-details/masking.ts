import { maskContactEmail } from '#base/text';

/**
 * Hides most of an e-mail address or a phone number. Of a number, the dialling code in front and the last four digits
 * stay.
 */
export function maskFormatter(text: string, isMasked = false): string {
  if (!isMasked) return text;
  if (text.includes('@')) return maskContactEmail(text);
  const code = /^\+\d+(?=\D)/.exec(text)?.[0] ?? '';
  return code + text.slice(code.length).replace(/\d(?=(?:\D*\d){4})/g, '•');
}
