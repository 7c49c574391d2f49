/** One application for a higher limit: what its screens share, and where it goes from each answer of the bank. */
import type { Heard } from '#base/words';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Notice } from './income';

/** Cards and credit lines whose limit can be raised. */
export interface CreditAccount {
  readonly accountId: string;
  readonly accountName: string;
  readonly accountNumber: string;
  readonly currencyCode: string;
  /** Its limit at present, as far as the bank says it. */
  readonly creditLimitAmount?: string;
}

/** What the bank says of an application. */
export interface ApplicationStatus {
  readonly applicationId: string;
  /** "NEW", or a word that the app doesn't know, until the customer has sent it. */
  readonly applicationStatus: Heard<'NEW' | 'PENDING' | 'APPROVED' | 'REJECTED' | 'CANCELLED'>;
  /** A flag or a count. False or 0: they are still to come; nothing: none are wanted. */
  readonly documentsUploaded?: boolean | number;
  readonly documentsRequired?: boolean;
  readonly currencyCode?: string;
  readonly requestedCreditLimitAmount?: string;
  readonly nricFin?: string;
  readonly passportNo?: string;
  readonly employerName?: string;
  readonly natureOfBiz?: string;
  readonly occupation?: string;
  readonly noticesOfAssessment?: readonly Notice[];
}

/** What the customer sends. What he has let the bank read elsewhere goes by its reference. */
export interface ApplicationForm {
  readonly inquiryReferenceId?: string;
  readonly accessToken?: string;
  /** Without it the bank chooses the limit. */
  readonly preferredCreditLimitAmount?: Decimal;
  readonly passportNo?: string;
  readonly employerName?: string;
  readonly natureOfBiz?: string;
  readonly occupation?: string;
  /** By his own word, what he earns and what he pays for other debts. */
  readonly monthlyIncomeAmount?: Decimal;
  readonly monthlyDebtAmount?: Decimal;
}

interface IncreaseState {
  applicationId?: string;
  /** The card or the credit line. */
  account?: CreditAccount;
  /** As the bank has last told it. */
  status?: ApplicationStatus;
  /** How it stood before the customer has sent anything. */
  statusAtFirst?: ApplicationStatus['applicationStatus'];
  /** Of the limit alone, before the customer tells more. */
  readonly preferred: Submission<ApplicationStatus>;
  readonly submission: Submission<ApplicationStatus>;
  readonly upload: Submission<boolean>;
}

export const start = 'lvq-pcli/pcli-100';
export const increase = new Road(
  (scope): IncreaseState => ({
    preferred: new Submission(scope),
    submission: new Submission(scope),
    upload: new Submission(scope),
  }),
  start,
);

/** The numbers are those of the routes. */
export type Step = '300' | '700' | '900';

/** Who has typed everything himself first sees what the bank has, and may bring his documents later. */
export function stepAfter(
  { applicationStatus, documentsUploaded }: ApplicationStatus,
  isFromMyInfo: boolean,
): Step {
  if (isTurnedDown(applicationStatus)) return '900';
  const areMissing = documentsUploaded === false || documentsUploaded === 0;
  return isFromMyInfo && areMissing ? '300' : '700';
}

/** Where the bank only counts them, those that are still to come are wanted, unless it has granted the limit without. */
export const lacksDocuments = ({
  applicationStatus,
  documentsRequired,
  documentsUploaded,
}: ApplicationStatus): boolean =>
  !isTurnedDown(applicationStatus) &&
  !documentsUploaded &&
  (documentsRequired ?? (documentsUploaded !== undefined && applicationStatus !== 'APPROVED'));

/**
 * The customer has sent it. One that has just been opened may have no status. Where the bank has words of its own for that,
 * another one than at first says so.
 */
export const isHandedIn = (told: ApplicationStatus | null): told is ApplicationStatus => {
  const status = told?.applicationStatus;
  return (
    status !== undefined &&
    status !== 'NEW' &&
    (isKnownEnd(status) || status !== increase.state.statusAtFirst)
  );
};

const isKnownEnd = (status: ApplicationStatus['applicationStatus']): boolean =>
  status === 'PENDING' || status === 'APPROVED' || isTurnedDown(status);

export const isTurnedDown = (status: ApplicationStatus['applicationStatus'] | undefined): boolean =>
  status === 'REJECTED' || status === 'CANCELLED';

/** A later word of the bank's may not know yet of documents that it has taken. */
export const laterStatus = (held: ApplicationStatus | undefined, next: ApplicationStatus) =>
  held?.documentsUploaded ? { ...next, documentsUploaded: held.documentsUploaded } : next;
