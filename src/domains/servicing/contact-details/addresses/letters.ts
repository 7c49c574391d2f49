/** Which of the addresses the bank writes to, while the customer changes them. */
import { type Address, type AddressKind, type ContactDetails, DemoAddressKind } from '../records';
import type { AddressBlock, MailSwitch } from './fields';

export type WrittenAddresses = Pick<ContactDetails, 'addressDetails' | 'mailTo'>;

/** Letters may also go to an address that the form has no block for, such as the office. */
export const isElsewhere = (mailTo: AddressKind | undefined): mailTo is AddressKind =>
  mailTo !== undefined && mailTo !== DemoAddressKind.residential;

export const isTurnedOn = ({ on, off }: MailSwitch, { mailTo }: WrittenAddresses): boolean =>
  off ? isElsewhere(mailTo) : mailTo === on;

/** Only letters that go elsewhere ask for an address of their own. */
export const isShown = ({ kind }: AddressBlock, { mailTo }: WrittenAddresses): boolean =>
  kind !== DemoAddressKind.mailing || isElsewhere(mailTo);

/** An address for letters begins as the one that the bank writes to, or else as the home address, each time anew. */
export const redirected = (
  { addressDetails }: WrittenAddresses,
  mailTo: AddressKind | undefined,
  held: WrittenAddresses,
): WrittenAddresses => {
  const first = isElsewhere(held.mailTo)
    ? held.addressDetails[held.mailTo]
    : addressDetails[DemoAddressKind.residential];
  return { mailTo, addressDetails: { ...addressDetails, mailing: { ...first } } };
};

/** What the customer finds on the form. */
export const atFirst = <Profile extends WrittenAddresses>(held: Profile): Profile => ({
  ...held,
  ...(isElsewhere(held.mailTo) && redirected(held, held.mailTo, held)),
});

/** Once he writes another address for letters, they go there, and no longer to the office. */
export const withAddress = (
  { addressDetails, mailTo }: WrittenAddresses,
  kind: AddressKind,
  address: Address,
): WrittenAddresses => ({
  addressDetails: { ...addressDetails, [kind]: address },
  mailTo: kind === DemoAddressKind.mailing ? kind : mailTo,
});

/** Turned on and off again, letters go where they went before. */
export const switched = (
  addresses: WrittenAddresses,
  { on, off }: MailSwitch,
  isOn: boolean,
  held: WrittenAddresses,
): WrittenAddresses => {
  const elsewhere = off && isElsewhere(held.mailTo) ? held.mailTo : on;
  const without = held.mailTo && off;
  return redirected(addresses, isOn ? elsewhere : without, held);
};

/** What went there comes home: some markets have no switch that could say so. */
export const withoutAddress = (
  { addressDetails, mailTo }: WrittenAddresses,
  kind: AddressKind,
): WrittenAddresses => ({
  addressDetails: { ...addressDetails, [kind]: {} },
  mailTo: mailTo === kind ? DemoAddressKind.residential : mailTo,
});
