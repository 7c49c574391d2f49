import { otp, siteCatalyst } from './analytics/tags';
import { MaskingType } from './fields/masks';

/** Tables in which pages of all families look things up by name. */
export const GLOBAL_CONSTANTS = {
  siteCatalyst,
  otp,
  MaskingType,
  /** Who holds a card of a partner's, and whether it is his own to spend on. */
  costcoUserRole: {
    AUTH_USER_WITH_SPEND_CARD_IND: 'AUTH_USER_WITH_SPEND_CARD_IND',
    AUTH_USER_WITHOUT_SPEND_CARD_IND: 'AUTH_USER_WITHOUT_SPEND_CARD_IND',
    EMP_WITH_SPEND_CARD_IND: 'EMP_WITH_SPEND_CARD_IND',
    EMP_WITHOUT_SPEND_CARD_IND: 'EMP_WITHOUT_SPEND_CARD_IND',
  },
};
