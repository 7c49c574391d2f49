/** Makes the records of an application for a higher limit from what the bank says. */
import { isSet, isYes, type List, listedOrNone, numberIn } from '#base/told';
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { needed } from '#core/calls/reply';
import type { ApplicationStatus } from './application';
import type { Choice } from './form';
import type { Applicant, Notice } from './income';

type Told = Reply<'pcli/applicationStatus'>;

/** What has come, and nothing else: it is laid over what the app knows already. */
export function statusIn(told: Told): Partial<ApplicationStatus> {
  // These four need converting, so they are taken out of the rest; if one stayed in status, its
  // raw value would be passed on when its own spread adds nothing.
  const { documentsRequired, documentsUploaded, noticesOfAssessment, requestedCreditLimitAmount, ...status } =
    told;
  // A field that hasn't come gets no key at all. With a key set to undefined, laying this over the
  // known status would wipe out the known value. For documentsUploaded a number wins, and ?? keeps
  // a count of 0 where || would fall through to isSet.
  return {
    ...status,
    ...(documentsRequired !== undefined && { documentsRequired: isSet(documentsRequired) }),
    ...(documentsUploaded !== undefined && {
      documentsUploaded: numberIn(documentsUploaded) ?? isSet(documentsUploaded),
    }),
    ...(requestedCreditLimitAmount !== undefined && {
      requestedCreditLimitAmount: readDecimal(requestedCreditLimitAmount),
    }),
    ...(noticesOfAssessment && { noticesOfAssessment: noticesOfAssessment.map(noticeIn) }),
  };
}

const noticeIn = (told: EntryOf<Told['noticesOfAssessment']>): Notice => ({
  yearOfAssessment: told.yearOfAssessment,
  assessmentNoticeType: told.assessmentNoticeType,
  assessableIncomeInYear: readDecimal(told.assessableIncomeInYear),
  employmentIncome: readDecimal(told.employmentIncome),
  tradeIncome: readDecimal(told.tradeIncome),
  rentalIncome: readDecimal(told.rentalIncome),
  interestIncome: readDecimal(told.interestIncome),
});

/**
 * The access token is the one field passed through needed; missing notices become an empty list
 * and a missing id number an empty string. A contribution without a month takes its
 * contributionDate for it.
 */
export const applicantIn = (told: Reply<'pcli/applicantInquiry'>): Applicant => ({
  accessToken: needed(told.accessToken),
  inquiryReferenceId: told.inquiryReferenceId,
  identificationDetails: { idNumber: told.identificationDetails?.idNumber ?? '' },
  isForeigner: isYes(told.isForeigner),
  employerName: told.employerName,
  noticesOfAssessment: (told.noticesOfAssessment ?? []).map(noticeIn),
  cpfContributions: listedOrNone('contributionDate', told.cpfContributions).map(
    ({ contributionDate, contributionMonth = contributionDate, employerName = '', contributionAmount }) => ({
      contributionDate,
      contributionMonth,
      employerName,
      contributionAmount: readDecimal(contributionAmount),
    }),
  ),
});

/**
 * An entry with code A1 and no label reads as A1 in the list. The default applies to undefined
 * only, so an empty label stays empty.
 */
export const choicesIn = (
  list: List<{ readonly label?: string; readonly code?: string }>,
): readonly Choice[] => listedOrNone('code', list).map(({ code, label = code }) => ({ code, label }));
