import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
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

/** One question of the bank's, with the answers that it offers. */
export interface BankQuestion {
  readonly questionId: string;
  readonly questionText: string;
  readonly answers: readonly BankAnswer[];
}

interface BankAnswer {
  /** By which the bank knows it. */
  readonly place: number;
  readonly answerText: string;
  readonly isChosen: boolean;
}

/** A kind of product, with what he has told of it. */
export interface ProductKnowledge {
  readonly productCategory: string;
  readonly name: string;
  readonly isKnown: boolean | undefined;
  readonly sourceOfKnowledge?: string;
  readonly otherSourceOfKnowledge?: string;
  readonly noOfTransaction?: string;
}

export interface Option {
  readonly value: string;
  readonly name: string;
}

/** What the bank has of him, and what he can choose from. */
export interface Given {
  readonly profile: ExistingProfile;
  /** The app's codes of the countries in which he lives or pays taxes. */
  readonly residences: readonly string[];
  readonly education?: string;
  readonly educationText?: string;
  /** By the names of its fields. */
  readonly work: Readonly<Record<string, string | undefined>>;
  readonly mainIncome?: string;
  readonly otherIncome?: string;
  /** What he owns and owes, by its name. Missing where he has told of none of it. */
  readonly amounts?: Readonly<Record<string, Decimal | undefined>>;
  readonly volume?: string;
  readonly questions: readonly BankQuestion[];
  readonly products: readonly ProductKnowledge[];
  readonly sources: readonly Option[];
  readonly transactions: readonly Option[];
  readonly volumes: readonly Option[];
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

interface Rating {
  readonly investmentRiskRating: string;
  readonly investmentRiskDescription: string;
}
