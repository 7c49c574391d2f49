/*
 * Draws a cheque from its posting as SVG and packs the drawing into the address itself, so that
 * showing it takes no further request; the market decides how the sum reads in figures and in
 * words.
 */
import { getDateString } from '#base/dates';
import { amountInWords, showAmount } from '#base/money';
import { decimalText } from './books/amounts';
import type { Posting } from './books/records';
import type { Market } from './markets';
import { escape } from './markup';

/** The picture of a paid cheque, as the address of an image. */
export function chequeImage({ account, amount, counterpart, date, cheque = '' }: Posting, market: Market) {
  const { currency, relationship } = account;
  // The sign goes, so postings of -120 and 120 show the same sum.
  const paid = decimalText(amount.abs(), currency) as Parameters<typeof amountInWords>[1];
  const written = showAmount(paid, market.money);
  // Words are escaped because a counterpart such as "A & B" would break the SVG. The look goes
  // into the tag as it is, so only fixed attributes belong there.
  const text = (x: number, y: number, words: string, look = '') =>
    `<text x="${x}" y="${y}" ${look}>${escape(words)}</text>`;
  const hand = 'font-family="cursive" font-size="22" fill="#1b2f6b"';
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 760 340" font-family="sans-serif" font-size="15" fill="#10243a">
    <rect width="760" height="340" rx="8" fill="#eef4ee"/>
    <path d="M0 70q95-40 190 0t190 0 190 0 190 0M0 200q95-40 190 0t190 0 190 0 190 0" fill="none" stroke="#d3e2d5" stroke-width="22"/>
    <path d="M40 142h680M40 190h500M460 268h260M560 82h160" stroke="#10243a" stroke-width="1"/>
    <rect x="560" y="160" width="160" height="42" fill="#fff" stroke="#10243a"/>
    ${text(40, 50, 'Quenlo', 'font-size="26" font-weight="bold"')}
    ${text(40, 134, 'Pay')}${text(84, 134, counterpart, hand)}
    ${text(40, 182, amountInWords(currency, paid, market.locales[0]).replace(/[\d.,]+/, written), hand)}
    ${text(572, 188, written, 'font-size="20"')}
    ${text(566, 74, getDateString(date, 'DD/MM/YYYY'), hand)}
    ${text(470, 258, relationship.title, hand)}
    ${text(470, 288, relationship.title)}
    ${text(40, 312, `${cheque}  ${account.number}`, 'font-family="monospace" font-size="20"')}
  </svg>`;
  // Base64 keeps the drawing's quotes, line breaks and # from breaking the address.
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`;
}
