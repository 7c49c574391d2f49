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
      if (!v.is(answer, body)) throw new Refusal('NO_SUCH_OFFER', 'The answer belongs to no offer.');
      noteAnswer(customer, body.campaignId);
      return {};
    },
  },
};
