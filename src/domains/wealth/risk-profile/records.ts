import type { Day } from '#base/days';
import type { Decimal } from '#base/money';

/** The accounts that the customer holds alone, or with the same people. They share one risk profile. */
export interface CustomerRelationship {
  readonly relationshipId: string;
  readonly isJoint: boolean;
  readonly accountNames: string;
}

export interface ProfilingAnswer {
  readonly answerId: string;
  readonly answerText: string;
  readonly answerDescription?: string;
  readonly answerSequenceNumber: number;
  /** The customer has given it last time. */
  readonly selectedFlag: boolean;
}

export interface ProfilingQuestion {
  readonly questionId: string;
  /** The number of the page that asks it. */
  readonly page: number;
  /** May have a gap of six underscores for the answer. */
  readonly questionText: string;
  /** Follows the question once its gap is filled. */
  readonly hint?: string;
  readonly profilingAnswer: readonly ProfilingAnswer[];
}

interface FinancialInfo {
  readonly otherSourceOfIncomeDescription?: string;
  readonly netCashFlowAmount?: Decimal;
  readonly liquidNetWorthAmount?: Decimal;
}

/** What the bank knows of the customer as an investor, and what it asks him. */
export interface RiskProfile {
  /** "1", the most careful, to "6". Missing until he has answered for the first time. */
  readonly riskRating?: string;
  readonly expiryDate?: Day;
  readonly lastUpdatedDate?: Day;
  /** He has updated it too often today, or within a month, and can't do so again yet. */
  readonly updateLimit?: 'DAILY_LIMIT' | 'MONTHLY_LIMIT';
  /** One of those whom it is for is old enough to think twice about bold goals. */
  readonly isElderly?: boolean;
  readonly financialInfo: FinancialInfo;
  readonly sourcesOfIncome: readonly ProfilingAnswer[];
  readonly employmentStatuses: readonly ProfilingAnswer[];
  readonly investmentCurrencies: readonly ProfilingAnswer[];
  readonly profilingQuestions: readonly ProfilingQuestion[];
  /** What he has answered to questions that no page asks. The bank gets it back with the rest. */
  readonly otherAnswers: Readonly<Record<string, string>>;
  /** The names of the products that he knows. */
  readonly productKnowledge: readonly string[];
}

export interface Warning {
  /** "1": liquid net worth, "2": age threshold, "3": age range. */
  readonly code: string;
  readonly details: string;
}

/** What the bank makes of the answers, before anything changes. */
export interface Evaluation {
  readonly controlFlowId: string;
  readonly warningDetails: readonly Warning[];
}

export interface PreprocessReply extends Evaluation {
  readonly riskRating: string;
  readonly expiryDate?: Day;
}
