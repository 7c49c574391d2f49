import {
  applicationAdd,
  applicationCancel,
  applicationUpdate,
  booking,
  installmentSimulator,
  offer,
  repaymentSchedules,
  review,
  proofOfIncome,
} from '../records/personal-loan';
import type { ServiceRows } from '../rows';

/** Personal loans that are new. */
export const uplxsell = {
  'uplxsell/offer': offer,
  'uplxsell/applicationAdd': applicationAdd,
  'uplxsell/applicationCancel': applicationCancel,
  'uplxsell/applicationUpdate': applicationUpdate,
  'uplxsell/installmentSimulator': installmentSimulator,
  'uplxsell/repaymentSchedules': repaymentSchedules,
  'uplxsell/review': review,
  'uplxsell/booking': booking,
  'uplxsell/proofOfIncome': proofOfIncome,
} as const satisfies ServiceRows;
