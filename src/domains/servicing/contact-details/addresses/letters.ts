/** Which of the addresses the bank writes to, while the customer changes them. */
import { type AddressKind, type ContactDetails, DemoAddressKind } from '../records';
import type { AddressBlock, MailSwitch } from './fields';

export type WrittenAddresses = Pick<ContactDetails, 'addressDetails' | 'mailTo'>;

/** Only letters that go there ask for an address of their own. */
export const isShown = ({ kind }: AddressBlock, { mailTo }: WrittenAddresses): boolean =>
  kind !== DemoAddressKind.mailing || mailTo === kind;

/** An address for letters begins as the one that the bank writes to, or else as the home address, each time anew. */
export const redirected = (
  { addressDetails }: WrittenAddresses,
  mailTo: AddressKind | undefined,
  held: WrittenAddresses,
): WrittenAddresses => {
  const { mailing, residential } = DemoAddressKind;
  const first = held.mailTo === mailing ? held.addressDetails.mailing : addressDetails[residential];
  return { mailTo, addressDetails: { ...addressDetails, mailing: { ...first } } };
};

/** Turned on and off again, letters go where they went before. */
export const switched = (
  addresses: WrittenAddresses,
  { on, off }: MailSwitch,
  isOn: boolean,
  held: WrittenAddresses,
): WrittenAddresses => {
  const without = off && held.mailTo !== on ? held.mailTo : off;
  return redirected(addresses, isOn ? on : without, held);
};

/** What went there comes home: some markets have no switch that could say so. */
export const withoutAddress = (
  { addressDetails, mailTo }: WrittenAddresses,
  kind: AddressKind,
): WrittenAddresses => ({
  addressDetails: { ...addressDetails, [kind]: {} },
  mailTo: mailTo === kind ? DemoAddressKind.residential : mailTo,
});
