/*
 * Sells the insurance of partners in two steps, for three groups of products that share one set of
 * services. The content service describes a product with its price, its possible payers and
 * whatever stands in the way. Then enrol, behind a step-up, checks the hindrances again, builds
 * the cover and puts it aside; reviewAndConfirm takes out what was put aside and writes to the
 * customer. One table of products feeds the descriptions, the checks and the public papers. Its
 * amounts are in the first market's money, and pass through inMoney before they are shown or
 * charged.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths, showDay, today } from '#base/days';
import { type Answers, inGroup, type ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, rounded, sum } from '#stand-ins/bank/books/amounts';
import { cashAccounts, payerIn } from '#stand-ins/bank/books/cash-accounts';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { writeTo } from '#stand-ins/bank/books/customers';
import { isGrownUp } from '#stand-ins/bank/books/families';
import { identityNumberOf } from '#stand-ins/bank/books/my-info';
import { insurer } from '#stand-ins/bank/books/past';
import { type Cover, isInsured, takeOut } from '#stand-ins/bank/books/policies';
import type { Account } from '#stand-ins/bank/books/records';
import { payingCards } from '#stand-ins/bank/cards';
import { maskPhone } from '#stand-ins/bank/code-by-message';
import { type InsuranceId, insuranceNames } from '#stand-ins/bank/insurance-products';
import type { Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Each name is also the first part of its services' names, as in homeInsurance/enrol, so the types
 * of the answers follow from it.
 */
type Group = 'insuranceBundle' | 'lifestyleInsurance' | 'homeInsurance';
type Offer = Answer<`${Group}/content`>;
/**
 * Taken from the answer's type, so a product can't give a reason that the app's side doesn't
 * declare.
 */
type Hindrance = NonNullable<Offer['hindrance']>;

/**
 * What one product needs to be described, checked and sold. A new entry in the table gets its
 * papers and services without further code.
 */
interface Product {
  readonly productCode: InsuranceId;
  /** Each month, in the first market's money. */
  readonly premium: number;
  /**
   * The sums are in the first market's money too. They are shown one by one, and added up for the
   * policy.
   */
  readonly covers: readonly (readonly [title: string, note: string, sumAssured: number])[];
  readonly exclusions: readonly string[];
  readonly faqs: readonly (readonly [question: string, answer: string])[];
  readonly declarations: readonly string[];
  /** Beside those that all partners want. */
  readonly disclaimer: string;
  /**
   * Only the shapes: papersOf wraps them in an svg element with a viewBox of 64 by 24 and paints
   * the ground first, so they have to be drawn to that scale.
   */
  readonly picture: string;
  /**
   * A condition of this product alone. It is asked after age and existing cover, and before the
   * search for a payer; undefined means that nothing stands in the way.
   */
  readonly hindrance?: (call: ServiceCall) => Hindrance | undefined;
}

const site = '/public/insurance';

/** The first of a group is the one whose code no link has to name. */
const products: Readonly<Record<Group, readonly [Product, ...Product[]]>> = {
  insuranceBundle: [
    {
      productCode: 'BUNDLE',
      premium: 980,
      covers: [
        ['Life', 'Your family gets it if you die', 2_000_000],
        ['Accidents', 'If you are left with lasting harm', 1_000_000],
        ['Illness', 'As soon as a doctor has found a severe one', 500_000],
      ],
      exclusions: ['Illnesses of which you knew before', 'Accidents in races'],
      faqs: [
        ['Can I take only one of the three?', 'Not here: together they cost less than two of them alone.'],
        ['Do I need to see a doctor?', 'No. Your declaration is enough.'],
        ['How do I end it?', 'By a call or a letter, to the end of any month.'],
      ],
      declarations: [
        'You have had cancer, a stroke or a heart disease',
        'You are being treated for something now, or wait for the results of a test',
        'An insurer has refused you in the last five years',
      ],
      disclaimer: 'I have compared the bundle with what I am insured for already.',
      picture: `<circle cx="24" cy="11" r="2.4" fill="#f6c35b"/><circle cx="32" cy="9.5" r="2.8" fill="#f6c35b"/><circle cx="39" cy="13" r="1.8" fill="#f6c35b"/>
      <path fill="#0b5cad" d="M20 24q0-9 4-9t4 9z"/><path fill="#1a6f66" d="M27.5 24q0-11 4.5-11t4.5 11z"/><path fill="#c8553d" d="M36 24q0-8 3-8t3 8z"/>`,
      // The arrow is needed: hongKongId is a const further down, and naming it directly here would
      // fail while the module loads.
      hindrance: (call) => (hongKongId(call) ? undefined : 'NO_HKID'),
    },
  ],
  lifestyleInsurance: [
    {
      productCode: 'LIFESTYLE',
      premium: 450,
      covers: [
        ['Sports accidents', 'From the first day, also abroad', 600_000],
        ['What you take along', 'Bicycles, skis, cameras and instruments', 80_000],
        ['Damage to others', 'On the piste, on the road and in the gym', 2_000_000],
      ],
      exclusions: ['Races, and sports for which you are paid', 'What was left out of sight, unlocked'],
      faqs: [
        ['Which sports are insured?', 'All but flying, and diving below 40 metres.'],
        ['Is my phone insured?', 'Only while you do your sport with it.'],
      ],
      declarations: [
        'You are paid for a sport',
        'You have had three or more sports accidents in the last two years',
      ],
      disclaimer: 'I own what I insure, and can show what I have paid for it.',
      picture: `<circle cx="25" cy="18" r="4" fill="none" stroke="#10243a" stroke-width=".7"/><circle cx="39" cy="18" r="4" fill="none" stroke="#10243a" stroke-width=".7"/>
      <path fill="none" stroke="#0b5cad" stroke-width=".9" d="m25 18 4-7h8l2 7m-10-7 4 7 4-7m-12 7h8M28 9.5h2.5M37 11l-1-2.5h2.5"/><circle cx="50" cy="6" r="2.5" fill="#f6c35b"/>`,
    },
  ],
  homeInsurance: [
    {
      productCode: 'HOME_CONTENTS',
      premium: 620,
      covers: [
        ['Fire and water', 'Furniture, clothes and all that is yours', 1_500_000],
        ['Burglars', 'What they take, and what they break', 500_000],
        ['Another roof', "While you can't live in your home", 100_000],
      ],
      exclusions: ['The building itself', 'What wears out by and by'],
      faqs: [
        ['I rent my home. Can I insure it?', 'Yes: what is insured is what you have in it.'],
        ['And if I move?', 'Tell us your new address, and the cover moves along.'],
      ],
      declarations: [
        'Nobody lives in your home for more than 60 days a year',
        'You have had two or more burglaries or fires in the last three years',
      ],
      disclaimer: 'I live in this home, or own it.',
      picture: `<path fill="#c8553d" d="m20 13 12-9 12 9z"/><path fill="#fff" d="M23 13h18v11H23z"/><path fill="#0b5cad" d="M30 17h4v7h-4z"/>
      <path fill="#f6c35b" d="M25 15h3.5v3.5H25zm10.5 0H39v3.5h-3.5z"/><path fill="#1a6f66" d="M47 24q-3-9 2-11 5 2 2 11z"/>`,
      // What is insured is in the home, so without a residential address there is nothing to tie
      // the cover to. The device cover in the same group has no such condition.
      hindrance: ({ customer, market }) =>
        contactDetailsOf(customer, market).addresses.residential ? undefined : 'NO_ADDRESS',
    },
    {
      productCode: 'DEVICES',
      premium: 90,
      covers: [
        ['Broken', 'Screens, and what water has done', 12_000],
        ['Stolen', 'From your bag, or from your hand', 12_000],
      ],
      exclusions: ['Scratches, if it still works', 'What you have lost'],
      faqs: [['Which devices are insured?', 'Phones, tablets, computers and watches that are yours.']],
      declarations: ['One of your devices is broken already'],
      disclaimer: 'I own the devices, and can show what I have paid for them.',
      picture: `<rect x="24" y="4" width="9" height="17" rx="1.5" fill="#10243a"/><rect x="25" y="6" width="7" height="12" fill="#fff"/>
      <rect x="36" y="8" width="14" height="10" rx="1" fill="#0b5cad"/><path fill="#10243a" d="M34 19h18v1.5H34z"/>`,
    },
  ],
};

/**
 * Both content and enrol find their product here, so a link without a code describes and sells the
 * same one.
 */
function productIn(group: Group, { body }: ServiceCall): Product {
  const { productCode: code } = body;
  const [first] = products[group];
  // Only a missing code falls back to the first product. Under homeInsurance, DEVICES finds the
  // second one, while LIFESTYLE belongs to another group and is refused.
  const found = code === undefined ? first : products[group].find(({ productCode }) => productCode === code);
  if (!found) throw new Refusal('NOT_ON_SALE', 'We no longer sell this.');
  return found;
}

/**
 * The payloads count from 1 in the order of the list, so each product has 1, 2 and 3. The app
 * sends these numbers back and enrol compares them, so moving a text changes what a number agrees
 * to.
 */
const disclaimersOf = ({ disclaimer }: Product) =>
  [
    `${insurer} insures me. Quenlo only arranges it, and gets a share of the premium.`,
    'The insurer may use what I have told the bank, to insure me.',
    disclaimer,
  ].map((text, place) => ({ payload: place + 1, text }));

/**
 * Serves premiums and insured sums alike, so what content shows and what enrol charges come out
 * the same. At a price level of 0.5, a premium of 980 becomes 490.
 */
const inMoney = (figure: number, { priceLevel, currency }: Market): Big =>
  rounded(new Big(figure).times(priceLevel), currency);

/**
 * Cards in another currency than the market's are left out, because the premium is in the market's
 * own. The two lists stay apart for the answer of content.
 */
const payersOf = (call: ServiceCall) => ({
  cards: payingCards(call).filter(({ currency }) => currency === call.market.currency),
  bankAccounts: cashAccounts(call),
});

/**
 * The same payers in one list, cards first, for checks that don't care which kind they are.
 */
const allPayersOf = (call: ServiceCall): readonly Account[] => Object.values(payersOf(call)).flat();

/** Nothing for who has signed up with another document. */
const hongKongId = ({ customer }: ServiceCall): string | undefined => {
  const number = identityNumberOf(customer);
  return number.startsWith('S') ? number : undefined;
};

/**
 * The first reason found is the one given, so the order counts: a child who has the cover already
 * hears TOO_YOUNG. Content returns the reason for the page to explain, while enrol refuses with
 * it.
 */
function hindranceOf(call: ServiceCall, { productCode, hindrance }: Product): Hindrance | undefined {
  if (!isGrownUp(call.customer)) return 'TOO_YOUNG';
  if (isInsured(call.customer, productCode)) return 'HAS_COVER';
  // Undefined from the product's own check, or no such check at all, leads on to the question
  // whether there is anything to pay with.
  return hindrance?.(call) ?? (allPayersOf(call).length > 0 ? undefined : 'NO_PAYER');
}

/**
 * Reads only, and doesn't refuse because of a hindrance: the page is to show the cover and say why
 * it can't be had. Only an unknown product code ends in a refusal here.
 */
function describe(call: ServiceCall, group: Group): Offer {
  const { customer, market } = call;
  const product = productIn(group, call);
  const { productCode } = product;
  const text = (amount: Big) => decimalText(amount, market.currency);
  const hindrance = hindranceOf(call, product);
  // The same picture goes out under a different key for each group, and within homeInsurance for
  // each product. Its address is one that papersOf serves.
  const picture = { Drawer_Image: `${site}/${productCode}.svg` };
  const { cards, bankAccounts } = payersOf(call);
  // Shows what is available on the account, but nothing is checked against the premium until
  // enrol.
  const payer = (account: Account) => ({
    accountId: account.id,
    availableAmount: text(customer.books.available(account)),
  });
  // Eligibility is told in two ways: the bundle sends the identity number, which is undefined if
  // it doesn't count, and the other groups a flag that is true only without a hindrance. The
  // reason itself goes out for each group.
  return {
    productCode,
    productDetails: { productName: insuranceNames[productCode] },
    ...(group === 'insuranceBundle'
      ? { HONGKONGID: hongKongId(call), HKBundle_Landing: picture }
      : { isEligibilitySuccess: !hindrance }),
    ...(group === 'lifestyleInsurance' && { zurichLifestyle: picture }),
    ...(group === 'homeInsurance' &&
      (productCode === 'HOME_CONTENTS' ? { HomeProduct: picture } : { PurchaseProduct: picture })),
    hindrance,
    currencyCode: market.currency,
    premiumAmount: text(inMoney(product.premium, market)),
    covers: product.covers.map(([title, note, figure]) => ({
      title,
      note,
      sumAssuredAmount: text(inMoney(figure, market)),
    })),
    exclusions: product.exclusions,
    learn_More: { faqs: product.faqs.map(([question, payload]) => ({ question, payload })) },
    terms: `${site}/${productCode}.pdf`,
    declarations: product.declarations,
    disclaimers: disclaimersOf(product),
    cards: cards.map(payer),
    bankAccounts: bankAccounts.map(payer),
    email: customer.contact.email,
    phone: maskPhone(customer.contact.phone),
  };
}

/**
 * What is kept between enrol and reviewAndConfirm. The cover is complete by then, with price and
 * dates, so confirming works nothing out again.
 */
interface Order {
  readonly cover: Cover;
  readonly payer: Account;
}

/**
 * A body of another shape fails in parse, before anything is checked or stored. The productCode
 * isn't listed because productIn reads it from the body itself.
 */
const wishSchema = v.object({
  accountId: v.string(),
  disclaimers: v.array(v.number()),
  hasDeclared: v.optional(v.literal(true)),
});

/**
 * Called once for each group when the module loads, so each group has orders of its own for as
 * long as the program runs.
 */
function servicesOf(group: Group) {
  const enrolments = orders<Order>();

  // Goes from what the customer wants to whether he may have it and can pay for it, and stores the
  // order last. A refusal on the way therefore leaves no order behind.
  function enrol(call: ServiceCall): Answer<`${Group}/enrol`> {
    const { customer, market } = call;
    const { currency } = market;
    const product = productIn(group, call);
    const { productCode } = product;
    const { disclaimers, accountId } = v.parse(wishSchema, call.body);
    // Each disclaimer has to be among the numbers sent, in whatever order: 3, 1, 2 will do, but 1
    // and 3 alone are refused. The texts come from the table and not from the request.
    if (!disclaimersOf(product).every(({ payload }) => disclaimers.includes(payload)))
      throw new Refusal('NOT_AGREED', 'The insurer wants you to agree to all of it.', { status: 400 });
    // Asked again although content has told it, since the app may call enrol without it, and
    // things may have changed since.
    const hindrance = hindranceOf(call, product);
    if (hindrance)
      throw new Refusal(
        hindrance,
        "The insurer can't insure you at present. The page of this cover says why.",
      );
    // The account is looked up among the payers that content lists, so a card in another currency
    // can't be chosen by its id.
    const payer = payerIn(allPayersOf(call), accountId);
    const premium = inMoney(product.premium, market);
    // The result isn't used: the check can only stop the enrolment by throwing, so it has to come
    // before the review.
    customer.books.checkFunds(payer, premium);
    // Each insured sum is converted and rounded before they are added. At a price level of 1, the
    // bundle is insured for 2,000,000 + 1,000,000 + 500,000 = 3,500,000. The cover runs for twelve
    // months from today, the day of the enrolment.
    const cover: Cover = {
      productCode,
      productName: insuranceNames[productCode],
      insurer,
      insuredPersons: [customer.name],
      sumAssured: sum(product.covers.map(([, , figure]) => inMoney(figure, market))),
      currency,
      premium,
      frequency: 'monthly',
      startsOn: today(),
      endsOn: addMonths(today(), 12),
    };
    // The review stores the order and gives the id by which it is confirmed. No policy exists yet,
    // and no letter has gone out.
    return {
      controlFlowId: enrolments.review(call, { cover, payer }),
      insurerName: insurer,
      insuredPersonDetails: { insuredName: customer.name },
      premiumAmount: decimalText(premium, currency),
      startDate: cover.startsOn,
      insurancePolicyMaturityDate: showDay(cover.endsOn),
    };
  }

  // The work is done in the callback, which gets the order as enrol left it. Neither the product
  // nor the payer is read from the body again.
  const confirm = (call: ServiceCall): Answer<`${Group}/reviewAndConfirm`> =>
    enrolments.confirm(call, ({ cover, payer }) => {
      const { customer } = call;
      // Two enrolments for the same cover can both be reviewed before either is confirmed. Without
      // this second look, the later one would insure the customer twice.
      if (isInsured(customer, cover.productCode))
        throw new Refusal('HAS_COVER', 'You have this cover already. You will find it among your policies.');
      // Comes before the letter, which quotes the policy number that takeOut gives.
      const { id: policyNumber } = takeOut(customer, cover, payer);
      writeTo(customer, customer.contact.email, 'INSURANCE_POLICY', { policyNumber });
      return { policyNumber };
    });

  return inGroup(group, {
    // Only content needs the group passed on; the other two have it from servicesOf.
    content: (call) => describe(call, group),
    enrol: protect('authentication/InsuranceEnrolment', enrol),
    // Only whoever has passed the step-up has an enrolment to confirm.
    reviewAndConfirm: confirm,
  });
}

/**
 * Gives two pairs of address and handler for each product, its terms and its picture, which become
 * entries of documents below. The addresses are built as in describe, so both have to change
 * together. The handlers are arrows, so a PDF is made only when somebody asks for it, and as const
 * keeps the pairs from turning into loose arrays.
 */
const papersOf = ({ productCode, covers, exclusions, picture }: Product) =>
  [
    [
      `${site}/${productCode}.pdf`,
      () =>
        pdfOf(`${insuranceNames[productCode]}: terms`, [
          `${insurer} insures you for a year. The bank collects the premiums.`,
          ...covers.map(([title, note]) => `${title}: ${note}`),
          ...exclusions.map((one) => `Not covered: ${one}`),
        ]),
    ],
    [
      `${site}/${productCode}.svg`,
      () =>
        new Response(
          `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="240" viewBox="0 0 64 24"><path fill="#d5e6f6" d="M0 0h64v24H0z"/>${picture}</svg>`,
          { headers: { 'content-type': 'image/svg+xml' } },
        ),
    ],
  ] as const;

/** Insurance of partners for which customers enrol in the app. */
export const enrolments: Answers = {
  ways: [
    {
      group: 'Insurance',
      label: 'Insurance bundle',
      key: 'LUMORA_INSURANCEBUNDLE',
      params: { page: 'BUNDLE', campaignId: 'C-2026-15', waveId: '1' },
      shows: 'Insurance bundle',
      markets: ['HK'],
    },
    { group: 'Insurance', label: 'Lifestyle cover', key: 'LUMORA_LIFESTYLE', shows: 'Lifestyle cover' },
    { group: 'Insurance', label: 'Home insurance', key: 'LUMORA_HOMEINSURANCE', shows: 'Home insurance' },
    {
      group: 'Insurance',
      label: 'Device cover',
      key: 'LUMORA_HOMEINSURANCE',
      params: { productCode: 'DEVICES' },
      shows: 'Device cover',
    },
  ],
  rules: {
    texts: {
      postlogin: {
        insuranceEnrolment: {
          Txt_FirstPremium:
            'We take the first premium at once, and each one after it on the day it is due. You can cancel the cover within 21 days.',
        },
      },
    },
  },
  documents: Object.fromEntries(Object.values(products).flat().flatMap(papersOf)),
  services: {
    ...servicesOf('insuranceBundle'),
    ...servicesOf('lifestyleInsurance'),
    ...servicesOf('homeInsurance'),
  },
};
