/** The companies whose bills bear a bar code. */
import { Refusal } from '../refusal';

/** By the digits with which their codes begin. */
const billers: Readonly<Record<string, string>> = { 2026: 'Northside Heating', 2031: 'Bluebell Internet' };

/** Behind the company the code has the amount, in the smallest coins, and the customer's number there. */
const layout = /^(?<biller>\d{4})\d{13}(?<number>\d{10})\d*$/;

/** Whose bill it is, and how the company knows the customer. */
export function billerIn(barcode: string): { readonly name: string; readonly number: string } {
  const { biller = '', number = '' } = layout.exec(barcode)?.groups ?? {};
  const name = billers[biller];
  if (!name)
    throw new Refusal('UNKNOWN_BILL', 'We cannot read this bar code. Please type what is on the bill.');
  return { name, number };
}
