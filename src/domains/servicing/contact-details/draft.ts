/** What the customer makes of his contact details before they are sent, whichever screen or page he does it on. */
import { isSame } from '#base/same';
import { isBlank, isInOrder } from './addresses/fields';
import { layoutOf } from './addresses/layout';
import { atFirst } from './addresses/letters';
import { emailFault } from './email';
import { isWritten, phoneFaults } from './phone-number';
import type { Held } from './profile';
import {
  type Addresses,
  type AddressKind,
  type ContactDetails,
  type ContactNumber,
  DemoAddressKind,
  type EmailKind,
} from './records';

/** Nothing that stays as the bank has it. An e-mail address or a number without digits is one to forget. */
export interface Changes {
  readonly emailDetails: Readonly<Partial<Record<EmailKind, string>>>;
  readonly contactDetails: readonly ContactNumber[];
  readonly addressDetails: Addresses;
  readonly mailTo?: AddressKind;
}

/** Without blanks around the texts, and without what is empty. */
const tidy = <Fields extends object>(fields: Fields): Fields =>
  Object.fromEntries(
    Object.entries(fields as Record<string, string | undefined>)
      .map(([name, text]) => [name, text?.trim()])
      .filter(([, text]) => text),
  ) as Fields;

const differs = (one: object, other: object = {}) => !isSame(tidy(one), tidy(other));

/** Without digits, a country is no number. */
const withoutEmpty = ({ contactId, contactType, ...number }: ContactNumber): ContactNumber => ({
  contactId,
  contactType,
  ...(isWritten(number) && tidy(number)),
});

export function changesIn(draft: ContactDetails, held: ContactDetails): Changes {
  const emails = Object.entries(draft.email) as readonly [EmailKind, string][];
  const addresses = Object.entries(draft.addressDetails) as readonly [AddressKind, object][];
  return {
    emailDetails: Object.fromEntries(
      emails
        .map(([kind, address]) => [kind, address.trim()] as const)
        .filter(([kind, address]) => address !== held.email[kind]),
    ),
    contactDetails: draft.contactNumber
      .map(withoutEmpty)
      .filter((number, index) => differs(number, withoutEmpty(held.contactNumber[index] ?? number))),
    addressDetails: Object.fromEntries(
      addresses
        .filter(([kind, address]) => differs(address, held.addressDetails[kind]))
        // Without letters that go there, nobody has seen it.
        .filter(([kind]) => kind !== DemoAddressKind.mailing || draft.mailTo === kind)
        .map(([kind, address]) => [kind, tidy(address)]),
    ),
    ...(draft.mailTo !== held.mailTo && { mailTo: draft.mailTo }),
  };
}

export const isEmpty = ({ emailDetails, contactDetails, addressDetails, mailTo }: Changes): boolean =>
  contactDetails.length + Object.keys({ ...emailDetails, ...addressDetails }).length === 0 && !mailTo;

/** One part of an update, as the bank names it. */
export interface Change {
  readonly profileUpdatePart: string;
  readonly value: string | object;
}

/** An address for letters that is new needs no second word. */
export function eachOf({ emailDetails, contactDetails, addressDetails, mailTo }: Changes): readonly Change[] {
  const numbers = contactDetails.map((number) => [number.contactId, number] as const);
  return [
    ...Object.entries(emailDetails),
    ...numbers,
    ...Object.entries(addressDetails),
    ...(mailTo && !addressDetails[mailTo] ? [['mailTo', mailTo] as const] : []),
  ].map(([profileUpdatePart, value]) => ({ profileUpdatePart, value }));
}

/** What was in order at the bank stays so: only what has changed is judged. */
export function partsAtFault(
  { emailDetails, contactDetails, addressDetails }: Changes,
  { profile, rules }: Held,
): readonly string[] {
  const emails = Object.entries(emailDetails) as readonly [EmailKind, string][];
  const blocks = layoutOf(profile, rules).blocks.filter(({ kind }) => addressDetails[kind]);
  return [
    ...emails.filter(([kind, address]) => emailFault(kind, address, rules)).map(([kind]) => kind),
    ...contactDetails
      .filter((number) => Object.keys(phoneFaults(number, rules)).length > 0)
      .map(({ contactId }) => contactId),
    ...blocks
      .filter((block) => !isInOrder(block, addressDetails[block.kind] ?? {}, rules))
      .map(({ kind }) => kind),
  ];
}

/** Letters need an address to go to. */
const hasLetterbox = ({ mailTo, addressDetails }: ContactDetails): boolean =>
  mailTo !== undefined && !isBlank(addressDetails[mailTo]);

export class Draft {
  constructor(
    readonly held: Held,
    public details: ContactDetails = atFirst(held.profile),
  ) {}

  get changes(): Changes {
    return changesIn(this.details, this.held.profile);
  }

  /** The parts that can't be sent as they are, "mailTo" where letters would go nowhere. */
  get atFault(): readonly string[] {
    const { changes, details, held } = this;
    const hasLostLetters = hasLetterbox(held.profile) && !hasLetterbox(details);
    return [...partsAtFault(changes, held), ...(hasLostLetters ? ['mailTo'] : [])];
  }

  get canBeSent(): boolean {
    return this.atFault.length === 0 && !isEmpty(this.changes);
  }

  updateEmail(kind: EmailKind, address: string): void {
    this.update({ email: { ...this.details.email, [kind]: address } });
  }

  /** The new one is given up. */
  keepEmail(): void {
    this.updateEmail('primary', this.held.profile.email.primary);
  }

  updateContact(number: ContactNumber): void {
    const { contactNumber } = this.details;
    const isSameOne = ({ contactId }: ContactNumber) => contactId === number.contactId;
    this.update({ contactNumber: contactNumber.map((one) => (isSameOne(one) ? number : one)) });
  }

  update(change: Partial<ContactDetails>): void {
    this.details = { ...this.details, ...change };
  }
}
