/** The companies whose bills bear a bar code. */
import type { DescribedField } from '#base/described-field';
import { Refusal } from '../refusal';

interface Biller {
  /** With these digits its codes begin. */
  readonly id: string;
  readonly name: string;
  readonly group: string;
  /** By which it knows its customers. */
  readonly reference: DescribedField;
}

const digits = (fieldKey: string, fieldLabel: string): DescribedField => ({
  fieldKey,
  fieldLabel,
  validation: [
    { key: 'MinLength', value: '7' },
    { key: 'MaxLength', value: '10' },
    { key: 'ValidChars', value: '0-9' },
  ],
});
const phone = { group: 'Telephone and internet', reference: digits('MOBILENUMBER', 'Telephone number') };
const house = { group: 'Water, heating and power', reference: digits('WATERNUMBER', 'Your customer number') };

export const billers: readonly Biller[] = [
  { id: '2026', name: 'Northside Heating', ...house },
  { id: '2031', name: 'Bluebell Internet', ...phone },
  { id: '2040', name: 'Riverside Water', ...house },
  { id: '2044', name: 'City Power', ...house },
  { id: '2052', name: 'Clearline Telecom', ...phone },
];

/** Behind the company the code has the amount, in the smallest coins, and the customer's number there. */
const layout = /^(?<id>\d{4})(?<amount>\d{13})(?<number>\d{10})\d*$/;

/** Whose bill it is, and how the company knows the customer. */
export function billerIn(barcode: string) {
  const { id, amount = '', number = '' } = layout.exec(barcode)?.groups ?? {};
  const biller = billers.find((one) => one.id === id);
  if (!biller) throw new Refusal('UNKNOWN_BILL', 'We know no bill with this number. Please check it.');
  return { name: biller.name, number: number.replace(/^0+/, ''), amount };
}

export const barcodeOf = (name: string, amount: string, number: string): string =>
  `${billers.find((one) => one.name === name)?.id}${amount.padStart(13, '0')}${number.padStart(10, '0')}`;
