/*
 * Lets customers recommend the bank. It lists the offers, makes a link for the one chosen, and
 * serves the pictures and public pages to which offers and links point. The offers are the same
 * for everybody, while the segment sent with them is worked out from the customer and his
 * accounts. The code in a link is remembered by customer, so that his links for different offers
 * carry the same one.
 */
import { randomUUID } from 'node:crypto';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { isGrownUp } from '#stand-ins/bank/books/families';
import { publicPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Gives back a function, so that each request gets a `Response` of its own; a body can be read
 * only once. A drawing of 24 by 24 units grows to 72 by 72, and the shift centres it: 124 + 72 +
 * 124 is 320, and 24 + 72 + 24 is 120.
 */
const picture = (paths: string) => (): Response =>
  new Response(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 120"><rect width="320" height="120" fill="#e6eef7"/>
      <g transform="translate(124 24) scale(3)" fill="none" stroke="#0b5cad" stroke-width="1.5" stroke-linecap="round"
        stroke-linejoin="round"><path d="${paths}"/></g></svg>`,
    { headers: { 'content-type': 'image/svg+xml' } },
  );

/**
 * The paths in `image` and `staticLink` must be keys of `documents` below, where they are served.
 * An offer with a `staticLink` has a fixed page, the same for all customers.
 */
const offers: Answer<'eMgm/getOffers'>['offers'] = [
  {
    offerId: 'FAMILY',
    Txt_eMGM_Card_Block_Header: 'Somebody of your family',
    Txt_eMGM_Card_Block_Desc1: '<b>An account without a fee</b>, for as long as you have yours.',
    Txt_eMGM_Card_Block_Desc2: 'For parents, partners, and children of full age.',
    Lbl_eMGM_Card_Block_Refer: 'Refer your family',
    image: '/public/refer/family.svg',
  },
  {
    offerId: 'BUSINESS',
    Txt_eMGM_Card_Block_Header: 'A friend with a company',
    Txt_eMGM_Card_Block_Desc1: 'Our colleagues for companies have a programme of their own.',
    Lbl_eMGM_Card_Block_Refer: 'See the programme',
    image: '/public/refer/business.svg',
    eMGM_Segment_Type: 'BUSINESS',
    staticLink: '/public/refer/business',
  },
];

/** Who has nothing but cards has no segment. */
function segmentOf({ customer: { books, segment } }: ServiceCall): string | undefined {
  // `every` also holds for an empty list, so a customer without accounts gets no segment either.
  if (books.accounts().every(({ kind }) => kind === 'card')) return undefined;
  // These two go before anything that the accounts say: such a customer keeps his segment even
  // with a loan.
  if (segment === 'VELGRAVE' || segment === 'PELLANDER') return segment;
  // One loan is enough, whatever other accounts there are.
  return books.accounts('loan').length > 0 ? 'LOAN' : 'OSTRIMA';
}

/**
 * The code is supported wherever "SG" stands anywhere in the lineage of the market, not just at
 * one place in it.
 */
const offered = (call: ServiceCall): Answer<'eMgm/getOffers'> => ({
  customerSegment: segmentOf(call),
  isReferralCodeSupported: call.market.lineage.includes('SG'),
  offers,
});

/** Tells the bank who has sent the friend, and nobody else. */
const codeOf = remember((_: Customer) => randomUUID().slice(0, 8));

function addressFor({ customer, body }: ServiceCall): Answer<'eMgm/generateOfferUrl'> {
  // One active account of any kind will do.
  const isInUse = customer.books.accounts().some(({ status }) => status === 'active');
  // Each of the three grounds is enough for the refusal: an entry in `childhood`, not being grown
  // up, or no active account. It comes before `codeOf` is called, so nobody gets a code who may
  // not refer.
  if (customer.childhood || !isGrownUp(customer) || !isInUse)
    throw new Refusal('NOT_ELIGIBLE', 'You cannot refer friends yet.');
  return { offerUrl: `/public/join?by=${codeOf(customer)}&offer=${String(body['offerId'])}` };
}

/** What friends and those who bring them get. */
const gifts = {
  Txt_eMGM_100_Intro: 'Send a friend your own link. Whoever joins us by it brings a gift to both of you.',
  Txt_eMGM_100_NoEligibleMessage:
    'You can refer friends once you are of full age and use an account or a card of ours.',
  Txt_eMGM_100_Desc5: '<b>Five thousand points</b> for you, and as many for your friend.',
  Txt_eMGM_100_Desc6: 'With the first purchase by the new card.',
  Txt_eMGM_100_Desc10: '<b>No monthly fee</b> for a year, for both of you.',
  Txt_eMGM_100_Desc11: 'As soon as your friend has paid in something.',
  Txt_eMGM_100_Desc15: '<b>Two visits to an airport lounge</b> for each of you.',
  Txt_eMGM_100_Desc16: 'As soon as your friend has a relationship manager.',
  Txt_eMGM_100_Desc20: '<b>An evening at our lounge</b>, with a guest each.',
  Txt_eMGM_100_Desc21: 'Your relationship manager writes to you.',
  Txt_eMGM_100_Desc37: '<b>The last instalment is on us</b>, for both of you.',
  Txt_eMGM_100_Desc38: 'When all others were paid in time.',
};

/** Customers bring friends. */
export const referAFriend: Answers = {
  ways: [{ group: 'Rewards', label: 'Refer a friend', key: 'LUMORA_REFERAFRIEND', shows: 'Refer a friend' }],
  rules: { texts: { emgm: { EMGM_100: gifts } } },
  documents: {
    '/public/refer/family.svg': picture(
      'M8.5 11a3 3 0 1 0 0-6 3 3 0 0 0 0 6M3 19c0-3.3 2.5-5 5.5-5s5.5 1.7 5.5 5M16.5 12a2.3 2.3 0 1 0 0-4.6M17 14.5c2.5.2 4 1.8 4 4.5',
    ),
    '/public/refer/business.svg': picture(
      'M4 20V6l8-3v17M12 9h8v11M3 20h18M7 8v.1M7 12v.1M7 16v.1M16 13v.1M16 16.5v.1',
    ),
    '/public/refer/business': publicPage('For companies', 'Write to us, and we call your friend.'),
    '/public/join': publicPage('Welcome', 'A friend of yours banks here, and would like you to come, too.'),
  },
  services: { 'eMgm/getOffers': offered, 'eMgm/generateOfferUrl': addressFor },
};
