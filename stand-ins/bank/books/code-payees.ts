/** Whom the customer pays by a QR code, and what it says that he owes. */
import { behindMask } from '#base/text';
import { readPaymentCode } from '#stand-ins/payment-codes';
import type { Call } from '../answer';
import { Refusal } from '../refusal';
import { amountOf, rounded } from './amounts';
import { billWith, checkUnpaid } from './bills';

export interface CodePayee {
  readonly name: string;
  /** By which the bank knows him. */
  readonly code: string;
  /** Gets the money by his telephone number, and from accounts only. */
  readonly isPerson?: true;
  readonly takesTips?: true;
  /** Of a shop abroad. */
  readonly currency?: string;
}

const payees: Readonly<Record<string, CodePayee>> = {
  'corner-cafe': { name: 'Corner Cafe', code: 'M-204418', takesTips: true },
  lantern: { name: 'Lantern Restaurant', code: 'M-118305' },
  'city-power': { name: 'City Power', code: 'B-2044' },
  'alex-morgan': { name: 'Alex Morgan', code: behindMask('4815'), isPerson: true },
  'lotus-market': { name: 'Lotus Night Market', code: 'M-660271', currency: 'THB' },
};

export const unknownCode = () =>
  new Refusal('UNKNOWN_CODE', 'Nobody can be paid by this code. Please scan another one.');

export function readCodeOf({ customer, market }: Call, content = '') {
  const code = readPaymentCode(content);
  const payee = code && Object.hasOwn(payees, code.payee) ? payees[code.payee] : undefined;
  if (!code || !payee) throw unknownCode();
  const bill = code.bill === undefined ? undefined : billWith(market, code.bill);
  if (bill) checkUnpaid(customer, bill);
  const { currency, priceLevel } = market;
  // The codes are written at the first market's prices.
  const read = (figure?: string) =>
    figure === undefined ? undefined : rounded(amountOf(figure, currency).times(priceLevel), currency);
  return { payee, bill, amount: bill?.amount ?? read(code.amount), tip: read(code.tip) };
}
