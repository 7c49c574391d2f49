/*
 * Checks the functions that read the discovery content: which entry a tap means, where it leads,
 * which offers show, and which video and share links come out of the bank's reply. They are called
 * directly with small entries, without starting the app.
 */
import { expect, it } from 'vitest';
import {
  contentIn,
  type Offer,
  placeOf,
  placeOfQuick,
  type QuickGlanceOffer,
  shown,
  tapped,
  tappedQuick,
  videoOf,
} from './discovery';

/**
 * Can be taken out here unless `more`, which is spread last, says otherwise.
 */
const offer = (Navigate_To: string, more: object = {}): QuickGlanceOffer => ({
  payload: 'A',
  offerType: 'STP',
  Navigate_To,
  ...more,
});

it('takes the last of the entries that a tap can mean', () => {
  const entries: readonly Offer[] = [
    offer('LUMORA_OLD'),
    offer('LUMORA_NEW'),
    offer('PRODUCT', { payload: 'B' }),
  ];
  expect([tapped(entries, 'A')?.Navigate_To, tapped(entries, 'C')]).toEqual(['LUMORA_NEW', undefined]);
  // The other entry comes later and would win by position alone, but the STP one goes first.
  const soldHere = offer('LUMORA_OLD');
  expect(tappedQuick([soldHere, offer('PRODUCT', { offerType: 'NONSTP' })], 'A')).toBe(soldHere);
});

// In the last case the two differ: placeOf looks only at the link, while placeOfQuick turns
// anything but STP into a callback.
it.each([
  [offer('LUMORA_HEALTHPLAN'), 'LINK', 'LINK'],
  [offer('PRODUCT'), 'PRODUCT', 'PRODUCT'],
  [offer('LUMORA_HEALTHPLAN', { offerType: 'NONSTP' }), 'LINK', 'CALLBACK'],
])('leads on from %j', (one, place, quickPlace) => {
  expect([placeOf(one), placeOfQuick(one)]).toEqual([place, quickPlace]);
});

it('shows no offer of a feature that the market lacks, but what is only talked about', () => {
  const offers = [
    offer('LUMORA_HEALTHPLAN'),
    offer('TRAVELCOVER'),
    offer('CALLBACK'),
    offer('ELSEWHERE', { offerType: 'NONSTP' }),
  ];
  // Only the first drops out, as its link isn't in the set. CALLBACK is a place and needs no link,
  // and ELSEWHERE is NONSTP, so its link isn't looked up.
  expect(shown(offers, new Set(['TRAVELCOVER']))).toEqual(offers.slice(1));
});

// An image in the first intro entry wins over a video link, and an empty link counts as none.
it.each([
  [{ R47VideoLink: '/v' }, '/v'],
  [{ introArray: [{ placeHolderImageSrc: { ifImage: true } }], R47VideoLink: '/v' }, undefined],
  [{ introArray: [{}], R47VideoLink: '' }, undefined],
])('finds the video of %j', (content, video) => {
  expect(videoOf(content)).toBe(video);
});

it('finds what a friend can be sent among all groups of offers', () => {
  const offersOf = (contentId: string, shareWithFrieldLink?: string) => ({
    offerData: [{ contentId, shareWithFrieldLink }],
  });
  const { shareLinks, products } = contentIn({
    Offers: { STPOffers: [offersOf('A', '/a'), offersOf('B'), offersOf('C', '/c')] },
  });
  // 'B' has no link and so gets no entry in the map.
  expect([...shareLinks]).toEqual([
    ['A', '/a'],
    ['C', '/c'],
  ]);
  // A reply without products gives an empty list, not undefined.
  expect(products).toEqual([]);
});
