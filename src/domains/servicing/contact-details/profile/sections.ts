/** What the bank knows of the customer, as he reads it. */
import { linesOf } from '../addresses/lines';
import { maskFormatter } from '../masking';
import { lacksEmail, type OpenParts } from '../open-parts';
import { isForeign, nameOfNumber, phoneNumberFormatter } from '../phone-number';
import type { Held } from '../profile';
import { type AddressKind, DemoAddressKind } from '../records';
import type { Names, Texts } from '../texts';

interface Row {
  readonly name: string;
  /** Empty where the customer can add something. */
  readonly value: string;
  readonly note?: string;
}

interface Section {
  readonly title: string;
  readonly rows: readonly Row[];
  /** What is said of something here that can't be changed in the app. */
  readonly closed?: string;
}

export function sectionsOf(
  { profile, rules }: Held,
  open: OpenParts,
  texts: Texts['DemoUpdate_100'] & { names: Names },
): readonly Section[] {
  const { names } = texts;
  const { email, contactNumber, addressDetails, mailTo } = profile;
  const showsEmail = rules.demographic_EnablePrimaryEmail || rules.demographic_EnableSecondaryEmail;
  const emails = (['primary', 'secondary'] as const)
    .filter((kind) => showsEmail && (email[kind] || open.emails.includes(kind)))
    .map((kind) => ({ name: names[kind], value: maskFormatter(email[kind], rules.isMasking) }));
  const numbers = contactNumber
    .filter((number) => number.phoneNumber || open.numbers.includes(number))
    .map((number) => ({
      name: nameOfNumber(number, contactNumber, names),
      value: number.phoneNumber
        ? maskFormatter(phoneNumberFormatter(number, names.Lbl_Extension), rules.isMasking)
        : '',
    }));
  const kinds = Object.values<AddressKind>(DemoAddressKind).filter(
    (kind) => kind !== DemoAddressKind.mailing || mailTo === kind,
  );
  const canAdd = (kind: AddressKind) => open.addresses.blocks.some((block) => block.kind === kind);
  const addresses = kinds
    .filter((kind) => addressDetails[kind] || canAdd(kind))
    .map((kind) => ({
      name: names[kind],
      value: linesOf(addressDetails[kind] ?? {}, names).join('\n'),
      note: kind === mailTo ? texts.Txt_DemoProfile_MailingAddress : undefined,
    }));
  const hasForeign = contactNumber.some(
    (number) => isForeign(number, rules) && !open.numbers.includes(number),
  );
  return [
    { title: texts.Txt_DemoProfile_EmailTitle, rows: emails },
    {
      title: texts.Txt_DemoProfile_ContactNoTitle,
      rows: numbers,
      closed:
        (lacksEmail(profile, rules) && texts.Txt_DemoProfile_EmailFirst) ||
        (open.numbers.length === 0 && texts.Txt_DemoProfile_ContactEditNotAllowed_Desc1) ||
        (hasForeign && texts.Txt_DemoProfile_ForeignNo_Desc1) ||
        undefined,
    },
    {
      title: texts.Txt_DemoProfile_AddressTitle,
      rows: addresses,
      closed:
        open.addresses.blocks.length === 0 ? texts.Txt_DemoProfile_AddressEditNotAllowed_Desc1 : undefined,
    },
  ].filter(({ rows }) => rows.length > 0);
}
