/** What the bank knows of the customer, as he reads it. */
import { fillIn, fillInName, joined } from '#base/text';
import { isBlank, isLocal } from '../addresses/fields';
import { linesOf } from '../addresses/lines';
import { emailFault } from '../email';
import { maskFormatter } from '../masking';
import { lacksEmail, openParts, type OpenParts } from '../open-parts';
import { isForeign, nameOfNumber, phoneNumberFormatter } from '../phone-number';
import type { Held } from '../profile';
import { type AddressKind, type ContactNumber, DemoAddressKind, type EmailKind } from '../records';
import type { DemographicRules } from '../rules';
import type { Names, Texts } from '../texts';

/**
 * Rows and sections take their wording from the page's own texts, and the names by kind come from
 * a separate group.
 */
type Words = Texts['DemoUpdate_100'] & { names: Names };

/** What can't be changed in the app, and the words for the call that can. The number itself where there are none. */
interface Closed {
  readonly text: string;
  readonly link: string;
}

interface Row {
  readonly name: string;
  /** Empty where the customer can add something, or is only led to what he can change. */
  readonly value: string;
  /** The name doesn't show. */
  readonly isUntitled?: boolean;
  readonly note?: string;
  /** Ends the note: the words for a call. */
  readonly noteLink?: string;
  /** Leads to the form. */
  readonly link?: string;
  /**
   * Belongs to this row alone, as with an address. For phone numbers the section carries such
   * texts instead.
   */
  readonly closed?: Closed;
  /** The words for a call are no link. */
  readonly isPlain?: boolean;
}

interface Section {
  readonly title: string;
  readonly rows: readonly Row[];
  readonly closed: readonly Closed[];
}

/**
 * Works out once what is open to change and hands it to three builders of the same signature,
 * whose order in the list is the order on the screen. A section with neither rows nor closed texts
 * is dropped; one with closed texts alone stays.
 */
export function sectionsOf(held: Held, texts: Words): readonly Section[] {
  const open = openParts(held);
  return [emailSection, phoneSection, addressSection]
    .map((sectionOf) => sectionOf(held, open, texts))
    .filter(({ rows, closed }) => rows.length + closed.length > 0);
}

/** On a narrow phone it breaks before its "@", and not amid a word. Nobody copies a masked address. */
const breakable = (address: string): string => address.replace('@', '\u200B@');

function emailSection({ profile: { email }, rules }: Held, open: OpenParts, texts: Words): Section {
  // Either rule lets both kinds show. Which of them gets a row then depends on its having an
  // address or being open to add one.
  const showsEmail = rules.demographic_EnablePrimaryEmail || rules.demographic_EnableSecondaryEmail;
  const saysUse =
    rules.demographic_UpdateAddressInformation ||
    (rules.demographic_UAEEnabled && !rules.demographic_showDisclaimerOnEdit);
  // For each kind, the words to add an address and the words for a wrong one. The const assertion
  // keeps them as pairs, and satisfies demands a pair for each kind.
  const words = {
    primary: [texts.Link_DemoProfile_AddEmail, texts.Txt_DemoProfile_InvalidEmail_ErrDesc1],
    secondary: [texts.Link_DemoProfile_AddSecondaryEmail, texts.Err_DemoView_SecondaryEmailWrongFormat],
  } as const satisfies Record<EmailKind, readonly string[]>;
  const rows = (['primary', 'secondary'] as const)
    .filter((kind) => showsEmail && (email[kind] || open.emails.includes(kind)))
    .map((kind) => {
      const [link, fault] = words[kind];
      // The filter lets a kind without an address through only if it is open, so the link to add
      // one always has somewhere to lead.
      if (!email[kind]) return { name: texts.names[kind], value: '', link };
      // Judged on the full address, before masking changes it. A wrong format takes the note, and
      // only without one do the words on use get their turn.
      const isWrong = emailFault(kind, email[kind], rules) === 'WrongFormat';
      const address = maskFormatter(email[kind], rules.isMasking);
      return {
        name: texts.names[kind],
        value: rules.isMasking ? breakable(address) : address,
        note: (isWrong && fault) || (saysUse && texts.Txt_DemoProfile_EmailUse) || undefined,
      };
    });
  return { title: texts.Txt_DemoProfile_EmailTitle, rows, closed: [] };
}

function phoneSection(held: Held, open: OpenParts, texts: Words): Section {
  const { contactNumber } = held.profile;
  // Numbers are looked up in open.numbers by identity, so it must hold the very objects of this
  // profile; a copy with the same digits wouldn't be found.
  const rows = contactNumber
    .filter((number) => number.phoneNumber || open.numbers.includes(number))
    .map((number) => {
      // Counted among all numbers and not just those that show, so a second mobile number keeps
      // its place 2 even if the first has no digits and no row.
      const name = nameOfNumber(number, contactNumber, texts.names);
      return number.phoneNumber
        ? { name, value: shown(number, held.rules, texts.names) }
        : { name, value: '', link: fillInName(texts.Link_DemoProfile_Add, { name }) };
    });
  return { title: texts.Txt_DemoProfile_ContactNoTitle, rows, closed: closedNumbers(held, open, texts) };
}

/**
 * The cases go from the widest to the narrowest, and the first that fits is the only one told: a
 * missing email, then no number open at all, then single foreign numbers that are closed.
 */
function closedNumbers(held: Held, open: OpenParts, texts: Words): readonly Closed[] {
  const { profile, rules } = held;
  if (lacksEmail(held) && !profile.hasUntoldEmail)
    return [{ text: texts.Txt_DemoProfile_EmailFirst, link: '' }];
  if (open.numbers.length === 0)
    return [
      {
        text: texts.Txt_DemoProfile_ContactEditNotAllowed_Desc1,
        link: texts.Txt_DemoProfile_ContactEditNotAllowed_Desc2,
      },
    ];
  // Mobile and Other share this one object, which matters for the Set at the end.
  const other = { text: texts.Txt_DemoProfile_ForeignNo_Desc1, link: '' };
  const foreign = {
    Mobile: other,
    Home: {
      text: texts.Txt_DemoProfile_HomeNoForeignNo_Desc1,
      link: texts.Txt_DemoProfile_HomeNoForeignNo_Desc2,
    },
    Office: {
      text: texts.Txt_DemoProfile_OfficeNoForeignNo_Desc1,
      link: texts.Txt_DemoProfile_OfficeNoForeignNo_Desc2,
    },
    Other: other,
  };
  // Being foreign isn't enough: a foreign number that is open needs no words for a call.
  const closed = profile.contactNumber.filter(
    (number) => isForeign(number, rules) && !open.numbers.includes(number),
  );
  // The Set compares objects, not texts. Foreign numbers of the kinds Mobile, Other, Home and Home
  // give two entries: the shared one and that of Home.
  return [...new Set(closed.map(({ contactType }) => foreign[contactType]))];
}

/** In some markets as he has written it, without its country. The extension tells nobody anything. */
function shown({ extension, ...number }: ContactNumber, rules: DemographicRules, names: Names): string {
  // With country 61, area 2 and number 5551234, the first way gives area and number only, and the
  // second starts with "+61 (2)". The extension was taken out above, so the formatter can't join
  // it to the number.
  const written =
    rules.demographic_UpdateAddressInformation && !rules.demographic_showcontactNumberFormatted
      ? joined(' ', number.areaCode, number.phoneNumber)
      : phoneNumberFormatter(number, '');
  // Added after masking, so the extension stays readable.
  return maskFormatter(written, rules.isMasking) + (extension ? names.Lbl_Extension + extension : '');
}

/** By kind of address, the rule that makes the words for a call plain text. */
const plainRules: Readonly<Partial<Record<AddressKind, keyof DemographicRules>>> = {
  residential: 'residentialAddress_notDisplayHiperlink',
  work: 'officeAddress_notDisplayHiperlink',
  register: 'registeredAddress_notDisplayHiperlink',
  mailing: 'demographic_notDisplayHiperlink',
};

/** In the second layout, only the address for letters always has its name above it. */
function isUntitled(kind: AddressKind, rules: DemographicRules): boolean {
  if (!rules.demographic_UpdateAddressInformation || kind === DemoAddressKind.mailing) return false;
  // The registered address goes by a rule of its own. The others lose their name only where
  // addresses are grouped and no rule asks for the title.
  return kind === DemoAddressKind.register
    ? !rules.demographic_showRegisteredAddressTitle
    : rules.isdemographicGroupingEnabled === true && !rules.demographic_showUpdateAddressTitle;
}

function addressSection(held: Held, open: OpenParts, texts: Words): Section {
  const { profile, rules } = held;
  // The mailing address shows only while letters go there. With isKordaneApp set, the rule must be
  // exactly false to hide it; left out, it hides nothing.
  const showsLetterbox =
    profile.mailTo === DemoAddressKind.mailing &&
    !(rules.isKordaneApp && rules.demographic_showMailingAddress === false);
  // The order of the kinds in DemoAddressKind is the order of the rows. A kind without a row gives
  // an empty list, which flatMap leaves out.
  const rows = Object.values<AddressKind>(DemoAddressKind)
    .filter((kind) => kind !== DemoAddressKind.mailing || showsLetterbox)
    .flatMap((kind) => addressRow(kind, held, open, texts) ?? []);
  return { title: texts.Txt_DemoProfile_AddressTitle, rows, closed: [] };
}

/** Nothing where the customer has no such address, and can't add one. */
function addressRow(
  kind: AddressKind,
  { profile, rules }: Held,
  { addresses: { blocks } }: OpenParts,
  texts: Words,
): Row | undefined {
  // What remains in words is add and closed, which are needed in only some of the cases below.
  const { name, change, getsLetters, ...words } = wordsFor(kind, texts);
  const address = profile.addressDetails[kind];
  const canChange = blocks.some((block) => block.kind === kind);
  if (!address || isBlank(address)) {
    if (!canChange) return undefined;
    // With hasUntoldAddress set, a registered address gets no row: wordsFor has no change words
    // for it, so the last return yields undefined.
    if (!profile.hasUntoldAddress)
      return { name, value: '', link: words.add ?? fillIn(texts.Link_DemoProfile_Add, { name }) };
    // It may be the one that the bank has: he can change it, and has nothing to add.
    return change && { name, value: '', link: change[1] };
  }
  const plainRule = plainRules[kind];
  const isPlain = plainRule !== undefined && rules[plainRule] === true;
  // Depends on all blocks, not on this kind: one address open to change is enough to silence the
  // words for a call on the others.
  const closed = blocks.length === 0 ? words.closed : undefined;
  // Must come before the address is written out, since here the words for a call take its place
  // and the value stays empty.
  if (closed && kind === DemoAddressKind.mailing && !isLocal(address, rules))
    return { name, value: '', closed: abroad(texts), isPlain };
  // Hiding needs both a way to change the address and words for it. Without either, as with the
  // registered address, the address itself is written out below.
  const isHidden = rules.demographic_UpdateAddressInformation && !rules.demographic_ShowAddress;
  if (isHidden && change && canChange) return { name, value: '', note: change[0], link: change[1] };
  // Lines are joined by line breaks, which a caller may replace. Spreading false adds nothing, so
  // only the address that gets letters has a note, and the mailing address has it without words
  // for a call.
  return {
    name,
    value: linesOf(address, texts.names, rules.demographic_ShowPLAddress).join('\n'),
    isUntitled: isUntitled(kind, rules),
    ...(kind === profile.mailTo && {
      note: getsLetters,
      noteLink: kind === DemoAddressKind.mailing ? undefined : texts.Txt_DemoProfile_ResFoMailingAddressDesc3,
    }),
    closed,
    isPlain,
  };
}

/** Stands in place of an address that nobody can read in the app. */
const abroad = (texts: Words): Closed => ({
  text: joined(
    ' ',
    texts.Txt_DemoProfile_ForeignMailingAddressDesc1,
    texts.Txt_DemoProfile_ForeignMailingAddressDesc2,
  ),
  link: texts.Txt_DemoProfile_ForeignMailingAddressDesc3,
});

interface AddressWords {
  readonly name: string;
  /**
   * Left out where the general words with the name filled in will do.
   */
  readonly add?: string;
  /** What there is, and the way to change it, where the address itself doesn't show. */
  readonly change?: readonly [text: string, link: string];
  readonly getsLetters: string;
  readonly closed: Closed;
}

/**
 * Lays what is special to a kind over words that fit any. Work has its own add, change,
 * getsLetters and closed but takes the general name; mailing has its own name and change, and
 * takes the general getsLetters and closed.
 */
function wordsFor(kind: AddressKind, texts: Words): AddressWords {
  const own: Readonly<Partial<Record<AddressKind, Partial<AddressWords>>>> = {
    residential: {
      add: texts.Link_DemoProfile_AddHomeAddress,
      change: [texts.Txt_DemoProfile_ResidentialAddressDesc1, texts.Txt_DemoProfile_ResidentialAddressCTA],
      closed: {
        text: texts.Txt_DemoProfile_ResAddressEditNotAllowed_Desc1,
        link: texts.Txt_DemoProfile_ResAddressEditNotAllowed_Desc2,
      },
    },
    work: {
      add: texts.Link_DemoProfile_AddWorkAddress,
      change: [texts.Txt_DemoProfile_officeAddressDesc1, texts.Txt_DemoProfile_officeAddressCTA],
      getsLetters: joined(
        ' ',
        texts.Txt_DemoProfile_OfficeForMailingAddressDesc1,
        texts.Txt_DemoProfile_OfficeForMailingAddressDesc2,
      ),
      closed: {
        text: texts.Txt_DemoProfile_officeAddressEditNotAllowed_Desc1,
        link: texts.Txt_DemoProfile_officeAddressEditNotAllowed_Desc2,
      },
    },
    register: {
      getsLetters: joined(
        ' ',
        texts.Txt_DemoProfile_RegistForMailingAddressDesc1,
        texts.Txt_DemoProfile_RegistForMailingAddressDesc2,
      ),
      closed: {
        text: texts.Txt_DemoProfile_registeredAddressEditNotAllowed_Desc1,
        link: texts.Txt_DemoProfile_registeredAddressEditNotAllowed_Desc2,
      },
    },
    mailing: {
      name: texts.Txt_DemoProfile_MailingAddressTitle,
      change: [texts.Txt_DemoProfile_MailingAddressDesc1, texts.Txt_DemoProfile_MailingAddressCTA],
    },
  };
  // The kind's own words must be spread last, or the general ones would replace them.
  return {
    name: texts.names[kind],
    getsLetters: texts.Txt_DemoProfile_MailingAddress,
    closed: {
      text: texts.Txt_DemoProfile_AddressEditNotAllowed_Desc1,
      link: texts.Txt_DemoProfile_AddressEditNotAllowed_Desc2,
    },
    ...own[kind],
  };
}
