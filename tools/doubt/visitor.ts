/** Who comes to the ways that are open only before the sign-on, and what he types there. */
import { cardPrint } from '#stand-ins/bank/books/card-print';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Way } from '#stand-ins/way';

/** By the field's name. */
export type Texts = readonly (readonly [RegExp, string])[];

export const textOf = (texts: Texts, name: string): string | undefined =>
  texts.find(([words]) => words.test(name))?.[1];

/** Nobody registers twice. */
export const visitorOn = ({ key }: Way) => (key === 'LUMORA_REGISTER' ? 'demo-new' : 'demo');

/** As the fields lay it out. */
export function textsOf({ books, bornOn, isRegistered }: Customer): Texts {
  const [card] = books.accounts('card');
  const [year = '', month = '', day = ''] = bornOn.split('-');
  return [
    [/card number/i, card?.number.replace(/\d{4}(?=\d)/g, '$& ') ?? ''],
    [/security code/i, cardPrint.cvv],
    [/birth/i, `${month} / ${day} / ${year}`],
    [/new pin/i, '482652'],
    [/new password/i, 'Harbour2026'],
    ...(isRegistered ? [] : [[/user id/i, 'riley2026'] as const]),
  ];
}
