import Big from 'big.js';
import * as v from 'valibot';
import { addMonths, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { Enrolled, EnrolmentGroup, EnrolmentOffer } from '#domains/insurance/shared/enrolments';
import type { TakenOut } from '#domains/insurance/shared/policy';
import type { Answers, Calls, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, rounded, sum } from '#stand-ins/bank/books/amounts';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { writeTo } from '#stand-ins/bank/books/customers';
import { isGrownUp } from '#stand-ins/bank/books/families';
import { identityNumberOf } from '#stand-ins/bank/books/my-info';
import { insurer } from '#stand-ins/bank/books/past';
import { type Cover, isInsured, takeOut } from '#stand-ins/bank/books/policies';
import type { Account } from '#stand-ins/bank/books/records';
import { cardsInUse } from '#stand-ins/bank/cards';
import { type InsuranceId, insuranceNames } from '#stand-ins/bank/insurance-products';
import type { Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { labelOf } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

interface Product {
  readonly productCode: InsuranceId;
  /** Each month, in the first market's money. */
  readonly premium: number;
  readonly covers: readonly (readonly [title: string, note: string, sumAssured: number])[];
  readonly exclusions: readonly string[];
  readonly faqs: EnrolmentOffer['faqs'];
  readonly declarations: readonly string[];
  /** Beside those that all partners want. */
  readonly disclaimer: string;
  readonly picture: string;
  readonly hindrance: (call: ServiceCall) => string | undefined;
}

const site = '/public/insurance';

const products: Readonly<Record<EnrolmentGroup, Product>> = {
  insuranceBundle: {
    productCode: 'BUNDLE',
    premium: 980,
    covers: [
      ['Life', 'Your family gets it if you die', 2_000_000],
      ['Accidents', 'If something stays with you', 1_000_000],
      ['Illness', 'As soon as a doctor has found a severe one', 500_000],
    ],
    exclusions: ['Illnesses of which you knew before', 'Accidents in races'],
    faqs: [
      {
        question: 'Can I take only one of the three?',
        answer: 'Not here: together they cost less than two of them alone.',
      },
      { question: 'Do I need to see a doctor?', answer: 'No. Your declaration is enough.' },
      { question: 'How do I end it?', answer: 'By a call or a letter, to the end of any month.' },
    ],
    declarations: [
      'You have had cancer, a stroke or a heart disease',
      'You are being treated for something now, or wait for the results of a test',
      'An insurer has refused you in the last five years',
    ],
    disclaimer: 'I have compared the bundle with what I am insured for already.',
    picture: `<circle cx="24" cy="11" r="2.4" fill="#f6c35b"/><circle cx="32" cy="9.5" r="2.8" fill="#f6c35b"/><circle cx="39" cy="13" r="1.8" fill="#f6c35b"/>
      <path fill="#0b5cad" d="M20 24q0-9 4-9t4 9z"/><path fill="#1a6f66" d="M27.5 24q0-11 4.5-11t4.5 11z"/><path fill="#c8553d" d="M36 24q0-8 3-8t3 8z"/>`,
    hindrance: ({ customer }) => (identityNumberOf(customer).startsWith('S') ? undefined : 'NO_HKID'),
  },
  lifestyleInsurance: {
    productCode: 'LIFESTYLE',
    premium: 450,
    covers: [
      ['Sports accidents', 'From the first day, also abroad', 600_000],
      ['What you take along', 'Bicycles, skis, cameras and instruments', 80_000],
      ['Damage to others', 'On the piste, on the road and in the gym', 2_000_000],
    ],
    exclusions: ['Races, and sports for which you are paid', 'What was left out of sight, unlocked'],
    faqs: [
      { question: 'Which sports are insured?', answer: 'All but flying, and diving below 40 metres.' },
      { question: 'Is my phone insured?', answer: 'Only while you do your sport with it.' },
    ],
    declarations: [
      'You are paid for a sport',
      'You have had three or more sports accidents in the last two years',
    ],
    disclaimer: 'I own what I insure, and can show what I have paid for it.',
    picture: `<circle cx="25" cy="18" r="4" fill="none" stroke="#10243a" stroke-width=".7"/><circle cx="39" cy="18" r="4" fill="none" stroke="#10243a" stroke-width=".7"/>
      <path fill="none" stroke="#0b5cad" stroke-width=".9" d="m25 18 4-7h8l2 7m-10-7 4 7 4-7m-12 7h8M28 9.5h2.5M37 11l-1-2.5h2.5"/><circle cx="50" cy="6" r="2.5" fill="#f6c35b"/>`,
    hindrance: () => undefined,
  },
  homeInsurance: {
    productCode: 'HOME_CONTENTS',
    premium: 620,
    covers: [
      ['Fire and water', 'Furniture, clothes and all that is yours', 1_500_000],
      ['Burglars', 'What they take, and what they break', 500_000],
      ['Another roof', 'While you can’t live in your home', 100_000],
    ],
    exclusions: ['The building itself', 'What wears out by and by'],
    faqs: [
      {
        question: 'I rent my home. Can I insure it?',
        answer: 'Yes: what is insured is what you have in it.',
      },
      { question: 'And if I move?', answer: 'Tell us your new address, and the cover moves along.' },
    ],
    declarations: [
      'Nobody lives in your home for more than 60 days a year',
      'You have had two or more burglaries or fires in the last three years',
    ],
    disclaimer: 'I live in this home, or own it.',
    picture: `<path fill="#c8553d" d="m20 13 12-9 12 9z"/><path fill="#fff" d="M23 13h18v11H23z"/><path fill="#0b5cad" d="M30 17h4v7h-4z"/>
      <path fill="#f6c35b" d="M25 15h3.5v3.5H25zm10.5 0H39v3.5h-3.5z"/><path fill="#1a6f66" d="M47 24q-3-9 2-11 5 2 2 11z"/>`,
    hindrance: ({ customer, market }) =>
      contactDetailsOf(customer, market).addresses.residential ? undefined : 'NO_ADDRESS',
  },
};

const disclaimersOf = ({ disclaimer }: Product): EnrolmentOffer['disclaimers'] =>
  [
    `${insurer} insures me. Quenlo only arranges it, and gets a share of the premium.`,
    'The insurer may use what I have told the bank, to insure me.',
    disclaimer,
  ].map((text, place) => ({ payload: place + 1, text }));

const inMoney = (figure: number, { priceLevel, currency }: Market): Big =>
  rounded(new Big(figure).times(priceLevel), currency);

const payersOf = (call: ServiceCall): readonly Account[] => [
  ...cardsInUse(call).filter(({ currency }) => currency === call.market.currency),
  ...cashAccounts(call),
];

function hindranceOf(call: ServiceCall, { productCode, hindrance }: Product): string | undefined {
  if (!isGrownUp(call.customer)) return 'TOO_YOUNG';
  if (isInsured(call.customer, productCode)) return 'HAS_COVER';
  return hindrance(call) ?? (payersOf(call).length > 0 ? undefined : 'NO_PAYER');
}

function describe(call: ServiceCall, group: EnrolmentGroup): EnrolmentOffer {
  const { customer, market } = call;
  const product = products[group];
  const text = (amount: Big) => decimalText(amount, market.currency) as Decimal;
  const hindrance = hindranceOf(call, product);
  return {
    productCode: product.productCode,
    isEligibilitySuccess: !hindrance,
    hindrance,
    Drawer_Image: `${site}/${group}.svg`,
    currencyCode: market.currency,
    premium: text(inMoney(product.premium, market)),
    covers: product.covers.map(([title, note, figure]) => ({
      title,
      note,
      sumAssured: text(inMoney(figure, market)),
    })),
    exclusions: product.exclusions,
    faqs: product.faqs,
    terms: `${site}/${group}.pdf`,
    declarations: product.declarations,
    disclaimers: disclaimersOf(product),
    payers: payersOf(call).map((account) => ({
      payerId: account.id,
      name: labelOf(account),
      availableAmount: text(customer.books.available(account)),
    })),
    email: customer.contact.email,
    phone: `••••${customer.contact.phone.slice(-4)}`,
  };
}

interface Order {
  readonly cover: Cover;
  readonly payer: Account;
}

const wishSchema = v.object({
  payerId: v.string(),
  disclaimers: v.array(v.number()),
  hasDeclared: v.literal(true),
});

function servicesOf(group: EnrolmentGroup): NonNullable<Calls['services']> {
  const product = products[group];
  const { productCode } = product;
  const productName = insuranceNames[productCode];
  const enrolments = orders<Order>();

  function enrol(call: ServiceCall): Enrolled {
    const { customer, market } = call;
    const { currency } = market;
    const { disclaimers, payerId } = v.parse(wishSchema, call.body);
    if (!disclaimersOf(product).every(({ payload }) => disclaimers.includes(payload)))
      throw new Refusal('NOT_AGREED', 'The insurer wants you to agree to all of it.', { status: 400 });
    const hindrance = hindranceOf(call, product);
    if (hindrance) throw new Refusal(hindrance, 'The insurer can’t insure you.');
    const payer = oneOf(payersOf(call), payerId);
    const premium = inMoney(product.premium, market);
    customer.books.checkFunds(payer, premium);
    const cover: Cover = {
      productCode,
      productName,
      insurer,
      insuredPersons: [customer.name],
      sumAssured: sum(product.covers.map(([, , figure]) => inMoney(figure, market))),
      currency,
      premium,
      frequency: 'monthly',
      startsOn: today(),
      endsOn: addMonths(today(), 12),
    };
    return {
      controlFlowId: enrolments.review(call, { cover, payer }),
      productName,
      insurer,
      insuredPerson: customer.name,
      premium: decimalText(premium, currency) as Decimal,
      payerName: labelOf(payer),
      startDate: cover.startsOn,
      endDate: cover.endsOn,
    };
  }

  const confirm = (call: ServiceCall): TakenOut =>
    enrolments.confirm(call, ({ cover, payer }) => {
      const { customer } = call;
      if (isInsured(customer, productCode)) throw new Refusal('HAS_COVER', 'You have this cover already.');
      const { id: policyNumber } = takeOut(customer, cover, payer);
      writeTo(customer, customer.contact.email, 'INSURANCE_POLICY', { policyNumber });
      return { policyNumber };
    });

  return {
    [`${group}/content`]: (call) => describe(call, group),
    [`${group}/enrol`]: protect('authentication/InsuranceEnrolment', enrol),
    // Only whoever has passed the step-up has an enrolment to confirm.
    [`${group}/reviewAndConfirm`]: confirm,
  };
}

const papersOf = (group: EnrolmentGroup): NonNullable<Answers['documents']> => {
  const { productCode, covers, exclusions, picture } = products[group];
  return {
    [`${site}/${group}.pdf`]: () =>
      pdfOf(`${insuranceNames[productCode]}: terms`, [
        `${insurer} insures you for a year. The bank collects the premiums.`,
        ...covers.map(([title, note]) => `${title}: ${note}`),
        ...exclusions.map((one) => `Not covered: ${one}`),
      ]),
    [`${site}/${group}.svg`]: () =>
      new Response(
        `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="240" viewBox="0 0 64 24"><path fill="#d5e6f6" d="M0 0h64v24H0z"/>${picture}</svg>`,
        { headers: { 'content-type': 'image/svg+xml' } },
      ),
  };
};

/** Insurance of partners for which customers enrol in the app. */
export const enrolments: Answers = {
  ways: [
    {
      group: 'Insurance',
      label: 'Insurance bundle',
      key: 'LUMORA_INSURANCEBUNDLE',
      params: { campaignId: 'C-2026-15', waveId: '1' },
      shows: 'Insurance bundle',
      markets: ['HK'],
    },
    { group: 'Insurance', label: 'Lifestyle cover', key: 'LUMORA_LIFESTYLE', shows: 'Lifestyle cover' },
    { group: 'Insurance', label: 'Home insurance', key: 'LUMORA_HOMEINSURANCE', shows: 'Home insurance' },
  ],
  documents: {
    ...papersOf('insuranceBundle'),
    ...papersOf('lifestyleInsurance'),
    ...papersOf('homeInsurance'),
  },
  services: {
    ...servicesOf('insuranceBundle'),
    ...servicesOf('lifestyleInsurance'),
    ...servicesOf('homeInsurance'),
  },
};
