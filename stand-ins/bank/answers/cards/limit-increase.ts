/*
 * Raises the limit of a card or credit line for good, by way of an application that later calls
 * find by the id in their path. A submission either names just the wanted limit, which is granted
 * at once if the raise is small, or sends the whole form. Details can also come from MyInfo: after
 * consent on its page an inquiry hands out two keys, and the submission has to bring both.
 * Documents are added by a call of their own. Submission and status both answer through describe.
 */
import { randomUUID } from 'node:crypto';
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, rounded } from '#stand-ins/bank/books/amounts';
import { isInUse } from '#stand-ins/bank/books/books';
import {
  addDocument,
  type Applied,
  applicationWith,
  apply,
  type LimitApplication,
  limitApplicationsOf,
  openApplication,
} from '#stand-ins/bank/books/limit-applications';
import { usualLimitOf } from '#stand-ins/bank/books/limit-raises';
import { mostLimit, toldOf } from '#stand-ins/bank/books/my-info';
import type { Account } from '#stand-ins/bank/books/records';
import { agree, link, partnerPage, useConsent } from '#stand-ins/bank/partner-page';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** By code. */
const branches: Readonly<Record<string, string>> = {
  AGRI: 'Agriculture and fishing',
  CONS: 'Construction',
  EDUC: 'Education',
  ENER: 'Energy and utilities',
  FINA: 'Finance and insurance',
  FOOD: 'Food and hospitality',
  HEAL: 'Health and social work',
  INFO: 'Information technology',
  LEGA: 'Legal and accounting services',
  MANU: 'Manufacturing',
  MEDI: 'Media and entertainment',
  PUBL: 'Public administration',
  REAL: 'Real estate',
  RETA: 'Retail and wholesale',
  TRAN: 'Transport and storage',
};
const occupations: Readonly<Record<string, string>> = {
  ACCO: 'Accountant',
  ARCH: 'Architect',
  CIVI: 'Civil servant',
  CONS: 'Consultant',
  DESI: 'Designer',
  DOCT: 'Doctor',
  DRIV: 'Driver',
  ENGI: 'Engineer',
  LAWY: 'Lawyer',
  MANA: 'Manager',
  NURS: 'Nurse',
  SALE: 'Sales assistant',
  SCIE: 'Scientist',
  SELF: 'Self-employed',
  SOFT: 'Software developer',
  TEAC: 'Teacher',
};

/**
 * The choices keep the order in which the table is written, so a new entry belongs at its place in
 * the alphabet.
 */
const choicesIn = (list: Readonly<Record<string, string>>) =>
  Object.entries(list).map(([code, label]) => ({ code, label }));

/** What the bank gives to who leaves it to the bank. */
const usualRaise = 1.25;

const account = ({ customer: { books } }: Call, id: unknown): Account => {
  const found = books.account(id);
  // Only cards and credit lines that are in use get through, and the callers rely on that.
  if (!['card', 'creditLine'].includes(found.kind) || !isInUse(found))
    throw new Refusal('NO_LIMIT', 'This account has no limit that could be raised.');
  return found;
};

const applicationOf = ({ customer, uri: [id] }: ServiceCall): LimitApplication =>
  applicationWith(customer, id);

/** What the bank has read for an application, by the two keys that it gave for it. */
const inquiries = remember(
  (): { made?: { readonly accessToken: string; readonly inquiryReferenceId: string } } => ({}),
);

/**
 * Looks at the table's own keys only, so that an inherited name such as "toString" doesn't pass as
 * a code.
 */
const code = (list: Readonly<Record<string, string>>) =>
  v.pipe(
    v.string(),
    v.check((one) => Object.hasOwn(list, one)),
  );
const longestName = 60;
/**
 * Trimmed before it is measured: a name of blanks alone is refused, and blanks around a name don't
 * count towards the longest length.
 */
const name = v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(longestName));

/**
 * Only the two codes are required. What else is needed depends on where the details come from and
 * is checked in submit.
 */
const form = v.object({
  accessToken: v.optional(v.string()),
  inquiryReferenceId: v.optional(v.string()),
  preferredCreditLimitAmount: v.optional(v.string()),
  passportNo: v.optional(v.pipe(v.string(), v.regex(/^[A-Z0-9]{5,20}$/))),
  employerName: v.optional(name),
  natureOfBiz: code(branches),
  occupation: code(occupations),
  monthlyIncomeAmount: v.optional(v.string()),
  monthlyDebtAmount: v.optional(v.string()),
});

/** So much more it gives to who names nothing but the limit that he wants. */
const freeRaise = 1.1;

/** What the bank knows of its customers' work from before. */
const knownWork = { employerName: 'Northwind Energy International', natureOfBiz: 'ENER', occupation: 'ENGI' };

/** For more, it has to know what he earns: the application stays open. */
function decideByLimit(call: Call, application: LimitApplication, preferred: string): object {
  const present = usualLimitOf(application.account);
  // The last argument isn't read here, because limitFor uses it only when no limit is named. The
  // call is still needed to refuse a limit that is no raise.
  const limit = limitFor(present, application.account.currency, preferred, present);
  // From 10000 a limit of up to 11000 is applied at once, with the known work filled in. For 11001
  // nothing is applied, and the customer can go on with the whole form for the same application.
  if (limit.lte(present.times(freeRaise)))
    apply(application, { ...knownWork, limit, isFromMyInfo: false, needsDocuments: false }, limit);
  return describe(call, application);
}

function submit(call: ServiceCall): object {
  const application = applicationOf(call);
  const { preferredCreditLimitAmount: preferred, natureOfBiz } = call.body;
  // The branch of work tells the two kinds of request apart: without it, a wanted limit is all
  // there is to decide on.
  if (typeof preferred === 'string' && natureOfBiz === undefined)
    return decideByLimit(call, application, preferred);
  const sent = v.safeParse(form, call.body);
  if (!sent.success)
    throw new Refusal('INCOMPLETE', 'Something in your details is not as it should be. Please check them.');
  // The keys, the wanted limit and the money are split off, so that details holds only what goes
  // into the application as it stands.
  const { accessToken, inquiryReferenceId, preferredCreditLimitAmount, ...more } = sent.output;
  const { monthlyIncomeAmount, monthlyDebtAmount, ...details } = more;
  const { made } = inquiries(application);
  const isFromMyInfo = inquiryReferenceId !== undefined;
  // Both keys must be those of the latest inquiry for this very application. Keys from an earlier
  // inquiry, or from another application, are refused.
  if (isFromMyInfo && (made?.inquiryReferenceId !== inquiryReferenceId || made.accessToken !== accessToken))
    throw new Refusal('NO_INQUIRY', 'We have no details about you yet. Please begin again.');
  const told = isFromMyInfo ? toldOf(call) : undefined;
  // A name that the customer enters goes before the one from MyInfo.
  const employerName = details.employerName ?? told?.employerName;
  // The form can't demand these two by itself: the employer may come from MyInfo, and only a
  // foreigner whose details come from there must add a passport number.
  if (!employerName || (told?.isForeigner && !details.passportNo))
    throw new Refusal('INCOMPLETE', 'Something in your details is missing. Please check them.');

  const { currency } = application.account;
  // Amounts that are missing or empty stay as they are and don't reach amountOf.
  const [income, debts] = [monthlyIncomeAmount, monthlyDebtAmount].map(
    (one) => one && amountOf(one, currency),
  );
  // An income of 6000 with debts of 1500 counts as 4500. Without an income the debts are ignored,
  // and mostLimit gets undefined.
  const most = mostLimit(call, income ? income.minus(debts || 0) : undefined);
  // Documents are spared only to those whose details come from MyInfo and who aren't foreigners.
  const applied: Applied = {
    ...details,
    employerName,
    limit: limitFor(usualLimitOf(application.account), currency, preferredCreditLimitAmount, most),
    isFromMyInfo,
    needsDocuments: !told || told.isForeigner,
  };
  apply(application, applied, most);
  return describe(call, application);
}

/**
 * Picks the limit to apply for. A named limit isn't held against the most here: submit passes both
 * on to apply.
 */
function limitFor(limit: Big, currency: string, preferred: string | undefined, most: Big): Big {
  if (preferred === undefined) {
    const usual = rounded(limit.times(usualRaise), currency);
    // From a limit of 8000 the usual raise leads to 10000. If the most is 9000, it is 9000; if the
    // most is 7000, it stays 10000, because a cap below the present limit would turn the raise
    // into a cut.
    return usual.gt(most) && most.gt(limit) ? most : usual;
  }
  const amount = amountOf(preferred, currency);
  // The present limit itself is refused too, since it would raise nothing.
  if (amount.lte(limit))
    throw new Refusal('NO_RAISE', 'Your limit is that high already. Please enter a higher one.');
  return amount;
}

/**
 * Before anything is applied the answer has only id and status. Afterwards it adds the request,
 * with the codes of work turned into words.
 */
function describe(call: Call, { id, account, status, applied, documents }: LimitApplication): object {
  // The details from MyInfo are read again for each answer, as the application keeps only the mark
  // that they came from there.
  const told = applied?.isFromMyInfo ? toldOf(call) : undefined;
  return {
    applicationId: id,
    applicationStatus: status,
    ...(applied && {
      ...(applied.needsDocuments && { documentsRequired: true, documentsUploaded: documents.length }),
      currencyCode: account.currency,
      requestedCreditLimitAmount: decimalText(applied.limit, account.currency),
      nricFin: told?.identificationDetails.idNumber,
      passportNo: applied.passportNo,
      employerName: applied.employerName,
      natureOfBiz: branches[applied.natureOfBiz],
      occupation: occupations[applied.occupation],
      noticesOfAssessment: told?.noticesOfAssessment,
    }),
  };
}

/** Kilobytes, of all documents together. */
const allowance = 5120;

const document = v.object({
  documentType: v.picklist(['PAYSLIP', 'TAX_NOTICE', 'EMPLOYMENT_PASS']),
  documentName: v.pipe(v.string(), v.nonEmpty()),
  documentBase64String: v.pipe(v.string(), v.nonEmpty(), v.base64()),
});

function takeDocument(call: ServiceCall): object {
  const application = applicationOf(call);
  const sent = v.safeParse(document, call.body);
  if (!sent.success) throw new Refusal('UNREADABLE', "We can't read this document.");
  const { documentType: type, documentName: name, documentBase64String: content } = sent.output;
  // The new document is counted with those already there, so many small ones run into the same
  // allowance as a large one.
  const signs = [...application.documents.map((one) => one.content.length), content.length];
  // Four signs of Base64 stand for three bytes, hence 0.75. The allowance of 5120 kilobytes is
  // used up at about 6.99 million signs. A refused document isn't added and takes up nothing.
  if (signs.reduce((all, one) => all + one, 0) * 0.75 > allowance * 1024)
    throw new Refusal('TOO_LARGE', 'These documents are too large.');
  addDocument(application, { type, name, content });
  return {};
}

/**
 * Also what the customer agrees to on the consent page and what the inquiry compares with, so all
 * three must use this one value.
 */
const register = 'MyInfo';
const page = (text: string, ...links: string[]) => partnerPage(register, text, ...links);

/** The limit of a card or a credit line is raised for good. */
export const limitIncrease: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Raise a card limit for good',
      key: 'CREDITLIMIT',
      shows: 'Raise your credit limit',
    },
    {
      group: 'Cards',
      label: 'Ask for a higher card limit',
      key: 'LUMORA_CREDITLIMIT',
      shows: 'Raise your credit limit',
      markets: ['HK'],
    },
  ],
  rules: {
    featureRules: {
      lvqPCLI110: true,
      pcli: {
        passportNoRegExp: '[A-Za-z0-9]+',
        employerNameRegExp: `.{1,${longestName}}`,
        successPageDelay: 1000,
      },
    },
  },
  markets: {
    HK: { featureRules: { lvqPCLI: true } },
    SG: { featureRules: { pcli: { employerNameRegExp: "[A-Za-z0-9][A-Za-z0-9 &'().,/-]{0,59}" } } },
  },
  countries: { SG: { featureRules: { pcli: { myInfoUrl: '/my-info/consent' } } } },
  services: {
    'accountDetails/accountDetails': (call) => {
      const found = account(call, call.uri[0]);
      const { id, name, kind, currency } = found;
      const details = {
        accountId: id,
        accountName: name,
        accountNumber: masked(found),
        currencyCode: currency,
        creditLimitAmount: decimalText(usualLimitOf(found), currency),
      };
      // Only two kinds get past account, so whatever isn't a card is a credit line.
      return { [kind === 'card' ? 'creditCardAccount' : 'orlavineAccount']: details };
    },
    /** Whom the bank has refused a higher limit, it offers none. */
    'cards/pcliEligibility': ({ customer }) => ({
      eligibilityFlag: limitApplicationsOf(customer).every(({ status }) => status !== 'REJECTED'),
    }),
    'pcli/natureOfBusiness': () => choicesIn(branches),
    'pcli/occupations': () => choicesIn(occupations),
    'pcli/applicationAdd': (call) => ({
      applicationId: openApplication(call.customer, account(call, call.body['cardId'])).id,
    }),
    'pcli/applicantInquiry': (call) => {
      const application = applicationOf(call);
      // The code comes from the link on the consent page. Keys are made only after it has proved
      // to stand for this register.
      if (useConsent(call.body['code']) !== register)
        throw new Refusal('NO_CONSENT', 'You have agreed to something else. Please begin again.');
      const made = { accessToken: randomUUID(), inquiryReferenceId: randomUUID() };
      // A new inquiry replaces the keys of the one before, which then no longer work for a
      // submission.
      inquiries(application).made = made;
      return { ...made, ...toldOf(call) };
    },
    'pcli/applicationSubmission': submit,
    'pcli/applicationStatus': (call) => describe(call, applicationOf(call)),
    'pcli/documentUpload': takeDocument,
  },
  documents: {
    '/my-info/consent': () =>
      page(
        'Quenlo would like to know your identity, your employer, your tax assessments and your CPF contributions.',
        link(`/my-info/done?code=${agree(register)}`, 'I agree'),
        link('/my-info/declined', "I don't agree"),
      ),
    '/my-info/done': () => page('Thank you. You can go back to the app.'),
    '/my-info/declined': () => page('Nothing has been shared. You can go back to the app.'),
  },
};
