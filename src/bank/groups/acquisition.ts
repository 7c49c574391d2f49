import { id, text } from '../fields';
import type { ServiceRows } from '../rows';

export const acquisition = {
  /** The applications that wait for the customer to go on. */
  'acquisition/pendingApplicationInquiry': {
    query: { targetSystem: text },
    reply: {
      applicationDetails: [
        {
          applicationId: id,
          /** The offer that has led him there. */
          marketingCampaignOfferDetails: { campaignId: text, waveId: text },
        },
      ],
    },
  },
} as const satisfies ServiceRows;
