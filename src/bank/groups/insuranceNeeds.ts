import { flag, id, text } from '../fields';
import type { ServiceRows } from '../rows';

const options = [{ value: text, apiCode: id, selected: flag }];

/** What the customer wants to be protected from. It is kept by `rewardsMarketing/rewardsPromotions`. */
export const insuranceNeeds = {
  /** What he can choose, and has chosen. The options of "NotDisclose" are for who doesn't wish to say it. */
  'insuranceNeeds/getProfile': {
    reply: {
      insurance: options,
      insuranceNotDisclose: options,
      /** Not every market asks for what follows. */
      maritalStatus: options,
      maritalStatusNotDisclose: options,
      /** How long he wants to be protected, and to pay for it. */
      benefitPeriod: options,
      paymentPeriod: options,
    },
  },
} as const satisfies ServiceRows;
