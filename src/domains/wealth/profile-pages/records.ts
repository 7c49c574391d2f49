import type { Day } from '#base/days';
import type { Answers, ChatQuestion } from '#business/questions';

/** "irp": how much risk suits him. "kne": what he knows of products. */
export type FlowKind = 'irp' | 'kne';

export interface ExistingProfile {
  /** "1", the most careful, to "6". All four are missing until he has answered for the first time. */
  readonly riskRating?: string;
  readonly riskRatingDescription?: string;
  readonly profileDate?: Day;
  readonly expiryDate?: Day;
  /** How often he updates it today, and this month. */
  readonly daySessionProfileCount?: number | string;
  readonly daySessionProfileCountLimit?: number | string;
  readonly daySessionProfileFrequency?: number | string;
  readonly daySessionProfileFrequencyLimit?: number | string;
}

export interface Inquiry {
  readonly existingRiskProfileDetails: ExistingProfile;
  /** "N": he has not said yet what he wants to protect. */
  readonly fnaStatus: string;
  readonly needs: Answers;
  /** The names of the products that he knows. Missing where the bank doesn't tell. */
  readonly knownProducts?: readonly string[];
}

/** What he is asked on one page. */
export interface Section {
  readonly name: string;
  readonly title: string;
  /** Under which its answers stand in the summary. */
  readonly chapter: string;
  /** One question after the other, fields for amounts, or a single question with statements or a scale to choose on. */
  readonly kind: 'amounts' | 'chat' | 'scale' | 'statements';
  readonly fields: readonly ChatQuestion[];
  /** Explains each answer of a single question. */
  readonly meanings?: Readonly<Record<string, string>>;
}

/** By section. */
export type Facts = Readonly<Record<string, Answers>>;

export interface Questionnaire {
  readonly sections: readonly Section[];
  /** What the bank knows already. It may lack answers to questions that are new. */
  readonly known: Facts;
  /** He has a profile, and looks through it. Else he is asked one thing after the other. */
  readonly isUpdate: boolean;
}

/** What the bank makes of the answers, before anything changes. */
export interface Rated {
  readonly sessionId: string;
  readonly calculatedRiskScore: string;
  readonly calculatedRiskRatingDescription: string;
  /** All ratings, the most careful first. */
  readonly profileMasterDetail: readonly Rating[];
  readonly warnings: readonly string[];
}

export interface Rating {
  readonly investmentRiskRating: string;
  readonly investmentRiskDescription: string;
}
