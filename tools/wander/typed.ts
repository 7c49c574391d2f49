/*
 * Picks text to type into a field, going by the field's name: usually a fitting value from an
 * ordered table of patterns, otherwise an odd one from a plain list. The caller's dice decide
 * which.
 */
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { customer } from '#stand-ins/bank/customer';
import type { Dice } from './dice';

/** What a customer would type into a field of this name. */
const believable: readonly (readonly [RegExp, string])[] = [
  [/one-time|otp/i, codeByMessage],
  [/id card/i, 'A123456(3)'],
  [/card number/i, '4000000000000093'],
  [/branch code/i, '204410'],
  [/account number|card or loan/i, '40021234'],
  [/\bsearch|which share/i, 'Northwind'],
  [/security code/i, cardPrint.cvv],
  [/online pin|new pin/i, '246813'],
  [/birth/i, '04121985'],
  [/user id/i, customer.userId],
  [/new password/i, 'Harbour2026'],
  [/password/i, customer.password],
  [/unlock code|once more/i, '135790'],
  [/mail/i, 'a@example.com'],
  [/phone|mobile/i, '5550177'],
  [/income|salary|earn/i, '50000'],
  [/amount|limit|pay/i, '120'],
  [/postal|post code|postcode|zip/i, '101000'],
  [/years|months|how many/i, '3'],
  [/name|note|message|reason|address|city|street|employer|company/i, 'Kim Harper'],
  [/pin|cvv|digits/i, '2468'],
];

/**
 * Awkward input for any field, such as a negative number, a lone space, markup or a day that
 * February lacks.
 */
const anything = [
  '1.234,50',
  '0',
  '12',
  '-5',
  ' ',
  'Kim Harper',
  '5550177',
  '99999999999',
  '<b>x</b>',
  '31/02/2027',
];

/**
 * The first matching row wins, so narrow patterns must stand before wide ones: "New password"
 * gives Harbour2026 because its row precedes /password/. Undefined if no row matches.
 */
export const believableFor = (name: string): string | undefined =>
  believable.find(([words]) => words.test(name))?.[1];

/**
 * A roll of 0 skips the table, and a name without a match falls through to the odd values as well.
 */
export function textFor(name: string, dice: Dice): string {
  return (dice.below(4) > 0 && believableFor(name)) || (dice.oneOf(anything) ?? '');
}
