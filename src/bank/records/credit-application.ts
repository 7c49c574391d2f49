/** What applications for cards and for credit lines have in common: each has a group of its own. */
import { amount, flag, id, loose, maybe, text, word } from '../fields';
import type { ServiceRow } from '../rows';

const documents = [{ documentType: id, /** The bank has it. */ isSent: loose }];

const applicant = {
  employmentStatus: text,
  employerName: text,
  monthlyIncome: amount,
  /** Of a credit line. */
  creditLimit: amount,
};

const application = {
  applicationId: text,
  controlFlowId: text,
  productCode: text,
  currencyCode: text,
  /** Of the card that he has: the new one gets the same, and he is asked nothing more. */
  existingCreditLimit: amount,
  /** How much he can ask for on a credit line. */
  leastLimit: amount,
  mostLimit: amount,
  documents,
  applicant,
};

const pending = {
  applicationId: id,
  productCode: text,
  /** The bank decides on it. Otherwise it waits for the customer. */
  isSent: loose,
  startedOn: text,
};

/** The attributes of the phone and of the session, as one text. */
const query = { devicePrint: text };

const keyed = ['applicationId', 'controlFlowId'] as const;

export const pendingApplications = {
  uri: ['targetSystem'],
  body: { targetSystem: text },
  reply: { applicationDetails: [pending] },
} as const satisfies ServiceRow;

/** The new application, or else one that the customer has begun. */
export const applicationAdd = {
  query,
  body: {
    productCode: text,
    /** Of what comes with it, for whoever applies for it now. */
    giftCode: maybe(text),
    /** What has led him here. */
    mediaId: maybe(text),
    trackingId: maybe(text),
    campaign: maybe({ campaignId: text, waveId: text }),
  },
  reply: { ...application, pendingApplication: pending },
  refuses: ['NOT_ELIGIBLE'],
} as const satisfies ServiceRow;

export const applicationInquiry = {
  uri: ['applicationId'],
  reply: application,
} as const satisfies ServiceRow;

export const applicationCancel = { uri: ['applicationId'] } as const satisfies ServiceRow;

export const applicationUpdate = {
  uri: keyed,
  body: {
    employmentStatus: maybe(text),
    employerName: maybe(text),
    monthlyIncome: maybe(amount),
    creditLimit: maybe(amount),
    /** Where the bank asks for it: whether he earns on cannabis. */
    cannabisBusiness: maybe(flag),
  },
  reply: application,
} as const satisfies ServiceRow;

/** What MyInfo has told, with the customer's consent. */
export const myInfoInquiry = {
  uri: keyed,
  body: { code: text },
  reply: application,
} as const satisfies ServiceRow;

export const documentUpload = {
  uri: keyed,
  body: { documentType: text, documentName: text, documentBase64String: text },
} as const satisfies ServiceRow;

/** There are no more. */
export const documentSubmit = { uri: keyed, body: {} } as const satisfies ServiceRow;

/** The bank's word, where it has one already. */
export const finalSubmit = {
  uri: ['applicationId'],
  query,
  body: { controlFlowId: text },
  reply: { applicationStatus: word('BOOKED', 'PENDING', 'DECLINED'), creditLimit: amount },
} as const satisfies ServiceRow;
