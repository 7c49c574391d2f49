import { anything, flag, loose, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Nobody is signed on: both together show whose application it is. */
const ids = { applicationId: text, controlFlowId: text };

/** What the pages for the applicant's documents begin with. Lists are JSON texts. */
const handOver = {
  requiredDocuments: text,
  documentDetails: text,
  requiredDocumentSet: text,
  /** No document is missing. */
  appret: loose,
  productDecision: text,
  employmentStatus: text,
  tradeAppnumber: text,
  controlFlowID: text,
  productName: text,
  productPackageName: text,
  productType: text,
  segCode: text,
  /** "true": he doesn't bank here yet. */
  NTBFlow: text,
};

const application = {
  ...ids,
  /** "PCCD": with a card. */
  productType: text,
  segCode: text,
  /** By page, and there by field. */
  answers: anything,
  hasAgreed: flag,
  handOver,
  /** "SMART_VERIFIED": his phone has shown who he is. */
  facialVerificationStatusCode: text,
  isSubmitted: flag,
  userName: text,
  /** Whether he has to sign the form of the US tax office. */
  w8BenFormRequiredFlag: loose,
};

/** A first account, for somebody who doesn't bank here yet. */
export const bundleAccountOpening = {
  /** Begins an application, or changes the product of one. */
  'bundleAccountOpening/casa_applicationinitiate': {
    body: {
      applicationId: maybe(text),
      controlFlowId: maybe(text),
      segCode: text,
      productType: text,
      cardName: maybe(text),
    },
    reply: application,
  },

  /** An application with all its answers, for who comes back to it. */
  'bundleAccountOpening/casa_applicationinquiry': {
    body: ids,
    reply: application,
    refuses: ['NO_OPEN_APPLICATION'],
  },

  /** Keeps the answers of one page. */
  'bundleAccountOpening/casa_applicationupdate': {
    body: { ...ids, pageName: text, answers: anything, isComplete: flag },
  },

  /** The applicant accepts the terms, and goes on to his documents. */
  'bundleAccountOpening/casa_termsacceptance': {
    body: ids,
    reply: handOver,
  },

  /** The applicant gives up his application. */
  'bundleAccountOpening/casa_applicationcancel': { body: ids },

  /** Hands in the application. */
  'bundleAccountOpening/casa_applicationfinalsubmit': {
    uri: ['applicationId'],
    body: { controlFlowId: text },
  },
} as const satisfies ServiceRows;
