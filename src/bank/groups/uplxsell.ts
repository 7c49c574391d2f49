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
  /** How much the customer can borrow, and what the forms let him choose from. */
  'uplxsell/offer': offer,
  /** Begins an application, or names the one that waits for documents. */
  'uplxsell/applicationAdd': applicationAdd,
  /** Ends an application, so that the customer can begin anew. */
  'uplxsell/applicationCancel': applicationCancel,
  /** Takes what the bank has to know before it says what the loan costs. */
  'uplxsell/applicationUpdate': applicationUpdate,
  /** In how many months the loan can be paid back, the smallest instalment first. */
  'uplxsell/installmentSimulator': installmentSimulator,
  /** What would be paid back when. */
  'uplxsell/repaymentSchedules': repaymentSchedules,
  /** The loan in the bank's words. Nothing is paid out yet. */
  'uplxsell/review': review,
  /** Books the loan that was reviewed, unless the bank has to know more. */
  'uplxsell/booking': booking,
  /** Takes the proof of what the customer earns, so that the bank can decide. */
  'uplxsell/proofOfIncome': proofOfIncome,
} as const satisfies ServiceRows;
