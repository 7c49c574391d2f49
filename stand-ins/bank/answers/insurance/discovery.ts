/*
 * Puts together the insurance landing page for one customer, and serves the public pages to which
 * it links. Offers, products and articles are constants; content picks from them at each call, by
 * the customer's policies, declined campaigns, needs and open campaigns. The offer lists pass
 * through offersTo, which drops and reorders, and the quick glance offers get their market's
 * prices before that. Keys hold the constants together: payload leads to the needs served,
 * contentId to products, shared pages or campaigns, and addresses to the documents at the end, so
 * a change to one needs its counterpart.
 */
import Big from 'big.js';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, rounded } from '#stand-ins/bank/books/amounts';
import { hasDeclined, openCampaigns } from '#stand-ins/bank/books/campaigns';
import type { Customer } from '#stand-ins/bank/books/customers';
import { type InsuranceNeed, needsOf } from '#stand-ins/bank/books/insurance-needs';
import { insurer } from '#stand-ins/bank/books/past';
import { isInsured } from '#stand-ins/bank/books/policies';
import { publicPage } from '#stand-ins/bank/http';
import { type InsuranceId, insuranceNames } from '#stand-ins/bank/insurance-products';
import type { Market } from '#stand-ins/bank/markets';
import { partnerPage } from '#stand-ins/bank/partner-page';
import { pdfOf } from '#stand-ins/bank/pdf';
import { promisedCallOf } from '#stand-ins/bank/promised-calls';

type Content = Answer<'insuranceDiscovery/getDiscoveryContent'>;
/**
 * The lists may be absent in the answer's type, so undefined is taken away before the type of one
 * entry is read.
 */
type EntryOf<Name extends 'justForYou' | 'quickGlanceOffers' | 'products'> = NonNullable<
  Content[Name]
>[number];
/**
 * Adds to an entry of the answer what offersTo goes by. The payload is required because it is the
 * key into served; two offers with the same payload would count as serving the same needs.
 */
type Offer = EntryOf<'justForYou'> & {
  readonly payload: string;
  /** What he takes out by it. Nobody needs a cover twice. */
  readonly cover?: InsuranceId;
  /** Who has declined it there is not offered it here. */
  readonly campaignId?: string;
};

/**
 * Both the addresses in the answer and the keys of the documents are built on this, so they move
 * together.
 */
const site = '/public/insurance';

const umbrella = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="240" viewBox="0 0 64 24">
  <path fill="#d5e6f6" d="M0 0h64v24H0z"/><path stroke="#9dc0e0" stroke-width=".3" d="m6 2-2 5m12-6-2 5m40-5-2 5m10 2-2 5M8 12l-2 5"/>
  <path fill="#0b5cad" d="M18 14a14 11 0 0 1 28 0q-3.5-2-7 0-3.5-2-7 0-3.5-2-7 0-3.5-2-7 0z"/>
  <path stroke="#10243a" stroke-width=".6" d="M32 13v11"/><circle cx="27" cy="18" r="1.6" fill="#f6c35b"/><circle cx="37" cy="19" r="1.3" fill="#f6c35b"/>
  <path fill="#1a6f66" d="M24.5 24q0-4 2.5-4t2.5 4zm10.5 0q0-3.5 2-3.5t2 3.5z"/></svg>`;

/**
 * The offers for this product and its page for friends take their contentId, title or text from
 * here, so a change of wording shows in several lists at once. The quick glance offer is the
 * exception with its text: it has a shorter one of its own.
 */
const builder = {
  contentId: 'VANT',
  kind: 'Family',
  name: 'AIA Protection Builder',
  offerTitle: insuranceNames.VANT,
  offerText: "Looks after your family if you die early, and pays your savings out if you don't.",
  buttonText: 'Speak with us',
  sections: [
    {
      name: 'Product and benefits Eligibility',
      title: 'Who can have it, and what it pays',
      lines: [
        'You are between 18 and 60, and live in this country.',
        'If you die before the end of the term, your family gets the sum insured.',
        "If you don't, you get all that you have saved, with its returns.",
      ],
    },
    {
      name: 'Exclusions',
      title: "What it doesn't cover",
      lines: [
        'Illnesses of which you knew before you were insured.',
        'Accidents in races, and in any sport for which you are paid.',
      ],
    },
    {
      name: 'Product Provisions',
      title: 'Terms in short',
      lines: [
        'It runs for 10, 15 or 20 years.',
        'You can give it back within 21 days, and get all your money back.',
        'Whoever ends it in the first three years gets less than he has paid.',
      ],
    },
    {
      name: 'Payments',
      title: 'How you pay',
      lines: ['Monthly or yearly, from an account of yours.', 'You can rest payments for up to six months.'],
    },
    {
      name: 'Promotions',
      title: 'Promotions',
      lines: ['The first month is free until the end of this year.'],
    },
    {
      name: 'Important Information',
      title: 'Important information',
      lines: [
        `${insurer} insures you. Quenlo only arranges it, and answers for none of it.`,
        'Returns are not guaranteed.',
      ],
    },
  ],
  questions: [
    {
      question: 'Do I need to see a doctor?',
      answer: 'Not for a usual sum. Above that, the insurer pays for the visit.',
    },
    {
      question: 'Can I take my savings out earlier?',
      answer: 'Yes, from the fourth year on, once a year.',
    },
  ],
};

/**
 * The intro offer takes contentId and title from here but brings its own text, while the page for
 * friends shows the offerText below.
 */
const health = {
  contentId: 'NONSTP_HEALTH',
  kind: 'Health',
  name: 'Health Protection',
  offerTitle: insuranceNames.NONSTP_HEALTH,
  offerText: 'Pays for care at home, or in a house, when your parents need it.',
  buttonText: 'Speak with us',
  sections: [
    {
      name: 'Benefits',
      title: 'What it pays',
      lines: ['A nurse at home for up to 90 days a year.', 'A place in a house of your choice.'],
    },
    {
      name: 'Benefit exclusion',
      title: "What it doesn't cover",
      lines: ['Care that had begun before the insurance.', 'Care abroad.'],
    },
  ],
  questions: [
    { question: 'Up to what age can my parents be insured?', answer: 'Until they are 75.' },
    { question: 'Who is insured?', answer: 'One parent, or both for a lower premium.' },
  ],
};

/**
 * The check by satisfies finds a wrong field in either product without widening the type of the
 * list.
 */
const products = [builder, health] satisfies readonly EntryOf<'products'>[];

/** What customers can send to a friend: its address, and what he reads there. */
const shared = {
  VANT: ['protection-builder', builder.offerTitle, builder.offerText],
  NONSTP_HEALTH: ['care-for-parents', health.offerTitle, health.offerText],
  LIFESTYLE: ['lifestyle', insuranceNames.LIFESTYLE, 'Sports, hobbies and what you take along.'],
  HOME_CONTENTS: ['home', insuranceNames.HOME_CONTENTS, 'Fire, water and burglars.'],
} as const satisfies Readonly<Record<string, readonly [page: string, title: string, text: string]>>;

/**
 * Stands apart from justForYou because it hangs on a campaign: content puts it in only while a
 * recommended offer has the same contentId. It names neither cover nor campaignId, so the filters
 * of offersTo let it through.
 */
const creditProtection: Offer = {
  payload: 'JFY-CREDIT',
  contentId: 'Creditshield',
  offerTitle: 'Credit protection',
  offerText: "Pays what you owe on your cards when you can't.",
  imgSrc: 'c-shield',
  Navigate_To: 'CREDITSHIELD',
};

/**
 * This order decides between offers that are needed equally. The bundle can drop out for two
 * reasons, because the customer has that cover or because he has declined its campaign. The
 * builder names neither, so it stays for everybody.
 */
const justForYou: readonly Offer[] = [
  {
    payload: 'JFY-HEALTH',
    cover: 'HEALTHPLAN',
    offerTitle: 'Stay well, whatever comes',
    offerText: 'Hospital stays and operations, paid from the first day.',
    imgSrc: 'c-health',
    Navigate_To: 'LUMORA_HEALTHPLAN',
  },
  {
    payload: 'JFY-BUNDLE',
    cover: 'BUNDLE',
    campaignId: 'C-2026-15',
    offerTitle: 'Three covers, one premium',
    offerText: 'Life, accidents and illness together cost less.',
    imgSrc: 'c-people',
    Navigate_To: 'LUMORA_INSURANCEBUNDLE',
  },
  {
    payload: 'JFY-BUILDER',
    contentId: builder.contentId,
    offerTitle: builder.offerTitle,
    offerText: builder.offerText,
    imgSrc: 'c-savings',
    Navigate_To: 'PRODUCT',
  },
];

/**
 * The offer for parents has no entry in served, so it counts as not needed, and others can only
 * move ahead of it. The one for travel names no cover, so no policy takes it off the list.
 */
const introOffers: readonly Offer[] = [
  {
    payload: 'INTRO-TRAVEL',
    offerTitle: 'Your next trip',
    offerText: 'Insured in three minutes, for a few days or a year',
    imgSrc: 'c-travel',
    Navigate_To: 'TRAVELCOVER',
  },
  {
    payload: 'INTRO-HOME',
    cover: 'HOME_CONTENTS',
    contentId: 'HOME_CONTENTS',
    offerTitle: 'Your home',
    offerText: 'Fire, water and burglars',
    imgSrc: 'c-home',
    Navigate_To: 'LUMORA_HOMEINSURANCE',
  },
  {
    payload: 'INTRO-PARENTS',
    contentId: health.contentId,
    offerTitle: health.offerTitle,
    offerText: 'Care at home, or in a house',
    imgSrc: 'c-heart',
    Navigate_To: 'PRODUCT',
  },
];

/** With the least that each costs in a month, in the first market. */
const quickGlance: readonly (readonly [premium: number, offer: Offer & EntryOf<'quickGlanceOffers'>])[] = [
  [
    690,
    {
      payload: 'QG-INCOME',
      cover: 'INCOMEGUARD',
      offerType: 'STP',
      offerTitle: 'Income guard',
      offerText: "An income when you can't work",
      imgSrc: 'c-work',
      buttonText: 'Get started',
      Navigate_To: 'LUMORA_INCOMEGUARD',
    },
  ],
  [
    450,
    {
      payload: 'QG-LIFESTYLE',
      cover: 'LIFESTYLE',
      contentId: 'LIFESTYLE',
      offerType: 'STP',
      offerTitle: 'Lifestyle cover',
      offerText: 'Sports, hobbies and what you take along',
      imgSrc: 'c-celebration',
      buttonText: 'Get started',
      Navigate_To: 'LUMORA_LIFESTYLE',
    },
  ],
  [
    1200,
    {
      payload: 'QG-BUILDER',
      offerType: 'NONSTP',
      contentId: builder.contentId,
      offerTitle: builder.offerTitle,
      offerText: 'Life cover with savings',
      imgSrc: 'c-savings',
      buttonText: 'Call me',
      Navigate_To: 'CALLBACK',
    },
  ],
];

/**
 * Each address has its entry among the documents below, and the action goes with what is served
 * there: a plain page, a PDF or the partner's page. Whoever changes one has to look at the other.
 */
const insights: Content['insightOffers'] = [
  {
    payload: 'IN-HOWMUCH',
    title: 'How much cover is enough?',
    text: 'Three questions that tell you',
    NAVIGATE_ACTION: 'ZORVWEBVIEW',
    address: `${site}/how-much`,
  },
  {
    payload: 'IN-CLAIM',
    title: 'When something has happened',
    text: 'How to get your money, step by step',
    NAVIGATE_ACTION: 'PDF',
    address: `${site}/claims.pdf`,
  },
  {
    payload: 'IN-PARTNER',
    title: 'Sleep well, live longer',
    text: `An article by ${insurer}`,
    NAVIGATE_ACTION: 'PARTNER',
    address: `${site}/partner`,
  },
];

/** Those of the customer's needs that an offer serves, by its payload. */
const served: Readonly<Record<string, readonly InsuranceNeed[]>> = {
  'JFY-CREDIT': ['INCOME'],
  'JFY-HEALTH': ['ILLNESS', 'HOSPITAL'],
  'JFY-BUNDLE': ['LIFE', 'ACCIDENT'],
  'JFY-BUILDER': ['LIFE', 'RETIREMENT', 'EDUCATION'],
  'INTRO-TRAVEL': ['TRAVEL'],
  'INTRO-HOME': ['HOME'],
  'QG-INCOME': ['INCOME'],
  'QG-LIFESTYLE': ['ACCIDENT'],
  'QG-BUILDER': ['LIFE', 'RETIREMENT', 'EDUCATION'],
};

/** What he needs comes first, and else all stays in its order. */
function offersTo<One extends Offer>(customer: Customer, offers: readonly One[]): readonly One[] {
  // Suppose HOME is the only need and the customer has no home cover: home scores 1 and goes
  // first, while travel and parents tie at 0 and keep their order. The filters also matter for the
  // sort, which works in place: they make a new array, and without them it would reorder the
  // constants for every later customer.
  const needs = needsOf(customer);
  // A payload that served doesn't know gives undefined, which counts as not needed.
  const isNeeded = ({ payload }: Offer) => served[payload]?.some((need) => needs.includes(need)) ?? false;
  return offers
    .filter(({ cover }) => !cover || !isInsured(customer, cover))
    .filter(({ campaignId }) => !campaignId || !hasDeclined(customer, campaignId))
    .sort((one, other) => Number(isNeeded(other)) - Number(isNeeded(one)));
}

/**
 * Big keeps the product exact until it is rounded for the currency. At a price level of 0.5, the
 * figure 690 becomes 345.
 */
const priceIn = ({ currency, priceLevel }: Market, figure: number) => ({
  premiumAmount: decimalText(rounded(new Big(figure).times(priceLevel), currency), currency),
  currencyCode: currency,
});

/**
 * The answer is built afresh at each call, so nothing has to be thrown away when a customer takes
 * out a cover or declines a campaign.
 */
function content(call: Pick<ServiceCall, 'customer' | 'market'>): Content {
  const { customer, market } = call;
  // Read once and used twice: as a list of its own in the answer, and to decide on credit
  // protection.
  const recommendedOffers = openCampaigns(call, 'CROSS_SELL_RETAIL');
  const isOffered = recommendedOffers.some(({ contentId }) => contentId === creditProtection.contentId);
  // Prices are merged in before offersTo, which hands back the same entries it was given, so
  // premiumAmount and currencyCode survive the filtering. The links for sharing use only the first
  // item of each entry in shared: LIFESTYLE leads to /public/insurance/lifestyle.
  return {
    cvp_drawer: { Drawer_Image: `${site}/umbrella.svg` },
    justForYou: offersTo(customer, [...(isOffered ? [creditProtection] : []), ...justForYou]),
    introOffersData: offersTo(customer, introOffers),
    quickGlanceOffers: offersTo(
      customer,
      quickGlance.map(([figure, offer]) => ({ ...offer, ...priceIn(market, figure) })),
    ),
    insightOffers: insights,
    Offers: {
      STPOffers: [
        {
          offerData: Object.entries(shared).map(([contentId, [page]]) => ({
            contentId,
            shareWithFrieldLink: `${site}/${page}`,
          })),
        },
      ],
    },
    products,
    recommendedOffers,
    landing: {
      Discovery_Video_Content: {
        introArray: [{ placeHolderImageSrc: { ifImage: false } }],
        R47VideoLink: `${site}/video`,
      },
    },
    promisedCall: promisedCallOf(customer),
  };
}

/** All that can be insured, and whom to ask about it. */
export const insuranceDiscovery: Answers = {
  ways: [
    { group: 'Insurance', label: 'Insurance', key: 'LUMORA_INSURANCE', shows: 'Insurance' },
    {
      group: 'Insurance',
      label: 'Offer of insurance',
      key: 'LUMORA_INSURANCE',
      params: { campaignId: 'C-2026-17', waveId: '1' },
      shows: 'Insurance',
    },
  ],
  services: {
    'insuranceDiscovery/getDiscoveryContent': content,
  },
  documents: {
    // These keys have to equal the addresses that content and insights give out. The pages from
    // shared are spread in last, so one that was named video or partner there would take the place
    // of the entry here.
    [`${site}/umbrella.svg`]: () => new Response(umbrella, { headers: { 'content-type': 'image/svg+xml' } }),
    [`${site}/how-much`]: publicPage(
      'How much cover is enough?',
      'Who lives on your income? For how long? And what do you owe?',
    ),
    // The arrow makes the PDF anew at each request, whereas publicPage is called once, when the
    // module loads, and its result is what gets registered.
    [`${site}/claims.pdf`]: () =>
      pdfOf('When something has happened', [
        '1. Tell us within seven days, by phone or at a branch.',
        '2. Keep all bills and reports.',
        '3. The insurer answers within ten working days.',
      ]),
    [`${site}/partner`]: () => partnerPage(insurer, 'Seven hours a night, and no screen before them.'),
    [`${site}/video`]: publicPage('Insured in a few minutes', 'Here a video shows how it works.'),
    ...Object.fromEntries(
      Object.values(shared).map(([page, title, text]) => [`${site}/${page}`, publicPage(title, text)]),
    ),
  },
};
