/*
 * Takes a customer through an application for a further credit card or for a credit line, from the
 * first wish to the decision. The application itself lives in the books, while what he fills in
 * meanwhile is kept in a draft beside it, under a random key that later calls must name. The same
 * functions serve both kinds and are told which one they work for. An application ends up booked
 * at once, referred for somebody to look at, declined or cancelled. Cards with a limit known
 * beforehand take a shorter way, with no papers and no questions about income.
 */
import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import * as v from 'valibot';
import { type Answers, type Calls, inGroup, type ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, rounded } from '#stand-ins/bank/books/amounts';
import {
  type Application,
  applicationsOf,
  applicationWith,
  beginApplication,
  refer,
} from '#stand-ins/bank/books/applications';
import { cardPictures, cardTexts } from '#stand-ins/bank/books/credit-cards';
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
import { publicPage } from '#stand-ins/bank/http';
import { useConsent } from '#stand-ins/bank/partner-page';
import { pdfOf } from '#stand-ins/bank/pdf';
import { tellConfirmed } from '#stand-ins/bank/orders';
import { profileOf } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { sealFor } from '#stand-ins/bank/secrets';
import { remember } from '#stand-ins/bank/sessions';

/**
 * What the customer says of himself. Amounts are texts that money has already brought into the
 * form of the market's currency, so they can be compared as texts.
 */
interface Applicant {
  readonly employmentStatus: string;
  readonly employerName?: string;
  readonly monthlyIncome: string;
  /** Of a credit line. */
  readonly creditLimit?: string;
}

interface Draft {
  /**
   * Calls that change the draft carry this key in their address, and the final ones carry it in
   * the body.
   */
  readonly controlFlowId: string;
  /** What the bank gives on a further card without asking for more. */
  nthLimit?: Big;
  /**
   * Missing until update or readMyInfo has run, and submit refuses to go on without it.
   */
  applicant?: Applicant;
  /** He earns on it. */
  cannabisBusiness?: boolean;
  /** As MyInfo has told it. */
  toldIncome?: string;
  /**
   * Just the types that have arrived, not the files themselves.
   */
  readonly documents: Set<string>;
}

/**
 * The draft is made when an application is first asked about, and later calls get the same one,
 * key included.
 */
const draftOf = remember((_: Application): Draft => ({ controlFlowId: randomUUID(), documents: new Set() }));

const money = (amount: Big, { market }: ServiceCall) => decimalText(amount, market.currency);

/** Those that he can go on with, and those that people look at. */
const pendingOf = ({ customer }: ServiceCall, kind: Kind): readonly Application[] =>
  applicationsOf(customer).filter(
    (one) => one.kind === kind && (one.status === 'PENDING' || one.status === 'DRAFT'),
  );

/**
 * Tells the two statuses that pendingOf lets through apart: sent means PENDING, anything else here
 * is a draft.
 */
const pendingView = ({ id, productCode, status, startedOn }: Application) => ({
  applicationId: id,
  productCode,
  isSent: status === 'PENDING',
  startedOn,
});

const wish = v.object({
  productCode: v.string(),
  giftCode: v.optional(v.string()),
  mediaId: v.optional(v.string()),
  trackingId: v.optional(v.string()),
  campaign: v.optional(v.object({ campaignId: v.string(), waveId: v.string() })),
});

function add(kind: Kind, call: ServiceCall) {
  const { customer } = call;
  const { productCode, giftCode, campaign } = v.parse(wish, call.body);
  const pending = pendingOf(call, kind);
  // Just an application for the same product stands in the way. One for another product that is
  // already sent doesn't hinder a new one.
  if (pending.some(({ status, ...one }) => status === 'PENDING' && one.productCode === productCode))
    throw new Refusal(
      'ALREADY_SENT',
      'We are looking at your application for this already, and will write to you as soon as we have decided.',
    );
  const product = productsFor(kind, call).find((one) => one.productCode === productCode);
  if (!product) throw new Refusal('NOT_OFFERED', "We don't offer you this any more.");
  // A draft of this kind is handed back instead of starting a second, even if it is for another
  // product. The customer has to finish or cancel it first.
  const begun = pending.find(({ status }) => status === 'DRAFT');
  if (begun) return { pendingApplication: pendingView(begun) };
  const application = beginApplication(customer, { kind, productCode, productName: product.productName });
  // A gift that has ended meanwhile is given to nobody.
  Object.assign(application, { isBlank: true, campaign, ...(giftCode === product.giftCode && { giftCode }) });
  // If there is a limit for the next card, it decides the rest of the way: no papers are wanted,
  // submit refuses the application and submitNthCard takes it.
  if (kind === 'card') draftOf(application).nthLimit = limitOfNext(call);
  return describe(call, application);
}

/** What MyInfo has told needs no paper, for as long as the customer says the same. */
function wantedFor(call: ServiceCall, application: Application): readonly string[] {
  const { applicant, toldIncome, nthLimit } = draftOf(application);
  // Both sides have been through money, so the same income gives the same text. If MyInfo told
  // 5000 and the customer changes it to 6000, the papers are wanted again.
  const isTold = toldIncome !== undefined && applicant?.monthlyIncome === toldIncome;
  return nthLimit || isTold ? [] : papers[application.kind as Kind];
}

function describe(call: ServiceCall, application: Application) {
  const { id: applicationId, productCode, kind } = application;
  const { controlFlowId, applicant, documents, nthLimit } = draftOf(application);
  // Parts that don't apply are left out instead of being sent empty: the known limit of a further
  // card, and the range of a credit line.
  return {
    applicationId,
    controlFlowId,
    productCode,
    applicant,
    currencyCode: call.market.currency,
    ...(nthLimit && { existingCreditLimit: money(nthLimit, call) }),
    ...(kind === 'creditLine' && {
      leastLimit: money(leastLine(call), call),
      mostLimit: money(mostLine(call), call),
    }),
    documents: wantedFor(call, application).map((documentType) => ({
      documentType,
      isSent: documents.has(documentType),
    })),
  };
}

/** One that the customer can still change. Calls that change it name its key, too. */
function draftIn(kind: Kind, { customer, uri: [id, key] }: ServiceCall, isKeyed = true): Application {
  // Asking for the status DRAFT keeps applications that are sent, declined or cancelled from being
  // changed.
  const application = applicationWith(customer, id, 'DRAFT');
  // The kind is compared too, so that the services for cards can't work on a credit line by its
  // id. The key is not compared for resuming, cancelling and sending, which don't carry it in the
  // address.
  if (application.kind !== kind || (isKeyed && draftOf(application).controlFlowId !== key))
    throw new Refusal('NOT_OPEN', 'This application is not open any more.', { status: 400 });
  return application;
}

/** Some earn nothing. */
const incomeOf = (sent: unknown, currency: string): Big =>
  Number(sent) === 0 ? new Big(0) : amountOf(sent, currency);

/** By his latest tax assessment. */
const knownIncome = (call: ServiceCall): Big =>
  rounded(new Big(toldOf(call).noticesOfAssessment[0]?.employmentIncome ?? 0).div(12), call.market.currency);

/**
 * An employer's name is trimmed before it is measured, so one made of blanks is refused as empty.
 */
const applicantForm = v.object({
  employmentStatus: v.string(),
  employerName: v.optional(v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(60))),
  monthlyIncome: v.string(),
  creditLimit: v.optional(v.string()),
});

/**
 * These must name an employer, and those in the next list must not.
 */
const worksAs = ['EMPLOYED', 'SELF_EMPLOYED'];
const worksNot = ['RETIRED', 'STUDENT', 'HOMEMAKER'];

function update(kind: Kind, call: ServiceCall) {
  const application = draftIn(kind, call);
  const { cannabisBusiness } = call.body;
  // An answer to this question comes in a call of its own. It is stored at once, and the form
  // below is not read.
  if (typeof cannabisBusiness === 'boolean') {
    draftOf(application).cannabisBusiness = cannabisBusiness;
    return describe(call, application);
  }
  const { employmentStatus, employerName, ...amounts } = v.parse(applicantForm, call.body);
  const { currency } = call.market;
  const isListed = [...worksAs, ...worksNot].includes(employmentStatus);
  // For a card, a limit in the request is ignored, as submit works it out from the income.
  const creditLimit = kind === 'creditLine' ? amountOf(amounts.creditLimit, currency) : undefined;
  // The two sides must agree: EMPLOYED without an employer is refused, and so is STUDENT with one.
  // A status from neither list is refused as well.
  if (!isListed || worksAs.includes(employmentStatus) !== (employerName !== undefined))
    throw new Refusal('INCOMPLETE', 'Something in your details is not as it should be. Please check them.');
  // Both ends of the range are allowed. For a card the limit is undefined, so neither comparison
  // holds and the check passes.
  if (creditLimit?.lt(leastLine(call)) || creditLimit?.gt(mostLine(call)))
    throw new Refusal('OUT_OF_RANGE', "We can't give you this limit. Please choose another one.");
  // Placed after the checks, so a refused form leaves the application blank.
  application.isBlank = false;
  // The details are replaced as a whole. Documents that have arrived stay noted, as they are kept
  // beside them.
  draftOf(application).applicant = {
    employmentStatus,
    employerName,
    monthlyIncome: money(incomeOf(amounts.monthlyIncome, currency), call),
    creditLimit: creditLimit && money(creditLimit, call),
  };
  return describe(call, application);
}

function readMyInfo(kind: Kind, call: ServiceCall) {
  const application = draftIn(kind, call);
  // The application is looked up first, so a closed one is refused before the consent is used. The
  // consent must be the one for MyInfo and no other.
  if (useConsent(call.body['code']) !== 'MyInfo')
    throw new Refusal('NO_CONSENT', 'You have agreed to something else. Please begin again.');
  const { employerName } = toldOf(call);
  // A twelfth of the employment income in the first notice of assessment: 60000 a year gives 5000
  // a month. Without a notice it is 0.
  const monthlyIncome = money(knownIncome(call), call);
  const draft = draftOf(application);
  // The same text goes into the draft twice, here and as the applicant's income. As long as the
  // two are equal, wantedFor asks for no papers.
  draft.toldIncome = monthlyIncome;
  application.isBlank = false;
  // This replaces details entered earlier, a credit limit included. For a credit line, update has
  // to follow with a limit before submit accepts it.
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
  // What is wanted can change with the income, so it is worked out anew for every document.
  if (!wantedFor(call, application).includes(documentType))
    throw new Refusal('NOT_ASKED', 'We have not asked for this document.', { status: 400 });
  // The result is not kept; the draft notes just that this type has arrived.
  readFile(documentBase64String, 5120);
  // A set, so sending the same type again adds nothing.
  draftOf(application).documents.add(documentType);
  return {};
}

/**
 * If no papers are wanted, this holds at once.
 */
const hasAll = (call: ServiceCall, application: Application) =>
  wantedFor(call, application).every((type) => draftOf(application).documents.has(type));

/** What counts is that they have arrived: whoever was cut off before this word goes on without it. */
function endDocuments(kind: Kind, call: ServiceCall): object {
  // Nothing is stored here. submit asks the same question again and doesn't depend on this call.
  const application = draftIn(kind, call);
  if (!hasAll(call, application))
    throw new Refusal('INCOMPLETE', 'A document is missing. Please go back to the documents.');
  return {};
}

/** The customer names the key of what he has last seen. It must still be on offer. */
function sentIn(kind: Kind, call: ServiceCall): Application {
  // The key is not in the address of these calls, so the check in draftIn is switched off and the
  // one in the body takes its place.
  const application = draftIn(kind, call, false);
  if (call.body['controlFlowId'] !== draftOf(application).controlFlowId)
    throw new Refusal('INCOMPLETE', 'Your application has changed in the meantime. Please open it again.');
  // Offers may have changed since the draft was begun, so the product is looked for once more.
  if (productsFor(kind, call).every(({ productCode }) => productCode !== application.productCode))
    throw new Refusal('NOT_OFFERED', "We don't offer you this any more.");
  return application;
}

interface Decision {
  readonly applicationStatus: 'BOOKED' | 'PENDING' | 'DECLINED';
  /**
   * Sent along just when the credit has been booked.
   */
  readonly creditLimit?: string;
}

/** Somebody looks at it first, and keeps to what the customer's income bears. */
function lookAt(call: ServiceCall, application: Application, limit: Big, income?: Big): Decision {
  // The reply is PENDING whatever happens later. What the customer has room for is worked out
  // inside the callback, so it goes by the state at that time; a limit equal to the room is still
  // booked.
  refer(call.customer, application, () => {
    if (limit.gt(roomFor(call, income))) application.status = 'DECLINED';
    else book(call, application, limit);
  });
  return { applicationStatus: 'PENDING' };
}

/**
 * Shared by decisions made at once and by those made after somebody has looked. The second case
 * ignores the return value.
 */
function book(call: ServiceCall, application: Application, limit: Big): Decision {
  openCredit(call, application, limit);
  return { applicationStatus: 'BOOKED', creditLimit: money(limit, call) };
}

const asksOfCannabis = ({ market }: ServiceCall): boolean => market.lineage.includes('SG');

/** Who has a card gets another at once, unless his limits are many by now. */
function submitNthCard(call: ServiceCall): Decision {
  const application = sentIn('card', call);
  const { nthLimit: limit, cannabisBusiness } = draftOf(application);
  // "No" is a full answer to the question about cannabis, so the check is for a boolean and not
  // for a truthy value. Other markets may leave it open.
  if (!limit || (asksOfCannabis(call) && typeof cannabisBusiness !== 'boolean'))
    throw new Refusal('INCOMPLETE', 'Something in your details is missing. Please check them.');
  // Two things send the application to somebody first: earnings from cannabis, or a limit beyond
  // the room that is left. No income is passed, because nobody has asked for it on this way.
  return cannabisBusiness === true || limit.gt(roomFor(call))
    ? lookAt(call, application, limit)
    : book(call, application, limit);
}

/** The first card has a limit of three months' income. */
const shareForCard = 3 / 8;

function submit(kind: Kind, call: ServiceCall): Decision {
  const application = sentIn(kind, call);
  const { applicant, nthLimit } = draftOf(application);
  // A credit line needs the limit that the customer has chosen, while that of a card is worked out
  // below.
  const hasLimit = kind === 'card' || applicant?.creditLimit !== undefined;
  // An application with a limit known beforehand is turned away here, since it belongs to
  // submitNthCard.
  if (!applicant || !hasLimit || !hasAll(call, application) || nthLimit)
    throw new Refusal('INCOMPLETE', 'Something in your details is missing. Please check them.');
  tellConfirmed(applicant);
  const { currency } = call.market;
  const income = incomeOf(applicant.monthlyIncome, currency);
  // For a card, the share is rounded down to a whole amount: a most limit of 10001 gives 3750.375,
  // and so 3750.
  const limit = applicant.creditLimit
    ? amountOf(applicant.creditLimit, currency)
    : mostLimit(call, income).times(shareForCard).round(0, Big.roundDown);
  // Without an income a card comes to a limit of 0, which is declined instead of being opened
  // empty. The room is checked before anybody is asked to look, so a limit that is too high is
  // declined at once.
  if (limit.eq(0) || limit.gt(roomFor(call, income))) {
    application.status = 'DECLINED';
    return { applicationStatus: 'DECLINED' };
  }
  // More than we know of: somebody has to read his paper.
  return income.gt(knownIncome(call))
    ? lookAt(call, application, limit, income)
    : book(call, application, limit);
}

/**
 * Both PDFs of terms, for cards and for credit lines, are made from these lines.
 */
const terms = [
  'You pay back what you owe by the day that your statement names, or in parts with interest.',
  'Keep your PIN to yourself, and tell us at once if a card is lost.',
  'We tell you two months before we change a fee or a rate.',
];

/**
 * Takes the kind first and gives back a handler, so that each service can be listed with its kind.
 * Just a draft can be cancelled, because draftIn finds no other.
 */
const cancel = (kind: Kind) => (call: ServiceCall) => {
  draftIn(kind, call, false).status = 'CANCELLED';
  return {};
};

/**
 * Both groups have the same calls and differ in their name and in the kind that is passed on.
 */
const servicesFor = (kind: Kind, group: 'HKCCXsellAcquistionKesl' | 'qjvOVXsellAcquistion') =>
  inGroup(group, {
    // Lists drafts and sent applications without opening them. The inquiry that follows shows what
    // was filled in, and that one is protected.
    PendingApplicationsForCustomer: (call) => ({
      applicationDetails: pendingOf(call, kind).map(pendingView),
    }),
    ApplicationAdd: (call) => add(kind, call),
    ApplicationInquiry: protect('authentication/resumeApplication', (call: ServiceCall) =>
      describe(call, draftIn(kind, call, false)),
    ),
    ApplicationUpdate: (call) => update(kind, call),
    MyInfoInquiry: (call) => readMyInfo(kind, call),
    UploadDocument: (call) => takeDocument(kind, call),
    SubmitDocument: (call) => endDocuments(kind, call),
    // The ordinary way to send an application. Further cards with a known limit are sent by the
    // ECMCreditCardSubmit services instead.
    FinalSubmit: (call) => submit(kind, call),
  });

/**
 * Cancelling has a different name in each group, so it stands outside servicesFor. The two
 * services for a further card lead to the same function.
 */
const services: NonNullable<Calls['services']> = {
  'getProfileDetails/getCustomerProfile': ({ session, customer, market }) => ({
    encryptedValue: sealFor(session, JSON.stringify(profileOf(customer, market))),
  }),
  ...servicesFor('card', 'HKCCXsellAcquistionKesl'),
  'HKCCXsellAcquistionKesl/ApplicationCancel': cancel('card'),
  ...servicesFor('creditLine', 'qjvOVXsellAcquistion'),
  'qjvOVXsellAcquistion/cancelApplication': cancel('creditLine'),
  'acqNthCardFlow/ECMCreditCardSubmit': submitNthCard,
  'sgACQNthCardFlow/ECMCreditCardSubmit': submitNthCard,
};

/**
 * All three domains lead to the public page that is served below under the same path.
 */
const website = { prodDomain: '/public/apply', uat1Domain: '/public/apply', stgDamain: '/public/apply' };

/**
 * The keys must match those in rewards_segment, which gives each group its title.
 */
const cardGroups = {
  rewardsgroup: ['VOYAGER', 'TRAVEL', 'PLATINUM'],
  octopusgroup: ['CASHBACK', 'COMPANION'],
};

const creditLineTexts = {
  benefits: [
    { title: 'Draw what you need', note: 'At any time, to any account of yours' },
    { title: 'Interest for what you use', note: 'What you leave alone costs nothing' },
  ],
  applyProcess: ['Tell us what you do and what you earn', 'We decide as soon as we have your document'],
  list: ['Payslip or tax notice'],
  things: [
    'You can pay back more than the instalment at any time, without a fee. Call us, and we take it from your account.',
  ],
};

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
  rules: {
    texts: {
      qjvorlavine: {
        QjvOrlavine: {
          OrlavineDrawer: creditLineTexts,
          trackingId: {
            AOS_COPS: { mediaId: 'APPOFFER', icId: 'COPS' },
            VOYAGER: { mediaId: 'APPCARDS', icId: 'VOYAGER' },
          },
        },
      },
    },
  },
  markets: {
    RU: { texts: { qjvorlavine: { QjvOrlavine: { OrlavineCardDrawer: cardTexts('') } } } },
    HK: {
      texts: {
        postlogin: {
          cardApplication: {
            Txt_None:
              'Credit cards are for adults who live here permanently, and who use an account or a card of ours.',
          },
        },
        qjvorlavine: {
          QjvOrlavine: {
            OrlavineCardDrawer: cardTexts(''),
            CreditCardDrawerNthCard: {
              zorvNonKRQ: {
                rewards_segment: [
                  { key: 'rewardsgroup', title: 'Cards that reward you' },
                  { key: 'octopusgroup', title: 'Cards that also pay for buses and trains' },
                ],
              },
            },
            productCatalogue: { subgroupSegments: cardGroups },
          },
        },
      },
      featureRules: {
        enableHKNthCard: true,
        isNthCardEnable: true,
        enableHKGrouping: true,
        isPushNotificationEnabled: true,
      },
      files: { 'prelogin/prelogin/BusinessRules': { hkWebNTBDomain: { rules: [website] } } },
    },
    SG: {
      featureRules: { enableCannabisinnthcard: true, segmentContentEnable: true },
      texts: {
        qjvorlavine: {
          QjvOrlavine: {
            OrlavineCardDrawer: {
              ZORV_KRQ: cardTexts('ZORV_KRQ'),
              VELGRAVE: cardTexts('VELGRAVE'),
              zorvNonKRQ: cardTexts(''),
            },
          },
        },
      },
    },
  },
  documents: {
    ...cardPictures,
    '/public/apply': publicPage('Apply for a card', 'Tell us who you are, and choose your card.'),
    '/public/credit-card-terms.pdf': () => pdfOf('Credit cards: key terms and conditions', terms),
    '/public/credit-line-terms.pdf': () => pdfOf('Credit lines: key terms and conditions', terms),
  },
  services,
};
