/*
 * Checks the contact details as plain data, from the bank's reply to the changes that go back to
 * it. A reply passes through `detailsIn` and `profileOf`, which apply the bank's kinds and the
 * market's rules; a `Draft` or `changesIn` then finds what differs, and `changesFor` puts it into
 * the bank's names again. The market `rules`, the `reply` and the `home` number are shared by many
 * tests, which spread them into copies and must not change them.
 */
import { expect, it } from 'vitest';
import { countriesIn } from '#base/countries';
import { redirected } from './addresses/letters';
import { changesIn, Draft, isEmpty, partsAtFault } from './draft';
import { PhoneEditor } from './edit/phone-editor';
import { emailFault } from './email';
import { maskFormatter } from './masking';
import { openParts } from './open-parts';
import { canBeSaved, fieldsOf } from './pages/form';
import { judgesParts, phoneFaults, phoneNumberFormatter } from './phone-number';
import { checkForTWSegmentation, profileOf } from './profile';
import { sectionsOf } from './profile/sections';
import { changeFor, changesFor, detailsIn, typesIn } from './readers';
import type { ProfileReply } from './records';
import { type DemographicRules, demoRulesIn } from './rules';
import content from './texts/postlogin.en.json';
import { isUpdated, partsOf } from './update-reply';

// Of an e-mail address, the first and last letters before the last @ stay, so an earlier @ is
// masked like a letter and "ab" has nothing to hide. Of a number, the last four digits stay, and
// so does a country code that a space sets apart. In "+6591234567" no space does, so six of the
// ten digits are masked, the 65 among them.
it.each([
  ['robin.sample@example.com', 'r••••••••••e@example.com'],
  ['a@b@example.com', 'a•b@example.com'],
  ['ab@example.com', 'ab@example.com'],

  ['+7 912-345-67-89', '+7 •••-•••-67-89'],
  ['+65 9123 4567', '+65 •••• 4567'],
  ['+65 (2)  1234', '+65 (•)  1234'],
  ['95551234', '••••1234'],
  ['+6591234567', '+••••••4567'],
])('shows %s as %s', (text, masked) => {
  expect(maskFormatter(text, true)).toBe(masked);
  // Masking has to be asked for: without the second argument the text comes back as it was.
  expect(maskFormatter(text)).toBe(text);
});

// Each piece brings its own blanks, which is why two stand between "(2)" and "1234", and why an
// area code alone is written " (2) ". A number of "*" is written as nothing.
it.each([
  [{ phoneCountryCode: '65', phoneNumber: '1234' }, '+65 1234'],
  [{ phoneCountryCode: '65', areaCode: '2', phoneNumber: '1234', extension: '56' }, '+65 (2)  1234 ext. 56'],
  [{ areaCode: '2', phoneNumber: '*' }, ' (2) '],
  [{ phoneCountryCode: '', phoneNumber: '' }, ''],
])('writes %j as "%s"', (number, written) => {
  expect(phoneNumberFormatter(number, ' ext. ')).toBe(written);
});

it('knows all countries', () => {
  const listed = content.DemographicUpdate.DemoUpdate_216.CountryCodeListArray.map(
    ({ countryCode }) => countryCode,
  );
  // Both lists are sorted because only their content matters. A country that is missing or listed
  // twice on one side fails the test.
  expect(listed.sort()).toEqual(
    countriesIn('en')
      .map(({ code }) => code)
      .sort(),
  );
});

/**
 * A market where home numbers have 8 digits and begin with 6, but not with 666 or 999. It says
 * nothing about mobile or office numbers, so tests that need them add rules of their own.
 */
const rules: DemographicRules = {
  demographic_EmailValidRegExp: '^\\S+@\\S+\\.\\w+$',
  demographic_ExceptCharNumRegex: '[^a-z0-9]+',
  demographic_EmailSameCharValid: '^(.)\\1*$',
  demographic_PrimaryEmailMandatory: true,
  demographic_PhoneNumberCountryCode: '65',
  demographic_HomeNumberRequired: true,
  demographic_HomeNumberMin: 8,
  demographic_HomeNumberMax: 8,
  demographic_HomeNumberStart: '6',
  demographic_HomeNumberDoNotStart: '666,999',
  demographic_AddressinformationReq: true,
  demographic_Addressline1MaxLength: 10,
  demographic_PostalCodeMaxLength: 6,
};

it.each([
  ['primary', 'robin@example.com', undefined],
  ['primary', 'robin', 'WrongFormat'],
  ['primary', 'aa@aa.aa', 'WrongFormat'],
  ['primary', ' ', 'Empty'],
  ['secondary', '', undefined],
] as const)('finds in the %s address "%s": %s', (kind, address, fault) => {
  expect(emailFault(kind, address, rules)).toBe(fault);
});

// `\p{L}` stands for any letter only in a Unicode pattern; otherwise "zoë" would not match. A
// pattern that can't be compiled, such as "^(", finds no fault, or no customer of that market
// could save an address. The last row shows that a valid pattern does count.
it.each([
  ['^[\\p{L}.]+@', undefined],
  ['^(', undefined],
  ['^\\d+@', 'WrongFormat'],
])('takes "zoë@example.com" by the pattern %s: %s', (demographic_EmailValidRegExp, fault) => {
  expect(emailFault('primary', 'zoë@example.com', { demographic_EmailValidRegExp })).toBe(fault);
});

/**
 * `as const` keeps the kinds as literals, which the type of a contact number needs. Two tests
 * below have a `home` of their own that hides this one.
 */
const home = { contactId: 'Home', contactType: 'Home', phoneCountryCode: '65' } as const;

// "6555019" has 7 digits of 8. "75550199" begins with the wrong digit, and "66650199" with the
// right one but also with 666, which is barred. An empty number is a removal and no fault, unless
// an extension is left without its number.
it.each([
  [{ phoneNumber: '65550199' }, {}],
  [{ phoneNumber: '6555019' }, { phoneNumber: 'Length' }],
  [{ phoneNumber: '75550199' }, { phoneNumber: 'Start' }],
  [{ phoneNumber: '66650199' }, { phoneNumber: 'Start' }],
  [{ phoneNumber: '' }, {}],
  [{ phoneNumber: '', extension: '12' }, { phoneNumber: 'Empty' }],
  // Of a foreign number nobody knows how it begins.
  [{ phoneCountryCode: '49', phoneNumber: '3012345' }, {}],
])('finds in the home number %j: %j', (number, faults) => {
  expect(phoneFaults({ ...home, ...number }, rules)).toEqual(faults);
});

/**
 * Has gaps and faults on purpose: two names of one kind, an empty primary e-mail address, no home
 * number, and an address line of 23 characters where the market allows 10.
 */
const reply: ProfileReply = {
  customerParticulars: {
    names: [
      { nameType: 'LOCAL_NAME', firstName: 'R.', lastName: 'Sample' },
      { nameType: 'LOCAL_NAME', firstName: 'Robin', lastName: 'Sample' },
    ],
    customerType: 'Individual',
    segment: 'GOLD',
  },
  emails: [
    { emailType: 'PERSONAL', emailAddress: '' },
    { emailType: 'ALTERNATE', emailAddress: 'second@example.com' },
  ],
  contactNumber: [{ contactId: 'Mobile', contactType: 'Mobile', phoneCountryCode: '65', phoneNumber: '9' }],
  addressDetails: { residential: { addressline1: 'A line that is too long', postalCode: '10115' } },
  mailTo: 'residential',
  isConfirmationDue: false,
};

it('takes what the bank leaves out for nothing, and its kinds of address for ours', () => {
  // Even an empty reply has to give a whole profile, with empty texts in place of undefined ones.
  const nothing = profileOf(detailsIn({}), rules);
  expect(nothing).toMatchObject({
    customerName: '',
    email: { primary: '', secondary: '' },
    mailTo: undefined,
  });
  const countrySpecificAddress = { town: 'Tver' };
  const known = detailsIn({
    contactNumber: [{ contactType: 'Mobile', phoneNumber: '*' }, { contactType: 'Mobile' }],
    addressDetails: [{ addressType: 'HOME_ADDRESS', countrySpecificAddress }, { addressType: 'NEW_KIND' }],
  });
  // Numbers that come without an id get one from their kind, and the second of a kind is counted,
  // so that the two can be told apart.
  expect(known.contactNumber.map(({ contactId }) => contactId)).toEqual(['Mobile', 'Mobile2']);
  expect(known.contactNumber[0]?.phoneNumber).toBeUndefined();
  // An address of a kind that the app doesn't know is dropped, and the nested address comes out
  // flat.
  expect(known.addressDetails).toEqual({ residential: { town: 'Tver' } });

  // `mailTo` has to follow the spread, or the one in `known` would replace it.
  const changes = { emailDetails: {}, contactDetails: [], ...known, mailTo: 'work' } as const;
  const home = { addressType: 'HOME_ADDRESS', countrySpecificAddress };
  expect(changesFor(changes)).toMatchObject({ addressDetails: [home], mailTo: 'OFFICE_ADDRESS' });
  // A single part names the kind twice, once as the part and once inside the address, and both
  // have to be the bank's.
  expect(changeFor({ profileUpdatePart: 'residential', value: { town: 'Tver' } })).toMatchObject({
    profileUpdatePart: 'HOME_ADDRESS',
    value: home,
  });
});

it('changes an address under the name that the bank has for it', () => {
  const addressType = 'DUPLICATE_STATEMENT_ADDRESS';
  // Learns from the reply which of the bank's names stands behind `mailing`. The reply has no home
  // address, so `residential` falls back to its usual name.
  const types = typesIn({ addressDetails: [{ addressType }, { addressType: 'NEW_KIND' }] });
  const addressDetails = { mailing: { postalCode: '1' }, residential: { postalCode: '2' } };
  const changes = { emailDetails: {}, contactDetails: [], addressDetails, mailTo: 'mailing' } as const;
  expect(changesFor(changes, types)).toMatchObject({
    addressDetails: [{ addressType }, { addressType: 'HOME_ADDRESS' }],
    mailTo: addressType,
  });
  expect(changeFor({ profileUpdatePart: 'mailing', value: {} }, types).profileUpdatePart).toBe(addressType);
});

it.each(['COLLECTIONS_ADDRESS', 'DUPLICATE_STATEMENT_ADDRESS', undefined])(
  'shows and changes the address that gets the letters, %s, where somebody else gets copies',
  (mailTo) => {
    // Where the bank doesn't say where letters go, the collections address is taken for the
    // letterbox.
    const letterbox = mailTo ?? 'COLLECTIONS_ADDRESS';
    const types = ['COLLECTIONS_ADDRESS', 'DUPLICATE_STATEMENT_ADDRESS'];
    // Tried in both orders, so that neither address can win by its place in the list.
    for (const inOrder of [types, types.toReversed()]) {
      const addressDetails = inOrder.map((addressType) => ({
        addressType,
        addressline1: addressType,
        sameAsResidential: false,
      }));
      const held = { profile: profileOf(detailsIn({ addressDetails, mailTo }), rules), rules };
      // Two of the bank's addresses compete for the one kind `mailing`, and just one may come
      // through.
      expect(held.profile.addressDetails).toEqual({ mailing: { addressline1: letterbox } });
      const draft = new Draft(held);
      draft.update({ addressDetails: { mailing: { addressline1: 'PO Box 2' } } });
      // `typesIn` needs the same `mailTo` as `detailsIn`. Without it, the change to a statement
      // address would go out under the name of the collections address.
      expect(changesFor(draft.changes, typesIn({ addressDetails, mailTo })).addressDetails).toMatchObject([
        { addressType: letterbox, addressline1: 'PO Box 2' },
      ]);
    }
  },
);

it.each(['COLLECTIONS_ADDRESS', undefined])(
  'has letters follow a customer who moves, where their address, %s, is the same as the one at home',
  (mailTo) => {
    const addressDetails = ['HOME_ADDRESS', 'COLLECTIONS_ADDRESS'].map((addressType) => ({
      addressType,
      addressline1: '3 Mill Row',
      sameAsResidential: addressType === 'COLLECTIONS_ADDRESS' ? 'Y' : undefined,
    }));
    // The address for letters is the same as the home address, so letters count as going home and
    // follow when that changes.
    expect(detailsIn({ addressDetails, mailTo })).toMatchObject({
      addressDetails: { residential: { addressline1: '3 Mill Row' } },
      mailTo: 'residential',
    });
    // With the home address cut off, there is nothing to be the same as, and the letters keep an
    // address of their own.
    expect(detailsIn({ addressDetails: addressDetails.slice(1), mailTo }).mailTo).toBe('mailing');
  },
);

it('sends what has changed, and judges nothing else', () => {
  const held = profileOf(reply, rules);
  // The name comes from the second of the two entries, and the market's required home number is
  // added although the bank has none.
  expect(held).toMatchObject({
    customerName: 'Robin Sample',
    email: { primary: '', secondary: 'second@example.com' },
    contactNumber: [{ contactId: 'Mobile' }, { contactId: 'Home' }],
  });
  // Neither a blank nor a country without a number is anything new.
  const contactNumber = held.contactNumber.map((one) =>
    one.contactId === 'Home' ? { ...one, phoneCountryCode: '49' } : one,
  );
  expect(isEmpty(changesIn({ ...held, email: { ...held.email, primary: ' ' }, contactNumber }, held))).toBe(
    true,
  );

  const withPhone = changesIn(
    { ...held, contactNumber: held.contactNumber.map((one) => ({ ...one, phoneNumber: '65550199' })) },
    held,
  );
  // The mobile number changes from "9", and the home number from nothing.
  expect(withPhone.contactDetails.map(({ contactId }) => contactId)).toEqual(['Mobile', 'Home']);
  expect(withPhone.addressDetails).toEqual({});
  // The mobile number passes because the market has no rules for it, and the home number because
  // it fits them. The long address line is no fault here, as its address hasn't changed.
  expect(partsAtFault(withPhone, { profile: held, rules })).toEqual([]);

  // The line that was too long at the bank has to be mended before its address can be sent.
  const residential = { ...held.addressDetails.residential, postalCode: '10117' };
  // Only the postal code is new, but an address is sent as a whole, so its old line of 23
  // characters is judged with it.
  const moved = changesIn({ ...held, addressDetails: { residential } }, held);
  expect(partsAtFault(moved, { profile: held, rules })).toEqual(['residential']);
});

// In each row the bank holds the area code 30, while the rules don't ask for one at home. The
// customer must still be able to see it and take it out, or it would go along with his new number.
it.each([
  ['a foreign number', { phoneCountryCode: '49', areaCode: '30', phoneNumber: '1234567' }],
  ['one of his own country', { phoneCountryCode: '65', areaCode: '30', phoneNumber: '65550199' }],
  ['one that the bank has only a part of', { phoneCountryCode: '65', areaCode: '30', phoneNumber: '*' }],
])('lets no area code stay unseen with another number: %s', (_, number) => {
  const contactNumber = [{ contactType: 'Home', ...number } as const];
  const draft = new Draft({ profile: profileOf(detailsIn({ contactNumber }), rules), rules });
  // Reading alone is no change, even where the number is only "*".
  expect(draft.changes.contactDetails).toEqual([]);
  // Looks the field up anew for each text, since the fields depend on the draft as it is then. If
  // the field isn't there, nothing is written, and the check at the end fails on the area code
  // that stayed.
  const write = (name: string, text: string) => {
    const { DemoUpdate_200: texts, names } = content.DemographicUpdate;
    const part = { section: 'contacts', contactId: 'Home' } as const;
    // The cast lets this one list stand for all that `fieldsOf` may take.
    const lists = { phoneCountries: [] } as unknown as Parameters<typeof fieldsOf>[3];
    fieldsOf(part, draft, { texts, names }, lists)
      .find((field) => field.name === name)
      ?.write(text);
  };
  write('phoneNumber', '65550177');
  expect(draft.canBeSent).toBe(true);
  write('areaCode', '');
  // `toEqual` treats an undefined area code like one that is absent, so either will do.
  expect(draft.changes.contactDetails).toEqual([
    {
      contactId: 'Home',
      contactType: 'Home',
      phoneCountryCode: number.phoneCountryCode,
      phoneNumber: '65550177',
    },
  ]);
});

it('lets a page be saved whose address is copied to where it does not fit', () => {
  // The line of 23 characters fits the 35 of the home address, but not the 5 of the one for
  // letters.
  const ofLetters = { demographic_showSecondaryAddress: true, demographic_Addressline1SecMaxLength: 5 };
  const own = { ...rules, ...ofLetters, demographic_Addressline1MaxLength: 35 };
  const draft = new Draft({ profile: profileOf(reply, own), rules: own });
  // The bank writes to the home address, so the address for letters begins as a copy of it, with
  // the long line.
  draft.update(redirected(draft.details, 'mailing', draft.held.profile));
  const pages = (['residential', 'mailing'] as const).map((kind) => ({ section: 'address', kind }) as const);
  // Each page answers for its own address, or the customer could not leave the home page to mend
  // the other. The draft as a whole still can't be sent.
  expect(pages.map((page) => canBeSaved(page, draft))).toEqual([true, false]);
  expect(draft.canBeSent).toBe(false);
});

// The customer type counts in any case of letters. The segment "obu" closes the addresses but not
// the numbers, and a company can change neither. Undefined means that the flag was left as the
// bank sent it.
it.each([
  ['individual', 'gold', undefined, true],
  ['Individual', 'obu', false, true],
  ['company', 'gold', false, false],
])('lets a Taiwanese customer, %s in %s, change', (customerType, segment, addresses, numbers) => {
  const customerParticulars = { ...reply.customerParticulars, customerType, segment };
  // Gives back both a profile and rules: addresses are closed by a flag in the one, numbers by
  // taking back what the other requires.
  const [profile, own] = checkForTWSegmentation({ ...reply, customerParticulars }, rules);
  expect([profile.addressUpdateAllowedFlag, own.demographic_HomeNumberRequired]).toEqual([
    addresses,
    numbers,
  ]);
});

// Without the flag, a Russian customer can change the home number but not the mobile one, and it
// takes an explicit true to open both. In Singapore it is enough that the flag isn't false.
it.each([
  ['Singapore', undefined, ['Mobile', 'Home']],
  ['Singapore', false, []],
  ['Russia', undefined, ['Home']],
  ['Russia', true, ['Mobile', 'Home']],
])(
  'in %s, with the flag %s, lets the numbers %j be changed',
  (country, phoneNumberUpdateAllowedFlag, open) => {
    const own = { ...rules, demographic_MobileNumberRequired: true, demographic_CountryName: country };
    // A foreign number can't be written without its country.
    const contactNumber = [
      ...reply.contactNumber,
      { contactId: 'Office', contactType: 'Office', phoneCountryCode: '49', phoneNumber: '3012345' } as const,
    ];
    const profile = profileOf({ ...reply, contactNumber, phoneNumberUpdateAllowedFlag }, own);
    // The home number is open although the reply has none, because `profileOf` adds it as an empty
    // one.
    expect(openParts({ profile, rules: own }).numbers.map(({ contactId }) => contactId)).toEqual(open);
  },
);

it('wants an e-mail address before a phone number is changed, where the market does', () => {
  const strict = { ...rules, demographic_disableEditNumberWithoutEmail: true };
  const profile = profileOf(reply, strict);
  const named = { ...profile, email: { ...profile.email, primary: 'robin@example.com' } };
  // The primary address is what counts: the reply has a secondary one, and still nothing is open.
  // With a primary address one number opens, the home number, as these rules don't ask for a
  // mobile one.
  expect([profile, named].map((one) => openParts({ profile: one, rules: strict }).numbers.length)).toEqual([
    0, 1,
  ]);
});

it('shows the last digits of a masked number before its extension, and why no number can be added', () => {
  const { DemoUpdate_100, names } = content.DemographicUpdate;
  const texts = { ...DemoUpdate_100, names };
  // The profile is built under the same rules that the sections get, since both depend on them.
  const phonesOf = (
    contactNumber: ProfileReply['contactNumber'],
    own: DemographicRules,
    told: ProfileReply = reply,
  ) => {
    const profile = profileOf({ ...told, contactNumber }, own);
    const sections = sectionsOf({ profile, rules: own }, texts);
    return sections.find(({ title }) => title === texts.Txt_DemoProfile_ContactNoTitle);
  };
  const number = { ...home, phoneNumber: '65550199', extension: '12' };
  // Masked before the extension is added: otherwise 9912 would be the last four digits, and the
  // number would end in "99 ext. 12".
  expect(phonesOf([number], { ...rules, isMasking: true })?.rows).toEqual([
    { name: 'Home number', value: '+65 ••••0199 ext. 12' },
  ]);
  const strict = { ...rules, demographic_disableEditNumberWithoutEmail: true };
  expect(phonesOf([], strict)).toMatchObject({
    rows: [],
    closed: [{ text: texts.Txt_DemoProfile_EmailFirst }],
  });
  // Here the bank has an e-mail address but doesn't say of which kind, so the customer gets
  // another text than the one that asks for an address first.
  expect(phonesOf([], strict, detailsIn({ emails: [{}] }))?.closed).toMatchObject([
    { text: texts.Txt_DemoProfile_ContactEditNotAllowed_Desc1 },
  ]);
});

it.each([
  [[], 'Add: Home address'],
  [[{}], 'Change your home address'],
])(
  'offers to add an address only where the bank has none of which it does not say the kind: %j',
  (...given) => {
    const [addressDetails, link] = given;
    const profile = profileOf(detailsIn({ addressDetails }), rules);
    const { DemoUpdate_100, names } = content.DemographicUpdate;
    const sections = sectionsOf({ profile, rules }, { ...DemoUpdate_100, names });
    // The addresses are the last section.
    expect(sections.at(-1)?.rows[0]?.link).toBe(link);
  },
);

it('says where letters go unless the app hides it, and has nothing to tap where the market wants none', () => {
  const { DemoUpdate_100, names } = content.DemographicUpdate;
  const addressDetails = { ...reply.addressDetails, mailing: { addressline1: 'Box 7' } };
  // Keeps the rows that have a value, each as its first line and whether it is plain, so that rows
  // offering to add an address don't count.
  const rowsUnder = (own: DemographicRules) => {
    const profile = profileOf({ ...reply, addressDetails, mailTo: 'mailing' }, own);
    const texts = { ...DemoUpdate_100, names };
    const sections = sectionsOf({ profile, rules: own }, texts);
    return sections
      .at(-1)
      ?.rows.flatMap(({ value, isPlain }) => (value ? [[value.split('\n')[0], isPlain]] : []));
  };
  const own = { ...rules, isKordaneApp: true, residentialAddress_notDisplayHiperlink: true };
  const home = ['A line that is too long', true];
  // The rule against a link concerns the home address alone.
  expect(rowsUnder(own)).toEqual([home, ['Box 7', false]]);
  // Only an explicit false hides the address for letters: above, the rule is absent and the
  // address shows.
  expect(rowsUnder({ ...own, demographic_showMailingAddress: false })).toEqual([home]);
});

it.each([
  [{}, [false, true]],
  [{ demographic_EnableInlineValidationErrors: true }, [true, true]],
  [{ demographic_CountryCode: 'AU' }, [true, true]],
])('under %j says what is wrong once a part of a number is left, and the whole: %j', (market, isSaid) => {
  const number = { ...home, areaCode: '1', phoneNumber: '65550199' };
  // The area code "1" is shorter than the 3 digits wanted here, so there is a fault to tell from
  // the start, and the test is about when it is told.
  const own = { ...rules, demographic_HomeAreaRequired: true, demographic_HomeAreaMin: 3 };
  const texts = content.DemographicUpdate.DemoUpdate_200;
  // Made by hand and not by Angular, so the inputs have to be assigned before any method is
  // called.
  const editor = Object.assign(new PhoneEditor(), {
    texts,
    rules: own,
    judgesParts: judgesParts(market, true),
  });
  editor.leave(number, 'areaCode');
  const says = () => editor.errorOf(number, 'areaCode') !== '';
  // Has to be read before the whole number is left, which would bring the error up in any market.
  const atOnce = says();
  // The event names no element that takes the focus, so the focus has left the number altogether.
  editor.leaveWhole(number, new FocusEvent('focusout'));
  expect([atOnce, says()]).toEqual(isSaid);
});

it('names addresses above them where the market wants that', () => {
  const { DemoUpdate_100, names } = content.DemographicUpdate;
  // The office address is empty, so its row has no value and is in none of the lists below.
  const addressDetails = { ...reply.addressDetails, register: { addressline1: 'Oak Lane 3' }, work: {} };
  const untitled = (own: DemographicRules) => {
    const profile = profileOf({ ...reply, addressDetails }, own);
    const sections = sectionsOf(
      { profile, rules: own },
      {
        ...DemoUpdate_100,
        names,
      },
    );
    return sections
      .at(-1)
      ?.rows.flatMap(({ name, value, isUntitled }) => (value && isUntitled ? [name] : []));
  };
  const grouped = { isdemographicGroupingEnabled: true, demographic_ShowAddress: true };
  const second = { ...grouped, demographic_UpdateAddressInformation: true };
  expect(untitled(grouped)).toEqual([]);
  // Grouping alone is not enough: it takes the rule for updating addresses as well. The two title
  // rules after this each take one address out again and leave the other.
  expect(untitled(second)).toEqual(['Home address', 'Registered address']);
  expect(untitled({ ...second, demographic_showUpdateAddressTitle: true })).toEqual(['Registered address']);
  expect(untitled({ ...second, demographic_showRegisteredAddressTitle: true })).toEqual(['Home address']);
});

it('takes one set of rules, and none for the other, but for cards two', () => {
  const document = { demographicRule: { rules: [rules] } };
  const ofCards = { demographicRuleForCard: { rules: [{ demographic_HomeNumberMin: 9 }] } };
  const forCard = { isNew: true, isPersonalInfoForCard: true };
  expect(demoRulesIn(document, { isNew: false })).toEqual(rules);
  // The document has rules only for the other case, and those must not be used here.
  expect(demoRulesIn(document, { isNew: true })).toEqual({ enableWithNewContactAddressUpdate: true });
  expect(demoRulesIn({}, { isNew: false })).toEqual({});
  // The bank may send the country code as a number, and it has to come out as the text "65".
  const inDigits = { demographicRule: { rules: [{ ...rules, demographic_PhoneNumberCountryCode: 65 }] } };
  expect(demoRulesIn(inDigits, { isNew: false })).toEqual(rules);
  // For cards, both sets are merged: the minimum of 9 is from the card's rules, and the maximum of
  // 8 stays from the general ones.
  expect(demoRulesIn({ ...document, ...ofCards }, forCard)).toMatchObject({
    demographic_HomeNumberMin: 9,
    demographic_HomeNumberMax: 8,
  });
});

it('reads which parts of an update have failed', () => {
  const entry = (part: string, code: string) => ({ profileUpdatePart: part, profileUpdateStatusCode: code });
  const profileUpdateStatus = [entry('primary', 'SUCCESS'), entry('Mobile', 'NUMBER_IN_USE_FAILURE')];
  const failed = (all: ReturnType<typeof partsOf>) => all.failed.map((one) => one.profileUpdatePart);
  expect(failed(partsOf({ profileUpdateStatus }))).toEqual(['Mobile']);
  // The same list may come bare or wrapped in a response object, and is read alike.
  expect(failed(partsOf({ CustomerProfileUpdateResponse: { profileUpdateStatus } }))).toEqual(['Mobile']);
  expect(partsOf({})).toEqual({ updated: [], failed: [] });
  const unnamed = ['SUCCESS', 'SUCCESS'].map((profileUpdateStatusCode) => ({ profileUpdateStatusCode }));
  // Where no entry names its part, success in all of them counts for the part that was asked
  // about.
  expect(isUpdated('Mobile', { profileUpdateStatus: unnamed })).toBe(true);
  expect(isUpdated('Mobile', { profileUpdateStatus })).toBe(false);
});
