/*
 * Moves points of a card to the programme of an airline or hotel, for a fee. The app first asks
 * for the partners open to the card, with their rates and the lengths of their membership numbers.
 * The transfer checks the order against the same partners, charges the fee, keeps or forgets the
 * membership number, and takes the points last. The partners' pictures and the terms are served as
 * documents, under the paths that the answers refer to.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { showAmount } from '#base/money';
import type { Answers } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { takePoints } from '#stand-ins/bank/books/points';
import {
  leastTransfer,
  memberships,
  partners,
  partnersFor,
  transferFee,
} from '#stand-ins/bank/books/travel-partners';
import { cardInUse } from '#stand-ins/bank/cards';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Used both for the image in the list of partners and as the key of the document that paints it,
 * so the two cannot drift apart.
 */
const logo = (id: string) => `/public/travel-partners/${id}.svg`;

/**
 * Draws a disc with the first letter of the partner's name. The place in the list sets the hue, 61
 * degrees apart: 165 for the first, 226 for the second, 287 for the third. Moving a partner in the
 * list changes its colour.
 */
function paint(place: number): Response {
  const name = partners[place]?.name.slice(0, 1);
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" width="40" height="40">
<rect width="40" height="40" rx="20" fill="hsl(${165 + place * 61} 45% 32%)"/>
<text x="20" y="27" font-family="serif" font-size="20" text-anchor="middle" fill="#fff">${name}</text></svg>`;
  return new Response(picture, { headers: { 'content-type': 'image/svg+xml' } });
}

const terms = () =>
  pdfOf('Terms for points that go to partners', [
    'The partner credits the points within five working days.',
    "A transfer cannot be taken back. From then on the partner's own terms hold.",
    'The membership has to be in your own name.',
    'The fee is charged to the card that has earned the points, once for each transfer.',
  ]);

/**
 * Checks only the form: at least one letter or digit, and whole points. The length of the number
 * and the least amount depend on the partner and the rate, so they are checked in the transfer.
 */
const request = v.object({
  affinityPartnerId: v.string(),
  membershipCardNumber: v.pipe(v.string(), v.regex(/^[A-Za-z\d]+$/)),
  saveToFavoriteInfo: v.boolean(),
  selectedPointsMilesToTransfer: v.pipe(v.number(), v.integer()),
});

/** The points of a card go to the programme of an airline or a hotel. */
export const pointsTransfer: Answers = {
  ways: [
    {
      group: 'Rewards',
      label: 'Transfer points to partners',
      key: 'POINTSTRANSFER',
      shows: 'Points for your next trip',
    },
  ],
  rules: {
    texts: {
      pointstransfer: {
        pointsTransfer050Content: {
          Txt_PointsTransfer_Edu_Step3: 'The partner credits it within five working days.',
        },
        pointsTransfer300Content: {
          Txt_Membership: '{least} to {most} letters and digits. The membership has to be in your own name.',
          Txt_MembershipFixed: '{most} letters and digits. The membership has to be in your own name.',
        },
        pointsTransfer700Content: {
          Txt_Submitted: {
            airline:
              '{programme} credits {count} miles to your membership {number} within five working days.',
            hotel:
              '{programme} credits {count} hotel points to your membership {number} within five working days.',
          },
        },
      },
    },
  },
  markets: { SG: { functionsEligible: { externalPDFRule: { pointsTransfer: true } } } },
  services: {
    'rewardsRedeem/pointsTransferPartners': (call) => {
      const card = cardInUse(call);
      return {
        partners: partnersFor(card).map(({ id, kind, name, programme, rate, numberLength }) => ({
          affinityPartnerId: id,
          category: kind,
          partnerName: name,
          programName: programme,
          programConversionRate: rate,
          minLength_membership: numberLength[0],
          maxLength_membership: numberLength[1],
          minimumPartnerPoints: leastTransfer,
          image: { imageUrl: logo(id) },
        })),
        membershipFee: decimalText(transferFee(call.market), call.market.currency),
      };
    },
    'rewardsRedeem/RewardsPointsTransferAdd': protect('pointsTransfer/PointsTransferRedemption', (call) => {
      // The refusals come before the first change to the books, so a refused transfer costs
      // neither fee nor points.
      const { market, customer } = call;
      const card = cardInUse(call);
      const order = v.parse(request, call.body);
      const {
        affinityPartnerId,
        membershipCardNumber: number,
        selectedPointsMilesToTransfer: points,
      } = order;
      // Searched among the partners for this card, not among all of them, so a partner that the
      // list did not offer is refused here too.
      const partner = partnersFor(card).find(({ id }) => id === affinityPartnerId);
      if (!partner) throw new Refusal('NO_SUCH_PARTNER', 'This partner takes no points of this card.');
      // Both ends are allowed. Where they are equal, the number must have exactly that length.
      const [shortest, longest] = partner.numberLength;
      if (number.length < shortest || number.length > longest)
        throw new Refusal('NO_SUCH_MEMBER', "The partner doesn't know this membership number.");
      // The least amount is measured in the partner's points, after the rate and the rounding. At
      // a rate of 0.5, 1001 points make 500.5 and so 501 for the partner.
      const partnerPoints = new Big(points).times(partner.rate).round(0, Big.roundHalfUp).toNumber();
      if (partnerPoints < leastTransfer)
        throw new Refusal('TOO_LITTLE', 'This is less than the partner takes. Please transfer more.');
      // Here the card's own points count, before the rate.
      if (points > card.points)
        throw new Refusal('NOT_ENOUGH_POINTS', 'This card no longer has enough for it. Please choose again.');

      // Posted before the membership and the points are touched: if the posting throws, both stay
      // as they were.
      customer.books.post({
        from: card,
        to: 'Quenlo Rewards',
        amount: transferFee(market),
        description: `Fee for points to ${partner.programme}`,
        isCharge: true,
      });
      // The choice holds for this card and partner. Without it, a number saved earlier is
      // forgotten, not left in place.
      if (order.saveToFavoriteInfo) memberships(card).set(partner.id, number);
      else memberships(card).delete(partner.id);
      const count = showAmount(partnerPoints, market.money, 0);
      const detail = `${partner.name}, ${count} ${partner.kind === 'airline' ? 'miles' : 'points'}`;
      // The card loses its own points, while the detail tells what the partner credits. The
      // reference that comes back is the one takePoints gives.
      return { transactionReferenceId: takePoints(card, points, `Transfer to ${partner.programme}`, detail) };
    }),
  },
  documents: {
    ...Object.fromEntries(partners.map(({ id }, place) => [logo(id), () => paint(place)])),
    '/r47/contents/pdf/points-transfer-terms.pdf': terms,
    '/public/points-transfer-terms.pdf': terms,
  },
};
