/** What the bank wants to know before somebody gets a card on another's account. */
import { addMonths, today } from '#base/days';
import type { AosField, AosForm } from '#domains/cards/add-on-card/records';
import { decimalText } from './books/amounts';
import type { Account } from './books/records';
import { choicesIn, rulesFor, textField } from './described';
import type { Market } from './markets';

/**
 * This list and the two after it are built once, when the module loads, and both branches of
 * personIn share them, so a change to an entry reaches every market.
 */
const relationships = choicesIn({
  SPOUSE: 'Spouse or partner',
  PARENT: 'Parent',
  CHILD: 'Son or daughter',
  SIBLING: 'Brother or sister',
});
/**
 * Intl supplies the English names, so "DE" becomes "Germany". The code itself stands in should
 * there be no name.
 */
const countries = choicesIn(
  Object.fromEntries(
    ['AU', 'CN', 'FR', 'DE', 'HK', 'IN', 'ID', 'JP', 'KR', 'MY', 'PH', 'SG', 'TH', 'GB', 'US', 'VN'].map(
      (code) => [code, new Intl.DisplayNames('en', { type: 'region' }).of(code) ?? code],
    ),
  ),
);
const occupations = choicesIn({
  EMPLOYED: 'Employed',
  SELF_EMPLOYED: 'Self-employed',
  STUDENT: 'Student',
  HOMEMAKER: 'At home',
  RETIRED: 'Retired',
});

/** Some are written as "Ravi s/o Kumar" or "Tan Mei @ Mary". */
const name = (key: string, label: string, MaxLength = '40') =>
  textField(key, label, { MinLength: '1', MaxLength, ValidChars: "\\p{L} .,'’/@-" });
/**
 * The pair holds the shortest and the longest length, as texts; equal ends, as in ['9', '9'], ask
 * for exactly that many characters. The characters are written like the inside of a character
 * class, so a hyphen that is meant literally comes last.
 */
const code = (key: string, label: string, length: readonly [string, string], chars = 'A-Z0-9') =>
  textField(key, label, {
    MinLength: length[0],
    MaxLength: length[1],
    ValidChars: chars,
    UpperCase: 'true',
  });
const list = (fieldKey: string, fieldLabel: string, values: AosField['values']): AosField => ({
  fieldKey,
  fieldLabel,
  fieldDispType: 'DROPDOWN',
  values,
});

/**
 * One object serves both branches of personIn. Spread it into a new one to vary it for a market,
 * since changing it in place would alter the other form too.
 */
const passport = code('passportNumber', 'Passport number', ['6', '12']);

/**
 * Counts in months, so 18 years are 216 months back. It is a function because today moves on while
 * the server runs; a constant would keep the day on which the module was loaded.
 */
const yearsAgo = (years: number) => addMonths(today(), -12 * years);
/**
 * The youngest age sets the latest date and not the earliest: birthday(18) allows dates from 1200
 * months to 216 months before today.
 */
const birthday = (youngest: number): AosField => ({
  fieldKey: 'dateOfBirth',
  fieldLabel: 'Date of birth',
  fieldDispType: 'DATE',
  validation: rulesFor({ Min: yearsAgo(100), Max: yearsAgo(youngest) }),
});
/**
 * Digits only, so a plus sign or spaces are not among the allowed characters.
 */
const mobile = textField('mobileNumber', 'Mobile number', {
  MinLength: '8',
  MaxLength: '15',
  ValidChars: '0-9',
});
/**
 * The limit matters in Hong Kong, where the form takes people from 16. There the school is asked
 * until 17 and the occupation from 18, which leaves no age between the two. Elsewhere the youngest
 * is 18 already.
 */
const occupation = { ...list('occupation', 'Occupation', occupations), fromAge: 18 };

/** Who it is for. */
function personIn(market: Market): readonly AosField[] {
  // Hong Kong has a form of its own: surname and given name apart, a lower age, and no expiry date
  // for a pass. The brackets count towards the length of the identity number, so A123456(7) has 10
  // characters, and one with two leading letters has 11.
  if (market.name === 'HK')
    return [
      {
        fieldKey: 'identityType',
        fieldLabel: 'Identity document',
        fieldDispType: 'TOGGLE',
        options: [
          {
            key: 'ID_CARD',
            value: 'Hong Kong ID card',
            fieldList: [
              {
                ...code('identityNumber', 'Hong Kong ID card number', ['10', '11'], 'A-Z0-9()'),
                fieldHelp: 'As on the card, such as A123456(7)',
              },
            ],
          },
          {
            key: 'PASSPORT',
            value: 'Passport',
            fieldList: [passport, list('nationality', 'Nationality', countries)],
          },
        ],
      },
      list('relationship', 'Relationship to you', relationships),
      name('surname', 'Surname'),
      name('givenName', 'Given name'),
      birthday(16),
      { ...name('school', 'School'), untilAge: 17 },
      occupation,
      mobile,
    ];
  // All other markets share this form, and only the identity card differs: Singapore asks for
  // exactly 9 characters, the rest for 6 to 16. Whoever chooses the passport also gives a
  // nationality and a pass that is valid for at least three more months. The full name may have 80
  // characters, twice the usual limit, as it is not split.
  return [
    {
      fieldKey: 'identityType',
      fieldLabel: 'Identity document',
      fieldDispType: 'TOGGLE',
      options: [
        {
          key: 'ID_CARD',
          value: market.name === 'SG' ? 'NRIC' : 'Identity card',
          fieldList: [
            code(
              'identityNumber',
              market.name === 'SG' ? 'NRIC number' : 'Identity card number',
              market.name === 'SG' ? ['9', '9'] : ['6', '16'],
            ),
          ],
        },
        {
          key: 'PASSPORT',
          value: 'Passport',
          fieldList: [
            passport,
            list('nationality', 'Nationality', countries),
            {
              fieldKey: 'passExpiryDate',
              fieldLabel: 'Pass valid until',
              fieldDispType: 'DATE',
              fieldHelp: 'Of the work or residence pass',
              validation: rulesFor({ Min: addMonths(today(), 3) }),
            },
          ],
        },
      ],
    },
    list('relationship', 'Relationship to you', relationships),
    { ...name('fullName', 'Full name', '80'), fieldHelp: 'As in the identity document' },
    birthday(18),
    occupation,
    mobile,
  ];
}

/** Its holders can belong to a club. */
export const hasClub = ({ earns }: Account) => earns === 'MILES';

/**
 * Build it anew for each request, since the limits of its dates are reckoned from today. The first
 * part asks about the person, and for the club number only if the card earns miles. The second
 * asks for an address only when the home is somewhere else; "SAME" has an empty list of fields.
 * The spending limit may be left out, and otherwise lies between a hundredth of the card's limit
 * and the whole of it: with a limit of 10000, from 100 to 10000 in the card's currency.
 */
export const formFor = (market: Market, card: Account): AosForm => ({
  Ps1Form: [
    ...personIn(market),
    ...(hasClub(card)
      ? [
          {
            ...textField('clubId', 'Voyager Club number', {
              MinLength: '9',
              MaxLength: '9',
              ValidChars: '0-9',
            }),
            fieldHelp: 'Nine digits, for members only',
            isOptional: true,
          },
        ]
      : []),
  ],
  Ps2Form: [
    {
      fieldKey: 'residence',
      fieldLabel: 'Home',
      fieldDispType: 'TOGGLE',
      options: [
        { key: 'SAME', value: 'With me', fieldList: [] },
        {
          key: 'OTHER',
          value: 'Somewhere else',
          fieldList: [textField('address', 'Address', { MinLength: '10', MaxLength: '120' })],
        },
      ],
    },
    code('preferredNameOnCard', 'Name on the card', ['2', '19'], "A-Z .'/-"),
    {
      fieldKey: 'creditLimit',
      fieldLabel: 'Most that they may spend',
      fieldDispType: 'AMOUNT',
      isOptional: true,
      validation: rulesFor({
        Min: decimalText(card.limit.div(100), card.currency),
        Max: decimalText(card.limit, card.currency),
      }),
    },
  ],
});
