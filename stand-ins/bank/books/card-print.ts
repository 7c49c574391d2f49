/** What is printed on cards, and the PIN that comes with them: a longer one where their holders register by it. */
import type { Account } from './records';

export const cardPrint = { cvv: '123', expiry: '2029-08', pin: '4826', firstPin: '482615' };

const logos: Readonly<Record<string, string>> = {
  'Platinum Card': '101',
  'Cashback Card': '103',
  'Travel Card': '104',
  'Companion Card': '106',
};
/** In Hong Kong two of them pay for buses and trains, too. One of these is its partner's to block. */
const transitLogos: Readonly<Record<string, string>> = { 'Cashback Card': '987', 'Companion Card': '988' };

/** By which the app knows how a credit card looks. */
export const logoOf = ({ name, currency }: Account): string =>
  (currency === 'HKD' && transitLogos[name]) || (logos[name] ?? '100');

/** The Companion Card pays only where nobody asks for a PIN. */
export const logosWithoutPin: readonly string[] = ['106', '988'];

/** The card that takes the place of one with this number has another. */
export function nextNumber(number: string): string {
  const next = (Number(number.slice(-4)) + 1373) % 10_000;
  return number.slice(0, -4) + String(next).padStart(4, '0');
}
