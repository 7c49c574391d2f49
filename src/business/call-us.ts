import { settings } from '#base/settings';

/** A sentence with the number to call behind it, for a text with markup. */
export function callUs(text: string): string {
  const number = settings.links.customerService;
  return number ? `${text} <a href="tel:${number.replaceAll(' ', '')}">${number}</a>` : text;
}

/** The number for a sentence without markup, where it stays on one line. */
export const numberToCall = (number = settings.links.customerService): string =>
  number.replaceAll(' ', '\u00a0');
