/** The form, page by page: all e-mail addresses, one phone number, or one address. */
import {
  addressFault,
  type AddressField,
  fieldsFor,
  isBlank,
  isLeftOut,
  picked,
  rewritten,
  wordsFor,
} from '../addresses/fields';
import { isShown, isTurnedOn, switched, withAddress, withoutAddress } from '../addresses/letters';
import { linesOf } from '../addresses/lines';
import { type Draft, eachOf } from '../draft';
import { emailFault } from '../email';
import { type AddressLists, type Country, withDiallingCode } from '../lists';
import { maskFormatter } from '../masking';
import { openParts } from '../open-parts';
import { movedTo, nameOfNumber, phoneFaults, phoneNumberFormatter, phoneParts } from '../phone-number';
import type { Address, AddressKind, ContactNumber } from '../records';
import type { Names, Texts } from '../texts';

/** What one page of the form changes. */
export type Part =
  | { readonly section: 'emails' }
  | { readonly section: 'contacts'; readonly contactId: string }
  | { readonly section: 'address'; readonly kind: AddressKind };

interface Words {
  readonly texts: Readonly<Texts['DemoUpdate_200']>;
  readonly names: Readonly<Names>;
}

/** What can be picked, with the sanctioned countries left out. */
export interface Lists extends AddressLists {
  /**
   * Whole countries, not just rows: the phone field needs the dialling code as well as the label.
   */
  readonly phoneCountries: readonly Country[];
}

/**
 * One row in the list of what can be changed, with the `part` that leads to its page.
 */
interface Entry {
  readonly part: Part;
  readonly title: string;
  readonly name: string;
  /** Empty where the customer can add something. */
  readonly value: string;
  readonly isChanged: boolean;
  /** It can't be sent like this. */
  readonly isAtFault: boolean;
}

/** All that this customer can change. What he has just written is there for him to read. */
export function entriesOf(draft: Draft, { texts, names }: Words): readonly Entry[] {
  // Which e-mails, numbers and address blocks are open is worked out from the held profile, so it
  // doesn't shift while he writes. The values come from the draft. Of the address blocks, those
  // that the draft's details don't call for are then left out.
  const { details, held, changes, atFault } = draft;
  const open = openParts(held);
  // Kinds of e-mail, ids of numbers and kinds of address stand together in this one list, so an id
  // has to be unique across all three.
  const changed = eachOf(changes).map(({ profileUpdatePart }) => profileUpdatePart);
  const stateOf = (id: string) => ({ isChanged: changed.includes(id), isAtFault: atFault.includes(id) });
  // Only what he hasn't touched is masked. With masking on, "+44 20 7946 0958" reads "+44 •• ••••
  // 0958": the code stays, and each later digit with at least four digits after it is hidden. Once
  // changed, the number shows in full.
  const masked = (id: string, value: string) =>
    maskFormatter(value, held.rules.isMasking && !changed.includes(id));
  return [
    ...open.emails.map((kind) => ({
      part: { section: 'emails' } as const,
      title: texts.Txt_DemoEdit_EmailTitle,
      name: names[kind],
      value: masked(kind, details.email[kind]),
      ...stateOf(kind),
    })),
    ...open.numbers.map(({ contactId }) => {
      // Looked up in the draft by its id, as the open numbers are those of the profile and would
      // show the old value. Where no number is written the value stays empty, without a formatted
      // dialling code or extension.
      const number = numberIn(draft, contactId);
      return {
        part: { section: 'contacts', contactId } as const,
        title: texts.Txt_DemoEdit_ContactTitle,
        name: nameOfNumber(number, details.contactNumber, names),
        value: number.phoneNumber ? masked(contactId, phoneNumberFormatter(number, names.Lbl_Extension)) : '',
        ...stateOf(contactId),
      };
    }),
    ...open.addresses.blocks
      .filter((block) => isShown(block, details))
      .map(({ kind }) => ({
        part: { section: 'address', kind } as const,
        title: texts.Demo_Lvq_Txt_DemoEdit_MailingAddressTitle,
        name: nameOfAddress(kind, { texts, names }),
        value: linesOf(details.addressDetails[kind] ?? {}, names).join(', '),
        ...stateOf(kind),
      })),
  ];
}

/**
 * The mailing address takes its name from the texts of the form, any other kind from the shared
 * names.
 */
const nameOfAddress = (kind: AddressKind, { texts, names }: Words) =>
  kind === 'mailing' ? texts.Demo_Lvq_Hdr_DemoProfile_CrpsAddress : names[kind];

export function titleOf(part: Part, draft: Draft, { texts, names }: Words): string {
  if (part.section === 'emails') return texts.Txt_DemoEdit_EmailTitle;
  if (part.section === 'address') return nameOfAddress(part.kind, { texts, names });
  return nameOfNumber(numberIn(draft, part.contactId), draft.details.contactNumber, names);
}

/** What is wrong with another part is mended on its own page. */
export function canBeSaved(part: Part, { atFault }: Draft): boolean {
  // The e-mail page holds both addresses, so a fault in either one keeps it from being saved.
  if (part.section === 'emails') return !atFault.includes('primary') && !atFault.includes('secondary');
  if (part.section === 'contacts') return !atFault.includes(part.contactId);
  // The switch for letters stands on the address pages, so a fault in where letters go blocks them
  // as well.
  return !atFault.includes(part.kind) && !atFault.includes('mailTo');
}

export interface FormField {
  readonly name: string;
  readonly label: string;
  readonly value: string;
  readonly error?: string;
  readonly keyboard?: 'email' | 'numeric';
  readonly isFixed?: boolean;
  /** What it is picked from. It is typed where there is nothing. */
  readonly options?: readonly { readonly title: string; readonly value: string }[];
  /**
   * Builds on the number or address as it was when this field was made. After one write the fields
   * have to be built again: an old one would put back what another field has changed since.
   */
  readonly write: (value: string) => void;
}

/** What stands on the page of this part. Writing there changes the draft. */
export function fieldsOf(part: Part, draft: Draft, words: Words, lists: Lists): readonly FormField[] {
  // Throws if the part names a number that the customer doesn't have, or an address that he can't
  // change.
  if (part.section === 'emails') return emailFields(draft, words);
  return part.section === 'contacts'
    ? phoneFields(numberIn(draft, part.contactId), draft, words, lists)
    : addressFields(part.kind, draft, words, lists);
}

function emailFields(draft: Draft, { texts, names }: Words): readonly FormField[] {
  return openParts(draft.held).emails.map((kind) => {
    const value = draft.details.email[kind];
    // The fault is the last piece of the key of its text. Both kinds of address share the texts
    // named after the primary one.
    const fault = emailFault(kind, value, draft.held.rules);
    return {
      name: kind,
      label: names[kind],
      value,
      keyboard: 'email' as const,
      error: fault && texts[`Err_DemoEdit_PrimaryEmail${fault}`],
      write: (address) => draft.updateEmail(kind, address),
    };
  });
}

function phoneFields(
  number: ContactNumber,
  draft: Draft,
  { texts, names }: Words,
  { phoneCountries }: Lists,
): readonly FormField[] {
  const { rules } = draft.held;
  // Tells which parts the number needs. The number itself has a field in any case, the area code
  // and the extension only where they are required.
  const parts = phoneParts(number, rules);
  const faults = phoneFaults(number, rules);
  const labels = {
    areaCode: texts.Lbl_DemoEdit_Area,
    phoneNumber: nameOfNumber(number, draft.details.contactNumber, names),
    extension: texts.Lbl_DemoEdit_Extension,
  };
  const country: FormField = {
    name: 'phoneCountryCode',
    label: texts.Lbl_DemoEdit_CountryCode,
    // Some countries share a code, so only that is shown.
    value: `+${number.phoneCountryCode ?? ''}`,
    options: phoneCountries
      .map(withDiallingCode)
      .map(({ label, phoneCountryCode }) => ({ title: label, value: phoneCountryCode })),
    write: (code) => draft.updateContact(movedTo(number, code)),
  };
  // The order here is the order on the page: the country, where it can be chosen at all, then area
  // code, number and extension.
  return [
    ...(rules.demographic_useContactComponent ? [country] : []),
    ...(['areaCode', 'phoneNumber', 'extension'] as const)
      .filter((part) => part === 'phoneNumber' || parts[part].required)
      .map((part) => ({
        name: part,
        label: labels[part],
        value: number[part] ?? '',
        error: faults[part] && texts[`Err_DemoEdit_Phone${faults[part]}`],
        keyboard: 'numeric' as const,
        // The other parts of the number are carried over, so that `updateContact` gets a whole
        // number.
        write: (digits: string) => draft.updateContact({ ...number, [part]: digits }),
      })),
  ];
}

function addressFields(
  kind: AddressKind,
  draft: Draft,
  { texts }: Words,
  lists: Lists,
): readonly FormField[] {
  const { rules } = draft.held;
  const block = blockOf(kind, draft);
  // A kind that the customer has no address for starts from an empty one, so its fields are there
  // to be filled in.
  const address = draft.details.addressDetails[kind] ?? {};
  // The one way by which typing and picking reach the draft. `rewritten` is handed the address of
  // the profile as well as the new one, and what it returns is stored.
  const write = (written: Address) => {
    const changed = rewritten(block, written, draft.held.profile.addressDetails[kind]);
    draft.update(withAddress(draft.details, kind, changed));
  };
  const errorOf = (field: AddressField) => {
    // An address that counts as left out shows no faults, or its empty fields would complain about
    // something he needn't give.
    const fault = isLeftOut(block, address) ? undefined : addressFault(field, address);
    return fault && wordsFor(field, fault, texts, rules);
  };
  // The fields depend on the address itself, so writing in one can bring up or remove others.
  return fieldsFor(block, address, rules).map((field) => {
    // The list depends on the rest of the address: towns are those of the province whose label
    // matches `provinceCode`, ignoring case. With no match the list is empty, and the field is
    // typed.
    const options = field.list ? lists[field.list](address) : [];
    return {
      name: field.api,
      label: texts[field.label],
      value: address[field.api] ?? '',
      error: errorOf(field),
      isFixed: field.isFixed,
      options: options.map(({ label }) => ({ title: label, value: label })),
      // A choice goes through `picked`, which gets the whole address and the rules; typed text
      // replaces its own field and nothing else. The label serves as the value, because the lists
      // find a province, state or town by its label.
      write: (text) =>
        write(options.length > 0 ? picked(address, field, text, rules) : { ...address, [field.api]: text }),
    };
  });
}

/** Whether the bank's letters go there, and what to do where they shall, or no longer shall. */
export function letterSwitchOf(part: Part, draft: Draft, { texts }: Words) {
  // The empty object stands in for a block on the other pages, so `mail` is undefined there and so
  // is the result. An address block without a switch ends the same way.
  const { mailSwitch: mail } = part.section === 'address' ? blockOf(part.kind, draft) : {};
  return (
    mail && {
      label: texts[mail.off ? 'Lbl_DemoEdit_MailaddressIndicator' : 'Lbl_ForToggleSwitch'],
      isOn: isTurnedOn(mail, draft.details),
      // Works on the details as they are when the switch is turned, not when it was drawn.
      turn: (isOn: boolean) => draft.update(switched(draft.details, mail, isOn, draft.held.profile)),
    }
  );
}

/** Forgets the address, where the customer needs none of this kind. */
export function removalOf(part: Part, draft: Draft): (() => void) | undefined {
  // Gives the removal itself instead of a yes or no, so that whoever can run it has passed the
  // check. Undefined for e-mails and numbers, for an address that must be there, and for one that
  // is blank already.
  if (part.section !== 'address') return undefined;
  const { kind } = part;
  const canRemove = blockOf(kind, draft).isOptional && !isBlank(draft.details.addressDetails[kind]);
  return canRemove ? () => draft.update(withoutAddress(draft.details, kind)) : undefined;
}

/**
 * Fails loudly instead of returning nothing: the ids come from the customer's own numbers, so an
 * unknown one is a mistake in the calling code.
 */
function numberIn({ details }: Draft, contactId: string): ContactNumber {
  const number = details.contactNumber.find((one) => one.contactId === contactId);
  if (!number) throw new Error(`The customer has no number "${contactId}"`);
  return number;
}

/**
 * Searches the same blocks that `entriesOf` offers, so a part chosen from that list is found.
 */
function blockOf(kind: AddressKind, { held }: Draft) {
  const block = openParts(held).addresses.blocks.find((one) => one.kind === kind);
  if (!block) throw new Error(`The address "${kind}" can't be changed`);
  return block;
}
