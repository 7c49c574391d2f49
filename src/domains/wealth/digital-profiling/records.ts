import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Evaluation as BankEvaluation, ProfilingQuestion } from '../risk-profile/public';

/** One of the customer's relationships, with the risk profile that holds for it. */
export interface RiskProfileSummaryEntry {
  readonly relationshipId: string;
  readonly isJoint: boolean;
  readonly accountNames: string;
  /** From "1", the most careful, to "6". Empty until he has answered for the first time. */
  readonly riskRating: string;
  readonly riskExpiryDate?: Day;
}

/** The answers that hold are those with `selectedFlag`. */
export interface Question extends ProfilingQuestion {
  /** What the customer has, where the question asks for an amount. The text of its one answer is the currency. */
  readonly remarks?: Decimal;
}

export interface Evaluation extends BankEvaluation {
  /** With this renewal the customer has used up all that he may make for now. */
  readonly permissibleLimitExceeded: boolean | undefined;
}
