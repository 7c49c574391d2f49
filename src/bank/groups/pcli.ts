import { amount, id, loose, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const uri = ['applicationId'] as const;

/** A tax notice of assessment. */
const noticesOfAssessment = [
  {
    yearOfAssessment: text,
    assessmentNoticeType: text,
    assessableIncomeInYear: amount,
    employmentIncome: amount,
    tradeIncome: amount,
    rentalIncome: amount,
    interestIncome: amount,
  },
];

const status = {
  applicationId: text,
  /** "NEW" until the customer has sent it. */
  applicationStatus: word('NEW', 'PENDING', 'APPROVED', 'REJECTED', 'CANCELLED'),
  /** A flag or a count. False or 0: they are still to come. */
  documentsUploaded: loose,
  documentsRequired: loose,
  currencyCode: text,
  requestedCreditLimitAmount: amount,
  nricFin: text,
  passportNo: text,
  employerName: text,
  natureOfBiz: text,
  occupation: text,
  noticesOfAssessment,
};

const choices = [{ label: text, code: id }] as const;

/** Applications for a higher credit limit, for good. */
export const pcli = {
  /** Begins an application. One that is under way for this card or credit line is taken up again. */
  'pcli/applicationAdd': { body: { cardId: text }, reply: { applicationId: text } },

  /** The branches of business from which the applicant chooses his. */
  'pcli/natureOfBusiness': { reply: choices },
  /** The occupations from which the applicant chooses his. */
  'pcli/occupations': { reply: choices },

  /** What the bank has read of the customer, by the code of his consent. */
  'pcli/applicantInquiry': {
    uri,
    body: { code: text },
    reply: {
      /** The two keys by which the application refers to it. */
      accessToken: text,
      inquiryReferenceId: text,
      identificationDetails: { idNumber: text },
      isForeigner: loose,
      employerName: text,
      noticesOfAssessment,
      /** What employers have paid into his pension. */
      cpfContributions: [
        {
          /** The first day of the month that it was for. */
          contributionMonth: text,
          contributionDate: text,
          contributionAmount: amount,
          employerName: text,
        },
      ],
    },
  },

  /** Hands in the application. */
  'pcli/applicationSubmission': {
    uri,
    body: {
      inquiryReferenceId: maybe(text),
      accessToken: maybe(text),
      /** Without it the bank chooses the limit. */
      preferredCreditLimitAmount: maybe(amount),
      passportNo: maybe(text),
      employerName: maybe(text),
      natureOfBiz: maybe(text),
      occupation: maybe(text),
      /** By his own word, what he earns and what he pays for other debts. */
      monthlyIncomeAmount: maybe(amount),
      monthlyDebtAmount: maybe(amount),
    },
    reply: status,
  },

  /** How an application stands, and whether documents are missing. */
  'pcli/applicationStatus': { uri, body: {}, reply: status },

  /** Takes one document of an application. */
  'pcli/documentUpload': {
    uri,
    body: { documentType: text, documentName: text, documentBase64String: text },
  },
} as const satisfies ServiceRows;
