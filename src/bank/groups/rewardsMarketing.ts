import { maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Named values: what they mean is up to the container. */
const carouselItems = [{ carouselParameters: [{ parameterName: text, parameterValue: text }] }];

export const rewardsMarketing = {
  /** What marketing has put into one container, or takes from the customer for it. */
  'rewardsMarketing/rewardsPromotions': {
    body: { containerId: maybe(text), carouselItems: maybe(carouselItems) },
    reply: { carousels: [{ carouselItems }] },
  },

  /** By which ways the bank may write to the customer of its offers: by e-mail, a comma, and by SMS, each "Y" or "N". */
  'rewardsMarketing/optInPreferences': { body: { offerType: text, offerId: text } },
} as const satisfies ServiceRows;
