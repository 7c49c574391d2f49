/** What somebody is asked who opens his first account here, a page at a time. */
import { addMonths, today } from '#base/days';
import type { ChatQuestion } from '#business/questions';
import type { ChatPage } from '#domains/accounts/account-opening/applications';
import { listsOf } from './application-lists';
import type { Market } from './markets';
import { choice, line, list, type Names, several, yesOrNo } from './put-questions';

/**
 * The keys are the values of `segCode`, and `questionPages` looks them up in `investing`. A
 * product that is added here alone gets the five pages of SOLVANE; its key has to stand in
 * `investing`, too, before its customers see the seven pages of those who invest.
 */
export const products: Names = {
  SOLVANE: 'Everyday Account',
  VELGRAVE: 'Premium Account',
  ZORV_KRQ: 'Wealth Account',
};

/** These customers invest, too. */
const investing = new Set(['VELGRAVE', 'ZORV_KRQ']);

/**
 * Key and title are the same text here, unlike in the other lists, so whoever rewords a card has
 * to decide whether its key changes as well.
 */
const cards: Names = {
  'Cashback Card': 'Cashback Card',
  'Platinum Card': 'Platinum Card',
  'Travel Card': 'Travel Card',
};

/**
 * Needs neither a market nor an earlier answer, so it can be shown before `questionPages` is
 * called; that function takes the `segCode` which is asked for here. The card is asked for only
 * after PCCD. `questionPages` puts this very object into each of its results, so changing it in
 * one place changes it for everybody.
 */
export const productPage: ChatPage = {
  pageName: 'Product',
  title: 'Your account',
  fields: [
    choice('segCode', 'Which account would you like?', products, {
      messages: [{ msg: 'Good to have you here. Let us find your account first.' }],
      helpTitle: 'Our accounts',
      help: 'The Everyday Account is free. The Premium Account comes with an adviser, and costs HKD 380 a month while you have less than HKD 1,000,000 with us. With the Wealth Account that is HKD 8,000,000.',
    }),
    choice('productType', 'Would you like a credit card with it?', {
      CASA: 'Only the account',
      PCCD: 'With a card',
    }),
    choice('cardName', 'Which card?', cards, {
      askedWhen: { productType: ['PCCD'] },
      helpTitle: 'Our cards',
      help: 'The Cashback Card gives money back on all that you buy. The Platinum Card earns points, and opens lounges at airports. The Travel Card has no fees abroad.',
    }),
  ],
};

/**
 * For given name and surname alike: a Latin letter first, then letters, spaces, dots, hyphens and
 * both kinds of apostrophe. "O’Brien" and a single "A" pass; "Müller" and a name that begins with
 * a space don't.
 */
const name = "^[A-Za-z][A-Za-z .'’-]*$";

/**
 * A function, as the countries differ by market and the last day of birth moves on with the
 * calendar. `lastDay` is worked out at each call, 216 months before today, so whoever turns 18
 * today is still admitted. The mobile number is matched without its prefix: one digit from 4 to 9
 * and seven more make the eight that the message speaks of. The three address lines get
 * `mandatory` and their message from the `map` at the end, so a further line needs only its id and
 * its title.
 */
const personalDetails = (countries: Names): ChatPage => ({
  pageName: 'PersonalDetails',
  title: 'About you',
  fields: [
    line('Txt_acq_personalInfo_email', 'Where can we write to you?', 'E-mail address', '^\\S+@\\S+\\.\\S+$', {
      messages: [{ msg: 'Now a few words about you. Tap an answer to change it.' }],
    }),
    line('Txt_acq_personalInfo_mobile', 'And how can we call you?', 'Mobile number', '^[4-9]\\d{7}$', {
      prefix: '+852',
      errorMsg: 'A mobile number in Hong Kong has 8 digits.',
    }),
    line('Txt_acq_personalInfo_givenName', 'What is your given name?', 'Given name', name, {
      errorMsg: 'Please write it in Latin letters.',
    }),
    line('Txt_acq_personalInfo_surname', 'And your surname?', 'Surname', name, {
      errorMsg: 'Please write it in Latin letters.',
    }),
    line(
      'Txt_acq_personalInfo_hkid',
      'What is the number of your identity card?',
      'Identity card number',
      '^[A-Z]{1,2}\\d{6}\\([0-9A]\\)$',
      { errorMsg: 'Please write it as on the card, such as A123456(3).' },
    ),
    {
      fieldId: 'Txt_acq_personalInfo_dateOfBirth',
      type: 'date',
      fieldTitle: 'When were you born?',
      title: 'Date of birth',
      mandatory: 'true',
      lastDay: addMonths(today(), -18 * 12),
      errorMsg: 'You have to be 18 to open an account here.',
    },
    list('Txt_acq_personalInfo_birthCountry', 'In which country?', 'Country of birth', countries, {
      guards: {
        US: {
          title: 'Born in the United States',
          text: 'Whoever was born there is a citizen as a rule, and pays taxes there. We will ask you about that later.',
          accept: 'I was born there',
          decline: 'Change my answer',
        },
      },
    }),
    {
      fieldId: 'Txt_acq_personalInfo_address',
      type: 'multiple',
      fieldTitle: 'Where do you live in Hong Kong?',
      buttonLabelName: 'I live here',
      fieldGroup: [
        { fieldId: 'Txt_acq_address_flat', fieldTitle: 'Flat and floor' },
        { fieldId: 'Txt_acq_address_street', fieldTitle: 'Building and street' },
        { fieldId: 'Txt_acq_address_district', fieldTitle: 'District' },
      ].map((entry) => ({ ...entry, mandatory: 'true', errorMsg: 'Please fill this in.' })),
    },
  ],
});

/**
 * For customers who invest only. The keys of the years are the lower ends of their ranges: '4'
 * stands for 4 to 10. JavaScript walks through keys that look like whole numbers in ascending
 * order, wherever they are written, so moving these lines doesn't reorder the answers.
 */
const stockDetails: ChatPage = {
  pageName: 'StockDetails',
  title: 'What you know of investing',
  fields: [
    several('Txt_acq_stockInfo_knowledgeGroup', 'Which of these have you bought or sold before?', {
      STOCKS: 'Shares',
      FUNDS: 'Funds',
      BONDS: 'Bonds',
      OPTIONS: 'Options or warrants',
      NONE: 'None of them',
    }),
    choice('Txt_acq_stockInfo_years', 'For how many years?', {
      '0': 'Not yet',
      '1': 'Up to 3',
      '4': '4 to 10',
      '11': 'More than 10',
    }),
  ],
};

/**
 * Shared by the questions about the company, so that students, the retired and those at home skip
 * all of them together. The key has to equal the `fieldId` of the first question in
 * `workInformation`, and the values have to be keys of its answers.
 */
const works = { Txt_acq_workInfo_status: ['EMPLOYED', 'SELF_EMPLOYED'] };

/**
 * Offered twice: once for the main source, where one answer is chosen, and once for the others,
 * where several can be. One list keeps the keys of both answers alike.
 */
const sources: Names = {
  SALARY: 'Salary',
  BUSINESS: 'My business',
  SAVINGS: 'Savings',
  INVESTMENTS: 'Investments',
  INHERITANCE: 'Inheritance',
  FAMILY: 'My family',
};

/**
 * The same for all markets and products, hence a constant. Of its two guards, only the one about
 * cannabis has `ends`; whoever accepts the one about money exchange goes on. The keys of the
 * income are the upper ends of their ranges, with MORE for what lies above 80,000.
 */
const workInformation: ChatPage = {
  pageName: 'WorkInformation',
  title: 'Your work and your money',
  fields: [
    choice('Txt_acq_workInfo_status', 'What do you do?', {
      EMPLOYED: 'Employed',
      SELF_EMPLOYED: 'Self-employed',
      STUDENT: 'Student',
      RETIRED: 'Retired',
      HOME: 'At home',
    }),
    line('Txt_acq_workInfo_employer', 'For whom do you work?', 'Company', '.{2,}', { askedWhen: works }),
    list(
      'Txt_acq_workInfo_bizNature',
      'What does the company do?',
      'Nature of business',
      {
        EDUCATION: 'Education',
        FINANCE: 'Finance',
        HEALTH: 'Health',
        MONEY_SERVICE: 'Money exchange and transfers',
        PROPERTY: 'Property',
        TECHNOLOGY: 'Technology',
        TRADE: 'Trade',
        TRANSPORT: 'Transport',
      },
      {
        askedWhen: works,
        guards: {
          MONEY_SERVICE: {
            title: 'Money exchange and transfers',
            text: 'For this business we need the company’s licence. Please have it with you when we ask for your documents.',
            accept: 'I have the licence',
            decline: 'Change my answer',
          },
        },
      },
    ),
    yesOrNo('Txt_acq_worklInfo_cannabis', 'Does the company earn money with cannabis?', {
      askedWhen: works,
      helpTitle: 'Why we ask',
      help: 'The law does not let us take money that was earned with cannabis, even where that is legal.',
      guards: {
        Y: {
          title: 'We can’t take this money',
          text: 'The law does not let us open an account for whoever lives on cannabis. If this is right, your application ends here.',
          accept: 'End my application',
          decline: 'Change my answer',
          ends: true,
        },
      },
    }),
    choice('Txt_acq_workInfo_income', 'What do you earn in a month?', {
      '10000': 'Up to HKD 10,000',
      '30000': 'HKD 10,000 – 30,000',
      '80000': 'HKD 30,000 – 80,000',
      MORE: 'More than HKD 80,000',
    }),
    choice('Txt_acq_workInfo_sourceOfWealth', 'Where does most of your money come from?', sources),
    yesOrNo('Txt_acq_workInfo_addSOW', 'Does some of it come from elsewhere?'),
    several('Txt_acq_workInfo_sourceOfWealth_2', 'From where?', sources, {
      askedWhen: { Txt_acq_workInfo_addSOW: ['Y'] },
    }),
  ],
};

/** Whoever pays taxes in several countries is asked for each. */
function taxRow(countries: Names, row: 1 | 2 | 3): ChatQuestion[] {
  // The first row has bare ids, the others end in their number: `Txt_acq_taxInfo_country`, then
  // `Txt_acq_taxInfo_country_2` and `Txt_acq_taxInfo_country_3`.
  const suffix = row === 1 ? '' : `_${row}`;
  // The ending of the row above. Row 2 looks back to the first, which has none, and row 3 to `_2`.
  // For row 1 the value is not used.
  const before = row === 2 ? '' : `_${row - 1}`;
  // Rows 2 and 3 hang on a Y to the last question of the row above. Row 1 has no condition, and
  // spreading `undefined` further down adds nothing, so its tax number depends on `has` alone.
  const askedWhen = row === 1 ? undefined : { [`Txt_acq_taxInfo_another${before}`]: ['Y'] };
  // Serves as the id of a question and as the key in the conditions of others. Both have to be the
  // same string, or the questions that follow from the answer lose their link to it.
  const has = `Txt_acq_taxInfo_hasNumber${suffix}`;
  const reason = `Txt_acq_taxInfo_taxNotAvailableReason${suffix}`;
  // Y to `has` leads to the number, N to the reason, and reason B to the explanation. The number
  // may contain brackets and spaces, because in Hong Kong it is that of the identity card:
  // A123456(3) has 10 characters and passes. Row 3 doesn't ask for another country, which limits
  // the list to three.
  return [
    list(
      `Txt_acq_taxInfo_country${suffix}`,
      row === 1 ? 'In which country do you pay taxes?' : 'In which one?',
      'Country',
      countries,
      { askedWhen },
    ),
    yesOrNo(has, 'Do you have a tax number there?', {
      askedWhen,
      helpTitle: 'Your tax number',
      help: 'In Hong Kong it is the number of your identity card. Elsewhere it stands on your tax return.',
    }),
    line(`Txt_acq_taxInfo_taxNumber${suffix}`, 'What is it?', 'Tax number', '^[\\w() -]{5,20}$', {
      askedWhen: { ...askedWhen, [has]: ['Y'] },
      errorMsg: 'A tax number has 5 to 20 letters and digits.',
    }),
    choice(
      reason,
      'Why not?',
      {
        A: 'The country gives none',
        B: 'I can’t get one',
        C: 'The country does not ask for it',
      },
      { askedWhen: { ...askedWhen, [has]: ['N'] } },
    ),
    line(`Txt_acq_taxInfo_explanation${suffix}`, 'What keeps you from getting one?', 'Reason', '.{5,}', {
      askedWhen: { ...askedWhen, [reason]: ['B'] },
      errorMsg: 'Please write a few words.',
    }),
    ...(row === 3
      ? []
      : [
          yesOrNo(`Txt_acq_taxInfo_another${suffix}`, 'Do you pay taxes in another country, too?', {
            askedWhen,
          }),
        ]),
  ];
}

/**
 * All three tax rows are laid out from the start, and their conditions decide which of them are
 * asked. So the page has 20 fields, 17 of them about taxes, though a customer with one country
 * meets far fewer.
 */
const regulatory = (countries: Names): ChatPage => ({
  pageName: 'Regulatory',
  title: 'Your account and your taxes',
  fields: [
    several('Txt_acq_regulatory_purpose', 'What will you use the account for?', {
      SALARY: 'Salary',
      SAVING: 'Saving',
      BILLS: 'Bills',
      INVESTING: 'Investing',
    }),
    choice(
      'Txt_acq_regulatory_bankingServices',
      'Which services would you like?',
      { FULL: 'All of them', DEPOSITS: 'Deposits and payments only' },
      {
        guards: {
          DEPOSITS: {
            title: 'Full banking services options',
            text: 'You will not be able to invest, or to exchange currencies. You can add these services later, in a branch.',
            accept: 'Yes opt out',
            decline: 'Cancel',
          },
        },
      },
    ),
    yesOrNo(
      'Txt_acq_regulatory_publicOffice',
      'Do you or does somebody close to you hold a high public office?',
    ),
    ...taxRow(countries, 1),
    ...taxRow(countries, 2),
    ...taxRow(countries, 3),
  ],
});

/**
 * The form W-8BEN is left out altogether for those who don't invest, rather than hidden by a
 * condition. It and the question about the countries offer Y as their only answer: they are
 * declarations, not choices.
 */
const crsDetails = (invests: boolean): ChatPage => ({
  pageName: 'CrsDetails',
  title: 'What you declare',
  fields: [
    yesOrNo('Txt_acq_crs_usPerson', 'Are you a citizen of the United States, or do you live there?', {
      guards: {
        Y: {
          title: 'Citizens of the United States',
          text: 'We open their accounts in our branches only. If this is right, your application ends here.',
          accept: 'End my application',
          decline: 'Change my answer',
          ends: true,
        },
      },
    }),
    choice('Txt_acq_crs_complete', 'Have you named all countries in which you pay taxes?', {
      Y: 'Yes, all of them',
    }),
    ...(invests
      ? [
          choice(
            'Txt_acq_crs_w8ben',
            'Whoever invests in the United States from abroad signs the form W-8BEN.',
            { Y: 'Sign the form W-8BEN' },
            {
              guards: {
                Y: {
                  title: 'Form W-8BEN',
                  text: 'I certify that I own the income to which this form relates, that I am no citizen or resident of the United States, and that I will tell the bank within 30 days if that changes.',
                  accept: 'I certify this',
                  decline: 'Not now',
                },
              },
            },
          ),
        ]
      : []),
  ],
});

/**
 * Only the Y to the adviser's offers has a guard, so consent takes a second step and a no doesn't.
 */
const investmentDetails: ChatPage = {
  pageName: 'InvestmentDetails',
  title: 'How you invest',
  fields: [
    choice('Txt_acq_investment_aim', 'What matters most to you?', {
      SAFETY: 'To lose nothing',
      INCOME: 'A steady income',
      GROWTH: 'Growth',
    }),
    choice('Txt_acq_investment_time', 'For how long can you do without the money?', {
      '1': 'A year',
      '5': 'Five years',
      '10': 'Ten years or more',
    }),
    choice(
      'Txt_acq_investment_consent',
      'May your adviser make you offers?',
      { Y: 'Yes', N: 'No' },
      {
        guards: {
          Y: {
            title: 'Offers of your adviser',
            text: 'Your adviser sees your accounts and what you have told us here, and calls you with ideas. You can end this at any time.',
            accept: 'I agree',
            decline: 'I don’t agree',
          },
        },
      },
    ),
  ],
};

export function questionPages(market: Market, segCode: string): ChatPage[] {
  // Turns the market's list into titles by key, for the country of birth and the three tax rows.
  // If a key came twice, its last title would win. The guard for those born in the United States
  // is tied to the key `US`.
  const countries = Object.fromEntries(listsOf(market).countries.map(({ key, title }) => [key, title]));
  // One flag for the two investment pages and for the form W-8BEN, so they come and go together. A
  // `segCode` that is empty or unknown counts as not investing.
  const invests = investing.has(segCode);
  // The order matters to the wording: `crsDetails` asks whether all countries have been named,
  // which happens in `regulatory` just before.
  return [
    productPage,
    personalDetails(countries),
    ...(invests ? [stockDetails] : []),
    workInformation,
    regulatory(countries),
    crsDetails(invests),
    ...(invests ? [investmentDetails] : []),
  ];
}
