import {
  applicationAdd,
  applicationCancel,
  applicationUpdate,
  booking,
  installmentSimulator,
  offer,
  repaymentSchedules,
  review,
} from '../records/personal-loan';
import type { ServiceRows } from '../rows';

/** More on a personal loan that the customer has. */
export const upltopup = {
  'upltopup/offer': offer,
  'upltopup/applicationAdd': applicationAdd,
  'upltopup/applicationCancel': applicationCancel,
  'upltopup/applicationUpdate': applicationUpdate,
  'upltopup/installmentSimulator': installmentSimulator,
  'upltopup/repaymentSchedules': repaymentSchedules,
  'upltopup/review': review,
  'upltopup/booking': booking,
} as const satisfies ServiceRows;
