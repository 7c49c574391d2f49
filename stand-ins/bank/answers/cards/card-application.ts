import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import * as v from 'valibot';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import type {
  Applicant,
  Application as ApplicationView,
  Catalogue,
  Decision,
  PendingApplication,
} from '#domains/cards/card-application/card-applications';
import type { Answers, Calls, ServiceCall } from '#stand-ins/bank/answer';
import { listsOf } from '#stand-ins/bank/application-lists';
import { amountOf, decimalText, rounded } from '#stand-ins/bank/books/amounts';
import {
  type Application,
  applicationsOf,
  applicationWith,
  beginApplication,
  refer,
} from '#stand-ins/bank/books/applications';
import { cardPictures } from '#stand-ins/bank/books/credit-cards';
import { mostLimit, toldOf } from '#stand-ins/bank/books/my-info';
import {
  type Kind,
  leastLine,
  limitOfNext,
  mostLine,
  openCredit,
  papers,
  productsFor,
  roomFor,
} from '#stand-ins/bank/credit-offers';
import { readFile } from '#stand-ins/bank/files';
import { useConsent } from '#stand-ins/bank/partner-page';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Draft {
  readonly controlFlowId: string;
  /** What the bank gives on a further card without asking for more. */
  nthLimit?: Big;
  applicant?: Applicant;
  /** As MyInfo has told it. */
  toldIncome?: Decimal;
  readonly documents: Set<string>;
}

const draftOf = remember((_: Application): Draft => ({ controlFlowId: randomUUID(), documents: new Set() }));

const money = (amount: Big, { market }: ServiceCall) => decimalText(amount, market.currency) as Decimal;

/** Those that he can go on with, and those that people look at. */
const pendingOf = ({ customer }: ServiceCall, kind: Kind): readonly Application[] =>
  applicationsOf(customer).filter(
    (one) => one.kind === kind && (one.status === 'PENDING' || one.status === 'DRAFT'),
  );

const pendingView = ({
  id,
  productCode,
  productName,
  status,
  startedOn,
}: Application): PendingApplication => ({
  applicationId: id,
  productCode,
  productName,
  isSent: status === 'PENDING',
  startedOn,
});

const wish = v.object({
  productCode: v.string(),
  giftCode: v.optional(v.string()),
  campaign: v.optional(v.object({ campaignId: v.string(), waveId: v.string() })),
});

function add(kind: Kind, call: ServiceCall) {
  const { customer } = call;
  const { productCode, giftCode, campaign } = v.parse(wish, call.body);
  const pending = pendingOf(call, kind);
  if (pending.some(({ status, ...one }) => status === 'PENDING' && one.productCode === productCode))
    throw new Refusal('ALREADY_SENT', 'We are looking at your application for this already.');
  const product = productsFor(kind, call).find((one) => one.productCode === productCode);
  if (!product) throw new Refusal('NOT_OFFERED', 'We do not offer you this any more.');
  const begun = pending.find(({ status }) => status === 'DRAFT');
  if (begun) return { pendingApplication: pendingView(begun) };
  const application = beginApplication(customer, { kind, productCode, productName: product.productName });
  // A gift that has ended meanwhile is given to nobody.
  Object.assign(application, { isBlank: true, campaign, ...(giftCode === product.giftCode && { giftCode }) });
  if (kind === 'card') draftOf(application).nthLimit = limitOfNext(call);
  return { application: describe(call, application) };
}

/** What MyInfo has told needs no paper, for as long as the customer says the same. */
function wantedFor(call: ServiceCall, application: Application): readonly string[] {
  const { applicant, toldIncome, nthLimit } = draftOf(application);
  const isTold = toldIncome !== undefined && applicant?.monthlyIncome === toldIncome;
  return nthLimit || isTold ? [] : Object.keys(papers[application.kind as Kind]);
}

function describe(call: ServiceCall, application: Application): ApplicationView {
  const { id: applicationId, productCode, productName, kind } = application;
  const { controlFlowId, applicant, documents, nthLimit } = draftOf(application);
  return {
    ...{ applicationId, controlFlowId, productCode, productName, applicant },
    currencyCode: call.market.currency,
    ...(nthLimit && { existingCreditLimit: money(nthLimit, call) }),
    ...(kind === 'creditLine' && {
      leastLimit: money(leastLine(call), call),
      mostLimit: money(mostLine(call), call),
    }),
    employmentStatuses: listsOf(call.market).employmentStatuses,
    documents: wantedFor(call, application).map((documentType) => ({
      documentType,
      title: papers[kind as Kind][documentType] ?? '',
      isSent: documents.has(documentType),
    })),
  };
}

/** One that the customer can still change. Calls that change it name its key, too. */
function draftIn(kind: Kind, { customer, uri: [id, key] }: ServiceCall, isKeyed = true): Application {
  const application = applicationWith(customer, id, 'DRAFT');
  if (application.kind !== kind || (isKeyed && draftOf(application).controlFlowId !== key))
    throw new Refusal('NOT_OPEN', 'This application is not open any more.', { status: 400 });
  return application;
}

/** By his latest tax assessment. */
const knownIncome = (call: ServiceCall): Big =>
  rounded(new Big(toldOf(call).noticesOfAssessment[0]?.employmentIncome ?? 0).div(12), call.market.currency);

const applicantForm = v.object({
  employmentStatus: v.string(),
  employerName: v.optional(v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(60))),
  monthlyIncome: v.string(),
  creditLimit: v.optional(v.string()),
});

const worksAs = ['EMPLOYED', 'SELF_EMPLOYED'];

function update(kind: Kind, call: ServiceCall): ApplicationView {
  const application = draftIn(kind, call);
  const { employmentStatus, employerName, ...amounts } = v.parse(applicantForm, call.body);
  const { currency } = call.market;
  const isListed = listsOf(call.market).employmentStatuses.some(({ key }) => key === employmentStatus);
  const creditLimit = kind === 'creditLine' ? amountOf(amounts.creditLimit, currency) : undefined;
  if (!isListed || worksAs.includes(employmentStatus) !== (employerName !== undefined))
    throw new Refusal('INCOMPLETE', 'Something is missing, or is not as it should be.');
  if (creditLimit?.lt(leastLine(call)) || creditLimit?.gt(mostLine(call)))
    throw new Refusal('OUT_OF_RANGE', 'We cannot give you this limit.');
  application.isBlank = false;
  draftOf(application).applicant = {
    employmentStatus,
    employerName,
    monthlyIncome: money(amountOf(amounts.monthlyIncome, currency), call),
    creditLimit: creditLimit && money(creditLimit, call),
  };
  return describe(call, application);
}

function readMyInfo(kind: Kind, call: ServiceCall): ApplicationView {
  const application = draftIn(kind, call);
  if (useConsent(call.body['code']) !== 'MyInfo')
    throw new Refusal('NO_CONSENT', 'The customer has agreed to something else.');
  const { employerName } = toldOf(call);
  const monthlyIncome = money(knownIncome(call), call);
  const draft = draftOf(application);
  draft.toldIncome = monthlyIncome;
  application.isBlank = false;
  draft.applicant = { employmentStatus: 'EMPLOYED', employerName, monthlyIncome };
  return describe(call, application);
}

const file = v.object({
  documentType: v.string(),
  documentName: v.pipe(v.string(), v.nonEmpty()),
  documentBase64String: v.string(),
});

function takeDocument(kind: Kind, call: ServiceCall): object {
  const application = draftIn(kind, call);
  const { documentType, documentBase64String } = v.parse(file, call.body);
  if (!wantedFor(call, application).includes(documentType))
    throw new Refusal('NOT_ASKED', 'We have not asked for this document.', { status: 400 });
  readFile(documentBase64String, 5120);
  draftOf(application).documents.add(documentType);
  return {};
}

const hasAll = (call: ServiceCall, application: Application) =>
  wantedFor(call, application).every((type) => draftOf(application).documents.has(type));

/** What counts is that they have arrived: whoever was cut off before this word goes on without it. */
function endDocuments(kind: Kind, call: ServiceCall): ApplicationView {
  const application = draftIn(kind, call);
  if (!hasAll(call, application)) throw new Refusal('INCOMPLETE', 'A document is missing.');
  return describe(call, application);
}

/** The customer agrees to the terms, and names the key of what he has last seen. It must still be on offer. */
function sentIn(kind: Kind, call: ServiceCall): Application {
  const application = draftIn(kind, call, false);
  const { isTncAccepted, controlFlowId } = call.body;
  if (isTncAccepted !== true || controlFlowId !== draftOf(application).controlFlowId)
    throw new Refusal('INCOMPLETE', 'Please accept the terms.');
  if (productsFor(kind, call).every(({ productCode }) => productCode !== application.productCode))
    throw new Refusal('NOT_OFFERED', 'We do not offer you this any more.');
  return application;
}

/** Somebody looks at it first, and keeps to what the customer's income bears. */
function lookAt(call: ServiceCall, application: Application, limit: Big, income?: Big): Decision {
  refer(call.customer, application, () => {
    if (limit.gt(roomFor(call, income))) application.status = 'DECLINED';
    else book(call, application, limit);
  });
  return { applicationStatus: 'PENDING', decisionBy: addDays(today(), 5) };
}

function book(call: ServiceCall, application: Application, limit: Big): Decision {
  const account = openCredit(call, application, limit);
  return {
    applicationStatus: 'BOOKED',
    creditLimit: money(limit, call),
    displayAccountNumber: masked(account),
  };
}

const asksOfCannabis = ({ market }: ServiceCall): boolean => market.lineage.includes('SG');

/** Who has a card gets another at once, unless his limits are many by now. */
function submitNthCard(call: ServiceCall): Decision {
  const application = sentIn('card', call);
  const { nthLimit: limit } = draftOf(application);
  const { cannabisBusiness } = call.body;
  if (!limit || (asksOfCannabis(call) && typeof cannabisBusiness !== 'boolean'))
    throw new Refusal('INCOMPLETE', 'Something is missing.');
  return cannabisBusiness === true || limit.gt(roomFor(call))
    ? lookAt(call, application, limit)
    : book(call, application, limit);
}

/** The first card has a limit of three months' income. */
const shareForCard = 3 / 8;

function submit(kind: Kind, call: ServiceCall): Decision {
  const application = sentIn(kind, call);
  const { applicant, nthLimit } = draftOf(application);
  const hasLimit = kind === 'card' || applicant?.creditLimit !== undefined;
  if (!applicant || !hasLimit || !hasAll(call, application) || nthLimit)
    throw new Refusal('INCOMPLETE', 'Something is missing.');
  const { currency } = call.market;
  const income = amountOf(applicant.monthlyIncome, currency);
  const limit = applicant.creditLimit
    ? amountOf(applicant.creditLimit, currency)
    : mostLimit(call, income).times(shareForCard).round(0, Big.roundDown);
  if (limit.gt(roomFor(call, income))) {
    application.status = 'DECLINED';
    return { applicationStatus: 'DECLINED' };
  }
  // More than we know of: somebody has to read his paper.
  return income.gt(knownIncome(call))
    ? lookAt(call, application, limit, income)
    : book(call, application, limit);
}

const terms = [
  'You pay back what you owe by the day that your statement names, or in parts with interest.',
  'Keep your PIN to yourself, and tell us at once if a card is lost.',
  'We tell you two months before we change a fee or a rate.',
];

const servicesOf = (kind: Kind, group: string, cancel: string): NonNullable<Calls['services']> => ({
  [`${group}/ProductCatalogue`]: (call): Catalogue => ({
    products: productsFor(kind, call),
    isNthCard: kind === 'card' && limitOfNext(call) !== undefined,
  }),
  [`${group}/PendingApplicationsForCustomer`]: (call) => ({
    applicationDetails: pendingOf(call, kind).map(pendingView),
  }),
  [`${group}/ApplicationAdd`]: (call) => add(kind, call),
  [`${group}/ApplicationInquiry`]: protect('authentication/resumeApplication', (call) =>
    describe(call, draftIn(kind, call, false)),
  ),
  [`${group}/${cancel}`]: (call) => {
    draftIn(kind, call, false).status = 'CANCELLED';
    return {};
  },
  [`${group}/ApplicationUpdate`]: (call) => update(kind, call),
  [`${group}/MyInfoInquiry`]: (call) => readMyInfo(kind, call),
  [`${group}/UploadDocument`]: (call) => takeDocument(kind, call),
  [`${group}/SubmitDocument`]: (call) => endDocuments(kind, call),
  [`${group}/FinalSubmit`]: (call) => submit(kind, call),
});

/** Customers apply for further credit cards, and for a credit line. */
export const cardApplication: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Apply for a credit card',
      key: 'LUMORA_APPLYCARD',
      shows: 'Choose a credit card',
    },
    {
      group: 'Borrowing',
      label: 'Apply for a credit line',
      key: 'LUMORA_CREDITLINE',
      shows: 'A credit line',
    },
  ],
  markets: {
    HK: { featureRules: { enableHKNthCard: true, isNthCardEnable: true, enableHKGrouping: true } },
    SG: { featureRules: { enableCannabisinnthcard: true } },
  },
  documents: {
    ...cardPictures,
    '/public/credit-card-terms.pdf': () => pdfOf('Credit cards: key terms and conditions', terms),
    '/public/credit-line-terms.pdf': () => pdfOf('Credit lines: key terms and conditions', terms),
  },
  services: {
    ...servicesOf('card', 'HKCCXsellAcquistionKesl', 'ApplicationCancel'),
    ...servicesOf('creditLine', 'qjvOVXsellAcquistion', 'cancelApplication'),
    'acqNthCardFlow/ECMCreditCardSubmit': submitNthCard,
    'sgACQNthCardFlow/ECMCreditCardSubmit': submitNthCard,
  },
};
