/*
 * Shows the offers of one campaign in two waves and takes the answers to it and to several others.
 * The texts reach the page by the rules, and the page's answer comes back to a single service,
 * which refuses what fits neither schema.
 */
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { noteAnswer } from '#stand-ins/bank/books/campaigns';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * The links to the page further down carry this same id, so they have to change together.
 */
const campaignId = v.literal('C-2026-07');
/**
 * Wave 1 is the upgrade and wave 2 the lower fee. They are text, so the number 1 would not match.
 */
const waveId = v.picklist(['1', '2']);

/**
 * The status decides what else is needed. To decline takes a reason code that is not empty; the
 * reason's text has to be there but may be empty.
 */
const answer = v.variant('offerStatus', [
  v.object({ campaignId, waveId, offerStatus: v.literal('INTERESTED') }),
  v.object({
    campaignId,
    waveId,
    offerStatus: v.literal('DECLINED'),
    reasonCode: v.pipe(v.string(), v.nonEmpty()),
    reasonText: v.string(),
  }),
]);

/** Of an insurance, or of digital wealth: the customer needs no reason to decline these. */
const feedback = v.object({
  campaignId: v.picklist(['C-2026-08', 'C-2026-14', 'C-2026-15', 'C-2026-17']),
  waveId: v.literal('1'),
  offerStatus: v.picklist(['DELIVERED', 'INTERESTED', 'DECLINED']),
});

/** What each of them is about. */
const texts = {
  upgrade: {
    Hdr_Offer: 'You are invited to Platinum',
    Txt_Offer: 'You have been with us for a while, and we would like to do more for you.',
    Txt_Changes: [
      'An adviser who knows you, and whom you reach directly',
      'No fees when you pay abroad',
      'A quiet seat at more than 900 airports',
    ],
    INTERESTED: {
      header: 'Welcome to Platinum',
      text: 'Your adviser calls you within two working days. Until then everything stays as it is.',
    },
  },
  downgrade: {
    Hdr_Offer: 'Would you like to pay less?',
    Txt_Offer: 'You use few of the services that you pay for. Classic may suit you better.',
    Txt_Changes: [
      'No monthly fee',
      'Your accounts, cards and numbers stay as they are',
      'Advice by phone and chat, no longer at the branch',
    ],
    Btn_Accept: 'Change to Classic',
    Btn_Decline: 'Keep what I have',
    INTERESTED: {
      header: 'You are changing to Classic',
      text: 'It takes effect on the first day of next month.',
    },
    DECLINED: {
      header: 'Thank you for telling us',
      text: 'You keep all the services that you have.',
    },
  },
};

/** The bank's offers to change the banking relationship, in one campaign with two waves. */
export const customerUpgrade: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Offer of an upgrade',
      key: 'CUSTUPGRADE',
      shows: 'You are invited to Platinum',
      params: { campaignId: 'C-2026-07', waveId: '1' },
      leave: ['Decide later'],
    },
    {
      group: 'Accounts',
      label: 'Offer of a lower fee',
      key: 'CUSTUPGRADE',
      shows: 'Would you like to pay less?',
      params: { campaignId: 'C-2026-07', waveId: '2', kind: 'downgrade' },
      leave: ['Decide later'],
    },
  ],
  rules: { texts: { 'cust-upgrade': texts } },
  services: {
    'copsOffers/offersStatus': ({ customer, body }) => {
      // The campaign's id tells the two schemas apart: a bare DECLINED passes for C-2026-08 but is
      // refused for C-2026-07.
      if (!v.is(v.union([answer, feedback]), body))
        throw new Refusal('NO_SUCH_OFFER', 'The answer belongs to no offer.');
      // DELIVERED is accepted with the same empty result, but is not noted as an answer.
      if (body.offerStatus !== 'DELIVERED') noteAnswer(customer, body.campaignId, body.offerStatus);
      return {};
    },
  },
};
