import type { Decimal } from '#base/money';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { CustomerProfile } from '#core/stores/customer-profile';
import type { Submission } from '#core/step-up/submission';
import type {
  Applicant,
  Application,
  Campaign,
  Choice,
  Decision,
  PendingApplication,
  ProofDocument,
  Target,
} from './card-applications';
import type { Product } from './products';

/** An amount as it is typed, and as it reads while it can be taken. */
interface Typed {
  readonly typed: string;
  readonly amount?: Decimal;
}

/** What the customer says of himself. */
export interface Answers {
  readonly employment?: Choice;
  readonly employerName: string;
  readonly income: Typed;
  /** Of a credit line. */
  readonly limit: Typed;
}

/** From the catalogue to the bank's word. */
export interface Road extends Answers {
  readonly order: Submission<Decision>;
  readonly target: Target;
  /** Who he is to the bank today, where offers go by that. */
  readonly customer?: CustomerProfile;
  /** The bank's offer that has led him here. */
  readonly campaign?: Campaign;
  /** The card for which it is, where it names one. */
  readonly offeredCode?: string;
  /** What that offer says of a loan. */
  readonly pillParams?: LinkParameters;
  /** The codes of the cards that the bank decides on. */
  readonly inReview: readonly string[];
  readonly product?: Product;
  /** An earlier application, with which he can go on. */
  readonly pending?: PendingApplication;
  /** The id of one that he has given up, to begin anew. */
  readonly ended?: string;
  readonly application?: Application;
  readonly files: readonly ProofDocument[];
  readonly fileError?: { readonly documentType: string; readonly error: string };
  readonly cannabisBusiness?: boolean;
  readonly hasAgreed?: true;
  readonly decision?: Decision;
}

/** Only who works has somebody whom he works for. */
export const works = ({ employment }: Pick<Answers, 'employment'>): boolean =>
  employment?.key === 'EMPLOYED' || employment?.key === 'SELF_EMPLOYED';

/** Nothing, as long as something is missing. */
export function applicantOf({ target, ...answers }: Answers & Pick<Road, 'target'>): Applicant | undefined {
  const isLine = target === 'CreditLine';
  const { employment, income, limit } = answers;
  const employerName = works(answers) ? answers.employerName.trim() : undefined;
  if (!employment || employerName === '' || !income.amount || (isLine && !limit.amount)) return undefined;
  return {
    employmentStatus: employment.key,
    employerName,
    monthlyIncome: income.amount,
    creditLimit: isLine ? limit.amount : undefined,
  };
}
