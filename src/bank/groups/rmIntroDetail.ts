import { maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

export const rmIntroDetail = {
  /** Who looks after the customer. */
  'rmIntroDetail/getRMDetails': {
    query: {
      domicileAccountOfficerCode: maybe(text),
      domicileBranchCode: maybe(text),
      domicileDepartmentCode: maybe(text),
      relationshipPricingGroup: maybe(text),
    },
    reply: {
      /** Missing: nobody does. */
      accountOfficerUserId: text,
      accountOfficerName: text,
      accountOfficerPhoneNumber: text,
      accountOfficerMobileNumber: text,
      accountOfficerEmailAddress: text,
    },
  },
} as const satisfies ServiceRows;
