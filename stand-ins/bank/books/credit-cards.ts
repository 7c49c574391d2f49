/** The credit cards that customers can apply for: who is offered which, and what each gives. */
import type { Call } from '../answer';
import { isInUse } from './books';
import { isGrownUp } from './families';
import { isForeigner } from './my-info';
import { giftOf } from './welcome-gifts';

/**
 * One record feeds the texts of the content, the list of offers and the pictures. An entry added
 * to the products below therefore shows up in each of them without further work.
 */
interface CardProduct {
  /**
   * Must be unique. The texts are keyed by it, so of two products with one code the later would
   * replace the earlier, and in small letters it names the picture.
   */
  readonly code: string;
  /**
   * Ties the product to a card that the customer holds, and to its welcome gift. If it differed
   * from the name of the card account, the card would be offered again to someone who has it, and
   * codeOf would make up a code: 'Travel Card' would give TRAVEL_CARD instead of TRAVEL.
   */
  readonly name: string;
  /** Customers of these segments alone are offered it. */
  readonly segments?: readonly string[];
  readonly summary: string;
  /**
   * The order is kept in the texts, where a welcome gift comes after these.
   */
  readonly benefits: readonly (readonly [title: string, note: string])[];
  /**
   * Becomes the single entry of the list of things in the texts.
   */
  readonly thing: string;
  /** Of its picture. */
  readonly colours: readonly [string, string];
  readonly earns?: 'MILES';
}

/** The segment of its clients. */
const digitalWealth = 'ZORV_KRQ';

/**
 * Shared by the Voyager, Travel and Platinum cards, so a change of wording reaches all three.
 */
const noFee = 'The card costs nothing in its first year. After that you pay the fee only if you keep it.';

/**
 * Texts and offers keep this order. A segment such as GOLD matches the five cards that name no
 * segments, VELGRAVE matches those and the Reserve Card, and digital wealth matches the Horizon
 * Card alone.
 */
const products: readonly CardProduct[] = [
  {
    code: 'RESERVE',
    name: 'Reserve Card',
    segments: ['VELGRAVE', 'PELLANDER'],
    summary: 'Lounges, and someone to call at any hour',
    benefits: [
      ['Airport lounges', 'For you and a guest, as often as you like'],
      ['Three points for each purchase', 'And they never lapse'],
    ],
    thing: 'The yearly fee is part of your relationship with us.',
    colours: ['#292524', '#0c0a09'],
  },
  {
    code: 'HORIZON',
    name: 'Horizon Card',
    segments: [digitalWealth],
    summary: 'It goes with your investments',
    benefits: [
      ['Points for each purchase', 'For flights, hotels and shops'],
      ['No fee abroad', 'In shops, in restaurants and online'],
    ],
    thing: 'The card has no yearly fee.',
    colours: ['#065f46', '#022c22'],
  },
  {
    code: 'VOYAGER',
    name: 'Voyager Card',
    summary: 'Miles for all that you buy',
    benefits: [
      ['Miles for each purchase', 'Twice as many in other countries'],
      ['Insured on your way', 'Journeys that you pay for with the card'],
    ],
    thing: noFee,
    colours: ['#0b5cad', '#10243a'],
    earns: 'MILES',
  },
  {
    code: 'TRAVEL',
    name: 'Travel Card',
    summary: 'No fee for paying in other currencies',
    benefits: [
      ['No fee abroad', 'In shops, in restaurants and online'],
      ['Points for each purchase', 'For flights, hotels and shops'],
    ],
    thing: noFee,
    colours: ['#0f766e', '#0b2f3a'],
  },
  {
    code: 'PLATINUM',
    name: 'Platinum Card',
    summary: 'Points for each purchase',
    benefits: [
      ['Points for each purchase', 'Pay with them, or turn them into cash'],
      ['Tables and tickets', 'Our concierge books them for you'],
    ],
    thing: noFee,
    colours: ['#64748b', '#1e293b'],
  },
  {
    code: 'CASHBACK',
    name: 'Cashback Card',
    summary: 'Money back on what you buy each week',
    benefits: [
      ['Money back', 'For groceries, fuel and tickets'],
      ['No yearly fee', 'However much you use it'],
    ],
    thing: 'You get money back for purchases, and none for cash or transfers.',
    colours: ['#9a3412', '#431407'],
  },
  {
    code: 'COMPANION',
    name: 'Companion Card',
    summary: 'Small payments without a PIN',
    benefits: [
      ['Tap and go', 'On buses and trains, and in shops'],
      ['No yearly fee', 'However much you use it'],
    ],
    thing: 'Tickets are collected once a day, and appear as one purchase in your list.',
    colours: ['#6d28d9', '#2e1065'],
  },
];

/** Digital wealth clients have cards of their own, and no others. */
const isFor = (segment: string, { segments: own }: Pick<CardProduct, 'segments'>): boolean =>
  own ? own.includes(segment) : segment !== digitalWealth;

/** As the market's content describes them. */
export const cardTexts = (segment: string) =>
  Object.fromEntries(
    products.filter((product) => isFor(segment, product)).map((product) => [product.code, textsOf(product)]),
  );

/**
 * Finds the gift by the card's name. Without a gift, both the extra benefit and the gift code are
 * left out, rather than sent empty.
 */
function textsOf(product: CardProduct) {
  const { code: productCode, name: title, summary: desc, benefits, thing } = product;
  const gift = giftOf(title);
  const welcome = gift && {
    title: `Welcome gift: ${gift.gift}`,
    note: `Once you have spent enough in ${gift.days} days`,
  };
  return {
    title,
    desc,
    imageSrc: pictureOf(product),
    benefits: [
      ...benefits.map(([benefit, note]) => ({ title: benefit, note })),
      ...(welcome ? [welcome] : []),
    ],
    applyProcess: ["Tell us what we don't know of you yet", 'We send the card to your address within a week'],
    list: ['Payslip or tax notice', 'Bill with your address'],
    things: [thing],
    productDetails: { productCode, ...(gift && { giftCode: gift.code }) },
  };
}

/** Of a card that the customer has, by its name. */
export const codeOf = (cardName: string): string =>
  products.find(({ name }) => name === cardName)?.code ?? cardName.toUpperCase().replaceAll(' ', '_');

/** Those that he has not got yet. */
export function cardsOffered({ customer: { books, segment }, market }: Call): readonly CardProduct[] {
  // Names are compared, since an account doesn't carry the product's code here. Debit cards are
  // kept apart in the books and don't count.
  const held = new Set(books.accounts('card').map(({ name }) => name));
  // Where the content doesn't tell segments apart, it offers everybody the usual cards.
  const segments = market.lineage.includes('SG') ? [segment] : [segment, ''];
  // One matching segment is enough, so a further entry in the list can add cards but never take
  // one away. A card that he holds drops out whichever segment matched.
  return products.filter((product) => segments.some((one) => isFor(one, product)) && !held.has(product.name));
}

/** Of full age, at home here, and with an account or a card that he uses. */
export function canHaveCard({ customer }: Pick<Call, 'customer'>): boolean {
  // A single account or card in use will do. With none at all the answer is false.
  const inUse = customer.books.accounts('current', 'savings', 'card').some(isInUse);
  // Age alone does not decide: whoever still has a childhood entry is refused, even when he is
  // grown up by now.
  return inUse && !customer.childhood && isGrownUp(customer) && !isForeigner(customer);
}

/**
 * The keys come from the same function as imageSrc in the texts, so the two can't drift apart.
 * Cards of every segment are here. Each call makes a new Response, because a body can be read only
 * once. The drawing has to wait for that call as well: draw is a constant defined further down,
 * and using it while this table is being built would throw.
 */
export const cardPictures: Readonly<Record<string, () => Response>> = Object.fromEntries(
  products.map((product) => [
    pictureOf(product),
    () => new Response(draw(product), { headers: { 'content-type': 'image/svg+xml' } }),
  ]),
);

/**
 * A function declaration, so that the table above can call it while the module is still loading.
 * RESERVE gives /public/cards/reserve.svg.
 */
function pictureOf({ code }: CardProduct): string {
  return `/public/cards/${code.toLowerCase()}.svg`;
}

/**
 * The first colour is at the top left and the second at the bottom right. Both go into the markup
 * as they stand, so they must be colours that SVG understands.
 */
const draw = ({ colours: [light, dark] }: CardProduct): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 100">
    <linearGradient id="g" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
    <rect width="160" height="100" rx="9" fill="url(#g)"/>
    <circle cx="140" cy="8" r="52" fill="#fff" opacity=".09"/>
    <rect x="14" y="36" width="24" height="18" rx="3" fill="#e3c98b"/>
    <path d="M14 42h8m8 0h8M14 48h8m8 0h8M22 36v18m8-18v18" stroke="#9b7f3f" fill="none"/>
    <text x="146" y="86" text-anchor="end" font-family="system-ui, sans-serif" font-size="14" font-weight="700" font-style="italic" fill="#fff">Quenlo</text>
  </svg>`;
