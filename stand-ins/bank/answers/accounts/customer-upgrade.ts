import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { noteAnswer } from '#stand-ins/bank/books/campaigns';
import { Refusal } from '#stand-ins/bank/refusal';

const campaignId = v.literal('C-2026-07');
const waveId = v.picklist(['1', '2']);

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
  services: {
    'copsOffers/offersStatus': ({ customer, body }) => {
      if (!v.is(v.union([answer, feedback]), body))
        throw new Refusal('NO_SUCH_OFFER', 'The answer belongs to no offer.');
      if (body.offerStatus !== 'DELIVERED') noteAnswer(customer, body.campaignId);
      return {};
    },
  },
};
