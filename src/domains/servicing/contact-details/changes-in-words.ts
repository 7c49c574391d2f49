import { linesOf } from './addresses/lines';
import type { Changes } from './draft';
import { nameOfNumber, phoneNumberFormatter } from './phone-number';
import type { Address, AddressKind, ContactNumber, EmailKind } from './records';
import type { Names } from './texts';

export interface ChangeInWords {
  readonly name: string;
  /** Empty where it is to be removed. */
  readonly value: string;
}

/** What changes, by the names that the parts of an update have at the bank. */
export function changesInWords(
  { emailDetails, contactDetails, addressDetails, mailTo }: Changes,
  numbers: readonly ContactNumber[],
  names: Names,
): Map<string, ChangeInWords> {
  const emails = Object.entries(emailDetails) as readonly [EmailKind, string][];
  const addresses = Object.entries(addressDetails) as readonly [AddressKind, Address][];
  const rows = [
    ...emails.map(([kind, value]) => [kind, { name: names[kind], value }] as const),
    ...contactDetails.map((number) => {
      const value = number.phoneNumber ? phoneNumberFormatter(number, names.Lbl_Extension) : '';
      return [number.contactId, { name: nameOfNumber(number, numbers, names), value }] as const;
    }),
    ...addresses.map(
      ([kind, address]) => [kind, { name: names[kind], value: linesOf(address, names).join('\n') }] as const,
    ),
  ];
  // An address for letters that is new says it all.
  const isSaid = !mailTo || addressDetails[mailTo];
  return new Map(isSaid ? rows : [...rows, ['mailTo', { name: names.mailTo, value: names[mailTo] }]]);
}
