/** Which of the addresses the bank writes to, while the customer changes them. */
import { type AddressKind, type ContactDetails, DemoAddressKind } from '../records';
import type { AddressBlock } from './fields';

export type WrittenAddresses = Pick<ContactDetails, 'addressDetails' | 'mailTo'>;

/** Only letters that go there ask for an address of their own. */
export const isShown = ({ kind }: AddressBlock, { mailTo }: WrittenAddresses): boolean =>
  kind !== DemoAddressKind.mailing || mailTo === kind;

/** An address for letters begins as the home address, each time anew. */
export const redirected = (
  { addressDetails }: WrittenAddresses,
  mailTo: AddressKind | undefined,
): WrittenAddresses => ({
  mailTo,
  addressDetails: { ...addressDetails, mailing: { ...addressDetails.residential } },
});

/** What went there comes home: some markets have no switch that could say so. */
export const withoutAddress = (
  { addressDetails, mailTo }: WrittenAddresses,
  kind: AddressKind,
): WrittenAddresses => ({
  addressDetails: { ...addressDetails, [kind]: {} },
  mailTo: mailTo === kind ? DemoAddressKind.residential : mailTo,
});
